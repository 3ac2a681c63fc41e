// The red badge in the corner of a button: how much waits behind it. It pulses once when its text changes.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Label.h"

class UIComponentRedDot : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)
    Q_PROPERTY(bool isHint MEMBER isHint_ WRITE SetHint NOTIFY isHintChanged) // see Badge.qml

  public:
    // An empty text keeps the previous one; "0" becomes "!", and so does an empty text without a previous one.
    void Show(const QString &value, bool updateEffect);
    void ToggleVisibility(bool show, const QString &value, bool updateEffect);
    void ToggleVisibility(std::int64_t count); // "999", but "1K+"
    void Hide();
    void SetHint(bool isHint);

  signals:
    void isHintChanged();

  protected:
    void componentComplete() override;
    void OnDisable() override { setScale(1); } // a pulse ends halfway

  private:
    Routine<> Pulse();

    bool isHint_ = false;
};
