// The alliances' registration, the battlefield and what happens there.
#include "ava/Battlefield.h"
#include "bonuses/SentBonuses.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "map/CellSubscriptionManager.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Fights.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr int kingdom = 600;
constexpr char battleJob[] = "battle stage";
constexpr int ravens = 2; // their index among the other alliances
enum Stage { Registration, Matchmaking, Preparation, Battle, Claim, Stages };
constexpr std::pair<const char *, const char *> lengths[] = {{"registrationStage", "duration"},
                                                             {"matchmakingStage", "duration"},
                                                             {"preparationStage", "duration"},
                                                             {"battleStage", "battleDuration"},
                                                             {"claimByStage", "duration"}};

int LengthOf(const json::object &battle, int stage) {
    return ToInt32(Node(battle.at("stages"))[lengths[stage].first][lengths[stage].second]);
}

GridPosition OnBattlefield(DisplayPosition place) {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom(place, kingdom);
}

bool IsOnBattlefield(const World &world) { return IsBattlefieldKingdom(ToInt32(world.user.at("k"))); }
int PlayerId(Server &server) { return ToInt32(server.world.user["id"]); }
json::value AllianceId(Server &server) {
    const json::value *id = server.world.user.if_contains("allianceId");
    return id ? *id : 0;
}

const json::object &Opponents(const World &world) {
    return world.alliance.at("others").as_array().at(ravens).as_object();
}

// ---- The list of members

bool IsRegistered(Node battle, int id) {
    const json::array &players = battle["registered"].Elements();
    return std::ranges::count(players, id, [](const json::value &player) { return ToInt32(player); }) > 0;
}

json::array Rankings(Server &server) {
    json::array rankings;
    for (const json::value &member : AllPlayers(server))
        if (IsRegistered(json::value(BattleOf(server.world)), ToInt32(Node(member)["id"]))) {
            json::object fighter{{"userId", *Node(member)["id"]}, {"points", 0}};
            for (const char *key : {"name", "power", "avatarId", "side", "countryCode", "allianceAcronym"})
                if (const Node detail = Node(member)[key]) fighter[key] = *detail;
            rankings.push_back(std::move(fighter));
        }
    return rankings;
}

// ---- The stages

// Sets all dates so that the stage ends in `left` seconds. The battle begins in the alliance's chosen time slot.
void SetDates(json::object &battle, int stage, int left) {
    std::array<int, Stages> ends{};
    for (int i = 0, end = 0; i < Stages; ++i) ends[static_cast<std::size_t>(i)] = end += LengthOf(battle, i);
    const int start = left - ends[static_cast<std::size_t>(stage)];
    for (const char *key : {"announceAt", "startAt"}) battle[key] = ServerTime(start);
    battle["finishAt"] = ServerTime(start + ends[Battle]);
    battle["claimBy"] = ServerTime(start + ends[Claim]);
    battle["battlefieldData"] = {{"kingdomId", kingdom}, {"startAt", ServerTime(start + ends[Preparation])}};
    int slot = -ToInt32(battle["allianceChosenSlot"]);
    for (json::value &time : battle["stages"].at("battleStage").at("dateSlots").as_array())
        time = {{"startAt", ServerTime(start + ends[Preparation] + 7200 * slot++)}};
}

void BeginStage(Server &server, int stage);

void ScheduleNextStage(Server &server, int stage, int left) {
    server.Schedule(battleJob, left, [&server, stage] { BeginStage(server, stage + 1); });
}

void Reschedule(Server &server, int stage, int left) {
    SetDates(BattleOf(server.world), stage, left);
    ScheduleNextStage(server, stage, left);
    PushEvents(server);
}

// ---- Points

void UnlockPrizes(json::object &track, const char *marks) {
    for (const auto &[name, prize] : track["prizes"].as_object()) {
        json::object &mark = track[marks].as_object()[name].as_object();
        if (ToInt32(Node(prize)["pointsNeeded"]) <= ToInt32(track["points"]) && mark["claimed"] == 2)
            for (const char *key : {"claimed", "seasonPassClaimed"}) mark[key] = 0;
    }
}

void AddTrackPoints(json::object &track, int points) {
    track["points"] = ToInt32(track["points"]) + points;
    UnlockPrizes(track, "claimablePrizes");
}

json::value *BuildingAt(Server &server, GridPosition place) {
    json::value *building = ObjectAt(server, "wonders", place);
    return building && IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(place)) ? building : nullptr;
}

std::string NameOfBuilding(int type) {
    return StringExtensions::FirstCharToLower(Extensions::NameOf(static_cast<AvABuildingType>(type))).toStdString();
}

