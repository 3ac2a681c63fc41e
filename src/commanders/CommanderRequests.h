// Requests for the hero and the commanders: skills, equipment, supplies, offices and presets.
#pragma once
#include "commanders/Commander.h"
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation AddSkillPoints("city.cityHandler.useHeroSkillPoints",
                                          Numbers<int>("skills")); // points by skill
inline constexpr Operation AddCommanderSkillPoints("city.commanderHandler.useHeroSkillPoints",
                                                   DigitTexts<int>("skills"), Number<uint>("commanderId"));
inline constexpr Operation RecruitCommander("city.commanderHandler.create", Number<std::uint64_t>("commanderId"),
                                            Number<int>("talent"));
inline constexpr Operation UpgradeCommanderTalent("city.commanderHandler.upgradeTalent",
                                                  Number<std::uint64_t>("commanderId"), Number<int>("talent"));
inline constexpr Operation SetCommanderRole("city.commanderHandler.setRole", Number<std::uint8_t>("role"),
                                            Number<uint>("commanderId"));

inline constexpr Operation EquipEquipment("city.heroHandler.equip", Number<int>("equipmentId"), Number<int>("slot"),
                                          Number<uint>("commanderId"));
inline constexpr Operation UnequipEquipment("city.heroHandler.unequip", Number<int>("equipmentId"), Number<int>("slot"),
                                            Number<uint>("commanderId"));
inline constexpr Operation ClearAllEquipment("city.heroHandler.unequipAll", Number<uint>("commanderId"));
// Slots by item. fromOthers: also what other commanders wear.
inline constexpr Operation AutoEquipEquipment("city.heroHandler.autoEquip", DigitTexts<int>("equipment"),
                                              Number<uint>("commanderId"), Flag("fromOthers"), Text("preset"));
Routine<Response> UpgradeEquipment(int equipmentId, int currentLevel, int upgradeLevel);
inline constexpr Operation InstantUpgradeEquipment("city.heroHandler.instantUpgradeEquipment",
                                                   Number<int>("equipmentId"), Number<int>("currentLevel"),
                                                   Number<int>("level"), Number<int>("upgradeCost"));

inline constexpr Operation EquipSupplyIEnum("city.heroHandler.equipSupply", Number<int>("id"), Number<int>("level"),
                                            Number<int>("slot"), Number<uint>("commanderId"));
inline constexpr Operation UnequipSupplyIEnum("city.heroHandler.unequipSupply", Number<int>("slot"),
                                              Number<uint>("commanderId"));
// With the cost and the consumed supplies by level, if the definitions contain "newSupplies".
inline constexpr Overloads
    UpgradeSupply(Operation("city.heroHandler.upgradeSupply", Number<int>("id"), Number<int>("level")),
                  Operation("city.heroHandler.upgradeSupply", Number<int>("id"), Number<int>("level"),
                            Number<std::int64_t>("cost"), Numbers<int>("consumed")));

json::object BodyOf(const Commander::Preset &preset, uint commanderId);
Routine<Response> SaveCommanderPreset(const Commander::Preset &preset, uint commanderId);
Routine<Response> SaveHeroPreset(const QString &presetType, const QString &presetName, int presetSlot,
                                 const json::object &skills, const json::object &equipment, uint commanderId);
Routine<Response> SaveMarchPreset(const QString &presetType, const QString &presetName, int presetSlot,
                                  const json::object &troops, uint commanderId);

} // namespace RequestManager
