// The reports of an alliance's researches: who has given for them, and one that the alliance has reached or switched
// on.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "items/UIDisplayAmountItem.h"
#include "messaging/reports/UIMailReportView.h"
#include "ui/widgets/Rows.h"
#include "ui/widgets/TreeControl.h"

// A member; above the first of some ranks what these win. Drawn by ReportDonation.qml.
class UIReportComponentDonations : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _rank)
    SCENE_REF(RowRepeater, _prizes)
    SCENE_REF(UIComponentDynamicValuesRow, _contributor)
};

// Drawn by UMailReportAllianceDonations.qml.
class UMailReportAllianceDonations : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _allianceDonationsContent)

  protected:
    void Set() override;
};

// Drawn by UIMailReportAllianceResearch.qml.
class UIMailReportAllianceResearch : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UITreeItemListing, _treeItem)

  protected:
    void Set() override;
};
