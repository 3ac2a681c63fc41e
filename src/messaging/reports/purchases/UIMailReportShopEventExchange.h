// What the player received for leftover tokens. Drawn by UIMailReportShopEventExchange.qml.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "messaging/reports/UIMailReportView.h"

// Drawn by ReportExchangeItem.qml.
class UIReportComponentExchangeItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _removedItem)
    SCENE_REF(UIDisplayAmountItem, _receivedItem)
};

class UIMailReportShopEventExchange : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _items)

  protected:
    void Set() override;
};
