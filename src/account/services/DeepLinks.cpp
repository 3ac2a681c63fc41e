// Opens links from outside the game: a tab of the store, an event or one of some windows. They never trigger an action.
#include "account/profile/ProfileContent.h"
#include "alliances/AllianceDoors.h"
#include "core/GameSwitcher.h"
#include "events/EventDoors.h"
#include "events/EventType.h"
#include "items/ItemDoors.h"
#include "net/RequestManager.h"
#include "platform/Attribution.h"
#include "platform/DeepLink.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include <QUrl>

namespace {

std::optional<StoreTab> TabNamed(const QString &name) {
    bool isNumber = false;
    const int number = name.toInt(&isNumber);
    if (isNumber)
        return number >= 0 && number <= static_cast<int>(StoreTab::WelcomeBackPacks)
                   ? std::optional(static_cast<StoreTab>(number))
                   : std::nullopt;
    return ParseStoreTab(name.toStdString());
}

void OpenStore(const QString &name) {
    const std::optional<StoreTab> tab = TabNamed(name);
    if (!tab) return;
    UIWindow::ShowClean();
    Overlay::LogMetric("store");
    StoreDoors::OpenTab(*tab);
}

// Windows that need no selection first, and that may open without the player's request.
const QStringList windows = {"Commanders Fullscreen",
                             "Events",
                             "Inventory",
                             "Modal - Player Buffs",
                             "Modal - Support",
                             "Tavern Window",
                             "VIP",
                             "Window - Alliance",
                             "Window - Boosters",
                             "Window - Event Calendar",
                             "Window - Mail",
                             "Window - Missions",
                             "Window - Store"};

void OpenAllianceResearch() {
    Game::m_User->IsInAlliance() ? AllianceDoors::OpenResearch() : AllianceDoors::OpenAlliance();
}
void OpenProfile() { GameManager::OpenProfile(PlayerProfileModal::Profile); }

// Windows that don't open by their names alone.
const std::map<QString, void (*)()> doors = {{"Black Market Items", ItemDoors::OpenBlackMarket},
                                             {"Modal - Rankings", EventDoors::OpenPlayerRankings},
                                             {"Modal - Rankings List", EventDoors::OpenPlayerRankings},
                                             {"User Profile", OpenProfile},
                                             {"Vip Shop Inventory", [] { StoreDoors::OpenVipShop(); }},
                                             {"Window - Alliance Research", OpenAllianceResearch},
                                             {"Window - Player Profile", OpenProfile}};

void OpenWindow(const QString &name) {
    const auto door = doors.find(name);
    if (door == doors.end() && !windows.contains(name)) return;
    UIWindow::ShowClean();
    if (door != doors.end()) return door->second();
    ScreenManager::Instance()->OpenScreen(name);
}

void OpenEvent(const QString &name) {
    const auto type = TypeNamed(name);
    if (!type) return;
    UIWindow::ShowClean();
    EventDoors::OpenFirst(*type);
}

Routine<> IOnDeepLinkActivated(QString url) {
    const QString &promotion = GameSwitcherSettings::Instance().ActiveGameData().CrossPromoLink;
    if (!promotion.isEmpty() && url.contains(promotion)) co_return;
    const QString kind = url.section('/', 2, 2).section('?', 0, 0);
    const QString parameter = QUrl::fromPercentEncoding(url.section('?', 1, 1).toUtf8()); // names contain spaces
    if (kind.isEmpty() || !url.contains('?')) co_return;
    co_await Until(RequestManager::HasSession);

    static constexpr std::pair<const char *, void (*)(const QString &)> kinds[] = {
        {"store", OpenStore}, {"event", OpenEvent}, {"window", OpenWindow}};
    const bool isInTutorial = GameTutorial::IsGameTutorialActive();
    for (const auto &[name, open] : kinds)
        if (kind == name && !isInTutorial) open(parameter);
    json::object metric{
        {"link", kind.toStdString()}, {"parameter", parameter.toStdString()}, {"userId", Game::m_User->Id}};
    if (isInTutorial) metric["tutorialActive"] = true;
    RequestManager::LogMetric("deepLink", std::move(metric));
}

Routine<> ILogOrigin(Attribution::Link link) {
    co_await Until(RequestManager::HasSession);
    RequestManager::LogMetric("deepLinkAttribution", {{"link", link.address.toStdString()},
                                                      {"customer_user_id", std::to_string(Game::m_User->Id)},
                                                      {"media_source", link.source.toStdString()},
                                                      {"campaign_name", link.campaign.toStdString()}});
}

const Subscription links[] = {
    DeepLink::Activated.Subscribe([](const QString &url) { StartRoutine(IOnDeepLinkActivated(url)); }),
    Attribution::LinkFound.Subscribe([](const Attribution::Link &link) { StartRoutine(ILogOrigin(link)); })};

} // namespace
