// An open window follows the news: after any, it shows the same as if it were opened anew, also after a late reply to a
// command that was sent from another window. A difference is a fault: a change that raises no event, or a window that
// doesn't subscribe to it.
#include "GameScene.h"
#include "SubjectWindows.h"
#include "WindowTexts.h"
#include "account/AccountDoors.h"
#include "account/profile/ProfileContent.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "alliances/AllianceDoors.h"
#include "alliances/joining/UIWindowAllianceProfile.h"
#include "alliances/window/AllianceContent.h"
#include "city/ActiveSkin.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/construction/BuildRequirements.h"
#include "core/ServiceLocator.h"
#include "items/ItemDoors.h"
#include "items/supplies/UIWindowResources.h"
#include "map/KingdomTile.h"
#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Rallies.h"
#include "practice/Routes.h"
#include "practice/World.h"
#include "research/TroopsData.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Button.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/widgets/TabsControl.h"
#include <QRegularExpression>
#include <random>

namespace {

constexpr unsigned parts = 5; // of the list of windows

// The texts that differ from all the others by more than digits.
QStringList Unlike(const QStringList &others, QStringList texts) {
    const auto form = [](QString text) { return text.remove(QRegularExpression(R"(\d+d |\d)")); };
    texts.removeIf([&](const QString &text) {
        return std::ranges::any_of(others, [&](const QString &other) { return form(text) == form(other); });
    });
    return texts;
}

struct OpenWindowsTest : GameScene, testing::WithParamInterface<unsigned> {
    using Named = NamedWindow;

    const QStringList excepted{"Modal - Chat Settings",  // has an example with the time of opening
                               "Window - Select Troops", // keeps the player's choice
                               "VIP",                    // marks new benefits until they have been seen
                               "Message 4",              // tells how things were when it was opened
                               "Upgrade of troops",      // keeps the chosen number, too
                               "Attacker"};              // tells when it arrives, but here the clock stands still

    std::vector<Named> Windows() {
        std::vector<Named> all;
        for (const auto &[name, asset] : ScreenAsset::All())
            if (asset.opening == ScreenAsset::ByName && !excepted.contains(name))
                all.push_back({name, [this, name] { screens.OpenScreen(name); }});
        for (int type = 0; type < 100; ++type)
            if (const auto tile = GameManager::GetBuildingTileId(type)) {
                all.push_back({QString("Building %1").arg(type), [tile] { CityDoors::OpenBuilding(*tile); }});
                all.push_back({QString("Construction %1").arg(type), [tile] { CityDoors::OpenConstruction(*tile); }});
            }
        // Except the last page, which shows what the resource centre held when it was opened.
        for (int page = 0; page < static_cast<int>(AllianceWindowType::AllianceBuildings); ++page)
            all.push_back({QString("Alliance, page %1").arg(page),
                           [page] { AllianceDoors::OpenAlliance(static_cast<AllianceWindowType>(page)); }});
        all.push_back({"Alliance profile", [] { UIWindowAllianceProfile::Open(7); }});
        all.push_back({"Resource centre", [this] { AllianceDoors::OpenResourceCenter(WorldTile(centre)); }});
        std::ranges::copy(CommanderWindows(), std::back_inserter(all));
        AddItems(all);
        return all;
    }
    template<class Window> static Named Prepared(const char *name, std::function<void(Window &)> prepare) {
        return {name, [=] { ScreenManager::Instance()->OpenScreen<Window>(name, prepare); }};
    }
    static void AddItems(std::vector<Named> &all) { // the windows about one kind
        for (const char *boost : {"constructionSpeedBooster", "marchSizeBooster", "trainingCapacityBooster"})
            all.push_back({boost, [boost] { ItemDoors::OpenSupplies(boost); }});
        constexpr int scroll = 303, quests = 272;
        all.push_back({"War scrolls", [] { ItemDoors::OpenSpecialItems(5, *Game::m_Items.GetItem(scroll)); }});
        all.push_back({"New quests", [] { ItemDoors::OpenQuestItems(*Game::m_Items.GetItem(quests)); }});
        all.push_back({"VIP time", [] { ItemDoors::OpenVipItems("vipTime"); }});
        all.push_back(Prepared<UIWindowResources>("Resources Modal",
                                                  [](auto &window) { window.SetWindowForItems("heroStamina", 0); }));
    }

