#include "core/device/HapticsManager.h"
#include "core/device/Switch.h"
#include "platform/Device.h"

namespace HapticsManager {

static constexpr Switch hapticsSwitch("areHapticsEnabled");

static void Play(Haptics::Pattern pattern) {
    if (AreHapticsEnabled()) Haptics::Requested(pattern);
}

bool AreHapticsEnabled() { return hapticsSwitch.IsOn(); }
void SetHapticsEnabled(bool enabled) { hapticsSwitch.Set(enabled); }

void SelectionHaptics() { Play(Haptics::Pattern::Selection); }
void LightHaptics() { Play(Haptics::Pattern::Light); }
void SuccessHaptics() { Play(Haptics::Pattern::Success); }
void ErrorHaptics() { Play(Haptics::Pattern::Failure); }

} // namespace HapticsManager
