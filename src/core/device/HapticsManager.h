// Short vibrations that answer the player's finger. The player can switch them off.
#pragma once

namespace HapticsManager {

bool AreHapticsEnabled();
void SetHapticsEnabled(bool enabled);

void SelectionHaptics(); // a choice was made
void LightHaptics();
void SuccessHaptics();
void ErrorHaptics();

} // namespace HapticsManager
