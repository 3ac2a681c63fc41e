// The player's bonuses in percent, and what they make of a base time, speed, load or march size.
//
// The servers send the sums of research, buildings, items, boosts and VIP; what commanders, hero, alliance research and
// running events add is added here. Boosts are in the servers' sums already.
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

    // Seconds in, seconds out.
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
    int GetRealTroopFromLoad(int load, float perTroop, const Commander *commander) const; // enough to carry all of it

  private:
    int Stored(Type type) const;
    float SpeedWithMayor(Type type, int skills) const;
};

namespace Game {
extern Bonuses m_Bonuses;
}
