#include "commanders/CommanderSlots.h"
#include "commanders/Commander.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"

std::span<const CommanderExtraItemSlot> CommanderExtraItemSlot::All() {
    static constexpr CommanderExtraItemSlot all[] = {
        {"helmet"},
        {"bodyarmor"},
        {"boots"},
        {"gauntlet"},
        {"weapon"},
        {"accessory"},
        {"accessory", 2, ResearchTypes::Combat_EquipmentSlot},
        {"supply", 1, ResearchTypes::Supply_UnlockSupplySlot},
        {"supply", 2, ResearchTypes::Supply_UnlockSupplySlot2},
    };
    return all;
}

bool CommanderExtraItemSlot::IsSupply() const { return SlotType == std::string_view("supply"); }

bool CommanderExtraItemSlot::IsUnlocked() const {
    return ResearchID == ResearchTypes::None || Game::GetResearchLevel(ResearchID) >= 1;
}

QString CommanderExtraItemSlot::GetLockedText() const {
    return ScriptLocalization::ResearchEquipmentSlotNotificationGeneric().replace(
        "{RESEARCH_NAME}", Localization::Text(ResearchTypes::entries[ResearchID].name));
}

static bool IsOfType(const CommanderEquipmentItem &piece, const char *type) {
    const EquipmentItem *definition = piece.GetItemDefinition();
    return definition && definition->ItemType == QLatin1String(type);
}

const CommanderEquipmentItem *CommanderExtraItemSlot::Equipment(std::uint32_t commanderId) const {
    if (IsSupply() || commanderId == 0) return nullptr;
    for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems)
        if (piece.CommanderId == commanderId && piece.SlotId == SlotID && IsOfType(piece, SlotType)) return &piece;
    return nullptr;
}

const CommanderSupplyItem *CommanderExtraItemSlot::Supply(std::uint32_t commanderId) const {
    if (!IsSupply() || commanderId == 0) return nullptr;
    for (const CommanderSupplyItem &supply : Game::Commanders.CommanderSupplyItems)
        if (supply.CommanderId == commanderId && supply.SlotId == SlotID && !supply.HasEnded()) return &supply;
    return nullptr;
}

int CommanderExtraItemSlot::CountForEmpty(const Commander &commander) const {
    if (IsSupply() || !IsUnlocked() || !commander.IsHome() || !IsEmpty(commander.CommanderID)) return 0;
    return static_cast<int>(
        std::ranges::count_if(Game::Commanders.CommanderEquipmentItems, [&](const CommanderEquipmentItem &piece) {
            return piece.CommanderId == 0 && piece.CurrentLevel > 0 && IsOfType(piece, SlotType);
        }));
}
