// The other players of the practice world: they help, answer, say thanks and, outside of tests, act on their own.
#include "city/BuildingsTypes.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Jobs.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr std::size_t members = 12; // who act, by their indices in the alliance; the player has index 0

std::string Room(const Server &server) {
    return "alliance_" + ToUtf8(Node(server.world.user.if_contains("allianceId")));
}

// For each job; depends on the castle's level.
int MaxHelps(const Server &server) {
    const Node levels =
        Node(server.world.configuration.at("buildings"))[std::to_string(BuildingsTypes::CASTLE)]["levels"];
    return ToInt32(levels[std::to_string(LevelOfBuilding(server, BuildingsTypes::CASTLE))]["maxAllianceHelp"]);
}

// Each helping member shortens the job by a minute.
void HelpWithJob(Server &server, const std::string &type, int helpers) {
    json::value *timer = server.jobs.contains(type) ? TimerOf(server, type) : nullptr;
    if (!timer) return;
    timer->as_object()["helps_requested"] = MaxHelps(server);
    timer->as_object()["helps_received"] = helpers + 1;
    ShortenJob(server, type, 60);
    const std::size_t helper = 1 + static_cast<std::size_t>(helpers) % members;
    server.Push("onHelpReceived", {{"timerType", type}, {"helperName", AllianceMember(server, helper).at("name")}});
    if (helpers < 2)
        server.Schedule("help " + type, 5, [&server, type, helpers] { HelpWithJob(server, type, helpers + 1); });
}

json::object RequestHelp(Server &server, Node body) {
    const std::string type = ToUtf8(body["type"]);
    server.Schedule("help " + type, 5, [&server, type] { HelpWithJob(server, type, 0); });
    return Success({{"helps_requested", MaxHelps(server)}});
}

json::object HelpAll(Server &server, Node body) {
    constexpr int pointsForHelping = 10;
    json::array &open = server.world.player["helpsRequested"].as_array();
    for (const json::value &request : body["helpRequests"].Elements())
        open.erase(std::remove(open.begin(), open.end(), request), open.end());
    if (const std::size_t helped = body["helpRequests"].Size(); helped > 0) {
        AddAlliancePoints(server, pointsForHelping * static_cast<int>(helped), true);
        CountAction(server, {"help", "help", static_cast<std::int64_t>(helped)});
        server.Schedule("thanks", 3, [&server] { WriteInChat(server, Room(server), 1, "Thank you! That was quick."); });
    }
    return Success();
}

void AskForHelp(Server &server, std::size_t member) {
    const json::object asker = AllianceMember(server, member);
    const json::value request{{"userId", asker.at("id")},
                              {"playerName", asker.at("name")},
                              {"type", "research"},
                              {"what", 1 + member},
                              {"level", 9},
                              {"helps_requested", 12},
                              {"helps_received", 0}};
    json::array &open = server.world.player["helpsRequested"].as_array(); // for the next login
    if (std::ranges::find(open, request) == open.end()) open.push_back(request);
    server.Push("onHelpRequest", ToText(request));
}

// Sends each letter once, the last one only if the player has donated to the research.
void SendLetter(Server &server, std::size_t member) {
    static constexpr std::pair<const char *, const char *> letters[] = {
        {"Your walls", "Your walls look strong! Who builds them?"},
        {"Harvest", "The farms by the river give more than ours do. Shall we trade some food for iron?"},
        {"Monsters in the hills", "My scouts saw monsters in the hills. Take many troops, then few are hurt."},
        {"Supper", "The stew is on the fire. Come by when your troops are home!"},
        {"Thank you", "The alliance's research goes well since you joined in. Thank you!"}};
    if (std::size_t &written = server.world.neighboursLetters;
        written < std::size(letters) - (server.world.donations == 0)) {
        const auto &[subject, text] = letters[written++];
        DeliverMessage(server, member, subject, text);
    }
}

} // namespace

void ScheduleNeighbourActions(Server &server, std::size_t turn) {
    static constexpr void (*actions[])(Server &, std::size_t) = {WriteInAllRooms, AskForHelp,       WriteInAllRooms,
                                                                 SendLetter,      SendAllianceGift, ApplyToAlliance};
    server.Schedule("neighbours", 40, [&server, turn] {
        if (HasAllies(server))
            actions[turn % std::size(actions)](server, 1 + turn % members);
        else if (ToInt32(Node(server.world.user.if_contains("allianceId"))))
            ApplyToAlliance(server, turn); // to the alliance that the player has founded
        else if (turn == 0)                // once is enough
            InvitePlayer(server);
        ScheduleNeighbourActions(server, turn + 1);
    });
}

static const Routes routes = {{"city.cityHandler.requestHelp", RequestHelp}, {"city.cityHandler.helpAll", HelpAll}};

} // namespace practice
