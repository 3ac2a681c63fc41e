#include "marches/rallies/RallyProgress.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

static double PartOf(DateTime from, DateTime to, DateTime now) {
    const double all = ToSeconds(to - from);
    return all > 0 ? std::clamp(ToSeconds(now - from) / all, 0., 1.) : 1;
}

Progress ProgressOf(const Rally &rally) {
    const DateTime now = Game::ServerNow();
    const auto left = [now](DateTime end) { return ": " + Utils::FormatTime(std::ceil(ToSeconds(end - now))); };
    if (now <= rally.StartTime)
        return {PartOf(rally.InitTime(), rally.StartTime, now),
                Texts::RallyStartsProgressBar() + left(rally.StartTime)};
    if (rally.WaitingForMembers())
        return {1, rally.IsOwn() ? Texts::RallyTimerEndedWaitingMessage() : Texts::RallyJoinWaitingForPlayersMessage()};
    if (now <= rally.RallyMarchEndTime)
        return {PartOf(rally.StartTime, rally.RallyMarchEndTime, now),
                Texts::RallyMarchReachesTargetIn() + left(rally.RallyMarchEndTime)};
    return {1, Texts::RallyStartedMessageTitle(), true};
}
