// The sample world: documents from assets/practice in the servers' own shapes. Routes read them and change them.
#pragma once
#include "platform/Json.h"
#include <map>
#include <set>

namespace practice {

std::string ServerTime(std::int64_t secondsFromNow = 0); // "2024-03-05T14:07:09.000Z"
std::int64_t SecondsSince1970();
inline std::int64_t Today() { return SecondsSince1970() / 86400; } // its number

// The player's, with what it carries home.
struct Army {
    json::object march; // as the player is told of it
    json::object items, resources;
    json::object gathered; // what its report tells at home
};
struct Gathering {
    json::object gathering; // as the player is told of it
    json::object resource;  // that lay there
    Army army;
    double began; // by FrameLoop::Now
};

struct World {
    World();

    void LeaveAlliance();        // as if the player had never been in one
    void BeginAnew();            // a new player with a bare city, who has not chosen a side
    bool OpenEvents(int castle); // of its level, whose time begins now; false when there are none

    double began; // by FrameLoop::Now

    std::string password;       // with the e-mail address of the player's account
    json::object configuration; // the definitions, by table
    json::object user, player;  // as the login and the initial data hand them out
    json::object pushSettings;  // those that the player has changed, by notification
    json::object map;
    json::object alliance;                  // the player's, and its members
    std::map<int, json::object> researches; // of alliances that the player has left
    json::object chat;                      // what was said, by room
    json::object mail;                      // Mailbox.h
    std::set<std::string> chatRooms;        // that the player is in
    json::object events;      // by name: what the server tells of the player's state after the initial data
    json::array laterEvents;  // of a new player, until the castle has the level that they name under "openAt", undated
    json::object battlefield; // the battle of two alliances as it begins; how it goes on is in the list of events

    // The kingdom map (Land.h): what is there already, what clients look at, how many marches there have been, and who
    // holds which title.
    std::map<int, json::object> cells;
    std::set<int> watchedCells;
    int marches = 0, gifts = 0, letters = 0, donations = 0, quests = 0, spins = 0;
    std::size_t chestsOpened = 0, neighboursLetters = 0;
    std::map<int, json::object> titles;

    std::map<int, Army> armies;                                // by march
    std::map<int, json::object> marchesOnMap, incomingMarches; // as they were told when they began
    double sparedUntil = 0;                                    // by FrameLoop::Now: nobody raids the player before
    std::map<int, Gathering> gatherings;                       // 0 for that at the alliance's resource centre
    std::map<int, json::object> rallies;                       // by their leader
};

// The world was written at some time and is played at another: "now+60" stands for a date in a minute, "unix-5" for the
// seconds since 1970, five seconds ago.
void SetMoments(json::value &value);

} // namespace practice
