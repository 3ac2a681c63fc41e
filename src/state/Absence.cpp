#include "state/Absence.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "platform/DeviceSleep.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

// Several players may use the device, or one player several accounts.
static QString Key() { return QString::number(Game::m_User->Id) + "_knownWhenLeaving"; }

// The servers send a part of the player's state only after the login. With the resources, the rest has come, too.
static Completion<bool> resources;
static routine::Owner telling; // until players can have seen what has changed

static Routine<> ITell(JsonPtr known) {
    co_await resources;
    Absence::Ended(known);
    co_await Seconds(5);
    Preferences::Plain().Delete(Key());
}

// A laptop that is closed sleeps in the middle of a session, which only ends when it is open again.
static double sleptBefore = 0;

static const Subscription leaving = GameManager::BeforeSessionEnds.Subscribe([] {
    if (!telling.IsIdle()) return telling.StopAll(); // they will be told in the next session
    if (!Game::GameLoaded) return;
    const TimeSpan slept = FromSeconds(Device::SecondsAsleep() - sleptBefore);
    json::object known{{"time", Utils::ToUnixTime(Game::ServerNow() - slept)}};
    Absence::Begins(known);
    Preferences::Plain().Set(Key(), QString::fromStdString(ToText(known)));
    Preferences::Plain().Save(); // the game may end here
});

void Absence::SetLastLogin(int daysAgo) {
    if (Preferences::Plain().Has(Key())) return;
    const json::object known{{"time", Utils::ToUnixTime(Game::ServerNow() - std::chrono::days(daysAgo))}};
    Preferences::Plain().Set(Key(), QString::fromStdString(ToText(known)));
}

static const Subscription newSession = GameManager::OnResetData.Subscribe([] {
    resources = {};
    sleptBefore = Device::SecondsAsleep();
});
static const Subscription completed = GameManager::UpdateResources.Subscribe([](Node amounts) {
    if (amounts) resources.Complete(true); // there are none yet when another player signs in
});
static const Subscription returned = GameManager::GameLoadingHasFinished.Subscribe([] {
    constexpr std::int64_t shortest = 3600; // seconds
    const JsonPtr known = ParseJson(Preferences::Plain().GetText(Key()).toStdString());
    const std::int64_t since = ConvertJson::ToInt64(Node(known)["time"]);
    if (since > 0 && Utils::ToUnixTime(Game::ServerNow()) - since >= shortest) return telling.Start(ITell(known));
    Preferences::Plain().Delete(Key());
    Absence::WasShort(known);
});
