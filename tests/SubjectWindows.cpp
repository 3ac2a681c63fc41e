#include "SubjectWindows.h"
#include "account/AccountDoors.h"
#include "account/profile/UIModalPlayerTitles.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceMember.h"
#include "alliances/AllianceState.h"
#include "alliances/joining/UIWindowAllianceProfile.h"
#include "alliances/members/UIAllianceMembers.h"
#include "alliances/members/UIModalAllianceRanksPrivileges.h"
#include "alliances/members/UIModalManageAllianceMember.h"
#include "alliances/research/UIModalAllianceExpertiseDetails.h"
#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "alliances/research/UIWindowAllianceResearch.h"
#include "alliances/window/AllianceContent.h"
#include "ava/AvADoors.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "commanders/CommanderSlots.h"
#include "commanders/gear/Outfit.h"
#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/gear/UIWindowCommanderItems.h"
#include "commanders/growth/UIWindowCommanderTalentUpgrade.h"
#include "commanders/growth/UIWindowCommanderUpgrade.h"
#include "commanders/presets/UIWindowCommanderPresets.h"
#include "commanders/screen/UIWindowCommanderDescription.h"
#include "commanders/skills/UIWindowCommanderSkills.h"
#include "events/EventDoors.h"
#include "events/calendar/EventCalendar.h"
#include "events/calendar/UIEventCalendarPopup.h"
#include "events/kingdoms/UIModalImmigration.h"
#include "events/rankings/UIModalEventRewards.h"
#include "events/rankings/UIModalRankings.h"
#include "events/shop/ShopEvent.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "map/MapMarches.h"
#include "map/places/UIModalBookmarks.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchDoors.h"
#include "marches/OwnMarches.h"
#include "marches/garrison/UIWindowReinforcementsList.h"
#include "marches/selection/SelectTroops.h"
#include "messaging/MessagingDoors.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/mail/MailConversation.h"
#include "messaging/mail/Mailbox.h"
#include "practice/Rallies.h"
#include "practice/Server.h"
#include "practice/World.h"
#include "quests/missions/UIWindowMissions.h"
#include "research/ResearchJobs.h"
#include "research/ResearchTypes.h"
#include "research/Troop.h"
#include "research/troops/UIModalTroopStats.h"
#include "research/troops/UIModalUpgradeTroops.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StorePack.h"
#include "store/subscriptions/UISubscriptionInformation.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/framework/ScreenManager.h"