    void AddProfiles(std::vector<Named> &all) {
        for (int view = 1; view <= static_cast<int>(PlayerProfileModal::BlockedUsers); ++view)
            all.push_back({QString("Profile, view %1").arg(view),
                           [view] { GameManager::OpenProfile(static_cast<PlayerProfileModal>(view)); }});
        for (int tab = 1; tab <= static_cast<int>(PlayerProfileTab::Settings); ++tab)
            all.push_back({QString("Profile, tab %1").arg(tab), [this, tab] {
                               UIWindowPlayerProfile::Open(0);
                               StandStill(0.5);
                               AllIn<TabsControl>(*screens.Current).front()->choose(tab);
                           }});
        all.push_back({"Another player's profile", [] { UIWindowPlayerProfile::Open(1002); }});
        for (const int alliance : {0, 7})
            all.push_back({QString("Menu for a player, alliance %1").arg(alliance), [alliance] {
                               UserMenuData player;
                               player.UserId = 1002;
                               player.UserName = "Kim";
                               player.AllianceId = alliance;
                               if (alliance) player.AllianceName = player.AllianceAcronym = "ABC";
                               AccountDoors::OpenUserMenu(player);
                           }});
    }

    std::vector<Named> news{
        {"half an hour", [this] { PassHours(31 * 60); }},
        {"gold", [this] { practice::AddGold(server, -500); }},
        {"resources", [this] { practice::AddResource(server, "1", 50000); }},
        {"an item", [this] { practice::AddItems(server, "101", 1); }},
        {"fewer items", [this] { UseItems(); }},
        {"other packs in the store", [this] { ChangePacks(); }},
        {"other offers on the black market", [this] { ChangeMarket(); }},
        {"a chest in the tavern", [this] { server.Push("onUpdateLootCrate", R"({"type":"Mystery","dailyCount":1})"); }},
        {"VIP points", [this] { practice::AddVipPoints(server, 5000); }},
        {"stamina", [this] { practice::AddStamina(server, -20); }},
        {"troops", [this] { practice::AddTroops(server, soldiers); }},
        {"wounded", [this] { practice::AddWounded(server, soldiers); }},
        {"kills", [this] { CountKills(); }},
        {"a commander's experience", [this] { practice::AddExperience(server, 1, 40000); }},
        {"a commander's skills", [this] { ChangeSkills(); }},
        {"parts of a talent", [this] { practice::AddItems(server, "501", 3); }},
        {"a shield",
         [this] {
             server.Push("onRefreshCastleState", {{"finishAt", practice::ServerTime(7200)}});
         }},
        {"a shield's end", [this] { server.Push("onPeaceShieldExpired", "{}"); }},
        {"a research with allies' help",
         [this] {
             server.Push("onRefreshResearchTimer", {{"time_left", 9000}, {"type", 5}, {"helps_requested", 5}});
         }},
        {"a research's end", [this] { server.Push("onFinishResearchTimer", "{}"); }},
        {"a research", [this] { practice::GrantResearch(server, std::to_string(1 + random() % 60), 3); }},
        {"a larger castle",
         [this] { practice::RaiseCastle(server, practice::LevelOfBuilding(server, BuildingsTypes::CASTLE) + 1); }},
        {"bonuses", [this] { ChangeBonuses(); }},
        {"other levels of buildings", [this] { RebuildCity(); }},
        {"an army's arrival at the resource centre", [this] { practice::SpeedUpMarch(server, army, 1); }},
        {"an ally's gift", [this] { practice::SendAllianceGift(server, 1); }},
        {"an ally's request for help", [this] { AskForHelp(); }},
        {"an application", [this] { practice::ApplyToAlliance(server, random() % 100); }},
        {"an ally's donation",
         [this] { server.Push("onRefreshAllianceResearch", R"({"8":{"4":{"researchPoints":2500}}})"); }},
        {"an expertise that begins", [this] { BeginExpertise(); }},
        {"another look of the castle", [this] { ChangeSkin(); }},
        {"an ally's rally", [this] { practice::StartAllysRally(server); }},
        {"no rallies", [this] { practice::EndRallies(server, 0); }},
        {"points for the alliance's store", [this] { practice::AddAlliancePoints(server, 3000, true); }},
        {"a construction", [this] { BeginConstruction(); }},
        {"a job's progress", [this] { server.Push("onRefreshUpgradeTimer", R"({"time_left":500,"real_time":900})"); }},
        {"a finished construction", [this] { FinishConstruction(); }},
        {"trained troops",
         [this] {
             practice::CountAction(server, {"train", "infantry", 100});
         }},
        {"a defeated monster",
         [this] {
             practice::CountAction(server, {"destroy", "monster", 1, 5});
         }},
        {"a letter", [this] { practice::DeliverMessage(server, 1, "Ore", "Do you have some?"); }},
        {"a report", [this] { practice::DeliverReport(server, "shieldDeactivated", {}); }},
        {"a stronger neighbour", [this] { StrengthenNeighbour(); }},
        {"a battle's registration", [this] { practice::BeginBattleStage(server, "registration"); }},
        {"a battle's prizes", [this] { practice::BeginBattleStage(server, "claim"); }},
        {"leaving or joining the alliance", [this] { LeaveOrJoinAlliance(); }},
        {"leaving or joining the alliance", [this] { LeaveOrJoinAlliance(); }}, // and back
        {"another rank", [this] { ChangeRank(); }},
        {"another side", [this] { practice::ChangeSide(server); }},
        {"another title", [this] { ChangeTitle(); }},
    };
    void StrengthenNeighbour() { // the enemy of SubjectWindows
        const GridPosition place = practice::Home(server) + QPoint(0, 4);
        server.Push("onRefreshTile", {{"castle",
                                       {{"x", place.x},
                                        {"y", place.y},
                                        {"id", 9001},
                                        {"name", "Kim"},
                                        {"level", 10 + random() % 20},
                                        {"watchtowerLevel", 1 + random() % 20},
                                        {"allianceId", 70},
                                        {"allianceAcronym", "ABC"},
                                        {"allianceName", "Abc"}}}});
    }
    void CountKills() { server.Push("onRefreshCounters", {{"troopsKilled", random() % 900000}}); }
    void UseItems() { // no new ones, as the bag marks those until they have been seen
        json::object amounts;
        for (const auto &[id, owned] : Game::Inventory.playerOwnedItemsDict)
            if (random() % 5 == 0) amounts[std::to_string(id)] = random() % static_cast<unsigned>(owned + 1);
        server.Push("onRefreshItems", {{"items", amounts}});
    }
    void ChangePacks() {
        json::array packs = server.world.events["onRefreshStorePacks"].as_array();
        constexpr std::size_t kept = 8; // so that the store's first page stays: the player would see another one
        packs.resize(kept + random() % (packs.size() - kept + 1));
        server.Push("onRefreshStorePacks", std::string_view(ToText(json::value(packs))));
    }
    void ChangeMarket() {
        json::object offers = practice::BlackMarket(server);
        offers["refreshes"] = random() % 6;
        offers["firstItem"] = {{"itemId", 101 + random() % 3}, {"currency", 6}, {"price", 1 + random() % 1000}};
        server.Push("onRefreshBlackMarket", offers);
    }
    void ChangeBonuses() {
        json::object bonuses;
        for (int type = 1; type < 140; ++type) bonuses[std::to_string(type)] = 1 + random() % 50;
        server.Push("onRefreshBonuses", bonuses);
        server.Push("onRefreshAllianceBonuses", {{"allianceBonuses", bonuses}});
    }
    void BeginExpertise() {
        server.Push("onRefreshAllianceExpertise", {{"45", {{"1", {{"lastActivatedAt", practice::ServerTime()}}}}}});
    }
    void ChangeSkin() { // as after the reply to the player's choice
        Game::ActiveSkin.ChangeSkin(random() % 2 ? "612" : "613");
        GameManager::OnRefreshCity();
    }
    void ChangeSkills() {
        server.Push("onRefreshCommander",
                    {{"id", 1}, {"sp", random() % 20}, {"skills", {{"1", random() % 4}, {"2", random() % 4}}}});
    }
    void RebuildCity() { // each type's highest building gets another level
        json::array finished;
        for (int type = BuildingsTypes::CASTLE + 1; BuildingsTypes::Exists(type); ++type)
            if (const auto tile = GameManager::GetBuildingTileId(type))
                finished.push_back({*tile, type, 1 + random() % Game::constructionMaxLevel});
        server.Push("onRefreshBuildings", std::string_view(ToText(json::value(finished))));
        server.Push("onRefreshBuildingsCapacities", {{"1", 100 + random() % 900}});
    }
    void BeginConstruction() { // of another level of a building that produces nothing, as nothing may grow by itself
        const int type = BuildingsTypes::BARRACKS + static_cast<int>(random() % 5);
        const auto tile = GameManager::GetBuildingTileId(type);
        const Building *building = tile ? GameManager::BuildingOn(*tile) : nullptr;
        if (!building || building->Level >= Game::constructionMaxLevel || server.jobs.contains("upgrade")) return;
        const json::value job{{"tile_id", *tile},
                              {"type_id", type},
                              {"level", building->Level + 1},
                              {"time_left", 900},
                              {"real_time", 900}};
        GameManager::SetUpgradeTimer(std::make_shared<UpgradeBuildingTimer>(Node(job), 1));
        server.world.player["upgradeTimer"] = job;
        practice::UpdateConstruction(server, "upgradeTimer");
    }
    void FinishConstruction() {
        BeginConstruction(); // unless one is running
        server.FinishJob("upgrade");
    }
    void AskForHelp() {
        server.Push("onHelpRequest", {{"userId", 5000 + random() % 100},
                                      {"playerName", "Kim"},
                                      {"type", "research"},
                                      {"what", 3},
                                      {"level", 9},
                                      {"helps_requested", 12},
                                      {"helps_received", 0}});
    }
    void ChangeRank() {
        server.world.user["allianceRank"] = 1 + random() % 5;
        practice::PushUser(server);
    }
    void ChangeTitle() {
        server.world.user["titles"] = {{"12", 1 + random() % 14}};
        practice::PushUser(server);
    }
    void LeaveOrJoinAlliance() {
        server.world.user["allianceId"] = Game::m_User->IsInAlliance() ? 0 : 7;
        practice::PushUser(server);
    }
    void SendArmy() {
        practice::Army gatherers;
        gatherers.march = {{"troops", soldiers.ToJson()}, {"commanderId", 1}};
        practice::SendArmy(server, March::Type::Gather, practice::Home(server), centre, 600, gatherers);
        army = server.world.marches;
    }

