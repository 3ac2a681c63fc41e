// The wheel of fortune: the servers draw the prize, and the wheel turns until the hand points at it. It uses no CPU
// while it stands still. Drawn by UIWofCustomActions.qml.
#pragma once
#include "events/EventContent.h"
#include "events/EventRequests.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/Toggle.h"

class RowRepeater;
class UIEventPrizeChests;

class UIWofCustomActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIEventPrizeChests, _chests)
    SCENE_REF(Image, _background) // of the event's season
    SCENE_REF(QQuickItem, _wheel) // the turning part, with the prizes
    SCENE_REF(RowRepeater, _wheelSegments)
    SCENE_REF(QQuickItem, _whirl) // covers them at full speed, when their bright and dark fields would flash
    SCENE_REF(QQuickItem, _hand)
    SCENE_REF(QQuickItem, _overlay) // shows the prize that was won
    SCENE_REF(UIDisplayAmountItem, _overlayItem)
    SCENE_REF(Glory, _glory)           // around a rare prize
    SCENE_REF(Button, _endSpinsButton) // covers the wheel while it turns
    SCENE_REF(Button, _spinButton)
    SCENE_REF(Label, _spinCost)
    SCENE_REF(Image, _spinCoin)
    SCENE_REF(Label, _spinBannerText)
    SCENE_REF(Button, _spin5XButton)
    SCENE_REF(Label, _spin5xCost)
    SCENE_REF(Button, _refreshWheelButton)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(Toggle, _skipAnimationToggle)
    SCENE_REF(Label, _todayChancesText)

  public:
    static constexpr int segments = 8;

    void Set(const GameEvent &event) override;

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    enum class State { Idle, Waiting, Spinning };

    void SetWheel(const WheelOfFortuneData &wheel);
    void SetSpins(const GameEvent &event);
    void SpinOnce();
    void Spin5XTimes();
    void AskForOtherPrizes();
    void SpinWheel(RequestManager::SpinType type, int cost);
    static Routine<> IAskForPrizes(QPointer<UIWofCustomActions> panel, int eventId, RequestManager::SpinType type,
                                   int cost);
    Routine<> SpinFor(std::vector<WheelOfFortuneItem> prizes);
    void EndSpins();
    static Routine<> IRefreshWheel(QPointer<UIWofCustomActions> panel, int eventId, int cost);
    Routine<> ShowOtherPrizes();
    Routine<> Spin(WheelOfFortuneItem item);
    void Turn(double angle, double whirl = 0);
    void ShowRewards();
    GameEvent *Event() const;
    void SetState(State state);
    bool IsWaitingFor(int eventId) const;

    int eventId_ = 0;
    State state_ = State::Idle;
    double angle_ = 0;               // degrees, clockwise
    std::vector<ItemModel> rewards_; // won, but not shown to the player yet
    routine::Owner spins_;
};
