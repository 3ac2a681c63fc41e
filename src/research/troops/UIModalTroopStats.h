// What one kind of troops can do: its figures, as stars where they compare, and the bonuses of hero and researches that
// raise them.
#pragma once
#include "research/Troop.h"
#include "research/troops/UIBarracksTroopItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalTroopStats : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _troopName)
    SCENE_REF(Label, _troopType)
    SCENE_REF(UIBarracksTroopItem, _troopItem)
    SCENE_REF(RowRepeater, _figures)
    SCENE_REF(RowRepeater, _bonuses)
    SCENE_REF(QQuickItem, _bonusesTitle)
    Q_PROPERTY(QStringList strongAgainst MEMBER strongAgainst_ NOTIFY troopChanged) // sprites
    Q_PROPERTY(QStringList weakAgainst MEMBER weakAgainst_ NOTIFY troopChanged)
    Q_PROPERTY(QVariantList stars MEMBER stars_ NOTIFY troopChanged) // attack, defense, health, speed

  public:
    void Set(const Troop &troop);

  signals:
    void troopChanged();

  private:
    QStringList strongAgainst_, weakAgainst_;
    QVariantList stars_;
};