int PointsPerMinute(const World &world, int type) {
    return ToInt32(
        Node(BattleOf(world).at("howToEarnPoints"))["buildings"][NameOfBuilding(type)]["occupationPointsPerMinute"]);
}

std::vector<json::object *> Buildings(Server &server) {
    std::vector<json::object *> buildings;
    for (const auto &[place, type] : BuildingsOf(server.world))
        buildings.push_back(&ObjectAt(server, "wonders", place)->as_object());
    return buildings;
}

// Types of the buildings with this "allianceId" or "kingId".
std::vector<int> HeldBy(Server &server, const json::value &holder, const char *key = "allianceId") {
    std::vector<int> types;
    for (const json::object *building : Buildings(server))
        if (building->at(key) == holder && building->at("status") == "contested")
            types.push_back(ToInt32(building->at("type")));
    return types;
}

int GainOf(Server &server, const json::value &holder, const char *key = "allianceId") {
    int gain = 0;
    for (const int type : HeldBy(server, holder, key)) gain += PointsPerMinute(server.world, type);
    return gain;
}

// The bonuses from the buildings that an alliance holds now, by their numbers.
json::object BonusesOf(Server &server, const json::value &alliance) {
    json::object bonuses;
    for (const int type : HeldBy(server, alliance))
        for (const auto &[name, value] :
             Node(BattleOf(server.world).at("buildings"))[NameOfBuilding(type)]["buildingBonuses"]["occupation"]
                 .Members()) {
            const QString bonus = StringExtensions::FirstCharToUpper(QString::fromStdString(name));
            json::value &sum = bonuses[std::to_string(Extensions::ToEnum(bonus, SentBonuses::None))];
            sum = (sum.is_int64() ? sum.get_int64() : 0) + ToInt64(value);
        }
    return bonuses;
}

void PushAllianceStats(Server &server, json::object more = {}) {
    json::object &battle = BattleOf(server.world);
    const int gain = GainOf(server, AllianceId(server));
    battle["alliance"].as_object()["pointsPerMinute"] = gain;
    more["points"] = battle["alliancePoints"] = battle["alliance"].at("points");
    more["pointsPerMinute"] = gain;
    more["teleportsRemaining"] = battle["teleportsRemaining"];
    if (IsOnBattlefield(server.world)) more["bonuses"] = BonusesOf(server, AllianceId(server));
    server.Push("onUpdateAllianceStats", more);
}

void PushOpponentStats(Server &server, json::object more = {}) {
    json::object &opponents = BattleOf(server.world)["opponent"].as_object();
    opponents["pointsPerMinute"] = GainOf(server, opponents["allianceId"]);
    more["points"] = opponents["alliancePoints"];
    more["pointsPerMinute"] = opponents["pointsPerMinute"];
    more["teleportsRemaining"] = opponents["teleportsRemaining"];
    server.Push("onUpdateAvAOpponent", more);
}

// ---- Buildings

void AddTeleports(Server &server, Node alliance, int teleports) {
    json::object &battle = BattleOf(server.world),
                 &side = *alliance == AllianceId(server) ? battle : battle["opponent"].as_object();
    side["teleportsRemaining"] = ToInt32(side["teleportsRemaining"]) + teleports;
}

// The rewards for taking a building, from its definition.
void RewardOccupation(Server &server, Node building, bool isFirst) {
    json::object &battle = BattleOf(server.world);
    const std::string name = NameOfBuilding(ToInt32(building["type"]));
    const Node definition = Node(battle.at("buildings"))[name],
               earns = Node(battle.at("howToEarnPoints"))["buildings"][name];
    for (const char *occasion : {"firstOccupation", "occupation"})
        if (isFirst || occasion == std::string_view("occupation"))
            AddTeleports(server, building["allianceId"], ToInt32(definition["extraTeleports"][occasion]));
    if (!isFirst || !ToBoolean(earns["firstOccupationBonus"])) return;
    const int points = 10 * ToInt32(earns["occupationPointsPerMinute"]);
    json::value &others = battle["opponent"].as_object()["alliancePoints"];
    if (*building["allianceId"] != AllianceId(server))
        others = ToInt32(others) + points;
    else
        AddTrackPoints(battle["alliance"].as_object(), points);
    if (ToInt32(building["kingId"]) == PlayerId(server)) AddBattlePoints(server, points);
}

std::string JobOf(GridPosition place) {
    return "building " + std::to_string(KingdomsHandler::GetGridPositionAsInt(place));
}

