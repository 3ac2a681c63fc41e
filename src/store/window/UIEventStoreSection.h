// The gold rush: a chest for every day on which the player buys enough gold, or any pack.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/widgets/Countdown.h"

class GameEvent;

// A day. Drawn by GoldRushDay.qml.
class UIComponentStoreEventRewardRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _chest)
    SCENE_REF(QQuickItem, _glow) // if the chest can be opened
    SCENE_REF(Label, _day)
    SCENE_REF(Label, _description) // of today's task
    SCENE_REF(RowRepeater, _items)

  public:
    void Set(const GameEvent &rush, int day); // from 1
};

class UIEventStoreSection : public UIStorePackSection {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _background)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Button, _claimButton) // opens the latest chest available

  protected:
    void Awake() override;
    void OnEnable() override;
    void RefreshPacks() override;

  private:
    void ShowButtons(const GameEvent &rush);

    int shownEvent_ = 0;
};
