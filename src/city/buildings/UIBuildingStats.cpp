#include "city/buildings/UIBuildingStats.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/City.h"
#include "city/buildings/BuildingContent.h"
#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/construction/Requirements.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"

static const BuildingContent content(BuildingContentType::Basic, "Client/City/UIBuildingStats.qml");

using namespace ResourcesTypes;

void UIBuildingStats::OnEnable() {
    // The building may be upgraded in a window in front.
    KeepFresh([this] { Show(); }, GameManager::OnRefreshCity, GameManager::UpdateBonuses, GameManager::UpdateResources);
}

void UIBuildingStats::Show() {
    const std::optional<Building> building = UIWindowBuildingDetails::BuildingAround(*this);
    if (!building) return;
    const auto [type, level, _] = *building;
    const BuildRequirementsData &definitions = Game::m_Requirements.BuildRequirementsData;
    std::vector<Stat> stats;
    if (type == BuildingsTypes::STOREHOUSE) {
        for (const int resource : {FOOD, WOOD, STONE, IRON, SILVER}) {
            const std::uint32_t capacity = definitions.GetVaultCapacity(resource, level);
            stats.push_back({names(resource), capacity || resource != SILVER ? Utils::FormatNumber(capacity) : "-",
                             stringId[resource]});
        }
        return Set(ScriptLocalization::StorehouseResourcesProtected(), std::move(stats));
    }
    const int kind = BuildingsTypes::ResourceType(type);
    const Resource *resource = Game::getResource(kind);
    const Resource city = resource ? *resource : Resource();
    stats = {{ScriptLocalization::HourlyIncome(), Utils::FormatNumber(definitions.GetProduction(type, level))},
             {GetLocalizedResourceCapacity(kind), Utils::FormatNumber(city.Capacity)},
             {ScriptLocalization::OverallHourlyIncome(), Utils::FormatNumber(city.OverallHourlyIncome)}};
    if (kind == FOOD)
        stats.push_back({ScriptLocalization::TotalHourlyUpkeep(), Utils::FormatNumber(city.Upkeep)});
    Set(ScriptLocalization::Stats(), std::move(stats));
}

void UIBuildingStats::Set(const QString &title, std::vector<Stat> stats) {
    _title->Set(title);
    const std::size_t count = stats.size();
    _statsGroup->Fill<UIComponentDynamicValuesRow>(count,
                                                   [stats = std::move(stats)](UIComponentDynamicValuesRow &row, int i) {
                                                       const Stat &stat = stats[static_cast<std::size_t>(i)];
                                                       if (stat.icon.isEmpty())
                                                           row.SetForDarkText(stat.text, stat.value);
                                                       else
                                                           row.SetForDarkTextAndIcon(stat.text, stat.value, stat.icon);
                                                   });
}

#include "moc_UIBuildingStats.cpp"
