#include "platform/Sound.h"
#include "TestMain.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include <QDir>
#include <cmath>

// Reads the sound that the device would play.
class SoundTest : public GameTest {
  protected:
    ~SoundTest() override {
        SoundManager::SetGameMusicOn(false);
        SoundManager::SetGameSFXOn(false);
        Listen(0.1);
    }

    std::vector<std::int16_t> Listen(double seconds) {
        std::vector<std::int16_t> heard;
        std::int16_t piece[2 * 441];
        for (int i = 0; i < std::lround(seconds * 100); ++i) {
            more = AudioSource::Mix(piece, 441);
            heard.insert(heard.end(), std::begin(piece), std::end(piece));
        }
        return heard;
    }
    double Loudness(double seconds) {
        double sum = 0;
        const auto heard = Listen(seconds);
        for (const double sample : heard) sum += sample * sample;
        return std::sqrt(sum / static_cast<double>(heard.size()));
    }
    bool more = false;
};

TEST_F(SoundTest, EffectsEndByThemselvesAndFollowTheirSwitch) {
    SoundManager::PlayTapSound();
    EXPECT_EQ(Preferences::Plain().GetText("isGameSFXOn"), "true");
    EXPECT_GT(Loudness(0.05), 100);
    Listen(1);
    EXPECT_FALSE(more);

    SoundManager::PlayRewardSound();
    Listen(0.1);
    SoundManager::SetGameSFXOn(false);
    Listen(0.01);
    EXPECT_EQ(Loudness(0.1), 0) << "the switch must silence what sounds already";
    SoundManager::PlayTapSound();
    SoundManager::PlayWheelSegmentSound();
    EXPECT_EQ(Loudness(0.1), 0);
    EXPECT_EQ(Preferences::Plain().GetText("isGameSFXOn"), "False");
}

TEST_F(SoundTest, MusicFadesOnceFromOneTrackToTheNext) {
    SoundManager::PlayLoadingMusic();
    const double loading = Loudness(3);
    EXPECT_GT(loading, 100);

    SoundManager::PlayInGameMusic();
    time.Advance(0.75);
    SoundManager::PlayInGameMusic(); // the opening and the main scene both ask for it
    EXPECT_LT(Loudness(3), loading * 0.7);
    time.Advance(0.78);
    Listen(0.01);
    EXPECT_LT(Loudness(0.5), loading * 0.1);
    time.Advance(1.6);
    EXPECT_GT(Loudness(3), loading * 0.5);
}

TEST_F(SoundTest, MusicFollowsItsSwitchAtOnce) {
    SoundManager::SetGameMusicOn(false);
    SoundManager::PlayInGameMusic();
    EXPECT_EQ(Loudness(0.5), 0);
    SoundManager::SetGameMusicOn(true);
    EXPECT_GT(Loudness(0.5), 100) << "the track that was asked for while it was off";

    SoundManager::PlayLoadingMusic();
    SoundManager::PlayInGameMusic();
    time.Advance(0.5);
    SoundManager::SetGameMusicOn(false);
    Listen(0.01);
    time.Advance(5);
    EXPECT_EQ(Loudness(0.5), 0) << "a fade must not bring the music back";
}

// A click at the seam would be heard again and again.
TEST_F(SoundTest, MusicGoesRoundWithoutASeam) {
    AudioSource source;
    source.Play(":/assets/sounds/music_loading.ogg"); // 25.6 s
    const auto heard = Listen(27);
    EXPECT_TRUE(more);
    const auto sharpest = [&](double from, double to) {
        int most = 0;
        for (auto i = 2 * std::lround(from * AudioSource::sampleRate);
             i < 2 * std::lround(to * AudioSource::sampleRate); ++i)
            most = std::max(most, std::abs(heard[i + 2] - 2 * heard[i] + heard[i - 2]));
        return most;
    };
    EXPECT_GT(sharpest(24.9, 25.5), 0);
    EXPECT_LE(sharpest(25.5, 25.7), 1.5 * sharpest(24.9, 25.5));
}

TEST_F(SoundTest, EveryFileCanBePlayed) {
    const QDir folder(":/assets/sounds");
    EXPECT_GE(folder.entryList().size(), 20);
    for (const QString &name : folder.entryList()) {
        AudioSource source;
        source.PlayOneShot(folder.filePath(name));
        EXPECT_GT(Loudness(0.5), 20) << name.toStdString();
    }
}

TEST_F(SoundTest, HapticsFollowTheirSwitch) {
    std::vector<Haptics::Pattern> felt;
    const Subscription motor = Haptics::Requested.Subscribe([&](Haptics::Pattern pattern) { felt.push_back(pattern); });
    HapticsManager::ErrorHaptics();
    HapticsManager::SetHapticsEnabled(false);
    HapticsManager::SelectionHaptics();
    HapticsManager::SetHapticsEnabled(true);
    HapticsManager::SuccessHaptics();
    EXPECT_EQ(felt, (std::vector{Haptics::Pattern::Failure, Haptics::Pattern::Success}));
}
