// Commands for alliance gifts. They report failures to the player and raise UpdateAllianceGifts after each change.
#pragma once
#include "alliances/gifts/AllianceGift.h"

class Button;

namespace GameManager {

void CollectAllianceGift(const AllianceGift &gift, Button *button);
void CollectAllAllianceGifts(Button *button); // if the VIP level allows it; otherwise explains how to get there
void ClearAllianceGift(const AllianceGift &gift, Button *button);
void ClearOpenedAndExpiredGifts(Button *button);

} // namespace GameManager
