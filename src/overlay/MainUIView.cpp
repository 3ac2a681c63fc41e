#include "overlay/MainUIView.h"
#include "alliances/AllianceDoors.h"
#include "core/ChangeEvents.h"
#include "overlay/TextLinks.h"
#include "platform/Device.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"

void MainUIView::Awake() {
    dontDestroyOnLoad = false;
    BecomeInstance();
    WhileAlive(Label::linkTapped.Subscribe(OpenLink));
    Overlay::view = this;
    WhileAlive(GameManager::OnResetData.Subscribe([this] {
        _queueDisplay->Init();
        Show();
    }));
    WhileAlive(Overlay::IsVisible.Subscribe([this](bool visible) { setVisible(visible); }));
    WhileAlive(Overlay::IsSeen.Subscribe([this](bool isSeen) { SetSeen(isSeen); }));
    connect(this, &QQuickItem::visibleChanged, this, [] { Overlay::onLayout(); });
    connect(_queueDisplay, &QQuickItem::heightChanged, this, [] { Overlay::onLayout(); });
    WhileAlive(EventLayerHandler::IsGoldButtonInFront.Subscribe([this](bool isInFront) {
        _mainGoldButton->setParentItem(isInFront ? parentItem() : this);
        if (isInFront) _mainGoldButton->stackAfter(ScreenManager::Instance()); // but behind the notices
    }));
    WhileAlive(GameManager::inCityView.Subscribe([this](bool) { emit viewChanged(); }));
    for (auto *event : {&UIWindow::OpenWindow, &UIWindow::CloseWindow})
        WhileAlive(event->Subscribe([this] {
            // Deferred, because one window often replaces another.
            check_ = FrameLoop::OnNextFrame([this] {
                isWindowVisible_ = UIWindow::HasHistory();
                emit viewChanged();
            });
        }));
    // The city and the map can be dragged from the edge of the screen, while there is nothing to go back from.
    const auto takeSwipes = [this] { Device::TakeSideSwipes(!isWindowVisible_ && !EventLayerHandler::IsEngineUiOpen); };
    connect(this, &MainUIView::viewChanged, this, takeSwipes);
    WhileAlive(EventLayerHandler::IsEngineUiOpen.Subscribe([takeSwipes](bool) { takeSwipes(); }));
    _joinAllianceGoldButton->SetButtonActions([this] {
        Overlay::OpenFrom(_joinAllianceGoldButton, [] { AllianceDoors::OpenAlliance(); });
        Overlay::LogMetric("tapCityFreeGoldButton");
    });
}

void MainUIView::OnEnable() {
    const auto tick = [this] {
        second_ = FrameLoop::Ticker(1, [this] {
            // Countdowns can be seen beside a small window, or above one that leaves the resources in sight.
            if (!GameManager::IsBehindLargeScreen() || !GameManager::IsBehindScreen(*_resourcesDisplay))
                Overlay::everySecond();
        });
    };
    WhileActive(GameManager::GameLoadingHasFinished.Subscribe(tick));
    // Ticks immediately when the last screen closes, as the countdowns behind it may have stood still.
    WhileActive(EventLayerHandler::IsEngineUiOpen.Subscribe([tick](bool isOpen) {
        if (!isOpen && Game::GameLoaded) tick();
    }));
    KeepFresh([this] { CheckForJoinAllianceButton(); }, GameManager::OnRefreshUser,
              GameManager::GameLoadingHasFinished);
}

bool MainUIView::InCityView() { return GameManager::inCityView; }

void MainUIView::SetSeen(bool isSeen) {
    setOpacity(isSeen ? 1 : 0);
    setEnabled(isSeen);
}

void MainUIView::SetScoreRoom(double room) {
    if (std::exchange(scoreRoom_, room) != room) emit viewChanged();
}

void MainUIView::ToggleBottomArea(bool isActive) {
    _chatPreview->setVisible(isActive);
    _bottomMenu->setVisible(isActive);
}

void MainUIView::CheckForJoinAllianceButton() {
    _joinAllianceGoldButton->setVisible(Game::GameLoaded && Game::m_User->NeverBeenInAlliance);
}

#include "moc_MainUIView.cpp"
