#include "overlay/UIComponentBottomMenu.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "core/ChangeEvents.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/Mailbox.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIWindow.h"

void UIComponentBottomMenu::Awake() {
    const struct {
        Button *button;
        const char *metric;
        void (*open)();
        bool leavesWindow = true; // closes a window that has replaced the city or the map
    } doors[] = {{_menuButton1, "tapOnMissionsButton", QuestDoors::OpenMissions},
                 {_menuButton2, "tapOnCommandersButton", CommanderDoors::OpenCommanders},
                 {_menuButton3, "tapOnItemsButton", ItemDoors::OpenBag},
                 {_menuButton4, "tapOnMessagesButton", MessagingDoors::OpenMail, false},
                 {_menuButton5, "tapOnAllianceButton", AllianceDoors::OpenAlliance, false}};
    for (const auto &door : doors)
        door.button->SetButtonActions([door] {
            if (door.leavesWindow) UIWindow::ShowClean();
            Overlay::OpenFrom(door.button, door.open);
            Overlay::LogMetric(door.metric);
        });
    connect(_menuButton2, &Button::clicked, this,
            [] { AttributionManager::TrackEvent(AttributionEvent::EventName::tapCommandersButton); });
    WhileAlive(GameManager::UpdateAvailableQuests.Subscribe(
        [this](int count) { _menuButton1Notification->ToggleVisibility(count); }));
}

void UIComponentBottomMenu::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateDecoration(); }, OnRefreshUser, GameLoadingHasFinished);
    KeepFresh([this] { OnUpdateCommanders(); }, OnRefreshPlayerItems, CommandersRefreshed, CommanderRefreshed,
              GameLoadingHasFinished);
    KeepFresh([this] { OnUpdateItems(); }, UpdateRecentItems, GameLoadingHasFinished);
    KeepFresh([this] { OnUpdateUnreadThreads(); }, UpdateUnreadThreads, GameLoadingHasFinished);
    KeepFresh([this] { UpdateVisual(); }, UpdateAllianceGifts, UpdateAllianceGiftLevel, UpdateRally,
              UpdateAllianceApplications, UpdateHelpRequestsView, UpdateAllianceResearchDonations,
              OnRefreshAllianceResearch, OnRefreshUser, OnRefreshCity, Game::HelpRequests, GameLoadingHasFinished);
}

void UIComponentBottomMenu::UpdateDecoration() {
    if (!Game::m_User) return;
    const PlayerSide side = Game::m_User->PlayerSide;
    _decoration->setSprite(side == PlayerSide::North   ? "footer_decoration_north"
                           : side == PlayerSide::South ? "footer_decoration_south"
                                                       : "footer_decoration_none");
}

// Counts the commanders that can be recruited or taught, or are new.
void UIComponentBottomMenu::OnUpdateCommanders() {
    if (!Game::GameLoaded) return;
    const auto &all = Game::CommandersHandler.commanders;
    _menuButton2Notification->ToggleVisibility(
        static_cast<int>(std::count_if(all.begin(), all.end(), [](const Commander &commander) {
            return commander.IsSummonable()
                   || (commander.IsUnlocked()
                       && (commander.playerData.AvailableSkillPoints > 0 || commander.CanUpgradeAnyTalent()
                           || !Game::CommandersHandler.IsCommanderSeen(commander.CommanderID)));
        })));
}

void UIComponentBottomMenu::OnUpdateItems() {
    std::int64_t count = 0;
    for (const auto &[id, amount] : Game::Inventory.RecentItems) count += amount;
    _menuButton3Notification->ToggleVisibility(count);
}

void UIComponentBottomMenu::OnUpdateUnreadThreads() {
    std::int64_t count = 0;
    for (int category = 1; category <= Game::mailCategories; ++category) count += Game::CountUnreadMail(category);
    _menuButton4Notification->ToggleVisibility(count);
}

void UIComponentBottomMenu::UpdateVisual() {
    if (!Game::GameLoaded || !Game::m_User) return;
    _menuButton5Notification->SetHint(!Game::m_User->IsInAlliance());
    if (!Game::m_User->IsInAlliance())
        return _menuButton5Notification->ToggleVisibility(1); // an invitation to join one
    const auto &gifts = Game::OwnAlliance.PlayerAllianceGifts;
    const auto available =
        std::count_if(gifts.begin(), gifts.end(), [](const AllianceGift &gift) { return gift.IsAvailable; });
    // Without a hall of war, the player can't look at the rallies.
    const std::size_t rallies = Game::HasBuilding(BuildingsTypes::HALL_OF_WAR)
                                    ? Game::Marches.OffensiveRallies.size() + Game::Marches.DefensiveRallies.size()
                                    : 0;
    // Only officers see the applications.
    const std::size_t applications =
        Game::m_User->AllianceRank >= Alliance::officerRank ? Game::OwnAlliance.AllianceApplications.size() : 0;
    _menuButton5Notification->ToggleVisibility(
        static_cast<int>(rallies + applications + Game::AllianceHelpRequests.size()) + static_cast<int>(available)
        + Game::OpenDonations());
}

#include "moc_UIComponentBottomMenu.cpp"
