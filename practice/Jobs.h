// What takes time in the sample world and can be shortened: the client is told of it when it begins, when its end
// changes and after every login.
#pragma once
#include "bonuses/SentBonuses.h"
#include <functional>

namespace practice {

class Server;

// In percent, as the client reckons it: what the servers sent, what the alliance has researched, and what the commander
// adds.
double BonusOf(const Server &server, SentBonuses::Type bonus, int commander);
int Mayor(const Server &server);
// So long does it take with the player's bonus and the mayor's.
double Shortened(const Server &server, SentBonuses::Type bonus, double seconds);

// A research or a training, by the client's name for its timer. The timer is what the client is told.
void StartJob(Server &server, const std::string &type, json::object timer, std::function<void()> finish);
json::value *TimerOf(Server &server, const std::string &type); // constructions have one, too
void ShortenJob(Server &server, const std::string &type, double seconds);
void UpdateJobs(Server &server); // tells how long each still has

} // namespace practice
