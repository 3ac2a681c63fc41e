// Short vibrations as feedback to touches. The player can switch them off.
#pragma once

namespace HapticsManager {

bool AreHapticsEnabled();
void SetHapticsEnabled(bool enabled);

void SelectionHaptics(); // a choice was made
void LightHaptics();
void SuccessHaptics();
void ErrorHaptics();

} // namespace HapticsManager
