// The player's bonuses in percent, and the times, speeds, loads and march sizes that they lead to.
//
// The servers send the sums of research, buildings, items, boosts and VIP. This class adds what commanders, the hero,
// alliance research and running events contribute.
#pragma once
#include "bonuses/SentBonuses.h"
#include "marches/MarchType.h"

class Commander;

class Bonuses : public SentBonuses {
  public:
    Bonuses() = default;
    explicit Bonuses(Node json) : SentBonuses(json) {}

    static QString GetLandmarkTileBonus(std::uint32_t landmarkId);

    float GetBonusValue(Type type, bool includeHero) const;
    float GetBonusValue(Type type, const Commander *commander) const; // for the commander's march
    static float GetBonusOnCommanderFromSkills(const Commander &commander, Type type);

    float GetCommanderMarchRealSpeed(float speed, const Commander *commander, March::Type march,
                                     bool isWonderMarch) const;
    float GetMarchRealSpeed(float speed, bool includeHero, March::Type march) const;

    // All times are in seconds.
    float GetHealTroopsBonus() const { return GetBonusValue(TroopHealing, true); }
    int GetHealingRealTime(float seconds) const;
    float GetBonusTrainingSpeed() const;
    int GetTrainingRealTime(float seconds) const;
    float GetBonusResearchSpeed() const;
    int GetNewResearchRealTime(int seconds) const;
    float GetBonusConstructionSpeed() const;
    int GetNewConstructionRealTime(int seconds) const;

    // Troops of a march, and what they carry.
    float GetBonusMarchSize(const Commander *commander) const;
    std::uint32_t GetRealMarchSize(std::uint32_t size, const Commander *commander) const;
    float GetBonusTroopLoad(bool includeHero) const;
    int GetRealTroopLoad(int load, bool includeHero) const;
    int GetRealTroopFromLoad(int load, float perTroop, bool includeHero) const;
    float GetBonusTroopLoad(const Commander *commander) const;
    float GetRealTroopLoad(float load, const Commander *commander) const;
    int GetRealTroopFromLoad(int load, float perTroop, const Commander *commander) const; // enough to carry it all

  private:
    int Stored(Type type) const;
    float SpeedWithMayor(Type type, int skills) const;
};

namespace Game {
extern Bonuses m_Bonuses;
}
