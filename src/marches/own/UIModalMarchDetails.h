// "March Modal": the owner and destination of an army that the player has tapped on the map. The map follows the army
// until the player moves the map.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "map/MapMarches.h"
#include "marches/MarchDoors.h"
#include "ui/framework/BaseScreen.h"

class UIModalMarchDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, userNameLabel)
    SCENE_REF(Label, destinationLabel)
    SCENE_REF(Label, timeLeftLabel)
    SCENE_REF(CommanderPopupButton, commanderButton)
    SCENE_REF(Button, recallButton)
    SCENE_REF(Button, speedUpButton)

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override { ticker_.Stop(); }

  private:
    friend void MarchDoors::OpenMarch(std::shared_ptr<const MarchCacheResource> march);
    void Set(MarchManager::MarchRecord march);
    void Setup();
    void Follow();
    void ShowMarchSpeedUps();

    MarchManager::MarchRecord march_;
    FrameLoop::Ticker ticker_;
    std::optional<QPointF> followed_; // where Follow() last moved the map
    bool isFollowing_ = true;
};