    void Begin() { // a world in which nothing grows by itself, and nobody else does anything
        for (auto &[type, resource] : server.world.events["onRefreshResources"].as_object())
            for (const char *growth : {"production", "productionBonus", "upkeep"}) resource.as_object()[growth] = 0;
        server.world.player["stamina"].as_object()["production"] = 0;
        soldiers.AddTroop(1, 1, 50);
        EnterGame();
        centre = practice::PlaceOfDisplayed(json::value(practice::OpenResourceCenter(server, 1, 4, 720000)));
        GameManager::OpenKingdomView(); // to know the centre
        time.Advance(3);
        server.jobs.clear();
        time.SetUtc(std::chrono::ceil<std::chrono::minutes>(FrameLoop::UtcNow()) + std::chrono::seconds(30));
    }
    // Time for messages and windows, while the world's clock and the jobs on the servers stand still. It stays half a
    // minute away from what ends at full minutes, so that nothing does just before a window is read.
    void StandStill(double seconds) {
        const DateTime moment = FrameLoop::UtcNow();
        for (auto &[name, job] : server.jobs)
            server.Schedule(name, job.end - FrameLoop::Now() + seconds, std::function(job.finish));
        for (; seconds > 0; seconds -= 0.1) {
            time.Advance(0.1);
            time.SetUtc(moment);
        }
    }
    void Open(const std::function<void()> &open) {
        screens.HideAll();
        StandStill(0.5);
        open();
        StandStill(1.5);
    }
    // Opens the window anew and compares it with what it showed before. False if it doesn't open now.
    bool Compare(BaseScreen *window, const QStringList &before, const std::function<void()> &open,
                 const std::string &what) {
        Open(open);
        if (screens.Current != window) return false;
        const QStringList now = TextsIn(*window);
        if (now == before) return true;
        const DateTime moment = FrameLoop::UtcNow();
        time.Advance(2);
        time.SetUtc(moment);
        const QStringList running = Without(now, TextsIn(*window)); // changes without news, such as times
        EXPECT_EQ(Unlike(running, Without(now, before)), QStringList()) << "missing until opened anew: " << what;
        EXPECT_EQ(Unlike(running, Without(before, now)), QStringList()) << "outdated until opened anew: " << what;
        return true;
    }

