// Adapts the game to the performance of the device: slow ones get reduced graphics.
#pragma once
#include "platform/Routine.h"
#include <QByteArray>
#include <QString>

namespace PerformanceManager {

std::int32_t CurrentQualityScore(); // constant while the game runs
bool CanUseParticles();

// Sets 60 or, on slow devices, 30 frames per second for windows opened from now on.
void LimitFrameRate();

// Adds the device's ratings to the crash log. Starts the ANR supervisor if the remote flags, once loaded, enable it.
void Start();

// Downloads a file from the game's asset server. Tries five times; no value if all attempts fail.
Routine<std::optional<QByteArray>> LoadRemoteAsset(QString name);

} // namespace PerformanceManager
