#include "GameScene.h"
#include "events/calendar/UIEventCalendarPopup.h"
#include "events/calendar/UIWindowEventCalendar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

namespace {

using CalendarTest = GameScene;

CalendarEntry Entry(const char *start, const char *finish, const char *claim) {
    return GameEvent(*ParseJson(std::string(R"({"id":1,"type":"train","startAt":"2024-03-)") + start
                                + R"(:00:00.000Z","finishAt":"2024-03-)" + finish
                                + R"(:00:00.000Z","claimBy":"2024-03-)" + claim + R"(:00:00.000Z"})"),
                     GameEvent::EventScope::UserEvent);
}

TEST_F(CalendarTest, AnEventTakesTheDaysThatItTouches) {
    const DateTime now = *Utils::GetDateValue(json::value("2024-03-10T15:00:00.000Z"));
    const struct {
        const char *start, *claim;
        int first, count; // count 0: not in the calendar
    } cases[] = {{"10T10", "11T10", 2, 2}, {"05T08", "11T00", 0, 3}, {"13T08", "19T08", 5, 2},
                 {"10T08", "10T20", 2, 1}, {"15T08", "16T08", 0, 0}, {"01T08", "07T08", 0, 0}};
    for (const auto &known : cases) {
        const auto days = DaysOf(Entry(known.start, known.claim, known.claim), now);
        EXPECT_EQ(days ? days->count : 0, known.count) << known.start;
        if (days) EXPECT_EQ(days->first, known.first) << known.start;
    }
    const CalendarEntry over = Entry("08T00", "10T14", "11T00");
    EXPECT_EQ(over.PhaseAt(now), CalendarEntry::Phase::Claim);
}

TEST_F(CalendarTest, ThePlanJoinsThePlayersOwnEvents) {
    EnterGame();
    const GameEvent &own = Game::m_GameEvents.front();
    server.AnswerAlways("city.eventHandler.getCalendar",
                        R"({"code":200,"msg":[{"scope":"royale","id":7},{"scope":"solo","type":"train","id":8,)"
                        R"("startAt":")"
                            + practice::ServerTime(86400) + R"(","finishAt":")" + practice::ServerTime(90000)
                            + R"("},{"scope":"solo","type":"login","id":)" + std::to_string(own.Id) + "}]}");
    ScreenManager::Instance()->OpenScreen("Window - Event Calendar");
    time.Advance(1);
    ASSERT_EQ(Game::CalendarEvents.size(), 2u);
    const std::vector<CalendarEntry> listed = Game::ListCalendar();
    const auto count = [&](int id) {
        return std::ranges::count(listed, id, [](const CalendarEntry &entry) { return entry.Event->Id; });
    };
    EXPECT_EQ(count(own.Id), 1);
    EXPECT_EQ(count(8), 1);
    EXPECT_EQ(count(7), 0);

    UIEventCalendarPopup::Open(*std::ranges::find(listed, 8, [](const auto &entry) { return entry.Event->Id; }));
    time.Advance(1);
    const auto &popup = dynamic_cast<UIEventCalendarPopup &>(*ScreenManager::Instance()->Current);
    EXPECT_TRUE(popup._goToEventButton->dimmed()) << "it has not begun";
    EXPECT_FALSE(popup._eventDescription->text().isEmpty());
}

} // namespace
