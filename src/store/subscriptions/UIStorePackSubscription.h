// A subscription in the store: the bonuses while it runs, the daily loot, and the button that starts it or collects
// today's loot. Drawn by SubscriptionCard.qml.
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
    SCENE_REF(Label, _roundBubble)
    SCENE_REF(Button, _moreInfoButton)
    SCENE_REF(Label, _monthlyBenefitsLabel)
    SCENE_REF(RowRepeater, _purchaseLootScroller)
    SCENE_REF(RowRepeater, _townBonusScroller) // bonuses that last as long as the subscription
    SCENE_REF(RowRepeater, _dailyLootScroller)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Label, _priceLabel)
    SCENE_REF(Button, _collectButton)

  public:
    void SetProduct(const IAPStoreProductAssetBundle &product);
};

namespace Subscriptions {

const StoreSubscription *FindRunning(const IAPStoreProduct &pack); // null if the player doesn't have it
// The packs on sale in the section, and the player's subscriptions there.
std::vector<IAPStoreProductAssetBundle> OwnedAndOffered(StoreSection section);

// State of a subscription for the player. One that renews itself starts with a free week, and its rewards grow every
// month, even after a short break.
enum class Status { New, Over, InBreak, Running, Cancelled }; // Cancelled: runs until its end
Status StatusOf(const IAPStoreProduct &pack);
int MonthOf(const IAPStoreProduct &pack); // number of completed months
bool HasFreeTrial(const IAPStoreProduct &pack);
QString PriceOf(const IAPStoreProduct &pack); // text for its button

IAPStoreProductFormatter::Rows BaseBonuses(const IAPStoreProduct &pack); // while it runs
IAPStoreProductFormatter::Rows DailyLoot(const IAPStoreProduct &pack);
void Collect(const IAPStoreProduct &pack, Button *button); // today's loot

} // namespace Subscriptions
