// Armies of any player, as the servers describe them. Army reads what all armies have in common, MarchingArmy what only
// armies on the march have.
#pragma once
#include "marches/MarchTimers.h"
#include "marches/MarchWay.h"
#include "research/TroopsData.h"

// Troops and their commander: on the march, gathering, stationed with an ally, or in a rally.
struct Army {
    TroopsData Troops;                                 // by kind, as far as known
    std::uint32_t CommanderId = 0, CommanderLevel = 0; // 0 if none or unknown

    void Read(Node json); // also reads updates, which may omit any field
};

// An army on the march: the player's own, another one in view, an ally's on its way to a rally, or an enemy's that the
// watchtower has seen.
struct MarchingArmy : Army {
    std::uint64_t Id = 0;
    March::Type Type = March::Type::None;
    March::Way Way;                                                     // unknown ends are (0, 0)
    std::shared_ptr<MarchTimer> Timer = std::make_shared<MarchTimer>(); // windows hold it, so updates keep it

    void Read(Node json);
    void KeepTimer(const MarchingArmy &before); // if both describe the same march
    void End() const;                           // closes the windows that hold its timer
    int TimeLeft() const { return std::max(Timer->TimeLeft(), 0); }
    QPointF Place() const { return Way.PlaceAt(Timer->Progress()); } // now
};
