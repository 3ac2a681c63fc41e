#include "loudspeaker/Loudspeaker.h"
#include <QAudioSink>
#include <QMediaDevices>

namespace {

QAudioDevice Find() {
    // Suppresses Qt's warning about a computer without sound, which is not an error.
    static QtMessageHandler others;
    others = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &text) {
        if (!text.startsWith("PulseAudio")) others(type, context, text);
    });
    const QAudioDevice device = QMediaDevices::defaultAudioOutput();
    qInstallMessageHandler(others);
    return device;
}

QAudioFormat Format(int sampleRate) {
    QAudioFormat format;
    format.setSampleRate(sampleRate);
    format.setChannelCount(2);
    format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

class Sink : public Loudspeaker {
  public:
    Sink(const QAudioDevice &device, const QAudioFormat &format, QIODevice *source) : sink_(device, format) {
        sink_.setBufferSize(format.bytesForDuration(80'000)); // short, so that a tap is heard immediately
        sink_.start(source);
    }
    bool IsOpen() const override { return sink_.state() != QAudio::StoppedState; }

  private:
    QAudioSink sink_;
};

} // namespace

Loudspeaker *OpenLoudspeaker(QIODevice *source, int sampleRate) {
    const QAudioDevice device = Find();
    return device.isNull() ? nullptr : new Sink(device, Format(sampleRate), source);
}
