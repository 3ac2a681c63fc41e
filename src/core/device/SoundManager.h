// The game's music and sound effects. The player can switch each on and off, with immediate effect.
#pragma once

class AudioSource;

namespace SoundManager {

bool IsGameMusicOn();
void SetGameMusicOn(bool on);
bool IsGameSFXOn();
void SetGameSFXOn(bool on);

void PlayLoadingMusic();
void PlayInGameMusic(); // fades out the previous music first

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
void PlayTriumphSound();
void PlayClashSound();        // quiet, since armies fight often
void PlayWheelSegmentSound(); // stops the previous tick

} // namespace SoundManager

// Sounds of the battle in the intro, which ignore the player's settings.
namespace SoundManagerIntro {

void PlayMarchSound();
void StopMarchSound();
void PlayRifleSound();
void PlayCannonSound();

} // namespace SoundManagerIntro
