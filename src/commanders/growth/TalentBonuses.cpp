#include "commanders/growth/TalentBonuses.h"
#include "bonuses/Bonuses.h"
#include "localization/Localization.h"
#include "ui/widgets/Rows.h"

// A benefit raises a limit that is otherwise raised by a research, and has the name of that.
static QString BenefitName(const QString &key) {
    for (const ResearchTypes::Entry &research : ResearchTypes::entries)
        if (key == QLatin1String(research.stringId)) return Localization::Text(research.name);
    return key;
}

void FillTalentBonuses(FilledRows &rows, const CommanderTalent::Level *now, const CommanderTalent::Level *next) {
    struct Line {
        QString name;
        int value, upgrade;
        bool isPercentage;
    };
    std::vector<Line> lines;
    if (now) {
        for (const auto &[type, value] : now->ReceivedBonuses)
            lines.push_back({Bonuses::GetBonusLocalizedName(type), value,
                             next ? next->ReceivedBonuses.Get(type) - value : 0, true});
        for (const auto &[key, value] : now->ReceivedBenefits)
            lines.push_back({BenefitName(key), value, next ? next->ReceivedBenefits.Get(key) - value : 0, false});
    }
    if (now && next) { // what the next level adds
        for (const auto &[type, value] : next->ReceivedBonuses)
            if (!now->ReceivedBonuses.Contains(type))
                lines.push_back({Bonuses::GetBonusLocalizedName(type), 0, value, true});
        for (const auto &[key, value] : next->ReceivedBenefits)
            if (!now->ReceivedBenefits.Contains(key)) lines.push_back({BenefitName(key), 0, value, false});
    }
    const std::size_t count = lines.size();
    rows.Fill<BonusItem>(count, [lines = std::move(lines)](BonusItem &row, int i) {
        const Line &line = lines[static_cast<std::size_t>(i)];
        line.isPercentage ? row.SetupForPercentage(line.name, line.value, line.upgrade)
                          : row.Setup(line.name, line.value, line.upgrade);
    });
}

QString DescribeTalent(const CommanderTalent::Level &level) {
    QStringList lines;
    for (const auto &[type, value] : level.ReceivedBonuses)
        lines += QString("%1: %2%").arg(Bonuses::GetBonusLocalizedName(type)).arg(value);
    for (const auto &[key, value] : level.ReceivedBenefits) lines += QString("%1: %2").arg(BenefitName(key)).arg(value);
    return lines.join('\n');
}
