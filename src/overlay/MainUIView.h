// The overlay of the city and the map: header, running jobs, buttons, chat and menu. Drawn by MainOverlay.qml, which
// also places the parts that belong to other subsystems.
#pragma once
#include "core/Singleton.h"
#include "overlay/SideButtons.h"
#include "overlay/UIComponentBottomMenu.h"
#include "overlay/UIComponentMainGoldButton.h"
#include "overlay/UIComponentQueueDisplay.h"
#include "overlay/UIComponentResourcesDisplay.h"
#include "overlay/UIComponentUserHeader.h"
#include "platform/Observable.h"
#include "ui/framework/OverlayActions.h"

class MainUIView : public Component, public Qorn::Singleton<MainUIView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentUserHeader, _userHeader)
    SCENE_REF(UIComponentResourcesDisplay, _resourcesDisplay)
    SCENE_REF(UIComponentMainGoldButton, _mainGoldButton)
    SCENE_REF(UIComponentQueueDisplay, _queueDisplay)
    SCENE_REF(UIComponentBottomMenu, _bottomMenu)
    SCENE_REF(QQuickItem, _chatPreview)
    SCENE_REF(Button, _joinAllianceGoldButton) // free gold for joining an alliance
    Q_PROPERTY(bool inCityView READ InCityView NOTIFY viewChanged)
    Q_PROPERTY(double scoreRoom READ ScoreRoom NOTIFY viewChanged)              // height of the battlefield's score
    Q_PROPERTY(bool isWindowVisible MEMBER isWindowVisible_ NOTIFY viewChanged) // instead of the city or the map

  public:
    void Show() { Overlay::IsVisible.Set(true); }
    void Hide() { Overlay::IsVisible.Set(false); }
    void SoftHide() { Overlay::IsSeen.Set(false); }
    void SoftShow() { Overlay::IsSeen.Set(true); }
    double ScoreRoom() const { return scoreRoom_; }
    void SetScoreRoom(double room);
    void ToggleBottomArea(bool isActive); // not in use

  signals:
    void viewChanged();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { second_.Stop(); }

  private:
    static bool InCityView();
    void SetSeen(bool isSeen);
    void CheckForJoinAllianceButton();

    bool isWindowVisible_ = false;
    double scoreRoom_ = 0;
    FrameLoop::Ticker second_;
    FrameLoop::Pending check_;
};
