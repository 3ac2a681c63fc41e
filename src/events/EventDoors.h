// Opens event windows, for other subsystems and for an event's buttons: its details or own window, rankings and rules.
#pragma once
#include "state/Unclaimed.h"

class GameEvent;
class Item;
class QQuickItem;
class ShopEvent;
enum class EventType : std::int32_t;

namespace EventDoors {

void OpenEvents();
void OpenFirst(EventType type);            // the first listed event of that type, above the list of events
void OpenListed(int eventId, bool isShop); // above the list of events, to which the player returns
void Open(int eventId, bool isShop);       // same as a tap on its card; tells the player if it is over
bool IsAccepted(const Item &token);        // a running shop or event accepts the token
void OpenForToken(const Item &token);
bool HasRankings(const GameEvent &event);
void OpenRankings(int eventId);
void OpenRankings(const GameEvent &event);
bool HasInformation(const GameEvent &event);
void ShowInformation(int eventId, const QQuickItem &pressed);

std::vector<Unclaimed> UnclaimedPrizes(); // also those that the player has tokens for
std::vector<Unclaimed> UnclaimedTokens(); // that buy something in an event shop

void OpenReferralRewards();
void OpenPlayerRankings(); // of players and alliances

// A page of rules. `name` is the wonder's name, for pages that mention one.
enum class HowItWorks {
    MonumentGather = 1,
    Monster,
    NormalMiniWonder,
    AvABuilding,
    SuperMiniWonder,
    AllianceExpertise,
    ConversionPath,
    GoldRush
};
void OpenHowItWorks(HowItWorks page, const QString &name = {});
void OpenHowItWorks(const GameEvent &event);
void OpenHowItWorks(const ShopEvent &shop);

} // namespace EventDoors
