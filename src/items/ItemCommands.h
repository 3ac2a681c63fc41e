// Commands for items: use them, buy them, or finish a running job at once. Notices report the result; new counts,
// resources and shorter jobs arrive by pushes.
#pragma once
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "state/QueueTimer.h"
#include "ui/controls/Button.h"
#include "ui/notices/Premise.h"
#include <QPointer>

namespace GameManager {

struct ItemUse {
    uint amount = 1;
    std::shared_ptr<QueueTimer> timer = {}; // the job that a speed-up shortens
    QString info = {};                      // the new name, for the item that changes it
    json::object extraParams = {};          // for the servers
    QPointer<Button> button = {};           // the tapped one; shows a spinner until the reply
    Premise premise = {};                   // for questions before it is used
};

// Until the player gets the first such item, and needn't buy one any more, or runs out of it. For questions.
Premise UntilFirstOrLast(const Item &item);

void UseItem(const Item &item, const ItemUse &use = {}); // asks first if it would waste much or end a boost
// Returns false if the item brings quests for alliance members or VIP players only, and the player isn't one. Then it
// offers to become one.
bool CanRefreshQuests(const Item &item);
void BuyAndUseItem(const Item &item, const ItemUse &use = {});
void UseOrBuyItem(const Item &item, const ItemUse &use); // buys one that isn't owned, after asking if it costs much
void BuyItem(const Item &item, uint amount = 1, Button *button = nullptr);
void UseItemAllianceStore(const Item &item, uint amount, Button *button = nullptr); // buys it for alliance points
void PurchaseVipShopItem(const Item &item, uint amount, Button *button = nullptr);  // one of GetVipShopItems

// Uses and buys several items that all give the same, such as food or stamina; its name, icon and total quantity are
// for the notice. Raises OnBuyUseItemAmountAction after the reply, whether it succeeded or not.
void BuyAndUseAmountItems(const RequestManager::ItemCounts &useItems, const RequestManager::ItemCounts &buyItems,
                          std::int64_t totalQuantity, const QString &resourceName, const QString &iconName,
                          Button *button = nullptr);

void StartInstantComplete(const QString &timerType, int goldCost, Button *button);

} // namespace GameManager
