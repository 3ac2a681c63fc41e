// The event shops, where players trade the tokens that they earned in an event for items.
#pragma once
#include "events/GameEvent.h"

class Button;
enum class TokenRarity : std::int32_t;

struct ItemDetails {
    int ID = 0, Amount = 0;
    void Read(Node json) { Fields{json}("id", ID)("amount", Amount); }
};

// An offer of the shop. Its price is in common and rare tokens.
struct ShopItemDetails {
    int ID = 0;
    int Limit = 0, Purchases = 0;
    std::vector<ItemDetails> Items, Tokens; // what one purchase gives, and its price
    int RequiredCommonTokens = 0, RequiredRareTokens = 0;
    int TradeMultipleValue = 0;         // how many the player can buy at once, as of the last CanBePurchased()
    bool TradeMultipleUnlocked = false; // buying one unlocks the button that buys several at once

    void Read(Node json);
    int Remaining() const { return Limit - Purchases; }
    // Exactly one of the next three is true.
    bool CanBePurchased(int commonTokens, int rareTokens);
    bool TooExpensive(int commonTokens, int rareTokens) const;
    bool Unavailable() const { return Remaining() < 1; }
    void UpdateOnPurchase(int quantity);
};

class ShopEvent : public GameEvent {
  public:
    explicit ShopEvent(Node json);

    DateTime CollectFinishDate; // then players can only trade the tokens that they have
    std::vector<ShopItemDetails> ShopItems;
    std::vector<QString> Sources; // what earns the tokens
    std::vector<int> TokenIDs;
    float ReinforceWonderHours = 0; // how long the alliance must hold a wonder to earn the tokens below
    int ReinforceWonderCommons = 0, ReinforceWonderRares = 0;

    int CountTokens(TokenRarity rarity) const; // owned by the player
    bool CanTrade() const;                     // the player has enough tokens for an offer
    bool IsOnlyTrading() const;
};

namespace Game {

extern std::vector<ShopEvent> ShopEvents;
ShopEvent *FindShopEvent(int id);
ShopEvent *FindShopFor(int tokenId); // an open shop that accepts the token

} // namespace Game

namespace GameManager {
// Calls onDone after every reply, even after a failure.
void ShopEventTrade(int eventId, int shopItemId, int amount, Button *button, std::function<void()> onDone);
} // namespace GameManager