// Takes effect after a few seconds, in which others can prevent it.
void Occupy(Server &server, GridPosition place, json::object holder) {
    json::value *building = BuildingAt(server, place);
    if (!building) return;
    const json::value bonuses = BonusesOf(server, holder.at("allianceId"));
    const int seconds = std::max(5, 15 - ToInt32(Node(bonuses)[std::to_string(SentBonuses::ReducedOccupationTimer)]));
    json::object &details = building->as_object();
    const bool isFirst = details["kingId"] == 0;
    details["status"] = isFirst ? "firstOccupying" : "occupying";
    details["expireAt"] = ServerTime(seconds);
    details["occupyingStartedAt"] = ServerTime();
    details["timeLeft"] = seconds;
    details.erase("troops");
    for (const auto &detail : holder) details[detail.key()] = detail.value();
    server.Push("onRefreshTile", {{"wonder", *building}});
    server.Schedule(JobOf(place), seconds, [&server, place, isFirst] {
        json::value *held = BuildingAt(server, place);
        if (!held) return;
        held->as_object()["status"] = "contested";
        held->as_object().erase("occupyingStartedAt");
        held->as_object()["timeLeft"] = 0;
        server.Push("onRefreshTile", {{"wonder", *held}});
        json::object news;
        const Node taken(*held);
        RewardOccupation(server, taken, isFirst);
        for (const char *key : {"allianceAcronym", "allianceName"}) news[key] = *taken[key];
        news["wonderType"] = *taken["type"];
        *taken["allianceId"] == AllianceId(server) ? PushAllianceStats(server, news) : PushOpponentStats(server, news);
    });
}

// The details of a building's holder, from the holder's castle.
json::object HolderFrom(const json::object &castle) {
    json::object holder{{"kingId", castle.at("id")}};
    for (const char *key : {"name", "avatarId", "allianceId", "allianceAcronym", "allianceName"})
        holder[key] = castle.at(key);
    return holder;
}

bool IsAlly(const World &world, const FighterPlace &fighter) {
    return fighter.castle.at("allianceId") != Opponents(world).at("id");
}

// An ally or an opponent takes a building that nobody holds; opponents also take those of the player's allies.
void OccupyWithNeighbour(Server &server, int turn) {
    const std::vector<json::object *> buildings = Buildings(server);
    const bool isAlly = turn % 3 == 0;
    std::vector<FighterPlace> fighters = FightersOf(server.world);
    std::erase_if(fighters, [&](const FighterPlace &fighter) { return IsAlly(server.world, fighter) != isAlly; });
    if (fighters.empty()) return;
    const json::object &fighter = fighters[static_cast<std::size_t>(turn) / 3 % fighters.size()].castle;
    for (std::size_t i = 0; i < buildings.size(); ++i) {
        const json::object &building = *buildings[(i + static_cast<std::size_t>(turn) * 2) % buildings.size()];
        if (building.at("status") != "contested") continue;
        const int king = ToInt32(building.at("kingId"));
        if (isAlly ? king == 0 : building.at("allianceId") != fighter.at("allianceId") && king != PlayerId(server))
            return Occupy(server, PlaceOf(json::value(building)), HolderFrom(fighter));
    }
}

void ScheduleBattleTurn(Server &server, int turn) {
    constexpr int seconds = 10;
    server.Schedule("battle", seconds, [&server, turn] {
        json::object &battle = BattleOf(server.world);
        AddTrackPoints(battle["alliance"].as_object(), GainOf(server, AllianceId(server)) * seconds / 60);
        json::object &opponents = battle["opponent"].as_object();
        opponents["alliancePoints"] =
            ToInt32(opponents["alliancePoints"]) + GainOf(server, opponents["allianceId"]) * seconds / 60;
        if (const int own = GainOf(server, PlayerId(server), "kingId")) AddBattlePoints(server, own * seconds / 60);
        if (turn % (60 / seconds) == 0)
            for (const json::value &alliance : {AllianceId(server), opponents["allianceId"]})
                for (const int type : HeldBy(server, alliance))
                    AddTeleports(
                        server, alliance,
                        ToInt32(Node(battle.at("buildings"))[NameOfBuilding(type)]["extraTeleports"]["perMinute"]));
        PushAllianceStats(server);
        PushOpponentStats(server);
        if (turn % 3 == 2) OccupyWithNeighbour(server, turn / 3);
        ScheduleBattleTurn(server, turn + 1);
    });
}

// ---- From stage to stage

