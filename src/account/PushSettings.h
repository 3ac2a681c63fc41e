// Of which events the player wants to be told while the game is closed.
#pragma once
#include "platform/Json.h"

struct PushSettingsItem {
    enum class Sound { Off, TextOnly, On };
    std::uint32_t CategoryId = 0; // 1 to 4, the heading that it stands under
    std::uint32_t ItemId = 0;
    Sound Value = Sound::On;
    bool Modified = false; // by the player, since the settings were read

    void UpdateValue(Sound value); // the servers learn of it soon
};

namespace Game {
extern std::vector<PushSettingsItem> PushSettings; // in the order in which they are shown; none before the first login
}

namespace GameManager {
void CreatePushSettingsObject(Node settings); // nothing changes without them
} // namespace GameManager
