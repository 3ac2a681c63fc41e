// Whose city the device plays, and the accounts that it could sign in to instead. A city that is left waits as it is.
#pragma once
#include "practice/World.h"
#include <list>

namespace practice {

struct Account {
    struct Job {
        std::string name;
        double timeLeft;
        std::function<void()> finish;
    };
    World world;
    std::vector<Job> jobs;
};

struct Accounts {
    std::list<Account> others;
    bool areOthersKnown = false; // they are made when somebody first looks for one
    bool isSignedOut = false, isDeleted = false;
    // Who is to be linked once the player has chosen between two cities.
    std::string chosenAtFacebook, chosenAtGooglePlay;
};

} // namespace practice
