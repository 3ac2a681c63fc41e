// Armies, whoever's they are. What the servers tell of any of them is read here: what every army has by Army, what only
// those on their way have by MarchingArmy.
#pragma once
#include "marches/MarchTimers.h"
#include "marches/MarchWay.h"
#include "research/TroopsData.h"

// Troops and who leads them: on their way, out to gather, with an ally, in a rally.
struct Army {
    TroopsData Troops;                                 // of each kind, as far as they are known
    std::uint32_t CommanderId = 0, CommanderLevel = 0; // 0 for none, or an unknown one

    void Read(Node json); // also news of the same one, which may leave out any of it
};

// One on its way over the map: the player's own, one that crosses the map in view, an ally's that joins a rally, an
// enemy's that the watchtower has seen.
struct MarchingArmy : Army {
    std::uint64_t Id = 0;
    March::Type Type = March::Type::None;
    March::Way Way;                                                     // from and to nowhere when nobody tells
    std::shared_ptr<MarchTimer> Timer = std::make_shared<MarchTimer>(); // windows hold it, so news leave it in place

    void Read(Node json);
    void KeepTimer(const MarchingArmy &before); // when this is the same one, read anew
    void End() const;                           // closes the windows that hold its timer
    int TimeLeft() const { return std::max(Timer->TimeLeft(), 0); }
    QPointF Place() const { return Way.PlaceAt(Timer->PartDone()); } // now, in the world's grid
};