    // Presses buttons at random until one sends a command. Returns its route, or nothing if the player has found none
    // or must wait for the reply.
    std::string SendAnyCommand() {
        sent.clear();
        for (int taps = 0; taps < 5 && sent.empty() && screens.Current; ++taps) {
            std::vector<Button *> buttons = AllIn<Button>(*screens.Current);
            std::erase_if(buttons, [](const Button *button) { return !button->isEnabled() || button->dimmed(); });
            if (buttons.empty()) break;
            buttons[random() % buttons.size()]->Click();
            StandStill(0.8);
        }
        return ServiceLocator::Instance().Get<InputBlocker>()->isVisible() ? std::string() : sent;
    }
    // The client's countdowns go on while the world stands still, so a job must not be about to end.
    void FinishJobs() {
        for (int again = 0; again < 5; ++again) { // armies return, for example
            std::vector<std::string> running;
            for (const auto &[name, job] : server.jobs) running.push_back(name);
            for (const std::string &name : running) server.FinishJob(name);
        }
        StandStill(0.5);
    }
    bool IsAnyJobEnding() const {
        return std::ranges::any_of(server.jobs, [](const auto &job) {
            return job.second.TimeLeft() < 30 && job.first != "marches"; // which looks after them all the time
        });
    }
    // From now on, replies to commands take two seconds.
    void AnswerCommandsLate() {
        for (const std::string_view route : practice::Routes::Names()) {
            if (!route.starts_with("city.") || route.ends_with("nitGame")) continue;
            const std::string_view name = route.substr(route.rfind('.') + 1);
            const bool isQuestion = name.starts_with("get") || name == "invites" || route.starts_with("city.tracking");
            server.AnswerAlways(route, [this, route, isQuestion](Node body) {
                if (!isQuestion) sent = route;
                server.connector.delay = isQuestion ? 0 : 2;
                return ToText(practice::Routes::Find(route)->answer(server, body));
            });
        }
    }

