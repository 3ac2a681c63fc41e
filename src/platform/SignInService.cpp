#include "platform/SignInService.h"
#include "platform/SessionLock.h"

Routine<SignInService::Outcome> SignInService::SignIn(Request request) {
    if (!SignInRequested.HasSubscribers()) co_return Outcome::Failed;
    const SessionLock signIn;
    const Answer answer;
    SignInRequested(request, answer);
    const Outcome outcome = co_await answer;
    co_return outcome == Outcome::SignedIn && !person ? Outcome::Failed : outcome;
}

Routine<std::vector<SignInService::Person>> SignInService::Friends() {
    if (!FriendsRequested.HasSubscribers()) co_return {};
    const Completion<std::vector<Person>> answer;
    FriendsRequested(answer);
    co_return co_await answer;
}

void SignInService::SignOut() {
    if (const auto former = std::exchange(person, std::nullopt)) SignOutRequested(*former);
}
