// The event shops, where players trade the tokens that they earned in an event for items.
#pragma once
#include "events/GameEvent.h"

class Button;
enum class TokenRarity : std::int32_t;

struct ItemDetails {
    int ID = 0, Amount = 0;
    void Read(Node json) { Fields{json}("id", ID)("amount", Amount); }
};

// One offer. What can be bought of it depends on the tokens that the player has, common and rare ones.
struct ShopItemDetails {
    int ID = 0;
    int Limit = 0, Purchases = 0;
    std::vector<ItemDetails> Items, Tokens; // what one trade gives, and its price
    int RequiredCommonTokens = 0, RequiredRareTokens = 0;
    int TradeMultipleValue = 0;         // how many the player could buy at once; as of the last CanBePurchased
    bool TradeMultipleUnlocked = false; // after the first: whoever buys one again and again may buy the rest at once

    void Read(Node json);
    int Remaining() const { return Limit - Purchases; }
    // Of these three exactly one is true.
    bool CanBePurchased(int commonTokens, int rareTokens);
    bool TooExpensive(int commonTokens, int rareTokens) const;
    bool Unavailable() const { return Remaining() < 1; }
    void UpdateOnPurchase(int quantity);
};

class ShopEvent : public GameEvent {
  public:
    explicit ShopEvent(Node json);

    DateTime CollectFinishDate;
    std::vector<ShopItemDetails> ShopItems;
    std::vector<QString> Sources; // what earns the tokens
    std::vector<int> TokenIDs;
    float ReinforceWonderHours = 0; // that the alliance must hold a wonder for so many tokens
    int ReinforceWonderCommons = 0, ReinforceWonderRares = 0;

    int CountTokens(TokenRarity rarity) const; // that the player has for it
};

namespace Game {

extern std::vector<ShopEvent> ShopEvents;
ShopEvent *FindShopEvent(int id);
ShopEvent *FindShopFor(int tokenId); // one that is open and takes the token

} // namespace Game

namespace GameManager {
// Calls back after every answer, a failure too.
void ShopEventTrade(int eventId, int shopItemId, int amount, Button *button, std::function<void()> onDone);
} // namespace GameManager
