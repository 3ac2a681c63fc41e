// A subscription in the store: what it always and every day gives, and the button that begins it or collects today's
// loot. Drawn by SubscriptionCard.qml.
#pragma once
#include "platform/Component.h"
#include "store/PlayerStore.h"
#include "store/catalog/StoreProductDisplay.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UIStorePackSubscription : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _packImage)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _moreInfoButton)
    SCENE_REF(Label, _monthlyBenefitsLabel)
    SCENE_REF(RowRepeater, _townBonusScroller) // what lasts as long as the subscription
    SCENE_REF(RowRepeater, _dailyLootScroller)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Label, _priceLabel)
    SCENE_REF(Button, _collectButton)

  public:
    void SetProduct(const IAPStoreProductAssetBundle &product);
};

namespace Subscriptions {

const StoreSubscription *FindRunning(const IAPStoreProduct &pack); // none when the player doesn't have it
// What is on sale in the section, with the subscriptions there that the player has.
std::vector<IAPStoreProductAssetBundle> WithOwned(StoreSection section);

// How the player stands to a subscription. One that renews itself begins with a free week, and what it gives grows from
// month to month, also over a short break.
enum class Status { New, Over, InBreak, Running, Cancelled }; // that was cancelled runs on to its end
Status StatusOf(const IAPStoreProduct &pack);
int MonthOf(const IAPStoreProduct &pack); // how many the player has behind them
bool BeginsFree(const IAPStoreProduct &pack);
QString PriceOf(const IAPStoreProduct &pack); // as it stands on its button

IAPStoreProductFormatter::Rows BaseBonuses(const IAPStoreProduct &pack); // what it gives as long as it runs
IAPStoreProductFormatter::Rows DailyLoot(const IAPStoreProduct &pack);
void Collect(const IAPStoreProduct &pack, Button *button); // today's loot

} // namespace Subscriptions
