#include "messaging/reports/blocks/UIReportComponentResources.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"
#include "ui/notices/UITooltip.h"

void UIReportComponentResources::Set(const OrderedMap<int, std::int64_t> &amounts, bool areLost) {
    std::vector<std::pair<int, std::int64_t>> shown;
    for (const int type : ResourcesTypes::OrderedResources)
        if (const std::int64_t *amount = amounts.Find(type)) shown.emplace_back(type, *amount);
    setVisible(!shown.empty());
    _header->Set(ScriptLocalization::Resources());
    const std::size_t count = shown.size();
    _resources->Fill<Button>(count, [shown = std::move(shown), areLost](Button &cell, int i) {
        const auto [type, amount] = shown[static_cast<std::size_t>(i)];
        cell.setIcon(ResourcesTypes::stringId[static_cast<std::size_t>(type)]);
        cell.setText((areLost && amount != 0 ? "-" : "") + Utils::FormatNumberKilo(amount));
        cell.SetButtonActions([&cell, name = ResourcesTypes::names(type)] { UITooltip::Show(cell, name, {}); });
    });
}

#include "moc_UIReportComponentResources.cpp"
