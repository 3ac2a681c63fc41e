#include "state/Resource.h"
#include "core/ChangeEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/FrameLoop.h"
#include "platform/Numbers.h"
#include "state/NextAbsence.h"

namespace ResourcesTypes {

using namespace ScriptLocalization;
using Term = QString (*)();

namespace {
QString TextAt(std::initializer_list<Term> terms, int index, const char *otherwise) {
    return index >= 1 && index <= static_cast<int>(terms.size()) ? terms.begin()[index - 1]() : QString(otherwise);
}
} // namespace

QString names(int type) {
    return TextAt({StoneResource, WoodResource, IronResource, FoodResource, SilverResource, Gold, Items}, type, "");
}

QString GetLocalizedResourceName(const QString &resourceType) {
    const int type = static_cast<int>(std::find(stringId.begin(), stringId.end(), resourceType) - stringId.begin());
    return type == ARENA || (type >= STONE && type <= SILVER) ? names(type) : "Not Localized Resource";
}

QString GetLocalizedResourceName(int resourceType) {
    if (resourceType == WAGON) return Points();
    return resourceType >= STONE && resourceType <= SILVER ? names(resourceType) : "Not Localized Resource";
}

QString GetLocalizedTileName(int resourceType) {
    switch (const int type = GetMapGatherResourceType(resourceType)) {
    case MONUMENT:
        return GetMonumentName(resourceType);
    case WAGON:
        return AvaBuildingNameBlacksmithWagon();
    default:
        return TextAt({QuarryBuildingName, LumberCampBuildingName, IronMineBuildingName, FarmBuildingName,
                       SilverResourceTile, GoldMineBuildingName, Items},
                      type, "Not Localized Tile Name");
    }
}

QString GetMonumentName(int resourceType) { return Localization::Text(QString("MonumentName%1").arg(resourceType)); }
QString GetMonumentSprite(int resourceType) { return QString("map_monument_%1").arg(resourceType); }

QString GetLocalizedResourceCapacity(int resourceType) {
    return TextAt({CityStoneCapacity, CityWoodCapacity, CityOreCapacity, CityFoodCapacity, CitySilverCapacity},
                  resourceType, "Not Localized Resource Capacity");
}

} // namespace ResourcesTypes

namespace {

// The bonus is a percentage. Calculated in single precision, as on the servers.
double WithBonus(Node base, Node bonus) {
    return ConvertJson::ToDouble(base) * static_cast<double>((ConvertJson::ToFloat(bonus) + 100.f) / 100.f);
}

template<class Whole> Whole Round(double value) { return Truncate<Whole>(std::nearbyint(value)); }

} // namespace

Resource::Resource(Node json) {
    for (const char *key :
         {"type", "amount", "updated_at", "production", "productionBonus", "capacityBonus", "capacity"})
        if (!json[key]) return;
    Type = ConvertJson::ToInt32(json["type"]);
    // Uses the device's own clock, so that its difference from the servers' clock doesn't change the amount.
    updatedAt_ = FrameLoop::UtcNow();
    amount_ = Round<std::uint64_t>(ConvertJson::ToString(json["amount"]).toDouble()); // accepts any number syntax
    OverallHourlyIncome = Round<std::uint32_t>(WithBonus(json["production"], json["productionBonus"]));
    Capacity = Round<std::uint64_t>(WithBonus(json["capacity"], json["capacityBonus"]));
    if (Type != ResourcesTypes::FOOD) return;
    const double reduction = ConvertJson::ToDouble(json["upkeepReductionBonus"]);
    Upkeep = Round<std::uint32_t>(std::max(0.0, (100 - reduction) / 100 * ConvertJson::ToUInt32(json["upkeep"])));
}

std::uint64_t Resource::Amount(TimeSpan later) const {
    const double hours = std::max(0.0, ToSeconds(FrameLoop::UtcNow() + later - updatedAt_)) / 3600;
    if (OverallHourlyIncome >= Upkeep) {
        if (OverallHourlyIncome == Upkeep || amount_ >= Capacity) return amount_;
        return amount_ + std::min(Round<std::uint64_t>(hours * (OverallHourlyIncome - Upkeep)), Capacity - amount_);
    }
    return amount_ - std::min(Round<std::uint64_t>(hours * (Upkeep - OverallHourlyIncome)), amount_);
}

bool Resource::IsRunningOut() const { return IsShrinking() && Amount(Absence::Next()) == 0; }

namespace Game {

PlayerWallet Wallet;

static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] {
    Wallet = {};
    GameManager::UpdateResources(Node());
    GameManager::UpdateGoldAmount(0);
});

void setResource(Resource resource) {
    const auto slot = static_cast<std::size_t>(resource.Type);
    if (slot < Wallet.m_Resources.size()) {
        Wallet.m_Resources[slot] = resource;
        return;
    }
    static bool logged = false;
    if (!std::exchange(logged, true)) qWarning("There is no resource of type %d.", resource.Type);
}

const Resource *getResource(int resourceType) {
    const auto slot = static_cast<std::size_t>(resourceType);
    return slot < Wallet.m_Resources.size() && Wallet.m_Resources[slot] ? &*Wallet.m_Resources[slot] : nullptr;
}

std::uint64_t ResourceAmount(int resourceType) {
    const Resource *resource = getResource(resourceType);
    return resource ? resource->Amount() : 0;
}

std::uint64_t LastingAmount(int resourceType) {
    const Resource *resource = getResource(resourceType);
    return resource ? std::min(resource->Amount(), resource->Amount(std::chrono::minutes(1))) : 0;
}

} // namespace Game
