// Timed jobs of the practice world that can be shortened. The client is notified when one begins, when its end changes,
// and after every login.
#pragma once
#include "bonuses/SentBonuses.h"
#include <functional>

namespace practice {

class Server;

// In percent, calculated as in the client: the bonuses from the servers, the alliance's research and the commander.
double BonusOf(const Server &server, SentBonuses::Type bonus, int commander);
int Mayor(const Server &server);
// The duration after the bonuses of the player and the mayor.
double Shortened(const Server &server, SentBonuses::Type bonus, double seconds);

// Starts a research, a training … `type` is the client's name for the timer, `timer` what the client receives.
void StartJob(Server &server, const std::string &type, json::object timer, std::function<void()> finish);
json::value *TimerOf(Server &server, const std::string &type); // also that of a construction
void ShortenJob(Server &server, const std::string &type, double seconds);
void CancelJob(Server &server, const std::string &type); // it ends without a result
void UpdateJobs(Server &server);                         // refreshes the remaining time of each

} // namespace practice
