#include "ui/overlay/MainUIView.h"
#include "core/ChangeEvents.h"
#include "core/utils/Format.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/ScreenManager.h"
#include "ui/overlay/OverlayActions.h"

void MainUIView::Awake() {
    dontDestroyOnLoad = false;
    BecomeInstance();
    WhileAlive(IsVisible.Subscribe([this](bool visible) { setVisible(visible); }));
    WhileAlive(EventLayerHandler::IsGoldButtonInFront.Subscribe([this](bool isInFront) {
        _mainGoldButton->setParentItem(isInFront ? parentItem() : this);
        _mainGoldButton->setZ(isInFront);
    }));
    connect(_supportButton, &Button::clicked, this, [] { ScreenManager::Instance()->OpenScreen("Modal - Support"); });
    connect(_mainGoldButton, &Button::clicked, this, [] { ScreenManager::Instance()->OpenScreen("Window - Store"); });
    connect(_joinAllianceGoldButton, &Button::clicked, this, [] {
        ScreenManager::Instance()->OpenScreen("Window - Alliance");
        Overlay::LogMetric("tapCityFreeGoldButton");
    });
}

void MainUIView::OnEnable() {
    const auto begin = [this] {
        ShowGold();
        CheckForJoinAllianceButton();
        second_ = FrameLoop::Timer(1, [] { Overlay::everySecond(); });
    };
    WhileActive(GameManager::UpdateGoldAmount.Subscribe([this](std::uint32_t) { ShowGold(); }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] { CheckForJoinAllianceButton(); }));
    WhileActive(GameManager::GameLoadingHasFinished.Subscribe(begin));
    if (Game::GameLoaded) begin();
}

void MainUIView::ShowGold() { _goldLabel->setText(Utils::FormatNumberKilo(Game::m_GoldAmount)); }

void MainUIView::CheckForJoinAllianceButton() {
    _joinAllianceGoldButton->setVisible(Game::m_User && Game::m_User->NeverBeenInAlliance);
}

#include "moc_MainUIView.cpp"
