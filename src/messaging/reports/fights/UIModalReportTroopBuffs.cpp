#include "messaging/reports/fights/UIModalReportTroopBuffs.h"
#include "bonuses/Bonuses.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "messaging/reports/blocks/UIReportComparison.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Report Troop Buffs", "Client/Messaging/UIModalReportTroopBuffs.qml");

void UIModalReportTroopBuffs::Open(std::shared_ptr<const ReportBattle> report) {
    ScreenManager::Instance()->OpenScreen<UIModalReportTroopBuffs>(
        "Modal - Report Troop Buffs", [report](UIModalReportTroopBuffs &modal) { modal.Set(report); });
}

UIModalReportTroopBuffs::AttackDefenderBuffs UIModalReportTroopBuffs::GetBonusValue(const ReportBattle &report,
                                                                                    int bonusId) {
    // A fraction that represents a whole percentage may be slightly too low.
    const auto percent = [bonusId](const ReportBattle::Army &army) {
        return static_cast<std::int64_t>(army.Bonuses.Get(bonusId) * 100. + 0.001);
    };
    return {percent(report.Attacker), percent(report.Defender),
            bonusId == Bonuses::FasterRallyPreparation ? Utils::WithUnit(QString(), ScriptLocalization::Seconds()) : "%"};
}

void UIModalReportTroopBuffs::Set(std::shared_ptr<const ReportBattle> report) {
    ReturnToStart(*_scrollArea);
    _attacker->Set(*report, ReportBattleSide::Attacker);
    _defender->Set(*report, ReportBattleSide::Defender);
    const std::vector<int> types = report->AppliedBonuses();
    _rows->Fill<UIReportComparison>(types.size(), [report, types](UIReportComparison &row, int i) {
        const int type = types[static_cast<std::size_t>(i)];
        const AttackDefenderBuffs values = GetBonusValue(*report, type);
        const auto show = [&values](std::int64_t value, std::int64_t other) -> UIReportComparison::Value {
            return {(value ? "+" : "") + Utils::FormatNumber(value) + values.Suffix, value > other   ? Label::Ready
                                                                                     : value < other ? Label::Missing
                                                                                                     : Label::SoftInk};
        };
        row.Set(Bonuses::GetBonusLocalizedName(type), show(values.AttackerValue, values.DefenderValue),
                show(values.DefenderValue, values.AttackerValue), i + 1 == std::ssize(types));
    });
}

#include "moc_UIModalReportTroopBuffs.cpp"