namespace {

template<class Window> NamedWindow Prepared(const QString &name, std::function<void(Window &)> prepare) {
    return {name, [=] { ScreenManager::Instance()->OpenScreen<Window>(name, prepare); }};
}

std::vector<NamedWindow> OfCity() {
    const Troop soldier = *GameManager::FindTroop(2, TroopTypes::RANGED);
    std::vector<NamedWindow> all{
        {"Research", [] { CityDoors::OpenResearch(ResearchTypes::Combat_MarchPreset); }},
        {"Levels of a research", [] { CityDoors::OpenResearchStats(ResearchTypes::Economy_Construction); }},
        {"Troops", [=] { UIModalTroopStats::Open(soldier); }},
        {"Upgrade of troops", [=] { UIModalUpgradeTroops::Open(soldier, [] {}); }},
        {"Speed-ups of a construction", [] { ItemDoors::OpenSpeedups(Game::City.m_buildingTimers[1]); }},
        {"Speed-ups of a march",
         [] {
             if (!Game::Marches.Armies.empty()) ItemDoors::OpenSpeedups(Game::Marches.Armies.front().Timer);
         }},
    };
    for (int tile = CityPlots::firstUrban; tile < CityPlots::count; ++tile)
        if (!GameManager::BuildingOn(tile)) {
            all.push_back({"Buildings for a plot", [=] { CityDoors::OpenBuildMenu(tile); }});
            break;
        }
    return all;
}

std::vector<NamedWindow> OfItems() {
    const auto find = [](const char *kind) { return *Game::m_Items.FindItem(kind); };
    const std::vector<ItemModel> rewards{ItemModel::Gold(50)};
    return {
        {"Speed-ups", [] { ItemDoors::OpenSupplies("speedup"); }},
        {"Stamina", [] { ItemDoors::OpenSupplies("heroStamina"); }},
        {"Points for VIP", [] { ItemDoors::OpenVipItems("vipPoints"); }},
        {"Prize", [=] { ItemDoors::OpenPrize(find("heroStamina")); }},
        {"Rewards", [=] { ItemDoors::ShowRewards(rewards, ItemDoors::RewardSource::Game); }},
    };
}

std::vector<NamedWindow> OfEvents() {
    std::vector<NamedWindow> all{
        {"Leaderboard of players",
         [] { UIModalRankingsList::Open(RankingsScopeType::Players, RankingsFilterType::ByTroopsKilled); }},
        {"Leaderboard of alliances",
         [] { UIModalRankingsList::Open(RankingsScopeType::Alliances, RankingsFilterType::ByMonstersKilled); }},
        {"Rewards for inviting", [] { EventDoors::OpenReferralRewards(); }},
        {"Rules of a wonder", [] { EventDoors::OpenHowItWorks(EventDoors::HowItWorks::NormalMiniWonder, "Old Gate"); }},
    };
    std::set<GameEvent::EventScope> ranked;
    for (const GameEvent &event : Game::m_GameEvents) {
        if (event.IsStoreEvent()) continue; // a page of the store
        const int id = event.Id;
        const QString name = "event " + QString::number(id);
        all.push_back({"Details of " + name, [=] { EventDoors::Open(id, false); }});
        if (!event.ImmigrationKingdoms.empty())
            all.push_back(
                {"Immigration", [kingdom = event.ImmigrationKingdoms.back()] { UIModalImmigration::Open(kingdom); }});
        if (!EventDoors::HasRankings(event) || !ranked.insert(event.GameEventScope).second) continue;
        all.push_back({"Rankings of " + name, [=] { EventDoors::OpenRankings(id); }});
        all.push_back({"Points of " + name, [=] { UIModalEventHowToScorePoints::Open(id); }});
        all.push_back({"Top prizes of " + name, [=] {
                           if (const GameEvent *open = Game::FindEvent(id)) UIModalEventRewards::OpenEvent(*open);
                       }});
    }
    for (const ShopEvent &shop : Game::ShopEvents)
        all.push_back({"Shop " + QString::number(shop.Id), [id = shop.Id] { EventDoors::Open(id, true); }});
    std::set<CalendarEntry::Phase> phases;
    for (const CalendarEntry &entry : Game::ListCalendar())
        if (phases.insert(entry.PhaseAt(FrameLoop::UtcNow())).second)
            all.push_back(
                {"Calendar's event " + QString::number(entry.Event->Id), [=] { UIEventCalendarPopup::Open(entry); }});
    return all;
}

std::vector<NamedWindow> OfAlliances(practice::Server &server) {
    constexpr int other = 20;
    AllianceMember ally;
    ally.Read(server.world.alliance["members"].at(1));
    const auto expertise = std::ranges::find_if(Game::AllianceResearchDefinitions,
                                                [](const auto &entry) { return entry.second.HasExpertise(); });
    return {
        {"Expertise", [type = expertise->first] { UIModalAllianceExpertiseDetails::Open(type); }},
        {"Other alliance's profile", [] { UIWindowAllianceProfile::Open(other); }},
        {"Other alliance's members", [] { UIModalAllianceMembers::Open(AllianceWindowType::Members, other); }},
        {"Ally", [=] { UIModalManageAllianceMember::Open(ally); }},
        {"Rank", [] { UIModalAllianceRanksPrivileges::Open(4); }},
        {"Alliance research", [] { UIModalAllianceResearchDetails::Open(1); }},
        {"Alliance's military research",
         [] { UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::Military); }},
        {"Expertises", [] { UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::Expertise); }},
        {"Resources for an ally", [=] { MarchDoors::SendResources(ally); }},
        {"Room for reinforcements", [=] { MarchDoors::Reinforce(ally.Coordinates, ally.Name); }},
        {"Player", [=] { AccountDoors::OpenUserMenu(ally.UserId); }},
        {"Player's profile", [=] { UIWindowPlayerProfile::Open(ally.UserId); }},
        {"Own titles", [] { UIModalPlayerTitles::Open(Game::m_User->PlayerProfile()); }},
        {"Letter to a player",
         [=] {
             GameManager::ComposeMessage({ally.UserId, ally.Name});
         }},
        {"Flag of the alliance", [] { AccountDoors::ChooseCountry(true); }},
        {"Languages of the chat", [] { AccountDoors::ChooseChatLanguage(); }},
    };
}

