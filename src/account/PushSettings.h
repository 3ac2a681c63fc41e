// Which push messages the player wants to receive while the game is closed.
#pragma once
#include "platform/Json.h"

struct PushSettingsItem {
    enum class Sound { Off, TextOnly, On };
    std::uint32_t CategoryId = 0; // 1 to 4; the heading that the item is listed under
    std::uint32_t ItemId = 0;
    Sound Value = Sound::On;
    bool Modified = false;   // by the player, and not yet confirmed by the servers
    Sound Saved = Sound::On; // what the servers last confirmed

    void UpdateValue(Sound value); // also sent to the servers, about a second later; a refusal restores `Saved`
};

namespace Game {
extern std::vector<PushSettingsItem> PushSettings; // in display order; empty before the first login
}

namespace GameManager {
void CreatePushSettingsObject(Node settings); // ignored if `settings` isn't an object
inline Event<> UpdatePushSettings;            // the servers have refused a change
} // namespace GameManager
