// The views of reports about an alliance's researches: the donations, and a research that was completed or activated.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "items/UIDisplayAmountItem.h"
#include "messaging/reports/UIMailReportView.h"
#include "ui/widgets/Rows.h"
#include "ui/widgets/TreeControl.h"

// A member's donation; the first of a tier also shows its prizes. Drawn by ReportDonation.qml.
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
