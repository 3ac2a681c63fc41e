// Upgrades troops to the highest tier that the player has researched, for the difference in costs between the two
// tiers.
#pragma once
#include "research/troops/UIBarracksTroopItem.h"
#include "research/troops/UITroopOrder.h"
#include "ui/framework/BaseScreen.h"

class UIModalUpgradeTroops : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIBarracksTroopItem, _currentTroopItem)
    SCENE_REF(UIBarracksTroopItem, _upgradeTroopItem)
    SCENE_REF(UITroopOrder, _order)

  public:
    static void Open(const Troop &troop, std::function<void()> onUpgrade);
    void Set(const Troop &troop, std::function<void()> onUpgrade);

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnHide() override { _onUpgrade = nullptr; } // it was only for these troops

  private:
    void Show();

    Troop troop_;
    std::function<void()> _onUpgrade;
};
