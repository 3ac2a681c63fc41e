// What an event has for the player to take.
#pragma once

class Button;

namespace GameManager {
void ClaimEventReward(int eventId, int prizeId, Button *button); // one on the player's own way
} // namespace GameManager
