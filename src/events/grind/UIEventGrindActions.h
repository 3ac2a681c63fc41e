// The panel of events in which players use tokens to raise a level: their own, or that of the alliance, whose members
// can also buy tokens here. Drawn by UIEventGrindActions.qml.
#pragma once
#include "events/EventContent.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

class Item;

class UIEventGrindActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _eventIcon)
    SCENE_REF(Glory, _glory) // around the icon
    SCENE_REF(Label, _levelText)
    SCENE_REF(ProgressBar, _levelSlider)
    SCENE_REF(Label, _levelPointsText)
    SCENE_REF(QQuickItem, _actions) // the player's tokens, and the buttons that use or buy them
    SCENE_REF(Image, _eventTokenIcon)
    SCENE_REF(Label, _eventCurrencyAmount)
    SCENE_REF(Button, _feedButton)
    SCENE_REF(Button, _multipleFeedButton)
    SCENE_REF(Button, _buyButton) // buys a token and uses it
    SCENE_REF(Label, _buyButtonAmount)
    SCENE_REF(Button, _multipleBuyButton)
    SCENE_REF(Label, _multipleBuyAmount)
    SCENE_REF(Label, _critText)      // "x3", if a token counts for several
    SCENE_REF(RowRepeater, _rewards) // items that each token gives

  public:
    static constexpr int maxUsedAtOnce = 100, boughtAtOnce = 10;

    void Set(const GameEvent &event) override;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    const GameEvent *Event() const { return Game::FindEvent(eventId_); }
    const GameEventComponent *Details(const GameEvent &event) const;
    void SetLevel(const GameEvent &event, const GameEventComponent &details);
    void SetButtons();
    void Feed(int amount);
    void Buy(int amount);
    void ExplainWhyNot(bool isForGold);
    void ShowPointsGained(std::int64_t gained, float each);
    void ShowNewRewards(const std::vector<QString> &changedItems);

    int eventId_ = 0;
    std::int64_t lastEventPoints_ = -1;             // -1 before the event is shown
    bool canFeedMany_ = false, canBuyMany_ = false; // after using or buying the first
    int unshownTokens_ = 0;                         // tokens used whose items haven't been shown yet
};