// Puts something of each kind onto the map, beside the player's city.
std::vector<NamedWindow> OfMap(practice::Server &server) {
    const QString user = QString::number(Game::m_User->Id);
    const std::tuple<QString, const char *, QString> things[] = {
        {"Enemy's city", "castle",
         R"("id":9001,"name":"Kim","level":15,"allianceId":70,"allianceAcronym":"ABC","allianceName":"Abc")"},
        {"Ally's city", "castle",
         R"("id":4712,"name":"Bertram","level":15,"allianceId":7,"allianceAcronym":"OAK","allianceName":"Oakheart")"},
        {"Monster", "monster", R"("level":5,"type":1)"},
        {"Fort", "fort", R"("level":1,"type":1)"},
        {"Field", "resource", R"("type":4,"level":3,"quantity":5000)"},
        {"Occupied field", "gathering",
         R"("resourceType":4,"userName":"Kim","amountLeft":9000000,"totalAmount":9000000,"gatheringSpeed":1,)"
         R"("resourceLevel":3,"userId":9001,"userAllianceId":70)"},
        {"Mini wonder", "wonder", R"("type":20,"status":"contested")"},
        {"Wonder", "wonder", R"("type":1,"status":"contested","kingId":)" + user + R"(,"allianceId":7)"},
        {"Land", "", ""},
    };
    std::vector<NamedWindow> all;
    GridPosition place = Game::m_User->GridPosition();
    const auto add = [&all](const QString &name, void (*open)(const WorldTile &), GridPosition at) {
        all.push_back({name, [=] {
                           if (const WorldTile tile(at); tile.cacheResource || name == "Land") open(tile);
                       }});
    };
    for (const auto &[name, kind, details] : things) {
        place = place + QPoint(0, 4);
        const QString text = QString(R"({"%1":{"x":%2,"y":%3,%4}})").arg(kind).arg(place.x).arg(place.y).arg(details);
        if (*kind) server.Push("onRefreshTile", text.toStdString());
        add(name, MapDoors::OpenTile, place);
        if (name == "Enemy's city") {
            add("Scouting", MapDoors::OpenScouting, place);
            add(
                "Titles for a player",
                [](const WorldTile &tile) {
                    UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::AssignTitles, tile);
                },
                place);
        }
        if (name == "Wonder") {
            add(
                "Titles of a wonder",
                [](const WorldTile &tile) { UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo, tile); },
                place);
            add("Reinforcements of a wonder", MarchDoors::OpenWonderReinforcements, place);
        }
        const auto select = [&](const char *army, March::Type type, bool isFort = false) {
            all.push_back({army, [=] {
                               GameManager::OpenWindowSelectTroops(
                                   {.Type = type, .Target = WorldTile(place), .IsRallyFort = isFort});
                           }});
        };
        if (name == "Enemy's city") select("Army for a rally", March::Type::RallyStart);
        if (name == "Ally's city") select("Army for an ally", March::Type::Reinforce);
        if (name == "Monster") select("Army for a monster", March::Type::AttackMonster);
        if (name == "Fort") select("Army for a fort", March::Type::RallyFortStart, true);
        if (name == "Field") select("Army for a field", March::Type::Gather);
    }
    all.push_back({"New bookmark", [place] { UIModalBookmarks::OpenFor(place, "Old Gate", {}, true); }});
    all.push_back({"Map of a kingdom", [] { MapDoors::OpenMiniMap(Game::m_User->MyOrOriginalDisplayKingdom()); }});
    all.push_back({"Need for the super kingdom", [place] { MapDoors::ShowSuperKingdomNeeds(place); }});
    return all;
}

