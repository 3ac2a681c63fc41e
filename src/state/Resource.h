// The five resources of the city, counted forward from what the servers last told of each.
//
// ResourcesTypes numbers them, together with what else is gathered on the kingdom map.
#pragma once
#include "platform/Json.h"
#include <array>

namespace ResourcesTypes {

enum { STONE = 1, WOOD = 2, IRON = 3, FOOD = 4, SILVER = 5, GOLDKVK = 6, ARENA = 7, MONUMENT = 10, WAGON = 27 };
inline constexpr std::array<int, 5> OrderedResources = {FOOD, WOOD, STONE, IRON, SILVER}; // as the player sees them
inline constexpr std::array stringId = {"", "stone", "wood", "iron", "food", "silver", "gold", "items"};

QString names(int type); // what can be gathered, 1 to 7; empty for others

constexpr bool IsMonument(int resourceType) { return resourceType >= 11 && resourceType <= 26; }
// All monuments are one kind; 0 for what is not gathered.
constexpr int GetMapGatherResourceType(int type) {
    if (IsMonument(type)) return MONUMENT;
    return (type >= STONE && type <= ARENA) || type == WAGON ? type : 0;
}

QString GetLocalizedResourceName(const QString &resourceType); // by stringId
QString GetLocalizedResourceName(int resourceType);
QString GetLocalizedTileName(int resourceType); // the map tile where it is gathered
QString GetLocalizedResourceCapacity(int resourceType);
QString GetMonumentName(int resourceType);
QString GetMonumentSprite(int resourceType); // some look as they are called

} // namespace ResourcesTypes

class Resource {
  public:
    Resource() = default;
    explicit Resource(Node json); // stays empty unless the object is complete

    int Type = 0;
    std::uint64_t Capacity = 0;
    std::uint32_t OverallHourlyIncome = 0, Upkeep = 0; // per hour; only food has an upkeep

    std::uint64_t Amount() const; // now

  private:
    std::uint64_t amount_ = 0; // when it was read
    DateTime updatedAt_;
};

namespace Game {

extern std::array<std::optional<Resource>, 6> m_Resources; // by type; none until the servers have told of it

void setResource(Resource resource);
const Resource *getResource(int resourceType);
std::uint64_t ResourceAmount(int resourceType); // 0 for what the servers have not told of

} // namespace Game
