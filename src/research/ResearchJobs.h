// The running jobs of the university, barracks, hospital and prison camp.
#pragma once
#include "state/QueueTimer.h"

class ResearchTimer : public HelpableTimer {
  public:
    explicit ResearchTimer(Node json);
    std::uint8_t TypeId = 0, Level = 0; // the level that it leads to
    QString GetStringType() const override { return "research"; }
};

class TrainTroopsTimer : public QueueTimer {
  public:
    explicit TrainTroopsTimer(Node json);
    std::uint8_t Type = 0, Tier = 0;
    std::uint32_t Amount = 0;
    bool IsUpgrade = false; // of troops to the next tier
    QString GetStringType() const override { return "train"; }
};

class HealTroopsTimer : public HelpableTimer {
  public:
    explicit HealTroopsTimer(Node json);
    std::uint32_t Amount = 0;
    bool IsAvAHeal = false; // in the battlefield's hospital
    QString GetStringType() const override { return IsAvAHeal ? "battlefieldHealTroops" : "healTroops"; }
};

class LiberateTroopsTimer : public QueueTimer {
  public:
    explicit LiberateTroopsTimer(Node json);
    std::uint32_t Amount = 0;
};

// At most one job of each kind. Each session begins with a new record.
struct PlayerJobs {
    std::shared_ptr<ResearchTimer> m_ResearchTimer;
    std::shared_ptr<TrainTroopsTimer> m_TrainTimer;
    std::shared_ptr<HealTroopsTimer> m_HealTroopsTimer, AvAHealTimer;
    std::shared_ptr<::LiberateTroopsTimer> LiberateTroopsTimer;
    bool ItemInstantResearchInUse = false;       // an item that finishes a research at once
    bool isTrainingTroopsInProgressFlag = false; // troops have been in training since the login
    bool hospitalHasQueue = false, barracksHasQueue = false, collegeHasQueue = false;
};

namespace Game {
extern PlayerJobs Jobs;
}

namespace GameManager {

bool ResearchesMaxLevelReached(); // there is nothing left to research

inline bool isResearchInProgress() { return IsRunning(Game::Jobs.m_ResearchTimer); }
inline bool isTrainingTroopsInProgress() { return IsRunning(Game::Jobs.m_TrainTimer); }
inline bool isHealingTroopsInProgress() { return IsRunning(Game::Jobs.m_HealTroopsTimer); }
inline bool isAvAHealingTroopsInProgress() { return IsRunning(Game::Jobs.AvAHealTimer); }
inline bool isLiberatingTroopsInProgress() { return IsRunning(Game::Jobs.LiberateTroopsTimer); }

void SetResearchTimer(std::shared_ptr<ResearchTimer> timer);
void SetTrainTimer(std::shared_ptr<TrainTroopsTimer> timer);
void SetHealTroopsTimer(std::shared_ptr<HealTroopsTimer> timer);
void SetAvAHealTroopsTimer(std::shared_ptr<HealTroopsTimer> timer);
void SetLiberateTroopsTimer(std::shared_ptr<LiberateTroopsTimer> timer);

} // namespace GameManager
