// The services outside of the game that vouch for a player. A phone's build connects each by the service's own library:
// it marks it as available and subscribes to the requests. A desktop has none.
#pragma once
#include "platform/Routine.h"
#include <QString>

class SignInService {
  public:
    struct Person {
        QString userId, token;         // the token proves to the servers who it is; it is kept nowhere else
        QString name = {}, email = {}; // where the service tells them
        QString picture = {};          // the address of the portrait there
    };
    enum class Outcome { SignedIn, Cancelled, Failed };
    struct Request {
        bool asksPlayer = true; // or else it only renews what was agreed, and nobody sees it
        bool renewsToken = false;
    };
    using Answer = Completion<Outcome>;

    bool isAvailable = false;
    std::optional<Person> person; // who is signed in

    // Who connects the service sets the person and then completes the answer, on the main thread.
    Event<const Request &, Answer> SignInRequested;
    // Who the person knows there and who plays, too; the tokens stay empty. Not every service tells.
    Event<Completion<std::vector<Person>>> FriendsRequested;
    Event<const Person &> SignOutRequested; // which also takes back what the game was allowed to read

    Routine<Outcome> SignIn(Request request);
    Routine<std::vector<Person>> Friends();
    void SignOut(); // nothing when nobody is signed in
};

namespace SignIn {
extern SignInService Facebook, GooglePlay, Apple;
}
