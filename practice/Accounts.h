// The player's sign-in state, and the other accounts to sign in to. An account that isn't being played is paused.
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
    bool areOthersKnown = false; // they are created on the first lookup
    bool isSignedOut = false, isDeleted = false;
    // User IDs of the last requests to link, kept while the player chooses between two cities.
    std::string requestedFacebookId, requestedGooglePlayId;
};

} // namespace practice
