#include "practice/Accounts.h"
#include "practice/Belongings.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

void Replace(json::value &value, const json::value &old, const json::value &next) {
    if (value == old) value = next;
    if (value.is_object())
        for (auto &member : value.get_object()) Replace(member.value(), old, next);
    if (value.is_array())
        for (json::value &element : value.get_array()) Replace(element, old, next);
}

// The practice world with another player.
World MakeWorld(int id, const char *name) {
    World world;
    const json::value oldId = world.user.at("id"), oldName = world.user.at("name");
    for (json::object *record : {&world.user, &world.player, &world.events, &world.alliance, &world.mail})
        for (auto &member : *record) {
            Replace(member.value(), oldId, id);
            Replace(member.value(), oldName, name);
        }
    return world;
}

std::list<Account> &Others(Server &server) {
    std::list<Account> &others = server.accounts.others;
    if (!std::exchange(server.accounts.areOthersKnown, true)) {
        World world = MakeWorld(4999, "Mika");
        for (const char *service : {"fbUserId", "gpUserId", "appleUserId"}) world.player[service] = "mika";
        world.player["accountEmail"] = "mika@example.com";
        world.player["fbConnected"] = true;
        world.password = "practice";
        world.user["power"] = 512300;
        others.push_back({std::move(world), {}});
    }
    return others;
}

// The other account with this value under "fbUserId", "accountEmail" …; null if there is none.
Account *Find(Server &server, const char *key, const std::string &value) {
    for (Account &account : Others(server))
        if (!value.empty() && ToUtf8(Node(account.world.player.if_contains(key))) == value) return &account;
    return nullptr;
}

bool IsOwn(const Server &server, const char *key, const std::string &value) {
    return !server.accounts.isDeleted && !value.empty() && ToUtf8(Node(server.world.player.if_contains(key))) == value;
}

void SwitchTo(Server &server, Account &account) {
    Account left;
    std::swap(left.world, server.world);
    // The neighbours' jobs go on in any account.
    for (auto job = server.jobs.begin(); job != server.jobs.end();) {
        const bool stays = job->first == "war" || job->first == "neighbours";
        if (!stays) left.jobs.push_back({job->first, job->second.end - FrameLoop::Now(), job->second.finish});
        job = stays ? std::next(job) : server.jobs.erase(job);
    }
    server.world = std::move(account.world);
    for (Account::Job &job : account.jobs) server.Schedule(job.name, std::max(0., job.timeLeft), std::move(job.finish));
    server.accounts.others.remove_if([&](const Account &other) { return &other == &account; });
    if (!std::exchange(server.accounts.isDeleted, false)) server.accounts.others.push_back(std::move(left));
}

json::object UnknownAccount() { return {{"code", 1003}, {"msg", json::object()}}; }

json::object LogIn(Server &server, Node body) {
    static constexpr std::pair<const char *, const char *> services[] = {
        {"facebook", "fbUserId"}, {"googlePlay", "gpUserId"}, {"appleSignIn", "appleUserId"}};
    Accounts &accounts = server.accounts;
    const std::string type = ToUtf8(body["loginType"]);
    const auto signIn = [&](const char *key, const std::string &value, bool isProven) {
        if (isProven && IsOwn(server, key, value)) return true;
        Account *account = isProven ? Find(server, key, value) : nullptr;
        if (account) SwitchTo(server, *account);
        return account != nullptr;
    };
    if (ToBoolean(body["startNewAccount"])) {
        static int newcomers = 0;
        const int id = 5001 + newcomers++;
        World world = MakeWorld(id, ("Newcomer" + std::to_string(id)).c_str());
        world.BecomeNewPlayer();
        Others(server).push_back({std::move(world), {}});
        SwitchTo(server, accounts.others.back());
    } else if (type == "email") {
        const std::string email = ToUtf8(body["email"]), password = ToUtf8(body["password"]);
        const Account *account = Find(server, "accountEmail", email);
        const World &world = account ? account->world : server.world;
        if (!signIn("accountEmail", email, password == world.password)) return UnknownAccount();
    } else if (!type.empty()) {
        const auto service = std::ranges::find(services, type, [](const auto &known) { return known.first; });
        const bool isProven = ToUtf8(body["accessToken"]) == "practice-" + ToUtf8(body["loginId"]);
        if (service == std::end(services) || !signIn(service->second, ToUtf8(body["loginId"]), isProven))
            return UnknownAccount();
    } else if (accounts.isSignedOut) {
        return {{"code", 1004}, {"msg", json::object()}};
    }
    accounts.isSignedOut = false;
    return Success({{"user", server.world.user}});
}

