// What the player sees between the windows, over the city and the map.
#pragma once
#include "core/Singleton.h"
#include "platform/Observable.h"
#include "ui/overlay/SideButtons.h"
#include "ui/overlay/UIComponentBottomMenu.h"
#include "ui/overlay/UIComponentQueueDisplay.h"
#include "ui/overlay/UIComponentResourcesDisplay.h"
#include "ui/overlay/UIComponentUserHeader.h"

class MainUIView : public Component, public Qorn::Singleton<MainUIView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentUserHeader, _userHeader)
    SCENE_REF(UIComponentResourcesDisplay, _resourcesDisplay)
    SCENE_REF(UIComponentQueueDisplay, _queueDisplay)
    SCENE_REF(UIComponentBottomMenu, _bottomMenu)
    SCENE_REF(Label, _goldLabel)
    SCENE_REF(Button, _mainGoldButton)
    SCENE_REF(Button, _joinAllianceGoldButton) // free gold for joining one
    SCENE_REF(Button, _supportButton)

  public:
    void Show() { IsVisible.Set(true); }
    void Hide() { IsVisible.Set(false); }
    void ToggleBottomArea(bool isActive) { _bottomMenu->setVisible(isActive); }

    Observable<bool> IsVisible{true};

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { second_.Stop(); }

  private:
    void ShowGold();
    void CheckForJoinAllianceButton();

    FrameLoop::Timer second_;
};
