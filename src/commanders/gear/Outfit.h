// The wearer of equipment: a commander, or one of its presets. All windows change equipment through this class, so that
// they ask and refuse in the same way.
#pragma once
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "ui/notices/Premise.h"

struct Outfit {
    std::uint32_t commanderId = 0;
    int presetSlot = 0; // 0: the commander itself

    int PlaceOf(int itemId) const; // slot number within its type; 0 if not worn
    bool Wears(int itemId) const { return PlaceOf(itemId) != 0; }
    int PlaceFor(int itemId) const;     // the default slot: the first one that can be changed
    QString StatusOf(int itemId) const; // who wears it

    // Changes show immediately. A commander's are sent shortly after the last one, a preset's with its draft. The
    // player is told what can't be done now, and must confirm taking a piece from another commander. `done` is called
    // once the piece is worn.
    void PutOn(int itemId, int slotId, std::function<void()> done = {}) const;
    void TakeOff(int itemId) const;
    // False if these would only explain why not.
    bool CanChange(int itemId, int slotId) const;
    bool IsAtHome() const; // if not, notifies the player

    // Those of the pieces that other commanders would lose, each with the commander's name.
    QStringList TakenFromOthers(const OrderedMap<int, int> &pieces) const;
    // For questions about them: the commander is at home, and the same others as now would lose pieces.
    Premise CanTake(const OrderedMap<int, int> &pieces) const;
};
