// External services through which players sign in. A phone build connects each with the service's own library: it sets
// isAvailable and subscribes to the requests. A desktop has none.
#pragma once
#include "platform/Routine.h"
#include <QString>

class SignInService {
  public:
    struct Person {
        QString userId, token;         // the token proves the identity to the game servers; it is stored nowhere else
        QString name = {}, email = {}; // if the service provides them
        QString picture = {};          // URL of the portrait
    };
    enum class Outcome { SignedIn, Cancelled, Failed };
    struct Request {
        bool asksPlayer = true; // false: renews an earlier sign-in without showing anything
        bool renewsToken = false;
    };
    using Answer = Completion<Outcome>;

    bool isAvailable = false;
    std::optional<Person> person; // who is signed in

    // The back end sets `person` and then completes the answer, on the main thread.
    Event<const Request &, Answer> SignInRequested;
    // The person's friends on the service who play the game, too; their tokens stay empty. Not every service has them.
    Event<Completion<std::vector<Person>>> FriendsRequested;
    Event<const Person &> SignOutRequested; // the back end also revokes the game's permissions

    Routine<Outcome> SignIn(Request request);
    Routine<std::vector<Person>> Friends();
    void SignOut(); // does nothing if nobody is signed in
};

namespace SignIn {
inline SignInService Facebook, GooglePlay, Apple;
}
