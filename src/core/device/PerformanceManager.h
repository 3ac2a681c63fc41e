// How much the game asks of the device: weak ones get the reduced presentation.
#pragma once
#include "platform/Routine.h"
#include <QByteArray>
#include <QString>

namespace PerformanceManager {

std::int32_t CurrentQualityScore(); // the same for the whole run
bool CanUseParticles();

// Draws 60 or, on weak devices, 30 frames a second in the windows that open from now on.
void LimitFrameRate();

// Tells the crash log what the device can do, and watches the game if the remote switches, once they are there, say so.
void Start();

// A file of the game's remote store. Tries five times; nothing when all of them fail.
Routine<std::optional<QByteArray>> LoadRemoteAsset(QString name);

} // namespace PerformanceManager
