// The player's gold, and the five resources of the city, extrapolated from what the servers last sent.
//
// ResourcesTypes numbers them and everything else that can be gathered on the kingdom map.
#pragma once
#include "platform/Json.h"
#include <array>

namespace ResourcesTypes {

enum { STONE = 1, WOOD = 2, IRON = 3, FOOD = 4, SILVER = 5, GOLDKVK = 6, ARENA = 7, MONUMENT = 10, WAGON = 27 };
inline constexpr std::array<int, 5> OrderedResources = {FOOD, WOOD, STONE, IRON, SILVER}; // in display order
inline constexpr std::array stringId = {"", "stone", "wood", "iron", "food", "silver", "gold", "items"};

QString names(int type); // for types 1 to 7; empty for others

constexpr bool IsMonument(int resourceType) { return resourceType >= 11 && resourceType <= 26; }
// All monuments count as one type. 0 for anything that can't be gathered.
constexpr int GetMapGatherResourceType(int type) {
    if (IsMonument(type)) return MONUMENT;
    return (type >= STONE && type <= ARENA) || type == WAGON ? type : 0;
}

QString GetLocalizedResourceName(const QString &resourceType); // by stringId
QString GetLocalizedResourceName(int resourceType);
QString GetLocalizedTileName(int resourceType); // the map tile where it is gathered
QString GetLocalizedResourceCapacity(int resourceType);
QString GetMonumentName(int resourceType);
QString GetMonumentSprite(int resourceType);

} // namespace ResourcesTypes

class Resource {
  public:
    Resource() = default;
    explicit Resource(Node json); // stays empty if any key is missing

    int Type = 0;
    std::uint64_t Capacity = 0;
    std::uint32_t OverallHourlyIncome = 0, Upkeep = 0; // per hour; only food has an upkeep

    std::uint64_t Amount(TimeSpan later = {}) const;                     // now, or so much later
    bool IsFull() const { return Capacity > 0 && Amount() >= Capacity; } // the city produces no more of it
    bool IsShrinking() const { return Upkeep > OverallHourlyIncome; }
    bool IsRunningOut() const; // before the player may be back

  private:
    std::uint64_t amount_ = 0; // at updatedAt_
    DateTime updatedAt_;
};

// What the player can spend. Changes raise UpdateGoldAmount or UpdateResources. A new record begins when another player
// signs in.
struct PlayerWallet {
    std::uint32_t m_GoldAmount = 0;
    std::array<std::optional<Resource>, 6> m_Resources; // by type; empty until the servers have sent it
};

namespace Game {

extern PlayerWallet Wallet;

void setResource(Resource resource);
const Resource *getResource(int resourceType);
std::uint64_t ResourceAmount(int resourceType); // 0 if the servers haven't sent it
std::uint64_t LastingAmount(int resourceType);  // what is still there in a minute, although the troops eat

} // namespace Game
