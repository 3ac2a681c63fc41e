#include "commanders/presets/PresetDraft.h"
#include "commanders/CommanderRequests.h"
#include "commanders/CommanderSlots.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

static QString KeyOf(const Commander &commander) {
    return QString("PresetDraft_%1_%2").arg(Game::m_User->Id).arg(commander.CommanderID);
}

static void SaveAll() {
    if (!Game::GameLoaded) return; // nothing is new since the last session
    Preferences &preferences = Preferences::Plain();
    for (const Commander &commander : Game::CommandersHandler.commanders) {
        if (!commander.Draft) {
            preferences.Delete(KeyOf(commander));
            continue;
        }
        const json::object body = RequestManager::BodyOf(*commander.Draft, commander.CommanderID);
        preferences.Set(KeyOf(commander), QString::fromStdString(ToText(body)));
    }
    preferences.Save(); // the game may end here
}

static void Restore() {
    for (Commander &commander : Game::CommandersHandler.commanders)
        if (const JsonPtr kept = ParseJson(Preferences::Plain().GetText(KeyOf(commander)).toStdString())) {
            commander.Draft = Commander::Preset();
            commander.Draft->Read(kept);
            // The servers may list its pieces and skills in another order, which JSON objects ignore.
            const auto isSaved = [&](const Commander::Preset &preset) {
                return RequestManager::BodyOf(preset, commander.CommanderID) == *kept;
            };
            if (std::ranges::any_of(commander.Presets, isSaved)) commander.Draft.reset();
            Preferences::Plain().Delete(KeyOf(commander)); // saved again at the session's end, if it still exists
        }
}

static const Subscription keeping = GameManager::BeforeSessionEnds.Subscribe(SaveAll),
                          restoring = GameManager::GameLoadingHasFinished.Subscribe(Restore);

namespace PresetDraft {

Commander::Preset &Edit(Commander &commander, int slot) {
    if (commander.Draft && commander.Draft->Slot == slot) return *commander.Draft;
    const Commander::Preset *saved = commander.GetPresetBySlot(slot);
    commander.Draft = saved ? *saved : Commander::Preset{slot, DefaultName(slot), {}, {}};
    return *commander.Draft;
}

QString DefaultName(int slot) { return ScriptLocalization::HeroPreset() + " " + QString::number(slot); }

static const Commander::Preset *Saved(const Commander &commander, int slot) {
    const auto saved = std::ranges::find(commander.Presets, slot, &Commander::Preset::Slot);
    return saved == commander.Presets.end() ? nullptr : &*saved;
}

static bool IsTaken(const Commander::Preset *saved, const QString &kind, int slotId) {
    return saved && std::ranges::any_of(saved->Equipments, [&](const auto &entry) {
               const EquipmentItem *other = Game::GetEquipmentItemDefinition(entry.first);
               return entry.second == slotId && other && other->ItemType == kind;
           });
}

bool IsFixed(const Commander &commander, int slot, int itemId, int slotId) {
    const Commander::Preset *saved = Saved(commander, slot);
    const EquipmentItem *definition = Game::GetEquipmentItemDefinition(itemId);
    return saved && definition && (saved->Equipments.Contains(itemId) || IsTaken(saved, definition->ItemType, slotId));
}

bool IsFixed(const Commander &commander, int slot, const CommanderExtraItemSlot &place) {
    return IsTaken(Saved(commander, slot), place.SlotType, place.SlotID);
}

void ShowFixedNotice() {
    UINotification::ShowFailure(ScriptLocalization::EquipmentPresetMustResetErrorTitle(),
                                ScriptLocalization::EquipmentPresetMustResetsErrorText());
}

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
    return !preset.IsEmpty() || preset.Name != DefaultName(preset.Slot);
}

void DropIfEmpty(Commander &commander) {
    if (commander.Draft && !IsWorthSaving(*commander.Draft)) commander.Draft.reset();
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
