// The game's music and effects, each with a switch of the player's that takes effect at once.
#pragma once

class AudioSource;

namespace SoundManager {

bool IsGameMusicOn();
void SetGameMusicOn(bool on);
bool IsGameSFXOn();
void SetGameSFXOn(bool on);

void PlayLoadingMusic();
void PlayInGameMusic(); // the music before it fades out first

void PlayTapSound();
void PlayOngoingAttackSound();
void PlayMailSound();
void PlayGatherMarchSound();
void PlayAttackMarchSound();
void PlayCompleteActionSound();
void PlayBuildingPlacementSound();
void PlayNotificationSound();
void PlayRewardSound();
void PlayTaskCompletionSound();
void PlayScoutingSound();
void PlaySkillPointSound();
void PlaySpeedupSound();
void PlayStartBuildingSound();
void PlayStoreAccessSound();
void PlayTroopsTrainingSound();
void PlayWheelSegmentSound(); // ends the tick before it

} // namespace SoundManager

// The battle of the opening, which has its sounds whatever the switches say.
namespace SoundManagerIntro {

void PlayMarchSound();
void StopMarchSound();
void PlayRifleSound();
void PlayCannonSound();

} // namespace SoundManagerIntro
