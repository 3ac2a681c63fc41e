// The player's one hero besides the commanders, and the stamina that some marches cost.
#pragma once
#include "commanders/Commander.h"

class HeroStamina {
  public:
    int Capacity = 0; // the limit up to which it grows
    DateTime UpdatedAt;

    void Read(Node json);
    int Production() const;   // per hour, with the player's present bonus
    int Amount() const;       // now
    void BeforeBonusChange(); // what has been regained until now keeps the present bonus

  private:
    int amount_ = 0;            // at UpdatedAt
    double production_ = 0;     // without the bonus
    bool isBonusKnown_ = false; // it arrives later in a login than the stamina
};

struct Hero {
    enum class HeroStatus { Resting, InMarch, Captured };

    int Level = 0;
    std::uint64_t CurrentLevelXP = 0;
    int AvailableSkillPoints = 0, AvailableServerSkillPoints = 0; // the first includes unconfirmed changes
    OrderedMap<int, int> SkillsCurrentLevel, SkillsServerLevel;
    HeroStatus Status = HeroStatus::Resting;

    void Read(Node json); // keeps the skill levels if json has none

    // These change only the client's state. GameManager::AddHeroSkillPoints informs the servers, too.
    int GetSkillCurrentLevel(int skillId) const { return SkillsCurrentLevel.Get(skillId); }
    int GetAssignSkillPointsCount() const;
    int GetAllSkillPoints() const { return GetAssignSkillPointsCount() + AvailableSkillPoints; } // spent or not
    void ModifySkillPoints(int skillId, int newLevel, int oldLevel);
    void AddPoint(int skillId);
    void ResetHeroSkillTree(); // frees all points of its level
};

class HeroHandler {
  public:
    Commander::LevelList Levels;
    Commander::SkillList Skills;
    ::Hero Hero;
    HeroStamina Stamina;

    // Defaults outside of the tables: a level with 10000 experience and as many points, a skill with one level.
    const Commander::Level &GetLevel(int level) const;
    const Commander::Skill &GetSkill(int skillId) const;
    float GetSkillValue(int skillId) const; // at the hero's current level of it
    bool IsCaptured() const { return Hero.Status == Hero::HeroStatus::Captured; }
};

namespace Game {
extern ::HeroHandler HeroHandler;
}
