// The card of an event in "Events": name, time left, top prizes, and a badge if something is waiting there. Also the
// head of its details. Drawn by EventCard.qml.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "events/EventType.h"
#include "events/GameEvent.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIEventListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Image, _background)
    SCENE_REF(Image, _typeIcon)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _category)
    SCENE_REF(Label, _date)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(ProgressBar, _progress)
    SCENE_REF(RowRepeater, _rewardsHolder)
    SCENE_REF(CommanderPopupButton, _commander) // can be won
    SCENE_REF(Label, _eventTopRewardsLabel)
    SCENE_REF(Button, _rankingsButton)    // opens the rankings
    SCENE_REF(Button, _informationButton) // opens the rules, if there are no rankings
    SCENE_REF(UIComponentRedDot, _notificationBubble)
    Q_PROPERTY(bool isNew MEMBER isNew_ NOTIFY changed) // the player hasn't opened it yet
    Q_PROPERTY(bool hasRankingPrize MEMBER hasRankingPrize_ NOTIFY changed)

  public:
    // onNewState runs when the event starts, when it ends, and when claiming ends.
    void Set(const GameEvent &event, bool isDetailsView, std::function<void()> onNewState);
    void ShowStage(const GameEvent &stage); // shows the stage's picture

  signals:
    void changed();

  private:
    void SetTimes(const GameEvent &event, std::function<void()> onNewState);
    void SetTopRewards(const GameEvent &event);
    void SetButtons(const GameEvent &event, bool isDetailsView);

    bool isNew_ = false, isOver_ = false, hasRankingPrize_ = false;
};
