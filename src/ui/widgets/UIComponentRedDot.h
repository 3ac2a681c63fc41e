// The red badge in the corner of a button: how much waits behind it. A changed text swells once, to be seen.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Label.h"

class UIComponentRedDot : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)
    Q_PROPERTY(bool isHint MEMBER isHint_ WRITE SetHint NOTIFY isHintChanged) // as a Badge has it

  public:
    // An empty text keeps the one before; "0" becomes "!", and so does an empty one without any before.
    void Show(const QString &value, bool updateEffect);
    void ToggleVisibility(bool show, const QString &value, bool updateEffect);
    void ToggleVisibility(std::int64_t count); // 999, but 1K+
    void Hide();
    void SetHint(bool isHint);

  signals:
    void isHintChanged();

  protected:
    void componentComplete() override;

  private:
    Routine<> Pulse();

    bool isHint_ = false;
};
