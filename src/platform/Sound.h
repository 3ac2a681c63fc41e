// The game's sounds, ogg files that are read while they play: nothing is loaded ahead, and the device opens only while
// there is something to hear. Without a device all of it is silent.
#pragma once
#include <QString>
#include <cstdint>
#include <memory>

// One loudspeaker of the game, such as that of the music. For the main thread.
class AudioSource {
  public:
    AudioSource();
    ~AudioSource();

    void Play(const QString &file);        // over and over, in place of what it played
    void PlayOneShot(const QString &file); // once, over what it plays
    void Stop();

    float Volume() const;
    void SetVolume(float volume); // 0 to 1

    // The next frames of all sources together, left and right in turn, and whether there is more to come. The device's
    // thread asks for them.
    static bool Mix(std::int16_t *samples, int frames);
    static constexpr int sampleRate = 44100;

  private:
    struct Channel;
    std::shared_ptr<Channel> channel_;
    friend class Mixer;
};
