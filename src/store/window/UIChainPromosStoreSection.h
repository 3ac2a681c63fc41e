// The chain of deals: each opens the next one. Some are free, some are sold, some take a video.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/widgets/Countdown.h"

class GameEvent;
struct GameEventPrize;

// Drawn by ChainPromoListing.qml.
class UIComponentChainPromoListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _items)
    SCENE_REF(Label, _ribbon)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(QQuickItem, _lock)
    SCENE_REF(QQuickItem, _checkmark)
    SCENE_REF(QQuickItem, _links) // chain links to the next deal

  public:
    void Set(const GameEvent &chain, const GameEventPrize &deal);

  private:
    void Offer(const GameEvent &chain, const GameEventPrize &deal);
};

class UIChainPromosStoreSection : public UIStorePackSection {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Button, _howItWorksButton)
    SCENE_REF(ScrollList, _scroller)

  protected:
    void Awake() override;
    void OnEnable() override;
    void RefreshPacks() override;

  private:
    void GoToOpenDeal();
};
