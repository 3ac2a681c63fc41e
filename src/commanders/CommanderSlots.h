// The nine slots of a commander for equipment and supplies. They store no contents: each item that the player owns has
// its commander and slot, so that there is no second copy to keep consistent.
#pragma once
#include "commanders/PlayerItems.h"
#include "research/ResearchTypes.h"
#include <span>

class Commander;

struct CommanderExtraItemSlot {
    const char *SlotType; // "helmet", "bodyarmor", "boots", "gauntlet", "weapon", "accessory" or "supply"
    int SlotID = 1;       // among those of its type
    ResearchTypes::Type ResearchID = ResearchTypes::None; // unlocks it; None if always unlocked

    static std::span<const CommanderExtraItemSlot> All();

    bool IsSupply() const;
    bool IsUnlocked() const;
    QString GetLockedText() const; // names the research that unlocks it
    // What the commander has there; null for slots of the other kind.
    const CommanderEquipmentItem *Equipment(std::uint32_t commanderId) const;
    const CommanderSupplyItem *Supply(std::uint32_t commanderId) const;
    bool IsEmpty(std::uint32_t commanderId) const { return !Equipment(commanderId) && !Supply(commanderId); }
    // The number of unused pieces of equipment that the commander could put on there now; 0 if the slot isn't empty.
    int CountForEmpty(const Commander &commander) const;
};