void FindOpponents(Server &server) {
    json::object &battle = BattleOf(server.world);
    const json::object &opponents = Opponents(server.world);
    battle["allianceQualified"] = true;
    battle["side"] = 1;
    battle["playerRankings"] = Rankings(server);
    battle["numberOfPlayersInsideBattlefield"] = 0;
    std::erase_if(server.world.cells, [](const auto &cell) { // from now on, the fighters' cities are there
        const QPoint place = CellSubscriptionManager::CellOfId(cell.first);
        return IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(
            {place.x() * CellSubscriptionManager::CellWidth, place.y() * CellSubscriptionManager::CellHeight}));
    });
    battle["opponent"] = {{"allianceId", opponents.at("id")},
                          {"name", opponents.at("name")},
                          {"acronym", opponents.at("acronym")},
                          {"numberOfRegisteredMembers", *Node(battle["numberOfRegisteredMembers"])},
                          {"numberOfPlayersInsideBattlefield", 0},
                          {"teleportsRemaining", json::value(battle["teleportsRemaining"])},
                          {"alliancePoints", 0},
                          {"pointsPerMinute", 0}};
}

void PushMatch(Server &server) {
    const json::object &battle = BattleOf(server.world), &opponents = Opponents(server.world);
    json::array names;
    for (const json::value &fighter : battle.at("playerRankings").as_array()) names.push_back(*Node(fighter)["name"]);
    server.Push("onMatchmakingFinished", {{"opponent", battle.at("opponent")},
                                          {"battleStartAt", *Node(battle.at("battlefieldData"))["startAt"]},
                                          {"k", kingdom},
                                          {"side", battle.at("side")},
                                          {"numberOfRegisteredMembers", names.size()},
                                          {"numberOfPlayersInsideBattlefield", 0},
                                          {"teleportsRemaining", battle.at("teleportsRemaining")},
                                          {"playerRankings", battle.at("playerRankings")}});
    DeliverReport(server, "avaEvent",
                  {{"oppositeAllianceId", opponents.at("id")},
                   {"oppositeAllianceAcronym", opponents.at("acronym")},
                   {"oppositeAllianceName", opponents.at("name")},
                   {"registeredMembers", std::move(names)}});
}

void PushMembersPresent(Server &server, Node allianceId, int count) {
    server.Push("onBattlefieldMembersUpdated",
                {{"allianceId", *allianceId}, {"numberOfPlayersInsideBattlefield", count}});
}

int AlliesOnBattlefield(const World &world) {
    return static_cast<int>(
        std::ranges::count_if(FightersOf(world), [&](const FighterPlace &fighter) { return IsAlly(world, fighter); }));
}

void BeginBattle(Server &server) {
    json::object &battle = BattleOf(server.world);
    const int allies = AlliesOnBattlefield(server.world) + IsOnBattlefield(server.world),
              others = static_cast<int>(FightersOf(server.world).size()) - AlliesOnBattlefield(server.world);
    battle["numberOfPlayersInsideBattlefield"] = allies;
    battle["opponent"].as_object()["numberOfPlayersInsideBattlefield"] = others;
    PushMembersPresent(server, AllianceId(server), allies);
    PushMembersPresent(server, Opponents(server.world).at("id"), others);
    json::array types;
    for (const auto &[place, type] : BuildingsOf(server.world))
        if (std::ranges::count(types, json::value(type)) == 0) types.push_back(type);
    server.Push("onContestBuildings", ToText(types));
    ScheduleBattleTurn(server, 0);
}

void ReturnHome(Server &server) {
    if (!IsOnBattlefield(server.world)) return;
    json::object &battle = BattleOf(server.world);
    const json::value home = battle["home"];
    MoveCity(server, home);
    RecallAllTroops(server);
    BringWoundedHome(server);
    server.world.player.erase("kingdomPass");
    server.Push("onRefreshKingdomPass", "{}");
    server.Push("onCleanBattlefield", "{}");
    server.Push("onRefreshAllianceBonuses", // those of the buildings end
                {{"allianceBonuses", server.world.player["allianceBonuses"]}});
}

// From now on, the buildings can't be taken and yield no more points.
void StopFighting(Server &server) {
    server.jobs.erase("battle");
    for (const json::object *building : Buildings(server)) server.jobs.erase(JobOf(PlaceOf(json::value(*building))));
}

// The player's place among the alliance's fighters; 0 without points.
int PlaceOfPlayer(Server &server) {
    const json::object &battle = BattleOf(server.world);
    const int points = ToInt32(battle.at("solo").at("points"));
    return points ? 1
                        + static_cast<int>(std::ranges::count_if(
                            battle.at("playerRankings").as_array(),
                            [points](Node fighter) { return ToInt32(fighter["points"]) > points; }))
                  : 0;
}

// The prize for that place; null if there is none.
Node PrizeOfPlayer(Server &server) { return PrizeOfPlace(BattleOf(server.world).at("solo"), PlaceOfPlayer(server)); }

