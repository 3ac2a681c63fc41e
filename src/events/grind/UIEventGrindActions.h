// One kind of token is brought in, piece by piece, and each raises the level: of the player alone, or of the alliance,
// whose members can also buy them on the spot. Drawn by UIEventGrindActions.qml.
#pragma once
#include "events/EventContent.h"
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
    SCENE_REF(Label, _levelText)
    SCENE_REF(ProgressBar, _levelSlider)
    SCENE_REF(Label, _levelPointsText)
    SCENE_REF(Image, _eventTokenIcon)
    SCENE_REF(Label, _eventCurrencyAmount)
    SCENE_REF(Button, _feedButton)
    SCENE_REF(Button, _multipleFeedButton)
    SCENE_REF(Button, _buyButton) // buys one and brings it
    SCENE_REF(Label, _buyButtonAmount)
    SCENE_REF(Button, _multipleBuyButton)
    SCENE_REF(Label, _multipleBuyAmount)
    SCENE_REF(Label, _critText)      // "x3", for a lucky one
    SCENE_REF(RowRepeater, _rewards) // that each token gives, too

  public:
    static constexpr int atOnce = 100, bought = 10;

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
    void Cheer(std::int64_t gained, float each);
    void TellRewards(const std::vector<QString> &changedItems);

    int eventId_ = 0;
    std::int64_t lastEventPoints_ = -1;             // none before the event is seen
    bool canFeedMany_ = false, canBuyMany_ = false; // after the first
    int brought_ = 0;                               // at once, and what it gives has not been told yet
};
