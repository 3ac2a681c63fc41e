#include "ui/overlay/MainUIView.h"
#include "core/ChangeEvents.h"
#include "core/utils/Format.h"
#include "net/Response.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

void MainUIView::Awake() {
    dontDestroyOnLoad = false;
    BecomeInstance();
    connect(_supportButton, &Button::clicked, this, [] { ScreenManager::Instance()->OpenScreen("Modal - Support"); });
}

void MainUIView::OnEnable() {
    WhileActive(GameManager::InitUser.Subscribe([this](User &) { ShowUser(); }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] { ShowUser(); }));
    WhileActive(Response::UpdatePower.Subscribe([this] { ShowUser(); }));
    WhileActive(GameManager::UpdateGoldAmount.Subscribe([this](std::uint32_t) { ShowGold(); }));
    WhileActive(GameManager::GameLoadingHasFinished.Subscribe([this] { ShowGold(); }));
    ShowUser();
    ShowGold();
}

void MainUIView::ShowUser() {
    if (!Game::m_User) return;
    _nameLabel->setText(Game::m_User->Name);
    _powerLabel->setText(Utils::FormatNumber(Game::m_User->Power));
}

void MainUIView::ShowGold() { _goldLabel->setText(Utils::FormatNumber(Game::m_GoldAmount)); }

#include "moc_MainUIView.cpp"
