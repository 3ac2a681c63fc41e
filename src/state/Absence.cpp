#include "state/Absence.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

static const char saved[] = "knownWhenLeaving";

static FrameLoop::Pending forgetting; // once players can have seen what has changed

static const Subscription leaving = GameManager::BeforeSessionEnds.Subscribe([] {
    if (!Game::GameLoaded) return;
    if (forgetting.IsWaiting()) return forgetting.Cancel(); // they will be told in the next session
    json::object known{{"player", Game::m_User->Id}, {"time", Utils::ToUnixTime(Game::ServerNow())}};
    Absence::Begins(known);
    Preferences::Plain().Set(saved, QString::fromStdString(ToText(known)));
    Preferences::Plain().Save(); // the game may end here
});

static const Subscription returned = GameManager::GameLoadingHasFinished.Subscribe([] {
    constexpr std::int64_t shortest = 3600; // seconds
    const JsonPtr known = ParseJson(Preferences::Plain().GetText(saved).toStdString());
    const bool isOwn = ConvertJson::ToInt32(Node(known)["player"]) == Game::m_User->Id;
    const std::int64_t away = Utils::ToUnixTime(Game::ServerNow()) - ConvertJson::ToInt64(Node(known)["time"]);
    if (!isOwn || away < shortest) return Preferences::Plain().Delete(saved);
    forgetting = FrameLoop::After(5, [] { Preferences::Plain().Delete(saved); });
    Absence::Ended(known);
});
