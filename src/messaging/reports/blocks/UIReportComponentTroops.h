// Troops at some place, by tier and type or by type alone, under a heading that counts them. Drawn by ReportTroops.qml.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIReportComponentTroops : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(Label, _troopCountLabel)
    SCENE_REF(Label, _powerLabel)
    SCENE_REF(RowRepeater, _grid)

  public:
    void Set(const QString &title, const SeenTroops &troops);

    // Fills one tile: picture, tier and number. A tap shows the name.
    static void ShowTroops(UIDisplayAmountItem &tile, const TroopsData::TroopData &troops, bool areEstimated);
};
