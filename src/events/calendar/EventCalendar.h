// The event calendar: the player's current events, and those that the servers have planned for the next days.
#pragma once
#include "events/shop/ShopEvent.h"
#include "net/Response.h"

struct CalendarEntry {
    std::shared_ptr<const GameEvent> Event;
    const ShopEvent *Shop = nullptr; // the same event, if it is a shop
    bool IsPlanned = false;          // not among the player's events yet

    CalendarEntry(const GameEvent &event) : Event(std::make_shared<GameEvent>(event)) {}
    CalendarEntry(const ShopEvent &shop);

    enum class Phase { Announced, Active, Claim, Finished };
    Phase PhaseAt(DateTime now) const; // by its dates only
    GameEvent::EventState State() const;
    DateTime End() const;                             // when claiming ends
    bool IsSameAs(const CalendarEntry &other) const { // a shop may have the ID of another event
        return Event->Id == other.Event->Id && !Shop == !other.Shop;
    }
};

// The days that an event takes up, of the seven shown; the first is the day before yesterday, UTC. None if not shown.
struct CalendarDays {
    static constexpr int shown = 7, past = 2;
    int first = 0, count = 0;
};
std::optional<CalendarDays> DaysOf(const CalendarEntry &entry, DateTime now);

namespace Game {

extern std::vector<CalendarEntry> CalendarEvents; // planned by the servers
std::vector<CalendarEntry> ListCalendar();        // planned and current events, running ones first

} // namespace Game

namespace GameManager {
Routine<Response> GetEventCalendarEvents(); // updates CalendarEvents
} // namespace GameManager
