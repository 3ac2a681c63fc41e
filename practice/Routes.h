// What the practice server answers, route by route. Each folder of the game has a table in a file of its own, which
// joins by itself:
//
//     static const Routes routes = {{"city.cityHandler.sell", Sell}, {"city.cityHandler.buy", Buy}};
#pragma once
#include "platform/Json.h"

namespace practice {

class Server;

// Gives the whole reply. Changes server.world, and pushes what the game servers would push.
using Handler = json::object (*)(Server &server, Node body);

struct Route {
    std::string_view name; // "city.trackingHandler.*" stands for all of that handler
    Handler answer;
};
class Routes {
  public:
    Routes(std::initializer_list<Route> rows);
    Routes(std::initializer_list<std::string_view> names, Handler answer); // the same for all

    static const Route *Find(std::string_view name);
    static std::vector<std::string_view> Names(); // without those that stand for many
};

json::object Success(json::value message = json::object());
json::object Failure(std::string_view reason);
json::object Refusal(std::string_view errorMessage); // one that the client has words for

// Of the player's alliance, the player first; of the first alliance for whoever has none, or no company in it.
json::object Member(Server &server, std::size_t place);
bool HasCompany(Server &server);              // others in the player's alliance
void TellUser(Server &server);                // the player's record has changed, and so has the castle on the map
void ShowCastle(Server &server);              // the latter alone
void Invite(Server &server);                  // a player without an alliance, into that one
void Apply(Server &server, std::size_t turn); // somebody to the player's
json::array ApplicationsFor(Server &server);  // to the player's alliance, if officers are told
// Everybody who belongs to an alliance, the player in any case; and all alliances, as lists tell of them.
json::array AllPlayers(Server &server);
std::int64_t KillsOf(Node player); // or of an alliance
// Who is one of those, has a city where somebody has looked, has said something or fought with the player.
Node FindPlayer(const Server &server, const json::array &players, int id);
json::array DescribedAlliances(Server &server);
std::string_view Rename(Server &server, Node name); // the player; empty when that could be, else why not
void ChangeSide(Server &server);
// Ends a research at once, whatever came before it. Empty when it could, else why not.
std::string_view FinishResearch(Server &server, const std::string &type, int level);
// Whether nothing stands on the tile of the kingdom map; and the player's city moves there.
bool IsFree(Server &server, Node place);
void MoveCity(Server &server, Node destination);
// A peace shield keeps enemies away, until its time is over or the player attacks.
bool IsShielded(const Server &server);
void RaiseShield(Server &server, double seconds);
void JoinWar(Server &server);                       // and so ends it; the troops fight in a frenzy for a while
void UpdateOffers(Server &server);                  // of the store: how long each is still sold; the rest are gone
void BringDailyDeals(Server &server);               // to it, until the next day
json::object FindPlace(Server &server, int away);   // a free one, at most so many tiles from the city in each direction
json::object SummonFort(Server &server, int level); // tells where
// One of them writes in a room of the chat.
void Say(Server &server, const std::string &channel, std::size_t member, std::string_view text);
// The player has put one to use; some have a place on the map.
void AnnounceExpertise(Server &server, int expertise, int level, int seconds, const json::object &place);
void Chat(Server &server, std::size_t member); // of something, in each room that the player is in
// A member's purchase brings the player one, until ten wait to be opened.
void BringGift(Server &server, std::size_t member);
// From now on the others also write and ask by themselves, one of them every forty seconds.
void LiveOn(Server &server, std::size_t turn = 0);

} // namespace practice
