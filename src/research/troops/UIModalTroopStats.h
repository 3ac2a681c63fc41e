// The statistics of one kind of troops, some of them as stars, and the bonuses from the hero and from researches.
#pragma once
#include "research/Troop.h"
#include "research/troops/UIBarracksTroopItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

struct TroopComparisonData;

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
    static void Open(const Troop &troop);
    void Set(const Troop &troop);

    // Icons of the types that the table lists for this type.
    static QStringList IconsOf(const std::vector<TroopComparisonData> &table, std::uint32_t type);

  signals:
    void troopChanged();

  protected:
    void OnEnable() override;

  private:
    void Show();

    Troop troop_;
    QStringList strongAgainst_, weakAgainst_;
    QVariantList stars_;
};
