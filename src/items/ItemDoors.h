// The windows of items that other subsystems lead to.
#pragma once
#include <QString>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

class Item;
class QueueTimer;
struct ItemModel;

namespace ItemDoors {

void OpenBag();
void OpenBlackMarket(); // while the castle is too small for it, tells so
void OpenBoosters();
// Shortens a running job. Of a march to an ally the servers must know that it is one.
void OpenSpeedups(std::shared_ptr<QueueTimer> timer, bool isReinforcement = false);

// The items that serve one purpose, each with what the player can do about it: use, buy or find it.
void OpenSupplies(const QString &booster);
void OpenSpecialItems(int needed, const Item &item); // something else asks for them
void OpenVipItems(const QString &kind);              // "vipPoints", "vipTime"
void OpenQuestItems(const Item &item);               // that bring new quests

// What the player has just received.
enum class Giver { Game, Tavern, Event };
void ShowRewards(const std::vector<ItemModel> &rewards, Giver giver);

} // namespace ItemDoors
