// "Events": the list of running, finished and announced events, and the details of the one that the player opens.
#pragma once
#include "events/window/UIEventDetails.h"
#include "ui/framework/BaseScreen.h"

// An event in the list. The first event of each state has a heading. Drawn by EventRow.qml.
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
    SCENE_REF(ScrollList, _eventDisplayScroller)
    SCENE_REF(Label, _emptyText)
    SCENE_REF(UIEventDetails, _eventDetails)
    SCENE_REF(QQuickItem, _winterThemedBackground)
    SCENE_REF(QQuickItem, _snowEffect)
    Q_PROPERTY(int confetti MEMBER confetti_ NOTIFY confettiThrown) // each change throws a handful

  signals:
    void confettiThrown();

  public:
    // Shows the details of the event, and opens the window for it if necessary.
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
    void FadeIn(QQuickItem &view); // the list or the details, which replace each other

    int confetti_ = 0;
    struct Entry {
        int id;
        bool isShop;
        QString header; // only for the first event of each state
    };
    std::vector<Entry> data_;
    std::optional<int> eventToOpen_; // the event to show when the window opens
    routine::Owner fade_;
};
