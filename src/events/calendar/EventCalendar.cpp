#include "events/calendar/EventCalendar.h"
#include "core/ServerClock.h"
#include "events/EventRequests.h"
#include "events/EventTimes.h"
#include "events/GlobalBuffs.h"

CalendarEntry::CalendarEntry(const ShopEvent &shop) {
    const auto copy = std::make_shared<ShopEvent>(shop);
    Event = copy;
    Shop = copy.get();
}

DateTime CalendarEntry::End() const {
    return Shop || Event->ClaimByDate < Event->FinishDate ? Event->FinishDate : Event->ClaimByDate;
}

CalendarEntry::Phase CalendarEntry::PhaseAt(DateTime now) const {
    return now < Event->StartDate     ? Phase::Announced
           : now <= Event->FinishDate ? Phase::Active
           : now <= End()             ? Phase::Claim
                                      : Phase::Finished;
}

GameEvent::EventState CalendarEntry::State() const {
    using enum GameEvent::EventState;
    if (!IsPlanned) return Event->State();
    const DateTime now = Game::ServerNow();
    if (!Shop && PhaseAt(now) == Phase::Active) return Active;
    return Event->AnnouncedAtDate > now ? Announced : Event->FinishDate < now ? Finished : Active;
}

std::optional<CalendarDays> DaysOf(const CalendarEntry &entry, DateTime now) {
    using std::chrono::days, std::chrono::floor;
    const auto column = [today = floor<days>(now)](DateTime time) {
        return static_cast<int>((floor<days>(time) - today).count()) + CalendarDays::past;
    };
    const int first = column(entry.Event->StartDate);
    const int last = std::max(first, column(entry.End() - std::chrono::milliseconds(1))); // a midnight end adds no day
    if (last < 0 || first >= CalendarDays::shown) return std::nullopt;
    const int seen = std::max(first, 0);
    return CalendarDays{seen, std::min(last, CalendarDays::shown - 1) - seen + 1};
}

namespace Game {

std::vector<CalendarEntry> CalendarEvents;

std::vector<CalendarEntry> ListCalendar() {
    std::vector<CalendarEntry> entries;
    for (const GameEvent &event : m_GameEvents)
        if (!TypeInfoOf(event).Has(EventTypeInfo::AlwaysOpen) && event.ParentEventId == event.Id)
            entries.emplace_back(event);
    entries.insert(entries.end(), ShopEvents.begin(), ShopEvents.end());
    for (const CalendarEntry &planned : CalendarEvents)
        if (std::ranges::none_of(entries, [&](const CalendarEntry &own) { return own.IsSameAs(planned); }))
            entries.push_back(planned);
    std::erase_if(entries, [now = ServerNow()](const CalendarEntry &entry) {
        return IsForNewPlayers(*entry.Event) || !DaysOf(entry, now);
    });
    constexpr int order[] = {1, 0, 2}; // announced, active, finished
    std::ranges::stable_sort(entries, {},
                             [&](const CalendarEntry &entry) { return order[static_cast<int>(entry.State())]; });
    return entries;
}

} // namespace Game

namespace GameManager {

static void ReadCalendar(Node plan) {
    Game::CalendarEvents.clear();
    ForEach(plan, [](Node element) {
        const std::string name = ConvertJson::ToUtf8(element["scope"]);
        if (name == "shop")
            Game::CalendarEvents.emplace_back(ShopEvent(element));
        else if (const auto scope = GameEvent::ScopeNamed(name))
            Game::CalendarEvents.emplace_back(GameEvent(element, *scope));
    });
    for (CalendarEntry &entry : Game::CalendarEvents) {
        entry.IsPlanned = true;
        FollowDates(*entry.Event);
    }
}

Routine<Response> GetEventCalendarEvents() {
    const Response response = co_await RequestManager::GetEventCalendarEvents();
    if (response.IsOk() && response.Message().IsArray()) ReadCalendar(response.Message());
    co_return response;
}

} // namespace GameManager
