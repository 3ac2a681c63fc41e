// The practice world: documents from assets/practice in the game servers' formats. Routes read and change them.
#pragma once
#include "platform/Json.h"
#include <map>
#include <set>

namespace practice {

std::string ServerTime(std::int64_t secondsFromNow = 0); // "2024-03-05T14:07:09.000Z"
std::int64_t SecondsSince1970();
inline std::int64_t Today() { return SecondsSince1970() / 86400; } // days since 1970

// An army of the player, with what it carries home.
struct Army {
    json::object march; // as the client receives it
    json::object items, resources;
    json::object gathered; // details for the report on its return
};
struct Gathering {
    json::object gathering; // as the client receives it
    json::object resource;  // that was there before
    Army army;
    double began; // by FrameLoop::Now
};

struct World {
    World();

    void LeaveAlliance();   // as if the player had never been in one
    void BecomeNewPlayer(); // a new player with a bare city, who has not chosen a side
    // Each event that is over gives way to the next one of its kind, and those for the castle's level begin. False if
    // nothing changes.
    bool UpdateEvents(int castle);
    json::array PlannedEvents() const; // the next ones, with their dates

    double began; // by FrameLoop::Now

    std::string password;       // for the e-mail address of the player's account
    json::object configuration; // the definitions, by table
    json::object user, player;  // as sent by the login and with the initial data
    json::object pushSettings;  // those that the player has changed, by notification
    json::object map;
    json::object alliance;                  // the first alliance, its members, and the other alliances
    std::map<int, json::object> researches; // of alliances that the player has left
    json::object chat;                      // the history, by room
    json::object mail;                      // Mailbox.h
    std::set<std::string> chatRooms;        // that the player is in
    json::object events;      // by name: the pushes that complete the player's state after the initial data
    json::array laterEvents;  // they wait for the castle level "openAt" and have no dates yet
    json::object battlefield; // initial state of the alliances' battle; the current one is in the list of events

    // The kingdom map (Land.h): the cells generated so far, those that clients watch, counters for IDs and turns, and
    // the holders of titles.
    std::map<int, json::object> cells;
    std::set<int> watchedCells;
    int marches = 0, gifts = 0, letters = 0, donations = 0, quests = 0, spins = 0;
    std::size_t chestsOpened = 0, neighboursLetters = 0;
    std::map<int, json::object> titles;

    std::map<int, Army> armies;                                // by march
    std::map<int, json::object> marchesOnMap, incomingMarches; // as sent when they began
    double protectedUntil = 0;                                 // by FrameLoop::Now: no raids on the player before
    std::map<int, Gathering> gatherings;                       // 0: the one at the alliance's resource centre
    std::map<int, json::object> rallies;                       // by their leader
};

// Replaces the documents' relative times: "now+60" by the date in a minute, "unix-5" by the Unix time 5 seconds ago.
// "Now" can also be so many seconds in the future.
void ResolveRelativeTimes(json::value &value, std::int64_t secondsFromNow = 0);

} // namespace practice
