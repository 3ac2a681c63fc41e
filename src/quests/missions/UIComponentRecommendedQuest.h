// What the player's adviser recommends to do next, once the chapter book has nothing more to teach.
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
