// What the player sees between the windows: who they are and what they own, over the city and the map.
#pragma once
#include "core/Singleton.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class MainUIView : public Component, public Qorn::Singleton<MainUIView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _nameLabel)
    SCENE_REF(Label, _powerLabel)
    SCENE_REF(Label, _goldLabel)
    SCENE_REF(Button, _supportButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowUser();
    void ShowGold();
};
