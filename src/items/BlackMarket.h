// The black market: four offers that the player can have replaced, at a price that rises.
#pragma once
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"

class Button;

namespace Game {

extern std::vector<Item> BlackMarketItems; // each with its BlackMarketDetail
extern std::uint32_t m_blackMarketRefreshesCount;
bool AreBlackMarketOffersOld(); // of a day that is over; the servers have others since midnight

void SetBlackMarket(Node json); // an offer of an item that is not defined is left out
int BlackMarketRefreshPrice();  // of other goods, in gold

} // namespace Game

namespace GameManager {
bool IsBlackMarketOpen();
void MarkBlackMarketSeen();
bool IsBlackMarketSeenToday(); // by the player's own calendar
Routine<Response> RequestNewBlackMarketItem(); // the offers of today
void RefreshBlackMarketItem(Button *button); // other goods, for gold
void BuyBlackMarketItem(const Item &item, Button *button);
} // namespace GameManager
