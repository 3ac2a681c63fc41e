#include "platform/Sound.h"
#include "loudspeaker/Loudspeaker.h"
#include "platform/CrashLog.h"
#include <QFile>
#include <QGuiApplication>
#include <QLibrary>
#include <QThread>
#include <algorithm>
#include <atomic>
#include <mutex>
#include <vector>
#include <vorbis/vorbisfile.h>

struct AudioSource::Channel {
    std::atomic<float> volume = 1;
};

namespace {

// Decodes an ogg file, which may be a Qt resource.
class Stream {
  public:
    explicit Stream(const QString &name) : file_(name) {
        constexpr ov_callbacks callbacks{[](void *data, size_t size, size_t count, void *file) {
                                             return static_cast<size_t>(std::max<qint64>(
                                                        File(file).read(static_cast<char *>(data), size * count), 0))
                                                    / size;
                                         },
                                         [](void *file, ogg_int64_t to, int from) {
                                             return File(file).seek(to
                                                                    + (from == SEEK_CUR   ? File(file).pos()
                                                                       : from == SEEK_END ? File(file).size()
                                                                                          : 0))
                                                        ? 0
                                                        : -1;
                                         },
                                         nullptr, [](void *file) { return static_cast<long>(File(file).pos()); }};
        isOpen_ = file_.open(QIODevice::ReadOnly) && ov_open_callbacks(&file_, &vorbis_, nullptr, 0, callbacks) == 0;
        if (!isOpen_) qWarning("No sound in %s", qUtf8Printable(name));
    }
    ~Stream() {
        if (isOpen_) ov_clear(&vorbis_);
    }
    Stream(const Stream &) = delete;

    // Adds the next frames to the samples and returns their number; fewer than requested if the sound has ended.
    int Add(float *samples, int frames, bool again, float from, float to) {
        int done = 0;
        for (bool rewound = false; isOpen_ && done < frames;) {
            float **channels = nullptr;
            const long count = ov_read_float(&vorbis_, &channels, frames - done, nullptr);
            if (count > 0) {
                const float *left = channels[0], *right = channels[ov_info(&vorbis_, -1)->channels > 1 ? 1 : 0];
                for (long i = 0; i < count; ++i, ++done) {
                    const float volume = from + (to - from) * static_cast<float>(done) / static_cast<float>(frames);
                    samples[2 * done] += left[i] * volume;
                    samples[2 * done + 1] += right[i] * volume;
                }
                rewound = false;
            } else if (count != OV_HOLE
                       && (!again || std::exchange(rewound, true) || ov_pcm_seek_lap(&vorbis_, 0) != 0)) {
                break;
            }
        }
        return done;
    }

  private:
    static QFile &File(void *file) { return *static_cast<QFile *>(file); }
    QFile file_;
    OggVorbis_File vorbis_{};
    bool isOpen_ = false;
};

} // namespace

// The sounds that are playing. The main thread adds them and the device's thread mixes them.
class Mixer {
  public:
    static Mixer &Get() {
        static auto *mixer = new Mixer;
        return *mixer;
    }

    void Add(std::shared_ptr<AudioSource::Channel> channel, const QString &file, bool again) {
        std::lock_guard lock(mutex_);
        if (!again && voices_.size() >= 32) return; // one more would not be noticed
        const float volume = channel->volume;
        voices_.push_back({std::move(channel), file, again, volume});
    }
    void End(const AudioSource::Channel *channel) {
        std::lock_guard lock(mutex_);
        std::erase_if(voices_, [&](Voice &voice) {
            voice.ends |= voice.channel.get() == channel;
            return voice.ends && !voice.stream;
        });
    }
    void Clear() {
        std::lock_guard lock(mutex_);
        voices_.clear();
    }
    bool IsSilent() {
        std::lock_guard lock(mutex_);
        return voices_.empty();
    }

