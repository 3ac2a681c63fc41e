// Plays the game's sounds: ogg files that are decoded while they play, without preloading. The audio device is only
// open while something plays. Without a device, the game is silent.
#pragma once
#include <QString>
#include <cstdint>
#include <memory>

// A group of sounds with a common volume, such as the music. Use it on the main thread.
class AudioSource {
  public:
    AudioSource();
    ~AudioSource();

    void Play(const QString &file);        // in a loop, replacing whatever the source played
    void PlayOneShot(const QString &file); // once, in addition to what the source plays
    void Stop();

    float Volume() const;
    void SetVolume(float volume); // 0 to 1

    // Mixes the next frames of all sources, left and right samples in turn. Returns whether anything is still playing.
    // Called on the device's thread.
    static bool Mix(std::int16_t *samples, int frames);
    static constexpr int sampleRate = 44100;

  private:
    struct Channel;
    std::shared_ptr<Channel> channel_;
    friend class Mixer;
};