    // SEED in the environment changes the order of the news.
    std::mt19937 random{GetParam() + static_cast<unsigned>(qEnvironmentVariableIntValue("SEED"))};
    TroopsData soldiers;
    GridPosition centre;
    int army = 0;
    std::string sent; // the route of the latest command
    ScreenManager &screens = (Begin(), *ScreenManager::Instance());
};

TEST_P(OpenWindowsTest, ShowTheSameAsIfOpenedAnew) {
    std::vector<Named> windows = Windows();
    AddProfiles(windows);
    std::ranges::copy(SubjectWindows(server), std::back_inserter(windows)); // last, as others keep these subjects
    int compared = 0;
    for (std::size_t i = GetParam(); i < windows.size(); i += parts) {
        const auto &[name, open] = windows[i];
        if (excepted.contains(name)) continue;
        SendArmy();
        practice::EndRallies(server, 0);
        practice::StartAllysRally(server);
        Open(open);
        if (!screens.Current || excepted.contains(screens.Current->objectName())) continue;
        TextsIn(*screens.Current); // its lists stay as high as this makes them
        Open(open);
        std::ranges::shuffle(news, random);
        for (const auto &[event, happen] : news) {
            BaseScreen *const window = screens.Current;
            const bool isMember = Game::m_User->IsInAlliance();
            const std::int64_t power = Game::m_User->Power;
            happen();
            StandStill(0.5);
            practice::AddPower(server, power - Game::m_User->Power); // lists of players don't follow it
            StandStill(1.1);
            const bool isOpen = window && screens.Current == window; // the news may have closed it
            // Joining or leaving an alliance leads to another page of its window.
            const bool isOtherPage =
                isMember != Game::m_User->IsInAlliance() && (name.contains("Alliance") || name.contains("Members"));
            if (!isOpen || isOtherPage)
                Open(open);
            else
                compared += Compare(window, TextsIn(*window), open,
                                    name.toStdString() + " doesn't follow " + event.toStdString());
        }
    }
    EXPECT_GT(compared, 400);
}

TEST_P(OpenWindowsTest, ShowTheSameAfterALateReply) {
    std::vector<Named> windows = Windows();
    std::erase_if(windows, [](const Named &window) {
        return window.first == "Modal - Set Country"     // its long list opens at the player's country
               || window.first == "ShopEvent Window"     // locks the larger trades when it closes
               || window.first == "Resources Modal"      // offers no purchase at once after the last own item
               || window.first == "Upgrade of a supply"; // goes on to the next level
    });
    AnswerCommandsLate();
    int compared = 0;
    for (std::size_t i = GetParam(); i < 8 * windows.size(); i += parts) {
        const auto &[first, openFirst] = windows[i % windows.size()];
        FinishJobs();
        Open(openFirst);
        const std::string command = SendAnyCommand();
        const auto &[next, open] = random() % 2 ? windows[i % windows.size()] : windows[random() % windows.size()];
        Open(open); // before the reply
        BaseScreen *const window = screens.Current;
        StandStill(4.5); // some commands lead to another
        server.connector.delay = 0;
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; })) << command; // some begin a new session
        // The reply may show a prize, for example.
        if (command.empty() || !window || screens.Current != window) continue;
        if (IsAnyJobEnding()) continue;
        compared += Compare(window, TextsIn(*window), open,
                            next.toStdString() + " doesn't follow " + command + " from " + first.toStdString());
    }
    EXPECT_GT(compared, 5);
}

INSTANTIATE_TEST_SUITE_P(Parts, OpenWindowsTest, testing::Range(0U, parts));

} // namespace
