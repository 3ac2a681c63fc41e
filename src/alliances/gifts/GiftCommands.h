// What the player does with the gifts of the alliance. Failures are told, and UpdateAllianceGifts follows each change.
#pragma once
#include "alliances/gifts/AllianceGift.h"

class Button;

namespace GameManager {

void CollectAllianceGift(const AllianceGift &gift, Button *button);
void CollectAllAllianceGifts(Button *button); // for players whose VIP level allows it; others are told how to get there
void ClearAllianceGift(const AllianceGift &gift, Button *button);
void ClearOpenedAndExpiredGifts(Button *button);

} // namespace GameManager
