// What a new player is taught, lesson by lesson. Every tutorial puts those together that it needs.
#pragma once
#include "tutorial/TutorialStep.h"

namespace GameTutorial {

// The steps by the numbers that the servers have for them.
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

QString Welcome(); // the adviser's first words, by the form of the tutorial that the player was given

TutorialModule BuildFarm();
TutorialModule BuildBarracks();
TutorialModule TrainTroops();
TutorialModule AttackMonster();
TutorialModule CollectChapter(); // with the farewell
TutorialModule CollectQuests();  // for players without a chapter book
TutorialModule Research();       // the first one

} // namespace TutorialLessons
