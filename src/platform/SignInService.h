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
    // Who is signed in. If the service remembers them, the back end sets this at the start of the game, which otherwise
    // asks the player again.
    std::optional<Person> person;

    // The back end sets `person` if the player signs in. It completes the answer in any case, on the main thread, since
    // the game keeps the session until then. Another request may come earlier.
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
