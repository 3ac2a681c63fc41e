#include "commanders/gear/Outfit.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/CommanderSlots.h"
#include "commanders/presets/PresetDraft.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using namespace ScriptLocalization;

static const Commander *Find(std::uint32_t id) { return Game::CommandersHandler.GetCommander(id); }

// If not, tells the player who is away: it can also be the commander who wears the wanted piece.
static bool IsHome(const Commander *commander) {
    if (commander && commander->IsHome()) return true;
    UINotification::ShowFailure(
        Error(), commander ? MarchPresetWarningCommanderNotInCity().replace("{COMMANDER}", commander->Name())
                           : CommanderEquipNotInCityError());
    return false;
}

bool Outfit::IsAtHome() const { return IsHome(Find(commanderId)); }

int Outfit::PlaceOf(int itemId) const {
    if (presetSlot != 0) {
        const Commander *commander = Find(commanderId);
        const Commander::Preset *preset = commander ? commander->GetPresetBySlot(presetSlot) : nullptr;
        return preset ? preset->Equipments.Get(itemId) : 0;
    }
    const auto *piece = Game::GetEquipmentItemState(itemId);
    return piece && piece->CommanderId == commanderId ? piece->SlotId : 0;
}

int Outfit::PlaceFor(int itemId) const {
    const Commander *commander = Find(commanderId);
    const EquipmentItem *definition = Game::GetEquipmentItemDefinition(itemId);
    if (commander && definition)
        for (const CommanderExtraItemSlot &place : CommanderExtraItemSlot::All())
            if (definition->ItemType == QLatin1String(place.SlotType) && place.IsUnlocked()
                && (presetSlot == 0 || !PresetDraft::IsFixed(*commander, presetSlot, place)))
                return place.SlotID;
    return 1;
}

QString Outfit::StatusOf(int itemId) const {
    if (Wears(itemId)) return EquipmentEquipped();
    const auto *piece = Game::GetEquipmentItemState(itemId);
    if (!piece) return EquipmentNotFound();
    const Commander *wearer = presetSlot == 0 ? Find(piece->CommanderId) : nullptr;
    return wearer ? EquipmentEquippedBy() + " " + wearer->Name() : EquipmentNotEquipped();
}

bool Outfit::CanChange(int itemId, int slotId) const {
    const Commander *commander = Find(commanderId);
    if (!commander) return false;
    if (presetSlot != 0) return !PresetDraft::IsFixed(*commander, presetSlot, itemId, slotId);
    const auto *piece = Game::GetEquipmentItemState(itemId);
    const Commander *wearer = piece ? Find(piece->CommanderId) : nullptr;
    return commander->IsHome() && (!wearer || wearer->IsHome());
}

void Outfit::PutOn(int itemId, int slotId, std::function<void()> done) const {
    Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    const auto *piece = Game::GetEquipmentItemState(itemId);
    if (!commander || !piece) return;
    if (presetSlot != 0) {
        if (PresetDraft::IsFixed(*commander, presetSlot, itemId, slotId)) return PresetDraft::ShowFixedNotice();
        PresetDraft::Equip(PresetDraft::Edit(*commander, presetSlot), itemId, slotId);
        GameManager::OnUpdateCommanderPreset(presetSlot);
        if (done) done();
        return;
    }
    if (!IsHome(commander)) return;
    const auto equip = [itemId, slotId, id = commanderId, done = std::move(done)] {
        GameManager::ChangeEquipment([=] { Game::EquipEquipmentItem(itemId, slotId, id); });
        if (done) done();
    };
    const Commander *wearer = Find(piece->CommanderId);
    if (!wearer) return equip();
    if (!IsHome(wearer)) return;
    UIWindowGeneralPopup::Confirm(Warning(),
                                  CommanderItemAlreadyEquippedConfirmation().replace("{NAME}", wearer->Name()), equip,
                                  CanTake({{itemId, slotId}}));
}

void Outfit::TakeOff(int itemId) const {
    Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    if (!commander) return;
    if (presetSlot != 0) {
        if (PresetDraft::IsFixed(*commander, presetSlot, itemId, PlaceOf(itemId)))
            return PresetDraft::ShowFixedNotice();
        PresetDraft::Edit(*commander, presetSlot).Equipments.Remove(itemId);
        PresetDraft::DropIfEmpty(*commander);
        return GameManager::OnUpdateCommanderPreset(presetSlot);
    }
    if (!IsHome(commander)) return;
    GameManager::ChangeEquipment([itemId] { Game::UnEquipEquipmentItem(itemId); });
}

QStringList Outfit::TakenFromOthers(const OrderedMap<int, int> &pieces) const {
    QStringList taken;
    for (const auto &[id, slot] : pieces) {
        const auto *piece = Game::GetEquipmentItemState(id);
        const Commander *wearer = piece && piece->CommanderId != commanderId ? Find(piece->CommanderId) : nullptr;
        const EquipmentItem *definition = wearer ? piece->GetItemDefinition() : nullptr;
        if (definition) taken.append(definition->GetName() + " (" + wearer->Name() + ")");
    }
    return taken;
}

Premise Outfit::CanTake(const OrderedMap<int, int> &pieces) const {
    return Premise(
        [outfit = *this, pieces, taken = TakenFromOthers(pieces)] {
            const Commander *commander = Find(outfit.commanderId);
            return commander && commander->IsHome() && outfit.TakenFromOthers(pieces) == taken;
        },
        GameManager::CommanderRefreshed, GameManager::CommandersRefreshed, GameManager::OnRefreshEquipmentOrSupply);
}
