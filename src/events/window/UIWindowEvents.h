// "Events": everything that runs, has just ended or is to come, and the details of the one that the player looks into.
#pragma once
#include "events/window/UIEventDetails.h"
#include "ui/framework/BaseScreen.h"

// An event in the list, perhaps below the heading of its state. Drawn by EventRow.qml.
class UIEventRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(UIEventListing, _card)
};

class UIWindowEvents : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _backButton)
    SCENE_REF(Button, _calendarButton)
    SCENE_REF(ScrollList, _eventDisplayScroller)
    SCENE_REF(Label, _emptyText)
    SCENE_REF(UIEventDetails, _eventDetails)
    SCENE_REF(QQuickItem, _snowEffect)
    Q_PROPERTY(int confetti MEMBER confetti_ NOTIFY confettiThrown) // a handful each time that it grows

  signals:
    void confettiThrown();

  public:
    // From anywhere in the game, at the event's details or whatever its card opens.
    static void ShowEventDetails(int eventId);

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnShow() override;

  private:
    void ShowEventList();
    void SetDetails(int eventId);
    void DisplayActiveEvents();
    void SetWinterTheme(bool isActive);

    int confetti_ = 0;
    struct Entry {
        int id;
        QString header; // of the first in each state
    };
    std::vector<Entry> data_;
    std::optional<int> opensWith_; // the event that it was opened for
};
