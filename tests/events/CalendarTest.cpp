#include "GameScene.h"
#include "events/EventTimes.h"
#include "events/calendar/UIEventCalendarPopup.h"
#include "events/calendar/UIWindowEventCalendar.h"
#include "practice/Events.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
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
    EXPECT_EQ(DatesOf(*Entry("10T00", "12T00", "13T00").Event), "10 Mar 2024 - 11 Mar 2024");
    EXPECT_EQ(DatesOf(*Entry("10T00", "11T00", "11T00").Event), "10 Mar 2024");
    const CalendarEntry over = Entry("08T00", "10T14", "11T00");
    EXPECT_EQ(over.PhaseAt(now), CalendarEntry::Phase::Claim);
    const CalendarEntry endless =
        GameEvent(*ParseJson(R"({"id":1,"type":"cross-promo","startAt":"2024-01-01T00:00:00.000Z"})"),
                  GameEvent::EventScope::UserEvent);
    EXPECT_EQ(endless.PhaseAt(now), CalendarEntry::Phase::Active);
    const auto days = DaysOf(endless, now);
    ASSERT_TRUE(days) << "it is still running";
    EXPECT_EQ(days->count, CalendarDays::shown);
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

using EventScheduleTest = GameTest;

// For many weeks: nothing is ever missing, each event begins when the calendar said, and gives prizes.
TEST_F(EventScheduleTest, OneEventFollowsTheOther) {
    practice::Server server;
    practice::UpdateQuests(server);
    practice::UpdateEvents(server);
    const auto ask = [&server](const char *route, json::value body) {
        return practice::Routes::Find(route)->answer(server, body);
    };
    const auto textOf = [](Node event, const char *key) { return ConvertJson::ToUtf8(event[key]); };
    const json::array &events = server.world.events["onRefreshEvents"].as_array();
    const auto typesOfEvents = [&] {
        std::multiset<std::string> types;
        for (const Node event : events) types.insert(textOf(event, "type"));
        return types;
    };
    const std::multiset<std::string> types = typesOfEvents();
    int claimed = 0;
    for (int week = 0; week < 15; ++week) {
        const json::array planned = ask("city.eventHandler.getCalendar", {}).at("msg").as_array();
        time.Advance(7 * 86400);
        EXPECT_EQ(typesOfEvents(), types) << week;
        for (const Node event : events)
            EXPECT_GT(textOf(event, "claimBy"), practice::ServerTime()) << textOf(event, "type");
        int begun = 0;
        for (const Node plan : planned) {
            if (textOf(plan, "startAt") > practice::ServerTime() || textOf(plan, "claimBy") <= practice::ServerTime())
                continue;
            const json::object *event = practice::FindEvent(server, plan["id"]);
            ASSERT_TRUE(event) << textOf(plan, "type");
            EXPECT_EQ(event->at("startAt"), *plan["startAt"]) << textOf(plan, "type");
            ++begun;
        }
        EXPECT_GT(begun, 2) << week;
        practice::CountAction(server, {"train", "infantry", 600, 1});
        for (const Node event : events)
            if (textOf(event, "type") == "train" && !event["parentEventId"])
                claimed +=
                    ask("city.eventHandler.claimEventPrize", {{"eventId", *event["id"]}, {"prizeId", 1}}).at("code")
                    == 200;
    }
    EXPECT_GT(claimed, 8) << "in the other weeks, it had already finished";
}

} // namespace
