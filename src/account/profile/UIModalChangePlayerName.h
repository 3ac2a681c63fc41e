// Changes the player's name, which takes an item.
#pragma once
#include "items/UIItemAction.h"
#include "platform/Component.h"
#include "ui/controls/InputField.h"

class UIModalChangePlayerName : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _currentName)
    SCENE_REF(InputField, _toSetName)
    SCENE_REF(Label, _remainingChars)
    SCENE_REF(UIItemAction, _action)

  public:
    // Checks a name before the servers do. Returns an error message; empty if valid.
    static QString ErrorOf(const QString &name);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    QString NewName() const;
    void UpdateCharsLeftLabel();
};
