// "Troop Details": one of the sibling games trains troops here, instead of in the panel of the barracks' window.
#pragma once
#include "research/troops/UITroopOrder.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

class UIBarracksDetailsPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _troopName)
    SCENE_REF(Image, _troopImage)
    SCENE_REF(Image, _rankIcon)
    SCENE_REF(Image, _typeIcon)
    SCENE_REF(Label, _troopType)
    SCENE_REF(Label, _upkeep)
    SCENE_REF(Button, _statsButton)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(UITroopOrder, _order)
    Q_PROPERTY(QStringList strongAgainst MEMBER strongAgainst_ NOTIFY troopChanged) // sprites
    Q_PROPERTY(QStringList weakAgainst MEMBER weakAgainst_ NOTIFY troopChanged)

  public:
    static void Open(const Troop &troop);

  signals:
    void troopChanged();

  protected:
    void Awake() override;

  private:
    void Set(const Troop &troop);

    Troop troop_;
    QStringList strongAgainst_, weakAgainst_;
};
