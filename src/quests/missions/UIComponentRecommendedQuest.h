// The next quest that the player's adviser recommends, shown once the chapter book is finished.
// Drawn by RecommendedQuest.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIComponentRecommendedQuest : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _adviserButton) // with the adviser's picture
    SCENE_REF(Button, _titleButton)
    SCENE_REF(Label, _questTitle)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetQuest();
};
