// Tells players what they are about to lose, such as prizes of an event that has ended: by one notice for all of it,
// which leads to the first thing. When they are back from there, another notice leads to the next.
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/Unclaimed.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"
#include <ranges>

namespace {

using Things = std::vector<Unclaimed>;

constexpr Things (*sources[])() = {EventDoors::UnclaimedPrizes, EventDoors::UnclaimedTokens,
                                   QuestDoors::UnclaimedTasks,  StoreGameEvents::UnclaimedChests,
                                   StoreDoors::UnclaimedLoot,   StoreDoors::UnclaimedReward};

// The first one is lost first. Of several, it is one that was paid for.
Things FindAll() {
    Things all;
    if (!Game::GameLoaded) return all;
    for (const auto find : sources) std::ranges::move(find(), std::back_inserter(all));
    std::erase_if(all, [inTime = Game::ServerNow() + std::chrono::minutes(1)](const Unclaimed &thing) {
        return thing.end < inTime; // nobody gets there any more
    });
    std::ranges::stable_sort(all, {}, [](const Unclaimed &thing) { return std::pair(thing.end, !thing.isPaid); });
    return all;
}

// ---- Each thing is told once.

QString KeyOf(const Unclaimed &thing) { return thing.id + '@' + QString::number(Utils::ToUnixTime(thing.end)); }

QString ToldKey() { return QString("toldLosses_%1").arg(Game::m_User->Id); }
QStringList Told() { return Preferences::Plain().GetText(ToldKey()).split(' ', Qt::SkipEmptyParts); }

void Remember(const Things &things) {
    QStringList told = Told();
    told.removeIf([now = Utils::ToUnixTime(Game::ServerNow())](const QString &key) {
        return key.section('@', -1).toLongLong() < now;
    });
    for (const Unclaimed &thing : things) told << KeyOf(thing);
    Preferences::Plain().Set(ToldKey(), told.join(' '));
}

void Forget(const QStringList &keys) {
    QStringList told = Told();
    told.removeIf([&keys](const QString &key) { return keys.contains(key); });
    Preferences::Plain().Set(ToldKey(), told.join(' '));
    Preferences::Plain().Save(); // the game may end now
}

// ---- When: at once if it was paid for, or else if the player may not be back in time.

TimeSpan lastAbsence{0};
Event<> somethingIsDue;

Things FindNews() {
    Things news = FindAll();
    if (news.empty()) return news; // perhaps nobody has signed in yet
    std::erase_if(news, [told = Told()](const Unclaimed &thing) {
        const DateTime due = thing.end - std::max<TimeSpan>(std::chrono::hours(12), lastAbsence);
        if (thing.isPaid || due <= Game::ServerNow()) return told.contains(KeyOf(thing));
        Game::ScheduleEvent(due, somethingIsDue);
        return true;
    });
    return news;
}

// ---- The notices

QStringList next; // where to lead the player who is back from the first thing

void Show(const Things &things) {
    if (things.empty()) return;
    const Unclaimed &first = things.front();
    QStringList others;
    for (const Unclaimed &thing : things | std::views::drop(1)) others << KeyOf(thing);
    const TimeSpan left = first.end - Game::ServerNow();
    UINotification::Show(
        {.title = others.empty() ? first.title : first.title + " (+" + QString::number(others.size()) + ")",
         .description = ScriptLocalization::EventFinishedClaimTimer() + " "
                        + Utils::FormatTimeFriendly(ToSeconds(std::chrono::floor<std::chrono::minutes>(left))),
         .iconName = first.icon,
         .open = [open = first.open, others] {
             next = others;
             open();
         }});
}

const Subscription back = EventLayerHandler::IsEngineUiOpen.Subscribe([](bool isScreenOpen) {
    if (isScreenOpen || next.empty()) return;
    Things others = FindAll();
    std::erase_if(others, [](const Unclaimed &thing) { return !next.contains(KeyOf(thing)); });
    next.clear();
    Show(others);
});

routine::Owner telling, waiting;

// A tap on a notice dismisses all that wait behind it.
Routine<> UntilNoNotice() {
    do {
        co_await Seconds(0.3);
    } while (UINotification::IsAny());
}

Routine<> ITell() {
    co_await UntilNoNotice(); // such as the thanks for a purchase
    for (Things news = FindNews(); !news.empty(); news = FindNews()) {
        Show(news);
        co_await UntilNoNotice(); // whoever leaves before has to hear it again
        Remember(news);
    }
}

Routine<> ITellLater() {
    co_await GameManager::UntilIdle(); // after the news of the city
    if (telling.IsIdle()) telling.Start(ITell());
}

void Check() {
    if (telling.IsIdle() && waiting.IsIdle() && !FindNews().empty()) waiting.Start(ITellLater());
}

const Subscription changes[] = {
    GameManager::GameLoadingHasFinished.Subscribe(Check), GameManager::UpdateEventPoints.Subscribe(Check),
    GameManager::UpdateTasksEventTasks.Subscribe(Check),  GameManager::OnRefreshPlayerItems.Subscribe(Check),
    GameManager::UpdateStorePacks.Subscribe(Check),       GameManager::UpdateDailyTasks.Subscribe(Check),
    GameManager::UpdateDailyTaskPoints.Subscribe(Check),  somethingIsDue.Subscribe(Check)};

const Subscription purchase = GameManager::PurchaseFinished.Subscribe([](const QString &, bool isBought) {
    if (isBought && telling.IsIdle()) telling.Start(ITell());
});
const Subscription returned = Absence::Ended.Subscribe([](TimeSpan absence) {
    lastAbsence = absence;
    Check();
});
const Subscription sessionEnd = GameManager::BeforeSessionEnds.Subscribe([] {
    telling.StopAll();
    waiting.StopAll();
    if (!next.empty()) Forget(std::exchange(next, {})); // whoever leaves from the first thing hears of them again
});
const Subscription newPlayer = GameManager::PlayerChanged.Subscribe([] {
    lastAbsence = {};
    next.clear();
});

} // namespace
