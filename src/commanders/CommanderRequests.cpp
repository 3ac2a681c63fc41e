#include "commanders/CommanderRequests.h"

namespace RequestManager {

static constexpr const char *savePreset = "city.presetsHandler.save";

Routine<Response> UpgradeEquipment(int equipmentId, int currentLevel, int upgradeLevel) {
    return Command(
        "city.heroHandler.upgradeEquipment",
        {{"equipmentId", std::to_string(equipmentId)}, {"level", upgradeLevel}, {"currentLevel", currentLevel}});
}

static json::object BodyOf(const QString &type, const QString &name, int slot, const json::object &skills,
                           const json::object &equipment, uint commanderId) {
    return {{"type", ToWire(type)},
            {"name", ToWire(name)},
            {"slot", slot},
            {"commanderId", commanderId},
            {"preset", {{"equipment", equipment}, {"skills", skills}}}};
}

json::object BodyOf(const Commander::Preset &preset, uint commanderId) {
    return BodyOf("commander", preset.Name, preset.Slot, AsMembers<AsDigits>::Of(preset.Skills).as_object(),
                  AsMembers<AsDigits>::Of(preset.Equipments).as_object(), commanderId);
}

Routine<Response> SaveCommanderPreset(const Commander::Preset &preset, uint commanderId) {
    return Command(savePreset, BodyOf(preset, commanderId));
}

Routine<Response> SaveHeroPreset(const QString &presetType, const QString &presetName, int presetSlot,
                                 const json::object &skills, const json::object &equipment, uint commanderId) {
    return Command(savePreset, BodyOf(presetType, presetName, presetSlot, skills, equipment, commanderId));
}

Routine<Response> SaveMarchPreset(const QString &presetType, const QString &presetName, int presetSlot,
                                  const json::object &troops, uint commanderId) {
    return Command(savePreset, {{"type", ToWire(presetType)},
                                {"name", ToWire(presetName)},
                                {"slot", std::to_string(presetSlot)},
                                {"preset", {{"troops", troops}, {"commanderId", std::to_string(commanderId)}}}});
}

} // namespace RequestManager