// Closes the buildings, and decides which alliance has won.
void EndBattle(Server &server) {
    StopFighting(server);
    for (json::object *building : Buildings(server)) {
        (*building)["status"] = "protected";
        server.Push("onRefreshTile", {{"wonder", *building}});
    }
    json::object &battle = BattleOf(server.world);
    const bool hasWon = ToInt32(battle["alliance"].at("points")) >= ToInt32(battle["opponent"].at("alliancePoints"));
    battle["eventPass"] = hasWon;
    json::object &participation = battle["allianceParticipation"].as_object();
    participation["points"] = battle["alliance"].at("points");
    UnlockPrizes(participation, "claimableParticipationPrizes");
    if (PrizeOfPlayer(server)) battle["solo"].as_object()["claimableLeaderboardPrize"] = {{"claimed", 0}};
    PushAllianceStats(server);
    PushOpponentStats(server);
    PushEvents(server);
    server.Push("onBattleEnd", {{"eventPass", hasWon}});
}

// Back to the state before the registration.
void ResetBattle(Server &server) {
    ReturnHome(server);
    StopFighting(server);
    for (json::object *building : Buildings(server)) {
        *building = FreeBuilding(PlaceOf(json::value(*building)), ToInt32(building->at("type")));
        server.Push("onRefreshTile", {{"wonder", *building}});
    }
    json::object &battle = BattleOf(server.world);
    battle = server.world.battlefield;
    Reschedule(server, Registration, LengthOf(battle, Registration));
}

void BeginStage(Server &server, int stage) {
    json::object &battle = BattleOf(server.world);
    const bool isRegistered = ToBoolean(battle["allianceRegistered"]);
    if (stage == Stages || !isRegistered) return ResetBattle(server);
    if (stage == Preparation) {
        FindOpponents(server);
        PushMatch(server);
    }
    if (stage == Battle) BeginBattle(server);
    if (stage == Claim) EndBattle(server);
    battle["stage"] = stage; // server-internal
    ScheduleNextStage(server, stage, LengthOf(battle, stage));
}

// ---- The commands

int StageOf(Server &server) { return ToInt32(Node(BattleOf(server.world).if_contains("stage"))); }
bool IsRegistrationOpen(Server &server) { return StageOf(server) == Registration; }

// With an alliance's ID, registers it and ends the stage in a minute, for practice. Without it, changes the players.
json::object Register(Server &server, Node body) {
    json::object &battle = BattleOf(server.world);
    if (!IsRegistrationOpen(server)) return Refusal("Registration is over");
    if (ToInt32(Node(server.world.user.if_contains("allianceRank"))) < 4) return Refusal("Not allowed");
    const json::array &players = body["registeredPlayers"].Elements();
    if (players.empty() || std::cmp_greater(players.size(), ToInt32(battle["maxMembers"])))
        return Refusal("Wrong number of players");
    const bool isNew = static_cast<bool>(body["allianceId"]);
    if (!isNew && !ToBoolean(battle["allianceRegistered"])) return Refusal("The alliance is not registered");
    battle["registered"] = players;
    battle["numberOfRegisteredMembers"] = players.size();
    battle["allianceChosenSlot"] = *body["slot"];
    battle["allianceRegistered"] = true;
    server.Push("onRefreshTimeSlot", {{"slot", *body["slot"]}});
    if (!isNew) return Success();
    Reschedule(server, Registration, 60);
    server.Push("onRefreshRegisteredState", R"({"allianceRegistered":true})");
    return Success();
}

json::object Unregister(Server &server, Node) {
    if (!IsRegistrationOpen(server)) return Refusal("Registration is over");
    json::object &battle = BattleOf(server.world);
    battle["allianceRegistered"] = false;
    battle["registered"] = json::array();
    battle["numberOfRegisteredMembers"] = 0;
    Reschedule(server, Registration, LengthOf(battle, Registration));
    server.Push("onRefreshRegisteredState", R"({"allianceRegistered":false})");
    return Success();
}

json::object ChooseSlot(Server &server, Node body) {
    if (!IsRegistrationOpen(server)) return Refusal("Registration is over");
    BattleOf(server.world)["allianceChosenSlot"] = *body["slot"];
    Reschedule(server, Registration, server.jobs[battleJob].TimeLeft()); // the battle begins at that time
    server.Push("onRefreshTimeSlot", {{"slot", *body["slot"]}});
    return Success();
}

json::object MakeAvailable(Server &server, Node body) {
    if (!IsRegistrationOpen(server)) return Refusal("Registration is over");
    json::array &times = BattleOf(server.world)["availabilities"].as_array();
    const auto known = std::ranges::find(times, *body["slot"]);
    if (ToBoolean(body["toDelete"])) {
        if (known != times.end()) times.erase(known);
    } else if (known == times.end()) {
        times.push_back(*body["slot"]);
    }
    return Success();
}

