#include "events/EventRewards.h"
#include "ava/AvAGameEvent.h"
#include "core/ServerClock.h"
#include "core/utils/Extensions.h"
#include "events/GameEvent.h"
#include "events/savings/PiggyBankStage.h"
#include "events/shop/ShopEvent.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StorePack.h"

namespace GameManager {
bool hasSeenPiggyWindow = false;
DateTime eventFinishDate;
} // namespace GameManager

namespace Game {

// The piggy bank's reward stays available until it is bought, so it counts only until the player has seen the bank at
// this level and with this list of events. Several banks count together.
static bool IsPiggyBankSeen() {
    const QString key = "piggyBankNotification";
    const auto ids = m_GameEvents | std::views::transform(&GameEvent::Id);
    QStringList levels;
    for (const GameEvent &event : m_GameEvents)
        if (event.Is(EventType::PiggyBank) && event.SoloDetails)
            levels += QString::number(event.SoloDetails->PiggyBankLevel);
    const QString state = QString("%1-%2-%3")
                              .arg(m_User->Id)
                              .arg(levels.join(','))
                              .arg(Extensions::GetSequenceHashCode(std::vector<int>(ids.begin(), ids.end())));
    Preferences &seen = Preferences::Plain();
    if (seen.GetText(key) != state) {
        GameManager::hasSeenPiggyWindow = false;
        seen.Set(key, state);
    }
    return GameManager::hasSeenPiggyWindow;
}

// The pack of the current stage, which is for sale, until the player has seen it.
static int CountPiggyBankPacks(const GameEvent &event) {
    if (event.IsClaimOver() || event.State() == GameEvent::EventState::Announced || !event.SoloDetails) return 0;
    const PiggyBankStage stage(*event.SoloDetails);
    return stage.CanBeOpened() && FindStorePack(stage.PackId) && !IsPiggyBankSeen() ? 1 : 0;
}

// An event with stages offers their prizes instead of its own.
static int CountPrizes(const GameEvent &event) {
    if (TypeInfoOf(event).Has(EventTypeInfo::CountsPurchases) || !event.Stages().empty()) return 0;
    if (event.Is(EventType::PiggyBank)) return CountPiggyBankPacks(event);
    const AvAGameEvent *battle = AvAGameEvent::Of(event);
    return battle ? battle->GetClaimableRewardsCount() : event.GetClaimableRewardsCount();
}

int CountEventRewards() {
    int count = 0;
    for (const GameEvent &event : m_GameEvents) count += CountPrizes(event);
    for (const GameEvent &shop : ShopEvents) count += CountPrizes(shop);
    return count;
}

int CountPiggyBankRewards() {
    int count = 0;
    for (const GameEvent &event : m_GameEvents)
        if (event.Is(EventType::PiggyBank)) count += CountPrizes(event);
    return count;
}

bool HasAlliancePrizes() {
    return FindEvent([](const GameEvent &event) {
        return event.AllianceDetails && CountPrizes(event) + event.HasLeaderboardPrize() > 0;
    });
}

// Prizes, ranking rewards, completed tasks, free spins of the wheel, and a battle that is waiting for the player.
static int CountOwnNotifications(const GameEvent &event) {
    if (event.IsClaimOver()) return 0; // it is no longer listed
    int count = CountPrizes(event) + event.HasLeaderboardPrize();
    if (event.Is(EventType::Tasks))
        count += static_cast<int>(std::ranges::count_if(event.TasksEventTasks, [&event](const TasksEventTask &task) {
            return task.IsAvailableForCollect() && event.OpeningOfDay(task.Day) <= ServerNow();
        }));
    if (event.WheelOfFortuneData && event.State() == GameEvent::EventState::Active)
        count += event.WheelOfFortuneData->Spins.FreeSpins;
    if (const AvAGameEvent *battle = AvAGameEvent::Of(event)) count += battle->CanBeJoined();
    return count;
}

int CountNotificationsOf(const GameEvent &event) {
    int count = CountOwnNotifications(event);
    for (const GameEvent *stage : event.Stages()) count += CountOwnNotifications(*stage);
    return count;
}

int CountEventNotifications() {
    int count = 0;
    for (const GameEvent &event : m_GameEvents)
        if (!event.Is(EventType::ChainPromo)) count += CountOwnNotifications(event); // counted in the store
    for (const GameEvent &shop : ShopEvents) count += CountPrizes(shop);
    return count;
}

} // namespace Game
