#include "store/purchase/Coupons.h"
#include "platform/Attribution.h"
#include "store/StoreRequests.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"

namespace GameManager {

static Routine<> IValidateCoupon(QString couponCode, QPointer<Button> button, CouponAnswer answer) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::ValidateCoupon(couponCode);
    const QString errorMessage = ReasonOf(response.Message());
    if (!response.IsOk() && errorMessage.isEmpty()) co_return ShowFailure(response);
    std::vector<ItemModel> rewards;
    if (response.IsOk()) {
        Attribution::Log("trainConsumeCoupon");
        Fields{response.Message()}("rewards", rewards);
    }
    answer(rewards, response.IsOk() ? QString() : errorMessage);
}

void ValidateCoupon(const QString &couponCode, Button *button, CouponAnswer answer) {
    StartRoutine(IValidateCoupon(couponCode, button, std::move(answer)));
}

} // namespace GameManager