json::object EnterBattlefield(Server &server, Node) {
    json::object &battle = BattleOf(server.world);
    if (StageOf(server) < Battle || IsOnBattlefield(server.world) || ToBoolean(battle["hasLeftBattlefield"])
        || !IsRegistered(json::value(battle), PlayerId(server)))
        return Refusal("The battlefield is closed to the player");
    battle["home"] = PlaceToJson(Home(server));
    const json::object pass{{"fromKingdomId", server.world.user["k"]}, {"expireAt", battle["claimBy"]}};
    const json::value place = PlaceToJson(OnBattlefield({256, 454}));
    MoveCity(server, place);
    server.world.player["kingdomPass"] = pass;
    server.Push("onRefreshKingdomPass", pass);
    const int count = AlliesOnBattlefield(server.world) + 1;
    battle["numberOfPlayersInsideBattlefield"] = count;
    PushMembersPresent(server, AllianceId(server), count);
    return Success();
}

json::object LeaveBattlefield(Server &server, Node) {
    if (!IsOnBattlefield(server.world)) return Refusal("The player is not on the battlefield");
    ReturnHome(server);
    json::object &battle = BattleOf(server.world);
    battle["hasLeftBattlefield"] = true;
    battle["numberOfPlayersInsideBattlefield"] = AlliesOnBattlefield(server.world);
    PushMembersPresent(server, AllianceId(server), AlliesOnBattlefield(server.world));
    return Success();
}

// ---- The prizes

json::object ClaimFrom(Server &server, json::object &track, const char *marks, const std::string &name) {
    json::object &mark = track[marks].as_object()[name].as_object();
    const Node prize = Node(track["prizes"])[name];
    const bool hasWon = ToBoolean(Node(BattleOf(server.world).if_contains("eventPass")));
    const bool takesOwn = mark["claimed"] == 0, takesMore = hasWon && mark["seasonPassClaimed"] == 0;
    if (!takesOwn && !takesMore) return Refusal("The prize cannot be claimed.");
    if (takesOwn) GiveItems(server, prize["items"]);
    if (takesMore) GiveItems(server, prize["winnerTrack"]);
    mark["claimed"] = 1;
    if (takesMore) mark["seasonPassClaimed"] = 1;
    return Success();
}

json::object GetMiniMap(Server &server, Node body) {
    json::array wonders, wagons, gatherings, members;
    if (ToInt32(body["kingdomId"]) != kingdom) return Success();
    for (const json::object *building : Buildings(server)) {
        wonders.push_back(*building);
        wonders.back().as_object()["coordinates"] = DisplayedPlace(PlaceOf(wonders.back()));
    }
    for (const GridPosition place : WagonsOf(server.world)) {
        if (const json::value *taken = ObjectAt(server, "gatherings", place))
            gatherings.push_back(
                {{"coordinates", DisplayedPlace(place)}, {"allianceId", *Node(*taken)["userAllianceId"]}});
        else
            wagons.push_back(json::object{{"coordinates", DisplayedPlace(place)}});
    }
    for (const auto &[place, castle] : FightersOf(server.world))
        if (castle.at("allianceId") == AllianceId(server)) {
            members.push_back(DisplayedPlace(place));
            members.back().as_object()["id"] = castle.at("id");
        }
    return Success(
        {{"battlefieldBuildings",
          {{"wonders", std::move(wonders)}, {"resources", std::move(wagons)}, {"gatherings", std::move(gatherings)}}},
         {"allianceMembers", std::move(members)}});
}

} // namespace

json::object &BattleOf(World &world) {
    for (json::array *events : {&world.events["onRefreshEvents"].as_array(), &world.laterEvents})
        for (json::value &event : *events)
            if (Node(event)["scope"] && *Node(event)["scope"] == "ava") return event.as_object();
    throw std::runtime_error("There is no battle in the list of events.");
}
const json::object &BattleOf(const World &world) { return BattleOf(const_cast<World &>(world)); }

std::vector<WonderPlace> BuildingsOf(const World &world) {
    std::vector<WonderPlace> buildings;
    for (const auto &[name, building] : BattleOf(world).at("buildings").as_object()) {
        const QString type = StringExtensions::FirstCharToUpper(QString::fromStdString(name));
        for (const json::value &place : Node(building)["coordinates"].Elements()) {
            DisplayPosition position;
            position.Read(place);
            buildings.push_back(
                {OnBattlefield(position), static_cast<int>(Extensions::ToEnum(type, AvABuildingType::None))});
        }
    }
    return buildings;
}

json::object FreeBuilding(GridPosition place, int type) {
    json::object building = PlaceToJson(place);
    building["type"] = type;
    building["status"] = "contested";
    for (const char *key : {"kingId", "allianceId"}) building[key] = 0;
    for (const char *key : {"name", "allianceAcronym", "allianceName"}) building[key] = "";
    return building;
}

