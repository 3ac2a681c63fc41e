// What is going on and what comes next: the player's own events, and what the servers have planned for the days ahead.
#pragma once
#include "events/shop/ShopEvent.h"
#include "net/Response.h"

struct CalendarEntry {
    std::shared_ptr<const GameEvent> Event;
    const ShopEvent *Shop = nullptr; // the same, if it is one
    bool IsPlanned = false;          // not the player's yet

    CalendarEntry(const GameEvent &event) : Event(std::make_shared<GameEvent>(event)) {}
    CalendarEntry(const ShopEvent &shop);

    enum class Phase { Announced, Active, Claim, Finished };
    Phase PhaseAt(DateTime now) const; // by its dates alone
    GameEvent::EventState State() const;
    DateTime End() const; // of all claims
};

// Which of the seven days shown an event takes; the first is the day before yesterday, UTC. None outside of them.
struct CalendarDays {
    static constexpr int shown = 7, past = 2;
    int first = 0, count = 0;
};
std::optional<CalendarDays> DaysOf(const CalendarEntry &entry, DateTime now);

namespace Game {

extern std::vector<CalendarEntry> CalendarEvents; // the servers' plan
std::vector<CalendarEntry> ListCalendar();        // with the player's events, those that run first

} // namespace Game

namespace GameManager {
Routine<Response> GetEventCalendarEvents(); // the plan as it is now
} // namespace GameManager
