// Codes that the game's makers give away. Each brings something once.
#pragma once
#include "items/ItemModel.h"
#include <functional>

class Button;

namespace GameManager {

// Either rewards, which the player has then got, or the servers' own words for why not: "Already redeemed". Whatever
// else goes wrong is told to the player, and there is no answer.
using CouponAnswer = std::function<void(const std::vector<ItemModel> &rewards, const QString &errorMessage)>;
void ValidateCoupon(const QString &couponCode, Button *button, CouponAnswer answer);

} // namespace GameManager