std::vector<GridPosition> WagonsOf(const World &) { return {OnBattlefield({246, 500}), OnBattlefield({266, 524})}; }

// The player's registered allies, and as many opponents as the alliance has registered fighters. They alternate; the
// player's alliance has the smaller y coordinates.
std::vector<FighterPlace> FightersOf(const World &world) {
    const json::value battle = BattleOf(world);
    const json::object &opponents = Opponents(world);
    const json::array &names = world.map.at("names").as_array();
    std::vector<json::object> allies;
    for (const json::value &member : world.alliance.at("members").as_array())
        if (const json::value &id = member.at("id"); id != world.user.at("id") && IsRegistered(battle, ToInt32(id)))
            allies.push_back(member.as_object());
    std::vector<FighterPlace> fighters;
    for (int i = 0; i < std::ssize(Node(battle)["registered"].Elements()); ++i) {
        const int x = 256 + (i % 2 ? 1 : -1) * (4 + i / 2 * 6), y = 4 * (i % 3); // beside the player
        if (i < std::ssize(allies)) {
            json::object &ally = allies[static_cast<std::size_t>(i)];
            ally["level"] = 12 + i;
            fighters.push_back({OnBattlefield({x, 450 + y}), std::move(ally)});
        }
        fighters.push_back({OnBattlefield({x, 564 + y}),
                            {{"id", 7000 + i},
                             {"name", names.at(static_cast<std::size_t>(5 * i))},
                             {"level", 11 + i},
                             {"power", 300000 + 40000 * i},
                             {"side", 1 + i % 2},
                             {"avatarId", AvatarOf(world, names.at(static_cast<std::size_t>(5 * i)))},
                             {"allianceId", opponents.at("id")},
                             {"allianceAcronym", opponents.at("acronym")},
                             {"allianceName", opponents.at("name")}}});
    }
    return fighters;
}

void TakeBuilding(Server &server, GridPosition place, const json::object &victor) {
    const json::object holder = HolderFrom(victor);
    if (BuildingAt(server, place)) return Occupy(server, place, holder);
    json::object &wonder = ObjectAt(server, "wonders", place)->as_object();
    for (const auto &detail : holder) wonder[detail.key()] = detail.value();
    const json::object city = DisplayedPlace(PlaceOf(json::value(victor)));
    for (const auto &[key, of] : {std::pair("kingX", "x"), {"kingY", "y"}, {"kingK", "k"}}) wonder[key] = city.at(of);
    wonder.erase("troops");
    server.Push("onRefreshTile", {{"wonder", wonder}});
}

bool SpendAllianceTeleport(Server &server, GridPosition destination) {
    if (!IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(destination))) {
        if (ToInt32(LeaveBattlefield(server, {})["code"]) == 200) PushEvents(server);
        return true;
    }
    json::value &left = BattleOf(server.world)["teleportsRemaining"];
    if (StageOf(server) != Battle || ToInt32(left) < 1) return false;
    left = ToInt32(left) - 1;
    PushAllianceStats(server);
    return true;
}

void AddBattlePoints(Server &server, int points) {
    if (StageOf(server) != Battle) return; // a wagon was emptied too late
    json::object &battle = BattleOf(server.world);
    AddTrackPoints(battle["solo"].as_object(), points);
    for (json::value &fighter : battle["playerRankings"].as_array())
        if (ToInt32(Node(fighter)["userId"]) == PlayerId(server)) {
            fighter.as_object()["points"] = battle["solo"].at("points");
            server.Push("onUpdatePlayerStats", ToText(fighter));
        }
}

void RewardWounds(Server &server, const Fighters &own, const Fighters &opponents) {
    if (StageOf(server) != Battle) return;
    json::object &battle = BattleOf(server.world);
    const auto worth = [earns = Node(battle.at("howToEarnPoints"))](const Fighters &side) {
        double points = 0;
        for (const Fighter &fighter : side)
            for (const auto &[tier, type, count] : fighter.injured.troops)
                points += count * ToDouble(earns["injureTier" + std::to_string(tier)]);
        return static_cast<int>(points);
    };
    const int points = worth(opponents);
    AddTrackPoints(battle["alliance"].as_object(), points);
    for (const Fighter &fighter : own)
        if (ToInt32(fighter.player.at("id")) == PlayerId(server))
            AddBattlePoints(server, points * fighter.sent.totalTroopsCount / std::max(1, Sum(own, &Fighter::sent)));
    json::value &others = battle["opponent"].as_object()["alliancePoints"];
    others = ToInt32(others) + worth(own);
    PushAllianceStats(server);
    PushOpponentStats(server);
}

