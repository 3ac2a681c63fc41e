// "Modal - Report Troop Buffs": the bonuses of both sides of a battle, and the commanders who brought them.
#pragma once
#include "messaging/reports/fights/UIReportComponentBattlePlayer.h"
#include "ui/framework/BaseScreen.h"

class UIModalReportTroopBuffs : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scrollArea)
    SCENE_REF(UIReportComponentBattlePlayer, _attacker)
    SCENE_REF(UIReportComponentBattlePlayer, _defender)
    SCENE_REF(RowRepeater, _rows)

  public:
    static void Open(std::shared_ptr<const ReportBattle> report);
    void Set(std::shared_ptr<const ReportBattle> report);

    struct AttackDefenderBuffs {
        std::int64_t AttackerValue = 0, DefenderValue = 0;
        QString Suffix;
    };
    static AttackDefenderBuffs GetBonusValue(const ReportBattle &report, int bonusId);
};
