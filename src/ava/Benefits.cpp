#include "ava/Benefits.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"

namespace Texts = ScriptLocalization;

// Benefits without a name don't concern the player.
static void Add(std::vector<AvABenefit> &benefits, const QString &name, std::int64_t value, const QString &unit = {}) {
    if (value && !name.isEmpty()) benefits.push_back({name, Utils::WithUnit(Utils::FormatNumber(value), unit).trimmed()});
}

std::vector<AvABenefit> PointsOf(const AvABuildingRequirement &requirement) {
    std::vector<AvABenefit> points;
    Add(points, Texts::AvaHowToEarnPointsFirstOccupationBonus(), requirement.FirstOccupationBonus, Texts::AvaPoints());
    Add(points, Texts::AvaHowToEarnPointsOccupationPointsPerMinute(), requirement.PointPerMinute,
        Utils::WithUnit(Texts::AvaPoints(), Texts::AvaPerMinute()));
    Add(points, Texts::AvaHowToEarnPointsTroopsRequired(), requirement.TroopsRequired);
    Add(points, Texts::AvaHowToEarnPointsMaxPoints(), requirement.MaxPoints);
    return points;
}

std::vector<AvABenefit> BonusesOf(const AvABuilding &building) {
    std::vector<AvABenefit> bonuses;
    for (const AvABuilding::Gain *gain :
         {&building.FirstOccupation, &building.Occupation, &building.SuccessiveOccupation})
        for (const auto &[name, value] : gain->Bonuses)
            Add(bonuses, Localization::Text("AvaBonuses" + name), value,
                name.contains("OccupationTimer") ? Utils::PluralFor(value, Texts::Second(), Texts::Seconds()) : "%");
    return bonuses;
}

std::vector<AvABenefit> TeleportsOf(const AvABuilding &building) {
    std::vector<AvABenefit> teleports;
    Add(teleports, Texts::AvaFirstOccupationExtraTeleports(), building.FirstOccupation.Teleports);
    Add(teleports, Texts::AvaOccupationExtraTeleports(), building.Occupation.Teleports);
    Add(teleports, Texts::AvaPerMinuteExtraTeleports(), building.SuccessiveOccupation.Teleports);
    return teleports;
}
