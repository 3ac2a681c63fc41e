// The windows of events that other subsystems lead to, and where the buttons of an event lead: to its details or to its
// own window, to who leads, to how it works.
#pragma once
#include <QString>

class GameEvent;
class Item;
class QQuickItem;
class ShopEvent;
enum class EventType : std::int32_t;

namespace EventDoors {

void OpenEvents();
void OpenFirst(EventType type);  // of that kind, in the list of all
void OpenListed(int eventId);    // from the list of all, to which the player comes back
void Open(int eventId);          // as a tap on its card does
bool IsTaken(const Item &token); // by a shop or an event that runs
void OpenFor(const Item &token);
bool HasRankings(const GameEvent &event);
void OpenRankings(int eventId);
void OpenRankings(const GameEvent &event);
bool HasInformation(const GameEvent &event);
void ShowInformation(int eventId, const QQuickItem &pressed);

void OpenReferralRewards();
void OpenPlayerRankings(); // of players, alliances and kingdoms

// A page of rules. The name is the wonder's, where the page speaks of one.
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
