// The results of a scouting march. Drawn by UIMailReportScout.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"
#include "messaging/reports/blocks/UIReportComponentCommander.h"
#include "messaging/reports/blocks/UIReportComponentResources.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "ui/controls/Button.h"

class UIMailReportScout : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _goToMapButton)
    SCENE_REF(UIReportComponentResources, _componentResources)
    SCENE_REF(QQuickItem, _defender)
    SCENE_REF(UIReportComponentCommander, _componentCommander)
    SCENE_REF(RowRepeater, _componentTroops)
    SCENE_REF(QQuickItem, _reinforcingPlayers)
    SCENE_REF(UIComponentListHeader, _reinforcingPlayersHeader)
    SCENE_REF(RowRepeater, _componentReinforcingPlayers)
    SCENE_REF(QQuickItem, _buildings)
    SCENE_REF(RowRepeater, _componentBuildings)

  protected:
    void Awake() override;
    void Set() override;

  private:
    struct Line {
        QString name, value = {};
    };
    static void Fill(RowRepeater &rows, std::vector<Line> lines);
    void ShowTroops(const ReportScout &report, bool isSeen, bool isCitySeen);
};
