// Opens the windows of items for other subsystems.
#pragma once
#include "ui/notices/Premise.h"
#include <memory>
#include <vector>

class Item;
class ItemFilter;
class QueueTimer;
struct ItemModel;

namespace ItemDoors {

void OpenBag();
void OpenShop();        // items for gold
void OpenBlackMarket(); // or tells the player that the castle's level is too low
void OpenBoosters();
// To shorten a running job. The servers must know if it is a march that reinforces an ally.
void OpenSpeedups(std::shared_ptr<QueueTimer> timer, bool isReinforcement = false);
// Asks whether to speed up the job that is in the way of another. The question disappears once there is none.
void OfferSpeedup(const QString &title, const QString &question,
                  std::function<std::shared_ptr<QueueTimer>()> jobInTheWay);

// The items for one purpose; the player can use, buy or find each of them.
void OpenSupplies(const QString &booster);
void OpenSpecialItems(int needed, const Item &item); // for an upgrade or the release of prisoners
void OpenVipItems(const QString &kind);              // "vipPoints", "vipTime"
void OpenQuestItems(const Item &item);               // items that bring new quests

// For an action that takes an item: uses one that the player owns without asking; otherwise tells which one is missing
// and offers to buy it, as long as the premise holds:
//
//     ItemDoors::UseOrGet("marchRecall", ScriptLocalization::YouDoNotHaveAMarchRecallItem(),
//                         [=](const Item &item, bool isBought) { … });
void UseOrGet(const ItemFilter &needed, const QString &statement,
              std::function<void(const Item &item, bool isBought)> use, const Premise &premise = {});
// Offers an item. `buy` buys and uses it, and is called once the player has agreed to the price. If the store doesn't
// have the item, the player is only told so.
void OfferItem(std::function<void()> buy, const QString &statement, const std::optional<Item> &item,
               const Premise &premise = {});

void OpenPrize(Item item); // shows an item that can be won, with its contents

// What the player has just received.
enum class RewardSource { Game, Tavern, Event };
void ShowRewards(const std::vector<ItemModel> &rewards, RewardSource source);
void ShowGift(const ItemModel &gift, const QString &title, const QString &reason);

} // namespace ItemDoors
