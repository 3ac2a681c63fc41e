// Troops stationed with allies and in wonders: the player's own, those in the player's embassy, and those in the wonder
// that was looked at last.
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
    ReinforcementPlayerDetails PlayerDetails; // who holds the troops that the player sent, else who sent them
    ::Coordinates Coordinates;
    int TroopsCount = 0;
    bool AreReleased = false; // in an update: they have left

    void Read(Node json);
};

class ReinforcementsManager {
  public:
    std::vector<::Reinforcements> ReinforcementsSent, ReinforcementsReceived, WonderReinforcements;
    TroopsData AggregatedPlayerReinforcements, AggregatedWonderReinforcements; // received, and in the wonder
    int WonderId = 0;                                                          // the wonder

    void ClearReinforcements();
    void GetAggregatedPlayerReinforcements() { AggregatedPlayerReinforcements = Sum(ReinforcementsReceived); }
    void GetAggregatedWonderReinforcements() { AggregatedWonderReinforcements = Sum(WonderReinforcements); }
    // On their way there, as far as the watchtower knows.
    static TroopsData GetAggregatedIncomingReinforcements(const std::vector<IncomingMarch> &marches);

  private:
    static TroopsData Sum(const std::vector<::Reinforcements> &reinforcements);
};

namespace Game {
extern ReinforcementsManager Reinforcements;
}
