// Details of an event in the calendar: dates, rules, possible rewards, and a button to open it.
#pragma once
#include "events/calendar/EventCalendar.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

class ScrollGrid;

class UIEventCalendarPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _eventIcon)
    SCENE_REF(Label, _eventTitle)
    SCENE_REF(Label, _eventDurationText)
    SCENE_REF(Label, _eventDescription)
    SCENE_REF(QQuickItem, _rewardsArea)
    SCENE_REF(Label, _eventPossibleRewardsDisclaimer)
    SCENE_REF(ScrollGrid, _items)
    SCENE_REF(Button, _goToEventButton)

  public:
    static void Open(const CalendarEntry &entry);
    void Set(const CalendarEntry &entry);

  protected:
    void OnEnable() override;

  private:
    void SetRewards(const CalendarEntry &entry);

    std::optional<CalendarEntry> shown_;
};

// Each item once, with the total amount; 0 where that depends on the player.
std::vector<ItemModel> PossibleRewards(const CalendarEntry &entry);
