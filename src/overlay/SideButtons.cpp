#include "overlay/SideButtons.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCounts.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/Rally.h"
#include "messaging/chat/ChatManager.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

// ---- Help for all

void UIComponentHelpAllButton::Awake() {
    _button->SetButtonActions([this] { HelpAll(); });
}

void UIComponentHelpAllButton::OnEnable() {
    KeepFresh([this] { UpdateButtonState(); }, GameManager::inCityView, Game::HelpRequests);
}

void UIComponentHelpAllButton::UpdateButtonState() {
    ShowButton(GameManager::inCityView && Game::HelpRequests > 0);
    _notification->ToggleVisibility(Game::HelpRequests);
}

void UIComponentHelpAllButton::HelpAll() {
    RequestManager::LogMetric("tapOnHelpAll");
    const auto &requests = Game::AllianceHelpRequests;
    const QString ally = requests.empty() ? QString() : requests.front().PlayerName; // who thanks for all
    Ask(_button, GameManager::HelpUsers(requests), [ally](Node) {
        UINotification::Show({.title = ScriptLocalization::HelpAll(),
                              .description = ScriptLocalization::HelpAllNotification(),
                              .iconName = "help_notification_icon",
                              .portrait = ChatManager::PortraitOfAlly(ally),
                              .name = ally});
    });
}

// ---- Incoming marches

void UIComponentIncomingMarchesButton::Awake() {
    _button->SetButtonActions([] {
        Overlay::LogMetric("tapCityIncomingMarchesButton");
        GameManager::OpenBuilding(BuildingsTypes::WATCHTOWER);
    });
}

void UIComponentIncomingMarchesButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateView(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements, OnRefreshCity,
              GameLoadingHasFinished);
    WhileActive(Overlay::everySecond.Subscribe([this] { ShowTimeLeft(); }));
}

// Sorted by danger, the worst first; from rank 3 on they are friendly. Attacks and rallies rank equally: a rally that
// is still gathering against the player counts first, then the march that has been known longest.
static const struct Danger {
    March::Type type;
    int rank;
    const char *icon;
} dangers[] = {{March::Type::Attack, 0, "watchtower_attack_icon"},
               {March::Type::Rally, 0, "watchtower_offensive_rally_icon"},
               {March::Type::Gather, 1, "watchtower_attack_icon"}, // attacks on the player's gathering troops
               {March::Type::Scout, 2, "watchtower_scout_icon"},
               {March::Type::Reinforce, 3, "watchtower_reinforcements"},
               {March::Type::RallyJoin, 4, "watchtower_defensive_rally_icon"},
               {March::Type::Trade, 5, "watchtower_trade_icon"},
               {March::Type::None, 6, ""}}; // and any other type

static const Danger *DangerOf(March::Type type) {
    const Danger *found = std::ranges::find(dangers, type, &Danger::type);
    return found == std::end(dangers) ? found - 1 : found;
}

void UIComponentIncomingMarchesButton::UpdateView() {
    const bool isRallyTarget = Game::m_User && Game::DefensiveRalliesOnUser();
    const std::vector<IncomingMarch> marches = GameManager::WatchedMarches();
    ShowButton((!marches.empty() || isRallyTarget) && Game::HasBuilding(BuildingsTypes::WATCHTOWER));
    const Danger *worst = DangerOf(isRallyTarget ? March::Type::Rally : March::Type::None);
    arrival_.reset();
    for (const IncomingMarch &march : marches) {
        const Danger *danger = DangerOf(march.Type);
        if (danger->rank > worst->rank) continue;
        if (danger->rank < worst->rank) worst = danger, arrival_.reset();
        if (march.Timer->IsKnown()) arrival_ = std::min(arrival_.value_or(march.Timer->End()), march.Timer->End());
    }
    ShowTimeLeft();
    _button->setIcon(worst->icon);
    _button->setKind(worst->rank < 3 ? Button::Red : Button::Green);
}

void UIComponentIncomingMarchesButton::ShowTimeLeft() {
    const double left = arrival_.value_or(0) - FrameLoop::Now();
    _label->setText(left > 0 ? Overlay::FormatCompactTime(left) : QString());
}

void IncomingMarchFrame::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateView(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements,
              GameLoadingHasFinished);
}

void IncomingMarchFrame::UpdateView() {
    isHostile_ = GameManager::IsUnderAttack();
    _frame.SetVisible(isHostile_ || !GameManager::m_PlayerIncomingMarches.empty());
    emit isHostileChanged();
}

// ---- Own marches

void UIComponentMarchMenuButton::Awake() { OnClick(nullptr, MarchDoors::OpenMarches); }

void UIComponentMarchMenuButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateButtonState(); }, UpdateMarchMenu, UpdateMarchCount, UpdateActiveMarchesViews,
              GameLoadingHasFinished, GameTutorial::IsActive);
}

void UIComponentMarchMenuButton::UpdateButtonState() {
    const int count = MarchManager::NrOfActiveMarches();
    ShowButton(count > 0 && !GameTutorial::IsGameTutorialActive());
    _label->setText(QString("%1 / %2").arg(count).arg(Game::City.m_ActiveMarchesCapacity));
}

// ---- City and kingdom

void UIComponentSwitchViewButton::Awake() {
    _button->SetButtonActions([] { GameManager::SwitchGameView(); });
}

void UIComponentSwitchViewButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { CheckSwitchButtonState(); }, inCityView, OnRefreshUser, GameLoadingHasFinished,
              UIWindow::OpenWindow, UIWindow::CloseWindow);
    WhileActive(BottomLoaders.Subscribe([this](int waits) {
        isMapLoading_ = waits > 0;
        emit isMapLoadingChanged();
    }));
}

void UIComponentSwitchViewButton::Start() {
    ScreenManager &screens = *ScreenManager::Instance();
    for (auto *event : {&screens.onScreenShow, &screens.onScreenHide})
        WhileAlive(event->Subscribe([this](BaseScreen *) { CheckSwitchButtonState(); }));
}

// Deferred to the next frame, when all related changes are complete.
void UIComponentSwitchViewButton::CheckSwitchButtonState() {
    check_ = FrameLoop::OnNextFrame([this] { ShowWhereItLeads(); });
}

// Back to the view if something covers it, otherwise to the other one.
void UIComponentSwitchViewButton::ShowWhereItLeads() {
    const bool toKingdom = GameManager::inCityView != GameManager::IsViewCovered();
    _button->setIcon(toKingdom ? "world_view_icon" : "kingdom_view_icon");
    const bool isOnBattlefield = Game::m_User && Game::m_User->IsInAvABattlefield();
    _button->setText(!toKingdom        ? ScriptLocalization::City()
                     : isOnBattlefield ? ScriptLocalization::AvADuelTown()
                                       : ScriptLocalization::Kingdom());
}

#include "moc_SideButtons.cpp"
