// The windows of items that other subsystems lead to.
#pragma once
#include <QString>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

class Item;
class ItemFilter;
class QueueTimer;
struct ItemModel;

namespace ItemDoors {

void OpenBag();
void OpenShop();        // what gold buys
void OpenBlackMarket(); // while the castle is too small for it, tells so
void OpenBoosters();
// Shortens a running job. Of a march to an ally the servers must know that it is one.
void OpenSpeedups(std::shared_ptr<QueueTimer> timer, bool isReinforcement = false);

// The items that serve one purpose, each with what the player can do about it: use, buy or find it.
void OpenSupplies(const QString &booster);
void OpenSpecialItems(int needed, const Item &item); // something else asks for them
void OpenVipItems(const QString &kind);              // "vipPoints", "vipTime"
void OpenQuestItems(const Item &item);               // that bring new quests

// What the player wants to do takes an item. One that is owned is used without a word; otherwise this tells what is
// missing and sells it:
//
//     ItemDoors::UseOrGet("marchRecall", ScriptLocalization::MarchRecallStatement(),
//                         [=](const Item &item, bool isBought) { … });
void UseOrGet(const ItemFilter &needed, const QString &statement,
              std::function<void(const Item &item, bool isBought)> use);
// The action buys and uses the item; it runs once the player has agreed to its price. Without an item, which the store
// need not have, the player is told so. All else closes.
void OfferItem(std::function<void()> buy, const QString &statement, const std::optional<Item> &item);

void OpenPrize(Item item); // what is in a pack that can be won

// What the player has just received.
enum class Giver { Game, Tavern, Event };
void ShowRewards(const std::vector<ItemModel> &rewards, Giver giver);

} // namespace ItemDoors
