#include "ui/overlay/UIComponentBottomMenu.h"
#include "account/AccountManager.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "commanders/Commander.h"
#include "core/ChangeEvents.h"
#include "items/ItemsHandler.h"
#include "marches/Rally.h"
#include "messaging/UnreadMail.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/overlay/OverlayActions.h"

void UIComponentBottomMenu::Awake() {
    const struct {
        Button *button;
        const char *metric, *screen;
    } doors[] = {{_menuButton1, "tapOnMissionsButton", "Window - Missions"},
                 {_menuButton2, "tapOnCommandersButton", "Commanders Fullscreen"},
                 {_menuButton3, "tapOnItemsButton", "Inventory"},
                 {_menuButton4, "tapOnMessagesButton", "Window - Mail"},
                 {_menuButton5, "tapOnAllianceButton", "Window - Alliance"}};
    for (const auto &door : doors)
        connect(door.button, &Button::clicked, this, [door] {
            ScreenManager::Instance()->OpenScreen(door.screen);
            Overlay::LogMetric(door.metric);
        });
    WhileAlive(GameManager::UpdateAvailableQuests.Subscribe(
        [this](int count) { _menuButton1Notification->ToggleVisibility(count); }));
    WhileAlive(GameManager::UpdateRecentItems.Subscribe([this] { OnUpdateItems(); }));
    WhileAlive(AccountManager::AccountLoggedIn.Subscribe([this] {
        GameManager::RecentItems.clear();
        OnUpdateItems();
    }));
}

void UIComponentBottomMenu::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { OnUpdateCommanders(); }, OnRefreshPlayerItems, CommandersRefreshed, CommanderRefreshed,
              GameLoadingHasFinished);
    KeepFresh([this] { OnUpdateUnreadThreads(); }, UpdateUnreadThreads, GameLoadingHasFinished);
    KeepFresh([this] { UpdateVisual(); }, UpdateAllianceGifts, UpdateAllianceGiftLevel, UpdateRally,
              UpdateAllianceApplications, UpdateHelpRequestsView, UpdateAllianceResearchDonations, OnRefreshUser,
              Game::HelpRequests, GameLoadingHasFinished);
}

// Those with something to do: to recruit, or to teach.
void UIComponentBottomMenu::OnUpdateCommanders() {
    if (!Game::GameLoaded) return;
    const auto &all = Game::CommandersHandler.commanders;
    _menuButton2Notification->ToggleVisibility(
        static_cast<int>(std::count_if(all.begin(), all.end(), [](const Commander &commander) {
            return commander.IsSummonable()
                   || (commander.IsUnlocked()
                       && (commander.playerData.AvailableSkillPoints > 0 || commander.CanUpgradeAnyTalent()));
        })));
}

// What only decorates the player is no reason to open the bag.
void UIComponentBottomMenu::OnUpdateItems() {
    int count = 0;
    for (const auto &[id, amount] : GameManager::RecentItems) {
        const auto item = Game::m_Items.GetItemConfig(id);
        const bool isVanity =
            item
            && (item->ItemCategory == ItemCategory::VanityChat || item->ItemCategory == ItemCategory::VanityAvatar);
        if (!isVanity) count += amount;
    }
    _menuButton3Notification->ToggleVisibility(count);
}

void UIComponentBottomMenu::OnUpdateUnreadThreads() {
    int count = Game::m_UnreadSystemMessages;
    for (const auto &[category, unread] : Game::MailsThreadUnreadCounter) count += unread;
    _menuButton4Notification->ToggleVisibility(count);
}

void UIComponentBottomMenu::UpdateVisual() {
    if (!Game::GameLoaded || !Game::m_User) return;
    if (!Game::m_User->IsInAlliance())
        return _menuButton5Notification->ToggleVisibility(1); // an invitation to join one
    const auto &gifts = Game::PlayerAllianceGifts;
    const auto available =
        std::count_if(gifts.begin(), gifts.end(), [](const AllianceGift &gift) { return gift.IsAvailable; });
    _menuButton5Notification->ToggleVisibility(
        static_cast<int>(Game::OffensiveRallies.size() + Game::DefensiveRallies.size()
                         + Game::AllianceApplications.size() + Game::AllianceHelpRequests.size())
        + static_cast<int>(available) + Game::AllianceResearchDonated.ChanceAmount());
}

#include "moc_UIComponentBottomMenu.cpp"
