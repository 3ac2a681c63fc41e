// The catalogue of troops: four types in several tiers, what each can do and what it costs to train, heal and free.
#pragma once
#include "platform/Json.h"

namespace TroopTypes {
enum { INFANTRY = 1, RANGED, CAVALRY, SIEGE };
QString names(int type);        // empty for an invalid type, as are the others
QString GetTroopType(int type); // "infantry"
QString icons(int type);        // "icon_infantry"
QString GetNameFromTierAndType(int tier, int type);
QString Sprite(int tier, int type);                // the type's icon for tiers that only newer versions know
int GetTierFromName(const QString &localizedName); // 0 if no troop has this name
} // namespace TroopTypes

struct Troop {
    using Costs = OrderedMap<QString, std::uint32_t>; // resource ("food", "wood" …) and amount for one troop

    std::uint32_t Type = 0, Tier = 0;
    std::uint32_t Attack = 0, Defense = 0, Health = 0, Speed = 0, Upkeep = 0, Power = 0, Load = 0;
    float RealSpeed = 0; // on the map
    Costs ResourcesNeededToTrain, ResourcesNeededToHeal;
    std::uint32_t TimeNeededToTrain = 0; // seconds for one, as is the next
    double TimeNeededToHeal = 0;
    std::uint32_t LiberateCost = 0; // liberation passes

    void Read(Node json);

    QString Name() const { return TroopTypes::GetNameFromTierAndType(static_cast<int>(Tier), static_cast<int>(Type)); }
    QString Sprite() const { return TroopTypes::Sprite(static_cast<int>(Tier), static_cast<int>(Type)); }

    // The first tier is always available; each of the others needs a research.
    static int GetResearchTypeForTier(std::uint32_t tier, std::uint32_t type); // 0 for none
    bool CanTrain() const;
    bool CanUpgrade() const;                  // to the next tier
    std::uint32_t MaxLevelForUpgrade() const; // the highest tier that has been researched, or the troop's own
};

namespace GameManager {
extern std::vector<Troop> troops;
const Troop *FindTroop(std::uint32_t tier, std::uint32_t type);
} // namespace GameManager

namespace Game {
extern int MaxTroopsTierLevel;
extern JsonPtr m_BattleRoyaleSelectedTroops; // the player's choice, stored on the device
} // namespace Game
