// A battle between players. Drawn by UIMailReportBattle.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"
#include "messaging/reports/blocks/UIReportComponentItems.h"
#include "messaging/reports/blocks/UIReportComponentResources.h"
#include "messaging/reports/fights/UIReportComponentBattlePlayer.h"
#include "messaging/reports/fights/UIReportNextSteps.h"

class UIMailReportBattle : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _battleInfo)
    SCENE_REF(UIReportComponentBattlePlayer, _attacker)
    SCENE_REF(UIReportComponentBattlePlayer, _defender)
    SCENE_REF(UIReportArmyBar, _attackerBar)
    SCENE_REF(UIReportArmyBar, _defenderBar)
    SCENE_REF(UIReportNextSteps, _nextSteps)
    SCENE_REF(RowRepeater, _figures)
    SCENE_REF(Button, _troopDetailsButton)
    SCENE_REF(Button, _troopBuffsButton)
    SCENE_REF(UIReportComponentResources, _componentResources)
    SCENE_REF(UIReportComponentItems, _lootItems)

  protected:
    void Awake() override;
    void Set() override;

  private:
    void ShowArmies(const ReportBattle &report);
};
