// The lessons for new players. Each tutorial combines those that it needs.
#pragma once
#include "tutorial/TutorialStep.h"

namespace GameTutorial {

// The steps, by the servers' numbers.
enum NewIntroTutorialMiniStep {
    FullscreenChooseSide,
    AdvisorFirstMessage,
    BuildFarmMessage,
    BuildFarmMenu,
    BuildFarmFreeButton,
    BuildBarrackMessage,
    BuildBarrackMenu,
    BuildBarrackFreeButton,
    TrainTroopsMessage,
    SelectTroop,
    TapOnTrainButton,
    SpeedUpTrainMessage,
    TapOnFree10MinutesSpeedUp,
    AttackMonsterMessage,
    TapOnMonster,
    TapOnAttackButton,
    TapOnMarchButton,
    WaitForAttackToFinish,
    TapOnTownButton,
    NextInstructions,
    TapOnChapterBook,
    TapOnCollect,
    FinalMessage1,
    FinalMessage2,
    TapOnLumbercampGo
};

} // namespace GameTutorial

namespace TutorialLessons {

QString Welcome(); // the adviser's first message, depending on the player's tutorial variant

TutorialModule BuildFarm();
TutorialModule BuildBarracks();
TutorialModule TrainTroops();
TutorialModule AttackMonster();
TutorialModule CollectChapter(); // and the final messages
TutorialModule CollectQuests();  // for players without a chapter book
TutorialModule Research();       // the first research

} // namespace TutorialLessons
