// The device that sounds come out of. It lies in a library of its own, which is read at the first sound: what it needs of
// the system would hold up every start.
#pragma once
#include <QtGlobal>

class QIODevice;

class Loudspeaker {
  public:
    virtual ~Loudspeaker() = default;
};

// Plays what it reads from there, pairs of 16 bits, until it is deleted. None without a device.
extern "C" Q_DECL_EXPORT Loudspeaker *OpenLoudspeaker(QIODevice *source, int sampleRate);
