#include "events/calendar/UIWindowEventCalendar.h"
#include "core/RemoteConfigManager.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/calendar/UIEventCalendarPopup.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Event Calendar", "Client/Events/UIWindowEventCalendar.qml");

void UIEventCalendarListing::Awake() {
    _button->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Window - Event Calendar"); });
}

void UIEventCalendarListing::OnEnable() {
    _button->setVisible(RemoteConfigManager::CalendarEnabled);
    setHeight(RemoteConfigManager::CalendarEnabled ? implicitHeight() : 0);
}

void UIEventCalendarDate::SetDate(DateTime time) {
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(time));
    const QDate day(static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
                    static_cast<int>(static_cast<unsigned>(date.day())));
    const QLocale culture(Localization::CurrentLanguage().code);
    _dayText->setText(culture.dayName(day.dayOfWeek(), QLocale::ShortFormat));
    _dateText->setText(day.toString(Utils::PatternOfDay(false)));
}

void UIEventCalendarDurationRow::Set(const CalendarEntry *entry, bool isDark) {
    const DateTime now = Game::ServerNow();
    const auto place = entry ? DaysOf(*entry, now) : std::nullopt;
    firstDay_ = place ? place->first : 0;
    days_ = place ? place->count : 0;
    isDark_ = isDark;
    emit changed();
    if (!entry) return;
    constexpr Button::Kind kinds[] = {Button::Blue, Button::Green, Button::Gold, Button::Plain};
    const auto phase = entry->PhaseAt(now);
    _openEventButton->setKind(kinds[static_cast<int>(phase)]);
    _openEventButton->SetButtonActions([entry = *entry] { UIEventCalendarPopup::Open(entry); });
    _eventIcon->setSprite(EventAppearance::IconOf(*entry->Event));
    _eventName->setText(EventAppearance::TitleOf(*entry->Event));
}

void UIWindowEventCalendar::Awake() {
    connect(_rows, &QQuickItem::heightChanged, this, [this] {
        if (IsActive()) SetEventCalendar();
    });
}

void UIWindowEventCalendar::OnEnable() {
    KeepFresh([this] { SetEventCalendar(); }, GameManager::UpdateEventPoints);
    _note->Ask(GameManager::GetEventCalendarEvents, [this](Node) {
        SetEventCalendar();
        return !entries_.empty();
    });
}

void UIWindowEventCalendar::SetEventCalendar() {
    const auto today = Game::Today();
    Game::ScheduleEvent(Game::NextDay(), GameManager::UpdateEventPoints); // the days move on at midnight
    _datesHolder->Fill<UIEventCalendarDate>(CalendarDays::shown, [today](UIEventCalendarDate &head, int i) {
        head.SetDate(today + std::chrono::days(i - CalendarDays::past));
    });
    entries_ = Game::ListCalendar();
    _note->SetEmpty(entries_.empty());
    // Empty rows fill up the calendar.
    constexpr qreal rowHeight = 48; // as in EventCalendarRow.qml
    const auto inView = static_cast<std::size_t>(std::ceil(_rows->height() / rowHeight));
    _rows->Fill<UIEventCalendarDurationRow>(std::max(entries_.size(), inView),
                                            [this](UIEventCalendarDurationRow &row, int i) {
                                                const auto at = static_cast<std::size_t>(i);
                                                row.Set(at < entries_.size() ? &entries_[at] : nullptr, i % 2 == 0);
                                            });
}

#include "moc_UIWindowEventCalendar.cpp"
