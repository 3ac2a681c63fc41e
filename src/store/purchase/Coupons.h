// Coupon codes from the game's makers. Each can be redeemed once.
#pragma once
#include "items/ItemModel.h"
#include <functional>

class Button;

namespace GameManager {

// Receives the rewards, which the player already has, or the servers' reason for a refusal: "Already redeemed". It
// isn't called after other failures, which are reported to the player.
using CouponAnswer = std::function<void(const std::vector<ItemModel> &rewards, const QString &errorMessage)>;
void ValidateCoupon(const QString &couponCode, Button *button, CouponAnswer answer);

} // namespace GameManager