json::object ClaimBattlePrize(Server &server, Node body) {
    json::object &battle = BattleOf(server.world);
    return ClaimFrom(server, battle[ToUtf8(body["kvkScope"]) == "user" ? "solo" : "alliance"].as_object(),
                     "claimablePrizes", "prize" + std::to_string(ToInt32(body["prizeId"])));
}

json::object ClaimParticipation(Server &server) {
    json::object &battle = BattleOf(server.world);
    return ClaimFrom(server, battle["allianceParticipation"].as_object(), "claimableParticipationPrizes", "prize1");
}

json::object ClaimPrizeOfPlace(Server &server) {
    json::value *prize = BattleOf(server.world)["solo"].as_object().if_contains("claimableLeaderboardPrize");
    if (!prize || prize->at("claimed") == 1) return Refusal("The prize cannot be claimed.");
    prize->as_object()["claimed"] = 1;
    GiveItems(server, PrizeOfPlayer(server));
    return Success();
}

void LeaveBattle(Server &server) {
    if (ToBoolean(BattleOf(server.world)["allianceRegistered"])) ResetBattle(server);
}

// For the player's allies; the player's own times are in the battle's record.
static bool IsAvailable(int id, int slot) { return (id + slot) % 3 != 0; }

void DescribeFighters(Server &server, json::array &members) {
    const json::value battle = BattleOf(server.world);
    for (json::value &member : members) {
        const int id = ToInt32(Node(member)["id"]);
        member.as_object()["avaRegistered"] = IsRegistered(battle, id) ? 1 : 0;
        json::array times;
        for (int slot = 0; slot < 3; ++slot)
            if (IsAvailable(id, slot)) times.push_back(slot);
        member.as_object()["availabilities"] = id == PlayerId(server) ? *Node(battle)["availabilities"] : times;
    }
}

void ScheduleBattles(Server &server) {
    if (!server.jobs.contains(std::string_view(battleJob)))
        ScheduleNextStage(server, Registration, LengthOf(BattleOf(server.world), Registration));
}

bool BeginBattleStage(Server &server, std::string_view name) {
    constexpr std::string_view names[] = {"registration", "matchmaking", "preparation", "battle", "claim"};
    const auto known = std::ranges::find(names, name);
    if (known == std::end(names)) return false;
    const int stage = static_cast<int>(known - names);
    json::object &battle = BattleOf(server.world);
    if (stage > Registration && AllianceId(server) != 0 && !ToBoolean(battle["allianceRegistered"])) {
        const int slot = ToInt32(battle["allianceChosenSlot"]);
        battle["availabilities"] = json::array{slot};
        json::array players{PlayerId(server)};
        for (std::size_t i = 0; i < 12; ++i)
            if (const int id = ToInt32(AllianceMember(server, i).at("id"));
                id != PlayerId(server) && IsAvailable(id, slot))
                players.push_back(id);
        battle["numberOfRegisteredMembers"] = players.size();
        battle["registered"] = std::move(players);
        battle["allianceRegistered"] = true;
    }
    const bool isRegistered = ToBoolean(battle["allianceRegistered"]);
    SetDates(battle, stage, LengthOf(battle, stage));
    if (isRegistered && stage >= Preparation && !battle.contains("opponent")) FindOpponents(server);
    if (isRegistered && stage == Claim) {
        int points = 160, sum = 0; // the player has the most
        battle["solo"].as_object()["points"] = points;
        for (json::value &fighter : battle["playerRankings"].as_array()) {
            fighter.as_object()["points"] = points;
            sum += std::exchange(points, points - 15);
        }
        battle["alliance"].as_object()["points"] = sum;
        battle["opponent"].as_object()["alliancePoints"] = sum * 2 / 3;
    }
    for (const char *track : {"alliance", "solo"}) UnlockPrizes(battle[track].as_object(), "claimablePrizes");
    PushEvents(server);
    if (isRegistered && stage > Registration) {
        BeginStage(server, stage);
    } else {
        battle["stage"] = stage;
        ScheduleNextStage(server, stage, LengthOf(battle, stage));
    }
    return true;
}

static const Routes routes = {
    {"city.allianceHandler.registerAllianceToAvA", Register},
    {"city.allianceHandler.unregisterAllianceFromAvA", Unregister},
    {"city.avaRegistrationHandler.chooseAvATimeSlot", ChooseSlot},
    {"city.avaRegistrationHandler.makeMeAvailable", MakeAvailable},
    {"city.battlefieldHandler.enterBattlefield", EnterBattlefield},
    {"city.battlefieldHandler.leaveBattlefield", LeaveBattlefield},
    {"city.battlefieldHandler.getMiniMap", GetMiniMap},
};

} // namespace practice
