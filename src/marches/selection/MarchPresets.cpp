#include "marches/selection/MarchPresets.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderRequests.h"
#include "core/ChangeEvents.h"
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "marches/Commands.h"
#include "ui/framework/ScreenManager.h"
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
    const Response response = co_await Covered(
        RequestManager::SaveMarchPreset("march", preset.PresetName, preset.PresetIndex, troops, preset.CommanderId));
    if (response.IsOk()) Replace(preset.PresetIndex, preset);
}

Routine<> IResetMarchPreset(QString itemId, int slot) {
    const Response response = co_await Covered(RequestManager::UsePresetItem(itemId, slot, 0, false));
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
    const auto items = Game::m_Items.GetMyAndStoreItems(
        [](const BaseItem &item) { return item.ServerCategory == "resetMarchPreset"; });
    if (!items.empty() && items.front().ItemKind == ItemKind::MyItem)
        UIWindowGeneralPopup::ShowGeneral(
            [id = items.front().Id(), slot] { StartRoutine(IResetMarchPreset(id, slot)); }, [] {}, Texts::March(),
            Texts::ResetMarchPresetConfirmationDescription());
    else
        UIWindowGeneralPopup::ShowGeneral([] { ScreenManager::Instance()->OpenScreen("Window - Store", false); }, [] {},
                                          Texts::ResetMarchPresetItem(), Texts::YouDoNotHaveAResetMarchPresetItem());
}

} // namespace GameManager
