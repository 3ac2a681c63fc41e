// The events of seven days, one bar each: from the day before yesterday until four days from now.
#pragma once
#include "events/calendar/EventCalendar.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

class RowRepeater;
class ScrollList;

// The header of a day. Drawn by EventCalendarDay.qml.
class UIEventCalendarDate : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _dayText)
    SCENE_REF(Label, _dateText)

  public:
    void SetDate(DateTime time);
};

// An event, or an empty row. Drawn by EventCalendarRow.qml.
class UIEventCalendarDurationRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _openEventButton)
    SCENE_REF(Image, _eventIcon)
    SCENE_REF(Label, _eventName)
    Q_PROPERTY(int firstDay MEMBER firstDay_ NOTIFY changed)
    Q_PROPERTY(int days MEMBER days_ NOTIFY changed) // 0 for an empty row
    Q_PROPERTY(bool isDark MEMBER isDark_ NOTIFY changed)

  public:
    void Set(const CalendarEntry *entry, bool isDark);

  signals:
    void changed();

  private:
    int firstDay_ = 0, days_ = 0;
    bool isDark_ = false;
};

// Opens the calendar from the top of the list of events, if the servers have switched it on. Drawn by
// EventCalendarDoor.qml.
class UIEventCalendarListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)

  protected:
    void Awake() override;
    void OnEnable() override;
};

class UIWindowEventCalendar : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _datesHolder)
    SCENE_REF(ScrollList, _rows)
    SCENE_REF(UILoadingNote, _note)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetEventCalendar();

    std::vector<CalendarEntry> entries_;
};
