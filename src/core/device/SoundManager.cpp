#include "core/device/SoundManager.h"
#include "core/device/Switch.h"
#include "platform/FrameLoop.h"
#include "platform/Routine.h"
#include "platform/Sound.h"
#include <QRandomGenerator>

static QString File(const char *name) { return QString(":/assets/sounds/%1.ogg").arg(name); }

namespace SoundManager {

namespace {

constexpr Switch musicSwitch("isGameMusicOn"), effectsSwitch("isGameSFXOn");
constexpr float fullVolume = 1;

struct Sources {
    AudioSource music, effects, wheel, clashes;
    QString track; // the current music, even while it is switched off
    routine::Owner fade;
};
Sources &Get() {
    static auto *sources = new Sources;
    return *sources;
}

double mailAt = -1; // when its sound was last played

void PlayTrack() {
    Get().fade.StopAll();
    Get().music.SetVolume(fullVolume);
    if (!Get().track.isEmpty()) Get().music.Play(Get().track);
}

Routine<> IPlayInGameMusic() {
    constexpr float step = 0.02f;
    constexpr double wait = 0.03;
    AudioSource &music = Get().music;
    for (float volume = music.Volume(); volume > 0; co_await Seconds(wait))
        music.SetVolume(volume = std::max(volume - step, 0.0f));
    music.Play(Get().track);
    for (float volume = 0; volume < fullVolume; co_await Seconds(wait))
        music.SetVolume(volume = std::min(volume + step, fullVolume));
}

void PlayEffect(const char *name) {
    if (IsGameSFXOn()) Get().effects.PlayOneShot(File(name));
}

} // namespace

bool IsGameMusicOn() { return musicSwitch.IsOn(); }
void SetGameMusicOn(bool on) {
    musicSwitch.Set(on);
    if (on) return PlayTrack();
    Get().fade.StopAll();
    Get().music.Stop();
}

bool IsGameSFXOn() { return effectsSwitch.IsOn(); }
void SetGameSFXOn(bool on) {
    effectsSwitch.Set(on);
    if (on) return;
    Get().effects.Stop();
    Get().wheel.Stop();
    Get().clashes.Stop();
}

void PlayLoadingMusic() {
    Get().track = File("music_loading");
    if (IsGameMusicOn()) PlayTrack();
}

void PlayInGameMusic() {
    const QString track = File("music_game");
    if (std::exchange(Get().track, track) == track || !IsGameMusicOn()) return;
    Get().fade.StopAll();
    Get().fade.Start(IPlayInGameMusic());
}

void PlayTapSound() { PlayEffect("tap"); }
void PlayOngoingAttackSound() { PlayEffect("ongoing_attack"); }
void PlayMailSound() {
    mailAt = FrameLoop::Now();
    PlayEffect("mail");
}
void PlayGatherMarchSound() { PlayEffect("gather_march"); }
void PlayAttackMarchSound() { PlayEffect("attack_march"); }
void PlayCompleteActionSound() { PlayEffect("complete_action"); }
void PlayBuildingPlacementSound() { PlayEffect("building_placement"); }
void PlayNotificationSound() {
    constexpr double together = 0.2; // seconds; the notice is about the mail that has just been heard
    if (FrameLoop::Now() > mailAt + together) PlayEffect("notification");
}
void PlayRewardSound() { PlayEffect("reward"); }
void PlayTaskCompletionSound() { PlayEffect("task_completion"); }
void PlayScoutingSound() { PlayEffect("scouting"); }
void PlaySkillPointSound() { PlayEffect("skill_point"); }
void PlaySpeedupSound() { PlayEffect("speedup"); }
void PlayStartBuildingSound() { PlayEffect("start_building"); }
void PlayStoreAccessSound() { PlayEffect("store_access"); }
void PlayTroopsTrainingSound() { PlayEffect("troop_training"); }
void PlayTriumphSound() { PlayEffect("triumph"); }

void PlayClashSound() {
    if (!IsGameSFXOn()) return;
    Get().clashes.SetVolume(0.35f);
    Get().clashes.PlayOneShot(File("cannon_1"));
}

void PlayWheelSegmentSound() {
    Get().wheel.Stop();
    if (IsGameSFXOn()) Get().wheel.PlayOneShot(File("wheel_segment"));
}

} // namespace SoundManager

namespace SoundManagerIntro {

namespace {

struct Sources {
    AudioSource effects, longs;
};
Sources &Get() {
    static auto *sources = new Sources;
    return *sources;
}

template<std::size_t count> void PlayOneOf(const char *const (&names)[count]) {
    Get().effects.PlayOneShot(File(names[QRandomGenerator::global()->bounded(static_cast<int>(count))]));
}

} // namespace

void PlayMarchSound() { Get().longs.PlayOneShot(File("horses_march")); }
void StopMarchSound() { Get().longs.Stop(); }
void PlayRifleSound() { PlayOneOf({"rifle_1", "rifle_2", "rifle_3"}); }
void PlayCannonSound() { PlayOneOf({"cannon_1", "cannon_2"}); }

} // namespace SoundManagerIntro
