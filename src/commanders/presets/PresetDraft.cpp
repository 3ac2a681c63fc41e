#include "commanders/presets/PresetDraft.h"
#include "commanders/CommanderSlots.h"
#include "localization/ScriptLocalization.h"

namespace PresetDraft {

Commander::Preset &Edit(Commander &commander, int slot) {
    if (commander.Draft && commander.Draft->Slot == slot) return *commander.Draft;
    const Commander::Preset *saved = commander.GetPresetBySlot(slot);
    commander.Draft = saved ? *saved : Commander::Preset{slot, DefaultName(slot), {}, {}};
    return *commander.Draft;
}

QString DefaultName(int slot) { return ScriptLocalization::HeroPreset() + " " + QString::number(slot); }

void Equip(Commander::Preset &preset, int itemId, int slotId) {
    const EquipmentItem *definition = Game::GetEquipmentItemDefinition(itemId);
    if (!definition) return;
    std::vector<int> replaced;
    for (const auto &[id, slot] : preset.Equipments) {
        const EquipmentItem *other = Game::GetEquipmentItemDefinition(id);
        if (slot == slotId && other && other->ItemType == definition->ItemType) replaced.push_back(id);
    }
    for (const int id : replaced) preset.Equipments.Remove(id);
    preset.Equipments[itemId] = slotId;
}

bool IsWorthSaving(const Commander::Preset &preset) {
    return !preset.Equipments.empty() || preset.UsedSkillPoints() > 0 || preset.Name != DefaultName(preset.Slot);
}

bool IsComplete(const Commander::Preset &preset, const Commander &commander) {
    const auto open = std::ranges::count_if(CommanderExtraItemSlot::All(), [](const CommanderExtraItemSlot &slot) {
        return !slot.IsSupply() && slot.IsUnlocked();
    });
    return std::ssize(preset.Equipments) >= open && AvailableSkillPoints(preset, commander) <= 0;
}

int AvailableSkillPoints(const Commander::Preset &preset, const Commander &commander) {
    return commander.GetAllSkillPoints() - preset.UsedSkillPoints();
}

} // namespace PresetDraft
