// What the player does with items: uses and buys them, and ends a running job at once. What becomes of it is told in
// notices; new counts, resources and shorter jobs come by pushes.
#pragma once
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "state/QueueTimer.h"
#include "ui/controls/Button.h"
#include <QPointer>

namespace GameManager {

struct ItemUse {
    uint amount = 1;
    std::shared_ptr<QueueTimer> timer = {}; // that a speed-up shortens
    QString info = {};                      // a new name, for the item that gives one
    json::object extraParams = {};          // for the servers
    QPointer<Button> button = {};           // that was tapped; it waits until the servers have answered
};

void UseItem(const Item &item, const ItemUse &use = {}); // asks first when much of it would be lost
// New quests for members of an alliance or for VIP players are no use to others: false once they have been offered
// that.
bool CanRefreshQuests(const Item &item);
void BuyAndUseItem(const Item &item, const ItemUse &use = {});
void BuyItem(const Item &item, uint amount = 1, Button *button = nullptr);
void UseItemAllianceStore(const Item &item, uint amount, Button *button = nullptr); // buys it for alliance points
void PurchaseVipShopItem(const Item &item, uint amount, Button *button = nullptr);  // one of GetVipShopItems

// Several items at once that all give the same: what it is, and how much of it they are together, is for the notice.
// Raises OnBuyUseItemAmountAction after the reply, whatever it says.
void BuyAndUseAmountItems(const RequestManager::ItemCounts &useItems, const RequestManager::ItemCounts &buyItems,
                          std::int64_t totalQuantity, const QString &resourceName, const QString &iconName);

void StartInstantComplete(const QString &timerType, int goldCost, Button *button);

} // namespace GameManager
