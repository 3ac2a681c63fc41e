// The black market: four offers that the player can have replaced, at a price that rises.
#pragma once
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"

class Button;

namespace Game {

extern std::vector<Item> BlackMarketItems; // each with its BlackMarketDetail
extern std::uint32_t m_blackMarketRefreshesCount;
bool AreBlackMarketOffersOld(); // from a previous day; the servers have had new ones since midnight

void SetBlackMarket(Node json); // leaves out offers of unknown items
int BlackMarketRefreshPrice();  // of new offers, in gold

} // namespace Game

namespace GameManager {
bool IsBlackMarketOpen();
void MarkBlackMarketSeen();
bool IsBlackMarketSeenToday();                 // in the player's time zone
Routine<Response> RequestNewBlackMarketItem(); // gets today's offers
void RefreshBlackMarketItem(Button *button);   // new offers, for gold
void BuyBlackMarketItem(const Item &item, Button *button);
} // namespace GameManager
