#include "events/EventTimes.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"

namespace Texts = ScriptLocalization;
using State = GameEvent::EventState;

bool IsForNewPlayers(const GameEvent &event) {
    return event.Is(EventType::Login) && event.EventTheme == EventTheme::NewPlayer;
}

bool IsAlwaysOpen(const GameEvent &event) {
    return !event.HasEnd() || TypeInfoOf(event).Has(EventTypeInfo::AlwaysOpen) || IsForNewPlayers(event);
}

QString DatesOf(const GameEvent &event) {
    const QString first = Utils::FormatTimeDayMonthYearToLocal(event.StartDate),
                  last = Utils::FormatTimeDayMonthYearToLocal(event.FinishDate - std::chrono::milliseconds(1));
    return first == last ? first : first + " - " + last; // a midnight end adds no day
}

void ShowTimes(Countdown &label, const GameEvent &event, std::function<void()> atEnd,
               std::function<void(int seconds)> everySecond) {
    const State state = event.State();
    if (state == State::Active && IsAlwaysOpen(event)) return label.Stop(Texts::PermanentEvent());
    if (state == State::Finished && (event.ClaimByDate == DateTime() || event.IsClaimOver()))
        return label.Stop(Texts::EventFinishedState());
    const auto [end, caption] = state == State::Announced ? std::pair(event.StartDate, Texts::StartsIn())
                                : state == State::Active
                                    ? std::pair(event.FinishDate, Texts::EndsIn())
                                    : std::pair(event.ClaimByDate, Texts::EventFinishedClaimTimer());
    label.CountTo(end, std::move(atEnd), [caption, everySecond = std::move(everySecond)](int seconds) {
        if (everySecond) everySecond(seconds);
        return caption + " " + Utils::FormatTime(seconds);
    });
}