std::vector<NamedWindow> OfMarches(practice::Server &server) {
    server.Push("onUpdateReinforcementsReceived",
                R"([{"player":{"id":4712,"name":"Bertram"},"troopsCount":500,"troops":{"1":{"1":500}}}])");
    return {
        {"Attacker",
         [] {
             const GridPosition home = Game::m_User->GridPosition();
             const json::value attack{{"id", 1},
                                      {"type", static_cast<int>(March::Type::Attack)},
                                      {"time_left", 200},
                                      {"real_time", 300},
                                      {"targetCoordinates", {{"x", home.x}, {"y", home.y}}},
                                      {"playerName", "Ottokar"},
                                      {"allianceAcronym", "RAV"},
                                      {"playerSide", 2},
                                      {"estimatedTroopsNumber", 520},
                                      {"commanderId", 2},
                                      {"troops", {{"1", {{"1", 500}}}, {"4", {{"1", 20}}}}}};
             IncomingMarch march;
             march.Read(attack);
             GameManager::m_PlayerIncomingMarches = {march};
             MarchDoors::OpenIncoming(march);
         }},
        {"Army on the map",
         [] {
             const auto &marches = MarchManager::Marches();
             if (!marches.empty()) MarchDoors::OpenMarch(marches.front());
         }},
        {"Rally",
         [] {
             const auto &rallies = Game::Marches.OffensiveRallies;
             if (!rallies.empty()) MarchDoors::OpenRally(rallies.begin()->first);
         }},
        {"Reinforcements", [] { UIWindowReinforcementsList::Open({}); }},
        {"Preset of troops", [] { GameManager::OpenPresetEditor(1); }},
    };
}

std::vector<NamedWindow> OfMail(practice::Server &server) {
    std::vector<NamedWindow> all;
    std::set<std::string> kinds;
    const std::string newest = practice::ServerTime(600), older = practice::ServerTime(-3600);
    for (const json::value &thread : server.world.mail["threads"].as_array()) {
        const Node details(thread);
        const std::string kind =
            ConvertJson::ToUtf8(details["threadType"]) + " " + ConvertJson::ToUtf8(details["type"]);
        if (!kinds.insert(kind).second) continue;
        const auto category = Game::ReadMailCategory(details["threadType"]);
        const auto id = static_cast<std::uint32_t>(ConvertJson::ToInt32(details["threadId"]));
        all.push_back({"Mail: " + QString::fromStdString(kind), [=, &server] {
                           // The window only finds the newest threads.
                           for (json::value &any : server.world.mail["threads"].as_array()) {
                               const bool isOpened = std::cmp_equal(ConvertJson::ToInt32(Node(any)["threadId"]), id);
                               any.as_object()["updatedAt"] = isOpened ? newest : older;
                           }
                           MessagingDoors::OpenMail(category, id);
                       }});
    }
    for (const auto &[id, message] : server.world.mail["systemMessages"].as_object())
        all.push_back({"Message " + QString::fromUtf8(id), [number = static_cast<std::uint32_t>(std::stoi(id))] {
                           MessagingDoors::OpenMail(MailCategory::System, number);
                       }});
    return all;
}

std::vector<NamedWindow> OfStore() {
    std::vector<NamedWindow> all;
    std::set<StoreSection> sections;
    for (const IAPStoreProductAssetBundle &pack : Game::m_InAppPurchaseStoreItems) {
        if (!sections.insert(pack.StoreSection).second) continue;
        if (pack.PackType == PackTypeEnum::Subscription)
            all.push_back({"Subscription", [pack] { UISubscriptionInformation::Open(pack); }});
        else
            all.push_back({"Pack " + pack.ProductBackEndId, [last = pack]() mutable { // last seen in the store
                               const auto now =
                                   std::ranges::find(Game::m_InAppPurchaseStoreItems, last.ProductBackEndId,
                                                     &IAPStoreProduct::ProductBackEndId);
                               if (now != Game::m_InAppPurchaseStoreItems.end()) last = *now;
                               UIFullscreenFeaturedStorePack::ShowPack(last);
                           }});
    }
    return all;
}

