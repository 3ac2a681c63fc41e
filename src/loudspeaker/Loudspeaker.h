// The audio output device. It is in a separate library that is only loaded for the first sound, because its
// dependencies would delay every start.
#pragma once
#include <QtGlobal>

class QIODevice;

class Loudspeaker {
  public:
    virtual ~Loudspeaker() = default;
    virtual bool IsOpen() const = 0; // false once the device is gone
};

// Plays 16-bit stereo samples from `source` until the returned object is deleted. Null if there is no device.
extern "C" Q_DECL_EXPORT Loudspeaker *OpenLoudspeaker(QIODevice *source, int sampleRate);
