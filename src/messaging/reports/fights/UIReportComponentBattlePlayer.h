// One side of a battle: its player, the place of origin, the commander, and what is left of the army. Drawn by
// ReportBattlePlayer.qml.
#pragma once
#include "messaging/reports/blocks/UIReportComponentCommander.h"
#include "messaging/reports/fights/FightReports.h"

class UIReportComponentBattlePlayer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _playerButton)
    SCENE_REF(Label, _headerLabel)
    SCENE_REF(Label, _nameLabel)
    SCENE_REF(Button, _coordinatesButton)
    SCENE_REF(UIReportComponentCommander, _commander)

  public:
    void Set(const ReportBattle &report, ReportBattleSide side);
};

Label::Tone ToneOf(const FightLosses::Figure &figure);

// What is left of an army, as a bar: green for the survivors, gold for the wounded, red for the fallen. Drawn by
// ReportArmyBar.qml.
class UIReportArmyBar : public QQuickItem {
    Q_OBJECT
    QML_NAMED_ELEMENT(ReportArmyBarControl)
    // Parts of the bar's length.
    Q_PROPERTY(double survived MEMBER survived_ NOTIFY changed)
    Q_PROPERTY(double wounded MEMBER wounded_ NOTIFY changed)
    Q_PROPERTY(double fallen MEMBER fallen_ NOTIFY changed)

  public:
    using QQuickItem::QQuickItem;
    void Set(const FightLosses &losses);

  signals:
    void changed();

  private:
    double survived_ = 0, wounded_ = 0, fallen_ = 0;
};