std::vector<NamedWindow> OfQuests() {
    std::vector<NamedWindow> all;
    for (int tab = 1; tab <= static_cast<int>(UIWindowMissions::MissionsTab::Vip); ++tab)
        all.push_back({QString("Missions, page %1").arg(tab), [=] {
                           ScreenManager::Instance()->OpenScreen<UIWindowMissions>(
                               "Window - Missions", [=](UIWindowMissions &window) {
                                   window.ForceAndSetTab(static_cast<UIWindowMissions::MissionsTab>(tab));
                               });
                       }});
    return all;
}

} // namespace

std::vector<NamedWindow> CommanderWindows() {
    constexpr int id = 1, part = 501;
    const auto places = CommanderExtraItemSlot::All();
    return {
        {"Helmets", [places] { UIWindowCommanderItems::Open(places.front(), id); }},
        {"Supplies", [places] { UIWindowCommanderItems::Open(places.back(), id); }},
        {"Set of equipment", [] { UIModalCommanderItemSetDetails::Open(1, {id}); }},
        {"Upgrade of a supply", [] { UIModalCommanderItemUpgrade::OpenForSupply(1, 1); }},
        {"Purposes of equipment", [] { UIWindowCommanderAutoEquip::OpenForEquipment(id); }},
        {"Skills", [] { UIWindowCommanderSkills::Open(id); }},
        {"Presets", [] { UIWindowCommanderPresets::Open(id); }},
        {"Bonuses", [] { CityDoors::OpenCommanderStats(id); }},
        {"Description", [] { UIWindowCommanderDescription::Open(id); }},
        Prepared<UIWindowCommanderAssignSkills>("Modal - Commander Assign Skills",
                                                [](auto &window) {
                                                    window.Set(2, {id, 0});
                                                }),
        Prepared<UIWindowCommanderUpgrade>(
            "Commander Upgrade",
            [](auto &window) { window.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseLevel, id); }),
        Prepared<UIWindowCommanderTalentUpgrade>("Commander Talent Upgrade", [](auto &window) { window.Setup(id, 0); }),
        Prepared<UIWindowCommanderTalentConvert>("Modal - Convert Commander Talent",
                                                 [](auto &window) { window.Setup(part, 50); }),
    };
}

std::vector<NamedWindow> SubjectWindows(practice::Server &server) {
    std::vector<NamedWindow> all;
    for (const auto &some : {OfEvents(), OfCity(), OfItems(), OfAlliances(server), OfMap(server), OfMarches(server),
                             OfMail(server), OfStore(), OfQuests()})
        all.insert(all.end(), some.begin(), some.end());
    return all;
}

std::vector<NamedWindow> AllSubjectWindows(practice::Server &server) {
    std::vector<NamedWindow> all;
    std::set<int> types;
    for (int tile = 0; tile < std::ssize(Game::City.m_Buildings); ++tile) {
        const auto &building = Game::City.m_Buildings[static_cast<std::size_t>(tile)];
        if (!building || !types.insert(building->Type).second) continue;
        const QString type = QString::number(building->Type);
        all.push_back({"Building " + type, [=] { CityDoors::OpenBuilding(tile); }});
        all.push_back({"Construction " + type, [=] { CityDoors::OpenConstruction(tile); }});
    }
    std::set<QString> categories;
    for (const auto &[id, item] : Game::m_Items.allItemsDict)
        if (const QString category = item->ServerCategory; categories.insert(category).second)
            all.push_back({"Items " + category, [=] { ItemDoors::OpenSupplies(category); }});
    for (const CommanderExtraItemSlot &place : CommanderExtraItemSlot::All())
        all.push_back({QString("Commander's ") + place.SlotType, [=] { UIWindowCommanderItems::Open(place, 1); }});
    for (int page = 0; page <= static_cast<int>(AllianceWindowType::AllianceBuildings); ++page)
        all.push_back({QString("Alliance, page %1").arg(page),
                       [page] { AllianceDoors::OpenAlliance(static_cast<AllianceWindowType>(page)); }});
    for (const auto &some : {SubjectWindows(server), CommanderWindows()})
        all.insert(all.end(), some.begin(), some.end());
    return all;
}
