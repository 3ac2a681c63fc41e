// The practice server's answers, by route. Each area of the game has a table in its own file, which registers itself:
//
//     static const Routes routes = {{"city.cityHandler.sell", Sell}, {"city.cityHandler.buy", Buy}};
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

// Returns the whole reply, changes server.world, and pushes what the game servers would push.
using Handler = json::object (*)(Server &server, Node body);

struct Route {
    std::string_view name; // "city.trackingHandler.*" matches all routes of that handler
    Handler answer;
};
class Routes {
  public:
    Routes(std::initializer_list<Route> rows);
    Routes(std::initializer_list<std::string_view> names, Handler answer); // the same answer for all

    static const Route *Find(std::string_view name);
    static std::vector<std::string_view> Names(); // without those that end in '*'
};

json::object Success(json::value message = json::object());
json::object Failure(std::string_view reason);
json::object Refusal(std::string_view errorMessage); // with a message that the client can translate

// A member of the player's alliance; index 0 is the player. Without an alliance or enough members, one of the practice
// world's first alliance.
json::object AllianceMember(Server &server, std::size_t index);
bool HasAllies(Server &server);                         // whether the player's alliance has other members
void PushUser(Server &server);                          // the player's record and castle
void PushCastle(Server &server);                        // the castle alone
void InvitePlayer(Server &server);                      // the first alliance invites a player who has none
void ApplyToAlliance(Server &server, std::size_t turn); // somebody applies to the player's alliance
json::array ApplicationsFor(Server &server); // to the player's alliance; empty unless the player is an officer
// The members of all alliances, and the player in any case.
json::array AllPlayers(Server &server);
std::int64_t KillsOf(Node player);                       // or an alliance's
std::int64_t CastleLevelOf(Server &server, Node player); // from the map, otherwise estimated from the power
// Searches those players, the generated part of the map, the chat and the mail.
Node FindPlayer(const Server &server, const json::array &players, int id);
json::array DescribedAlliances(Server &server);     // all, with their current leader, power and size
std::string_view Rename(Server &server, Node name); // the player; empty on success, otherwise the reason
void ChangeSide(Server &server);
// Completes a research at once, even if earlier levels are missing. Empty on success, otherwise the reason.
std::string_view GrantResearch(Server &server, const std::string &type, int level);
// Whether a tile of the kingdom map is empty, and moving the player's city to a tile.
bool IsFree(Server &server, Node place);
void MoveCity(Server &server, Node destination);
// A peace shield keeps enemies away, until its time is over or the player attacks.
bool IsShielded(const Server &server);
void StartPeaceShield(Server &server, double seconds);
void StartWarFrenzy(Server &server);                     // ends the shield and starts a temporary war frenzy
void UpdateOffers(Server &server);                       // of the store: refreshes the time left, removes expired ones
void AddDailyDeals(Server &server);                      // to the store, until the next day
json::object FindFreeTile(Server &server, int distance); // at most so far from the city in x and y
json::object SummonFort(Server &server, int level);      // returns its place
// An alliance member writes in a chat room.
void WriteInChat(Server &server, const std::string &channel, std::size_t member, std::string_view text);
// Announces in the chat that the player has activated an expertise; some have a place on the map.
void AnnounceExpertise(Server &server, int expertise, int level, int seconds, const json::object &place);
void WriteInAllRooms(Server &server, std::size_t member); // that the player is in
// A member's purchase brings the player an alliance gift, unless ten are waiting to be opened.
void SendAllianceGift(Server &server, std::size_t member);
// From now on, other players write, ask for help etc. on their own, one of them every 40 seconds.
void ScheduleNeighbourActions(Server &server, std::size_t turn = 0);

} // namespace practice
