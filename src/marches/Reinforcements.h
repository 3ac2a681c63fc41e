// Troops stationed with allies and in wonders: those that the player sent, those in the player's embassy, and those in
// the wonder viewed last.
#pragma once
#include "marches/Army.h"
#include "state/Coordinates.h"

struct IncomingMarch;

struct ReinforcementPlayerDetails {
    int Id = 0, AllianceId = 0;
    QString Name;
    QString AllianceAcronym;

    void Read(Node json);
};

struct Reinforcements : Army {
    int WonderId = 0, WonderType = 0;         // 0 in a player's city
    ReinforcementPlayerDetails PlayerDetails; // for troops that the player sent, their host; otherwise their sender
    ::Coordinates Coordinates;
    int TroopsCount = 0;
    bool AreReleased = false; // in an update: they have left

    void Read(Node json);
};

class ReinforcementsManager {
  public:
    std::vector<::Reinforcements> ReinforcementsSent, ReinforcementsReceived, WonderReinforcements;
    TroopsData AggregatedPlayerReinforcements, AggregatedWonderReinforcements; // sums of the last two lists
    int WonderId = 0;                                                          // of WonderReinforcements

    void ClearReinforcements();
    void GetAggregatedPlayerReinforcements() { AggregatedPlayerReinforcements = Sum(ReinforcementsReceived); }
    void GetAggregatedWonderReinforcements() { AggregatedWonderReinforcements = Sum(WonderReinforcements); }
    // The sum of those on their way, as far as the watchtower knows.
    static TroopsData GetAggregatedIncomingReinforcements(const std::vector<IncomingMarch> &marches);

  private:
    static TroopsData Sum(const std::vector<::Reinforcements> &reinforcements);
};

namespace Game {
extern ReinforcementsManager Reinforcements;
bool HasReinforcementsAt(GridPosition place); // the player's troops, with an ally or in a wonder
bool IsReinforcing(GridPosition place);       // whether they are there or on their way; no more can follow then
} // namespace Game