json::object Register(Server &server, Node body) {
    const std::string email = ToUtf8(body["email"]);
    if (Find(server, "accountEmail", email)) return Failure("ER_DUP_ENTRY: Duplicate entry '" + email + "'");
    server.world.player["accountEmail"] = email;
    server.world.password = ToUtf8(body["password"]);
    return Success();
}

json::object ResetPassword(Server &server, Node body) {
    const std::string email = ToUtf8(body["email"]);
    const bool isKnown = IsOwn(server, "accountEmail", email) || Find(server, "accountEmail", email);
    return isKnown ? Success() : Failure("There is no such account.");
}

json::object LogOut(Server &server, Node) {
    server.accounts.isSignedOut = true;
    return Success();
}

json::object Delete(Server &server, Node) {
    server.accounts.isSignedOut = server.accounts.isDeleted = true;
    return Success();
}

// Links the player to the service's user, or describes the city to which that user is linked already.
json::object Link(Server &server, const char *key, const std::string &id, const char *answer) {
    if (const Account *other = Find(server, key, id)) {
        const json::object &user = other->world.user;
        return Success(
            {{answer,
              {{"id", user.at("id")}, {"name", user.at("name")}, {"power", user.at("power")}, {"k", user.at("k")}}}});
    }
    server.world.player[key] = id;
    return Success();
}

void RewardFacebook(Server &server) {
    if (!ToBoolean(std::exchange(server.world.player["fbConnected"], true))) AddGold(server, 1000);
}

json::object LinkFacebook(Server &server, Node body) {
    const std::string id = ToUtf8(body["facebookUserId"]);
    json::object reply = Link(server, "fbUserId", id, "facebook");
    server.accounts.requestedFacebookId = id;
    if (IsOwn(server, "fbUserId", id)) RewardFacebook(server);
    return reply;
}

json::object SelectFacebookAccount(Server &server, Node body) {
    const std::string id = server.accounts.requestedFacebookId;
    Account *other = Find(server, "fbUserId", id);
    if (!other) return Failure("There is nothing to choose.");
    if (ToUtf8(body["account"]) == "facebook") {
        SwitchTo(server, *other);
    } else {
        other->world.player.erase("fbUserId");
        server.world.player["fbUserId"] = id;
        RewardFacebook(server);
    }
    return Success();
}

template<const char *key> json::object Unlink(Server &server, Node) {
    server.world.player.erase(key);
    return Success();
}
constexpr char facebook[] = "fbUserId", googlePlay[] = "gpUserId";

json::object LinkGooglePlay(Server &server, Node body) {
    server.accounts.requestedGooglePlayId = ToUtf8(body["googlePlayUserId"]);
    return Link(server, "gpUserId", server.accounts.requestedGooglePlayId, "googlePlay");
}

json::object SwitchToGooglePlay(Server &server, Node) {
    Account *other = Find(server, "gpUserId", server.accounts.requestedGooglePlayId);
    if (!other) return Failure("There is no other account.");
    SwitchTo(server, *other);
    return Success();
}

json::object LinkApple(Server &server, Node body) {
    return Link(server, "appleUserId", ToUtf8(body["appleSignInUserId"]), "appleSignIn");
}

} // namespace

static const Routes routes = {
    {"connector.entryHandler.entry", LogIn},
    {"connector.accountHandler.resetPassword", ResetPassword},
    {"auth.authHandler.register", Register},
    {"auth.authHandler.logOut", LogOut},
    {"auth.authHandler.deleteAccount", Delete},
    {"city.facebookHandler.connect", LinkFacebook},
    {"city.facebookHandler.selectAccount", SelectFacebookAccount},
    {"city.facebookHandler.disconnect", Unlink<facebook>},
    {"city.googlePlayHandler.connect", LinkGooglePlay},
    {"city.googlePlayHandler.selectAccount", SwitchToGooglePlay},
    {"city.googlePlayHandler.switchAccount", SwitchToGooglePlay},
    {"city.googlePlayHandler.disconnect", Unlink<googlePlay>},
    {"city.appleSignInHandler.connect", LinkApple},
};

} // namespace practice
