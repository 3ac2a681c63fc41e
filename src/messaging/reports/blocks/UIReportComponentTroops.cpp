#include "messaging/reports/blocks/UIReportComponentTroops.h"
#include "localization/Format.h"
#include "research/Troop.h"

static void Show(UIDisplayAmountItem &tile, const QString &name, const QString &picture, std::int64_t count,
                 bool isEstimated) {
    tile.SetItem({}, count, picture);
    tile.setAmount(count > 0 ? (isEstimated ? "~ " : "") + Utils::FormatNumberKilo(count) : QString());
    tile.SetTooltip(name, {});
}

void UIReportComponentTroops::ShowTroops(UIDisplayAmountItem &tile, const TroopsData::TroopData &troops,
                                         bool areEstimated) {
    const Troop *troop = GameManager::FindTroop(troops.tier, troops.type);
    Show(tile, troop ? troop->Name() : QString(), troop ? troop->Sprite() : QString(), troops.count, areEstimated);
    tile.setCaption(Utils::FormatToRoman(static_cast<int>(troops.tier)));
}

void UIReportComponentTroops::Set(const QString &title, const SeenTroops &seen) {
    _header->Set(title);
    _troopCountLabel->setText((seen.IsCountEstimated ? "~ " : "") + Utils::FormatNumber(seen.Count));
    const std::int64_t power = seen.Power();
    _powerLabel->setText(power > 0 ? (seen.AreTroopsEstimated ? "~ " : "") + Utils::FormatNumber(power) : QString());
    if (!seen.Types.empty()) {
        std::vector<std::pair<int, std::int64_t>> types(seen.Types.begin(), seen.Types.end());
        const std::size_t count = types.size();
        return _grid->Fill<UIDisplayAmountItem>(
            count,
            [types = std::move(types), areEstimated = seen.AreTroopsEstimated](UIDisplayAmountItem &tile, int i) {
                const auto [type, number] = types[static_cast<std::size_t>(i)];
                Show(tile, TroopTypes::names(type), "troop_" + TroopTypes::GetTroopType(type), number, areEstimated);
            });
    }
    std::vector<TroopsData::TroopData> troops = seen.Tiers.troops;
    // The highest tier first.
    std::ranges::stable_sort(troops, {},
                             [](const auto &one) { return std::pair(-static_cast<int>(one.tier), one.type); });
    const std::size_t count = troops.size();
    _grid->Fill<UIDisplayAmountItem>(
        count, [troops = std::move(troops), areEstimated = seen.AreTroopsEstimated](UIDisplayAmountItem &tile, int i) {
            ShowTroops(tile, troops[static_cast<std::size_t>(i)], areEstimated);
        });
}

#include "moc_UIReportComponentTroops.cpp"
