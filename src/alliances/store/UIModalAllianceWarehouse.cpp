#include "alliances/store/UIModalAllianceWarehouse.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/window/AllianceContent.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "state/Resource.h"
#include "ui/notices/UITooltip.h"

static const AllianceContent content(AllianceWindowType::Warehouse, "Client/Alliances/UIModalAllianceWarehouse.qml");

void UIAllianceStock::Set(const QString &icon, const QString &name, std::int64_t amount, std::int64_t capacity) {
    _icon->setSprite(icon);
    _name->setText(name);
    _amount->setText(Utils::FormatNumberKilo(amount)
                     + (capacity ? " / " + Utils::FormatNumberKilo(capacity) : QString()));
    _room->setVisible(capacity > 0);
    _room->setFillAmount(capacity > 0 ? double(amount) / double(capacity) : 0);
}

void UIModalAllianceWarehouse::Awake() {
    _infoButton->SetButtonActions([this] { ShowTooltip(); });
}

void UIModalAllianceWarehouse::OnEnable() {
    KeepFresh([this] { SetData(); }, GameManager::OnRefreshAllianceResearch, GameManager::OnRefreshUser);
}

// They have the only key that is no number.
static std::int64_t LoyaltyPoints() {
    for (const auto &[key, amount] : Game::OwnAlliance.AllianceResearchCurrentResources) {
        bool isResource = false;
        key.toInt(&isResource);
        if (!isResource) return amount;
    }
    return 0;
}

void UIModalAllianceWarehouse::SetData() {
    const AllianceResearchSettings::DefaultStorageCapacity &room =
        Game::AllianceResearchSettings.AllianceDefaultStorageCapacity;
    const std::int64_t capacities[] = {0, room.Stone, room.Wood, room.Iron, room.Food, room.Silver};
    constexpr std::size_t resources = ResourcesTypes::OrderedResources.size(); // followed by the loyalty points
    _stocks->Fill<UIAllianceStock>(resources + 1, [=](UIAllianceStock &row, int i) {
        if (static_cast<std::size_t>(i) == resources)
            return row.Set("alliance_loyalty_points", ScriptLocalization::AllianceLoyaltyPoints(), LoyaltyPoints(), 0);
        const int type = ResourcesTypes::OrderedResources[static_cast<std::size_t>(i)];
        const auto index = static_cast<std::size_t>(type);
        row.Set(ResourcesTypes::stringId[index], ResourcesTypes::names(type),
                Game::OwnAlliance.AllianceResearchCurrentResources.Get(QString::number(type)), capacities[index]);
    });
}

void UIModalAllianceWarehouse::ShowTooltip() {
    UITooltip::Show(
        *_infoButton, ScriptLocalization::AllianceWarehouseTooltipTitle(),
        ScriptLocalization::AllianceWarehouseTooltipDescription().replace(
            "{AMOUNT}", Utils::FormatWithDecimals(double{Game::AllianceResearchSettings.StoragePercent}) + "%"));
}

#include "moc_UIModalAllianceWarehouse.cpp"
