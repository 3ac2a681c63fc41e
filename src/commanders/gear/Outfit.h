// What is being dressed: a commander, or one of its presets. The windows that put pieces on do it through here, so that
// each asks and refuses alike.
#pragma once
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"

struct Outfit {
    std::uint32_t commanderId = 0;
    int presetSlot = 0; // 0: the commander itself

    int PlaceOf(int itemId) const; // among those of its kind; 0 when it is not worn
    bool Wears(int itemId) const { return PlaceOf(itemId) != 0; }
    int PlaceFor(int itemId) const;     // where it goes when the player names none: the first one that can be changed
    QString StatusOf(int itemId) const; // who wears it

    // Seen at once. A commander's own changes are sent soon after the last of them, a preset's with its draft. What
    // can't be done now, the player is told; whoever else wears the piece loses it only with the player's consent.
    void PutOn(int itemId, int slotId) const;
    void TakeOff(int itemId) const;
    bool IsAtHome() const; // if not, the player is told

    // Of these pieces those that another commander would lose, each with that one's name.
    QStringList TakenFromOthers(const OrderedMap<int, int> &pieces) const;
};
