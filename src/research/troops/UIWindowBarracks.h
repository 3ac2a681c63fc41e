// The panel of the barracks: all kinds of troops, by tier and type. For the kind that the player taps, it shows details
// and the number to train.
#pragma once
#include "items/speedups/UIComponentTimerProgress.h"
#include "research/troops/UIBarracksTroopItem.h"
#include "research/troops/UITroopOrder.h"

// Replaces the list while a troop is selected. Drawn by TrainingPanel.qml.
class UIBarracksBottomPopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIBarracksTroopItem, _troopItem)
    SCENE_REF(Label, _troopName)
    SCENE_REF(Label, _troopType)
    SCENE_REF(Label, _strongAgainst)
    SCENE_REF(Label, _weakAgainst)
    SCENE_REF(Label, _upkeep)
    SCENE_REF(Button, _backButton)
    SCENE_REF(Button, _statsButton)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(UITroopOrder, _order)

  public:
    void Setup(const Troop *selectedTroop); // null hides it

    Event<> onHide;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    Troop AttachedTroop;
};

class UIWindowBarracks : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(ScrollGrid, _scroller)
    SCENE_REF(UIBarracksBottomPopup, _bottomPopup)

  public:
    void PointAt(std::uint32_t type, std::uint32_t tier) { StartRoutine(IPointAt(type, tier)); }

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    Routine<> IPointAt(std::uint32_t type, std::uint32_t tier);
    void LoadView();
    void Choose(const Troop &troop);

    std::vector<Troop> _data;
};
