#include "account/AttributionManager.h"
#include "account/PlayerAccount.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "platform/Attribution.h"
#include "platform/Build.h"
#include "platform/Numbers.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

std::vector<AttributionEvent> Game::m_AttributionEvents;

using EventName = AttributionEvent::EventName;

namespace AttributionManager {

int ThresholdValue = 0;

void Start(const QString &userId) {
    if (userId.isEmpty()) return;
    Attribution::StartRequested(userId, GameSwitcherSettings::Instance().ActiveGameData().AttributionServiceId);
    Attribution::Log("opens");
}

static const char totalKey[] = "ValuePlayer";

static void AddPoints(int points) {
    Preferences &preferences = Preferences::Plain();
    const int total = Truncate<int>(0.0 + preferences.GetInt(totalKey) + points);
    preferences.Set(totalKey, total);
    if (total < ThresholdValue) return;
    Attribution::Values counts{{"Points", QString::number(total)}};
    for (int event = 0; event <= static_cast<int>(EventName::signIn); ++event)
        if (const QString key = Extensions::NameOf(static_cast<EventName>(event)); preferences.Has(key))
            counts[QString::number(event)] = preferences.GetText(key);
    if constexpr (isDevelopmentBuild) {
        counts["CreatedAt"] = QString::number(Utils::ToUnixTime(Game::m_User->CreatedAt));
        counts["EventTime"] = QString::number(Utils::ToUnixTime(Game::ServerNow()));
    }
    Attribution::Log(totalKey, counts);
}

void TrackEvent(EventName event) {
    Preferences &preferences = Preferences::Plain();
    const auto rule = std::ranges::find(Game::m_AttributionEvents, event, &AttributionEvent::Name);
    if (!Game::Account.IsDay0 || rule == Game::m_AttributionEvents.end()
        || preferences.GetInt(totalKey) >= ThresholdValue)
        return;
    const QString key = Extensions::NameOf(event); // the counts are stored under these names
    const int count = preferences.GetInt(key) + 1;
    if (count > rule->Count) return;
    preferences.Set(key, count);
    if (count == rule->Count) AddPoints(rule->Points);
    preferences.Save();
}

void CheckDay() {
    using std::chrono::days;
    const TimeSpan age = Game::ServerNow() - Game::m_User->CreatedAt;
    Game::Account.IsDay0 = age < days(1);
    Preferences &preferences = Preferences::Plain();
    for (const int day : {14, 7, 3, 1}) {
        const QString name = QString("Day%1").arg(day);
        if (age < days(day) || age > days(day + 1) || preferences.Has(name)) continue;
        preferences.Set(name, day);
        preferences.Save();
        Attribution::Log(name);
    }
}

} // namespace AttributionManager