    void Mix(std::int16_t *samples, int frames) {
        sum_.assign(2 * frames, 0);
        {
            std::lock_guard lock(mutex_);
            std::erase_if(voices_, [&](Voice &voice) {
                if (!voice.stream) voice.stream = std::make_unique<Stream>(voice.file);
                // Volume changes are spread over the whole block and stopped sounds fade out, to avoid clicks.
                const float from = std::exchange(voice.volume, voice.ends ? 0 : voice.channel->volume.load());
                return voice.stream->Add(sum_.data(), frames, voice.again, from, voice.volume) < frames || voice.ends;
            });
        }
        std::transform(sum_.begin(), sum_.end(), samples,
                       [](float value) { return static_cast<std::int16_t>(std::clamp(value, -1.0f, 1.0f) * 32767); });
    }

  private:
    struct Voice {
        std::shared_ptr<AudioSource::Channel> channel;
        QString file;
        bool again;
        float volume;
        bool ends = false;
        std::unique_ptr<Stream> stream = nullptr;
    };
    std::mutex mutex_;
    std::vector<Voice> voices_;
    std::vector<float> sum_;
};

namespace {

// Plays the mix on its own thread, so that a slow frame doesn't interrupt the music.
class Speaker : public QIODevice {
  public:
    static Speaker &Get() {
        static Speaker *speaker = nullptr;
        if (!speaker) {
            speaker = new Speaker;
            qAddPostRoutine([] { delete std::exchange(speaker, nullptr); });
        }
        return *speaker;
    }

    void Wake() {
        QMetaObject::invokeMethod(this, [this] { Update(); });
    }

  private:
    Speaker() {
        open(QIODevice::ReadOnly | QIODevice::Unbuffered);
        moveToThread(&thread_);
        thread_.setObjectName("sound");
        thread_.start();
        connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
            isHidden_ = state == Qt::ApplicationSuspended || state == Qt::ApplicationHidden;
            Update();
        });
    }
    ~Speaker() override {
        QMetaObject::invokeMethod(
            this, [this] { sink_.reset(); }, Qt::BlockingQueuedConnection);
        thread_.quit();
        thread_.wait();
    }

    void Update() {
        if (sink_ && !sink_->IsOpen()) sink_.reset(); // as after headphones were plugged in or out on Android
        if (isHidden_ || Mixer::Get().IsSilent()) {
            sink_.reset();
        } else if (!sink_) {
            const auto open = reinterpret_cast<decltype(&OpenLoudspeaker)>(
                QLibrary(QCoreApplication::applicationDirPath() + "/libloudspeaker").resolve("OpenLoudspeaker"));
            if (open) sink_.reset(open(this, AudioSource::sampleRate));
            if (!sink_) Mixer::Get().Clear();
        }
    }

    qint64 readData(char *data, qint64 size) override {
        const int frames = static_cast<int>(size / 4);
        const bool more = AudioSource::Mix(reinterpret_cast<std::int16_t *>(data), frames);
        silent_ = more ? 0 : silent_ + frames;
        if (silent_ > 10 * AudioSource::sampleRate)
            QMetaObject::invokeMethod(
                this, [this] { Update(); }, Qt::QueuedConnection);
        return frames * 4;
    }
    qint64 writeData(const char *, qint64) override { return -1; }
    bool isSequential() const override { return true; }
    qint64 bytesAvailable() const override { return 1 << 16; }

    QThread thread_;
    std::unique_ptr<Loudspeaker> sink_;
    bool isHidden_ = false;
    int silent_ = 0;
};

} // namespace

AudioSource::AudioSource() : channel_(std::make_shared<Channel>()) {}
AudioSource::~AudioSource() { Stop(); }

// Without a display, as in tests, the game plays no sound.
static void Wake() {
    static const bool isSeen = qGuiApp && QGuiApplication::platformName() != "offscreen";
    if (isSeen) Speaker::Get().Wake();
}

void AudioSource::Play(const QString &file) {
    Stop();
    Mixer::Get().Add(channel_, file, true);
    Wake();
}

void AudioSource::PlayOneShot(const QString &file) {
    Mixer::Get().Add(channel_, file, false);
    Wake();
}

void AudioSource::Stop() { Mixer::Get().End(channel_.get()); }
float AudioSource::Volume() const { return channel_->volume; }
void AudioSource::SetVolume(float volume) { channel_->volume = volume; }

bool AudioSource::Mix(std::int16_t *samples, int frames) {
    Mixer::Get().Mix(samples, frames);
    return !Mixer::Get().IsSilent();
}
