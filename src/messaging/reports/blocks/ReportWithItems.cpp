#include "messaging/reports/blocks/ReportWithItems.h"
#include "state/Resource.h"

QString ResourceSprite(int type) {
    const auto index = static_cast<std::size_t>(type);
    return index < ResourcesTypes::stringId.size() ? QString(ResourcesTypes::stringId[index]) + "_l" : QString();
}

void UIMailReportItems::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportWithItems>();
    _lootItems->Set(report.GetItemsTitle(), report.GetItems());
}

#include "moc_ReportWithItems.cpp"
