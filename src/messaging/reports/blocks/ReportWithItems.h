// A report that also lists items that were won, bought or given. Shown by UIMailReportItems.qml.
#pragma once
#include "localization/ScriptLocalization.h"
#include "messaging/reports/UIMailReportView.h"
#include "messaging/reports/blocks/UIReportComponentItems.h"

QString ResourceSprite(int type);

class ReportWithItems : public MailThreadReport {
  public:
    using MailThreadReport::MailThreadReport;
    using Tiles = UIReportComponentItems::Tiles;

    virtual QString GetItemsTitle() const { return ScriptLocalization::Items(); }
    virtual Tiles GetItems() const = 0;
};

class UIMailReportItems : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIReportComponentItems, _lootItems)

  protected:
    void Set() override;
};
