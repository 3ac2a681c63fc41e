#include "marches/selection/MarchPresets.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderRequests.h"
#include "items/ItemDoors.h"
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

int MarchPresets::Unlocked() { return Game::m_Requirements.ResearchRequirementsData.GetUnlockedMarchPresets(); }

const MarchPreset *MarchPresets::Find(int slot) {
    const auto &list = Game::Marches.MarchPresetsList;
    const auto preset = std::ranges::find(list, slot, &MarchPreset::PresetIndex);
    return preset == list.end() ? nullptr : &*preset;
}

namespace {

void Replace(int slot, std::optional<MarchPreset> next) {
    std::erase_if(Game::Marches.MarchPresetsList,
                  [slot](const MarchPreset &known) { return known.PresetIndex == slot; });
    if (next) Game::Marches.MarchPresetsList.push_back(std::move(*next));
    GameManager::OnUpdateMarchPresets();
}

Routine<> ISaveMarchPreset(MarchPreset preset, json::object troops) {
    const Response response = co_await SendCommand(
        RequestManager::SaveMarchPreset("march", preset.PresetName, preset.PresetIndex, troops, preset.CommanderId));
    if (response.IsOk()) Replace(preset.PresetIndex, preset);
}

Routine<> IResetMarchPreset(QString itemId, int slot, bool isBought) {
    const Response response = co_await SendCommand(RequestManager::UsePresetItem(itemId, slot, 0, isBought));
    if (response.IsOk()) Replace(slot, {});
}

} // namespace

namespace GameManager {

void SaveMarchPreset(int slot, const QString &name, json::object troops, std::uint32_t commanderId) {
    MarchPreset preset;
    preset.PresetIndex = slot;
    preset.PresetName = name;
    preset.CommanderId = commanderId;
    preset.Troops.UpdateFromJson(json::value(troops));
    StartRoutine(ISaveMarchPreset(std::move(preset), std::move(troops)));
}

void AskToResetMarchPreset(int slot) {
    ItemDoors::UseOrGet(
        "resetMarchPreset", Texts::YouDoNotHaveAResetMarchPresetItem(), [slot](const Item &item, bool isBought) {
            const auto reset = [=, id = item.Id()] { StartRoutine(IResetMarchPreset(id, slot, isBought)); };
            if (isBought) return reset(); // the player has just agreed to the price
            UIWindowGeneralPopup::Confirm(
                Texts::March(), Texts::ResetMarchPresetConfirmationDescription(), reset,
                Premise([slot] { return MarchPresets::Find(slot) != nullptr; }, OnUpdateMarchPresets));
        });
}

} // namespace GameManager
