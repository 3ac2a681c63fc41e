// The nine places for what a commander wears and carries. They hold nothing themselves: each piece that the player owns
// knows its wearer and its place, so that no second copy can differ from it.
#pragma once
#include "commanders/PlayerItems.h"
#include "research/ResearchTypes.h"
#include <span>

struct CommanderExtraItemSlot {
    const char *SlotType; // "helmet", "bodyarmor", "boots", "gauntlet", "weapon", "accessory" or "supply"
    int SlotID = 1;       // among those of its type
    ResearchTypes::Type ResearchID = ResearchTypes::None; // opens it; none where it is always open

    static std::span<const CommanderExtraItemSlot> All();

    bool IsSupply() const;
    bool IsUnlocked() const;
    QString GetLockedText() const; // what opens it
    // What the commander has there; none of the other kind.
    const CommanderEquipmentItem *Equipment(std::uint32_t commanderId) const;
    const CommanderSupplyItem *Supply(std::uint32_t commanderId) const;
    bool IsEmpty(std::uint32_t commanderId) const { return !Equipment(commanderId) && !Supply(commanderId); }
    // How much the player has for it that nobody wears; 0 when it isn't open, or not empty.
    int CountForEmpty(std::uint32_t commanderId) const;
};
