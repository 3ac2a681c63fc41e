// Players who return hear what they would lose, such as prizes of an event that has ended, if they left again for as
// long as lately: by one notice for all of it, and at most once a day of each thing. It leads to the first thing and,
// when they are back from there, another notice leads to the next.
#include "alliances/AllianceDoors.h"
#include "ava/AvAEvents.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "quests/QuestDoors.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/NextAbsence.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StoreGameEvents.h"
#include "store/purchase/Purchases.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"

namespace {

using Things = std::vector<Unclaimed>;

// Of those that are lost at the same time, the first one is named.
constexpr Things (*sources[])() = {StoreGameEvents::UnclaimedChests, StoreDoors::UnclaimedLoot,
                                   StoreDoors::UnclaimedVip,         EventDoors::UnclaimedPrizes,
                                   EventDoors::UnclaimedTokens,      QuestDoors::UnclaimedTasks,
                                   AllianceDoors::UnclaimedGifts,    StoreDoors::UnclaimedReward};

QString KeyOf(const Unclaimed &thing) {
    const DateTime midnight = std::chrono::ceil<std::chrono::days>(thing.end); // gifts end one after the other
    return thing.id + '@' + QString::number(Utils::ToUnixTime(midnight)) + '@';
}

// Each as its key and when it was told.
QString ToldKey() { return QString("toldLosses_%1").arg(Game::m_User->Id); }
QStringList Told() { return Preferences::Plain().GetText(ToldKey()).split(' ', Qt::SkipEmptyParts); }

void Remember(const Things &things) {
    const std::int64_t now = Utils::ToUnixTime(Game::ServerNow());
    QStringList told = Told();
    told.removeIf([now](const QString &one) { return one.section('@', 1, 1).toLongLong() < now; });
    for (const Unclaimed &thing : things) told << KeyOf(thing) + QString::number(now);
    Preferences::Plain().Set(ToldKey(), told.join(' '));
}

Things FindNews() {
    Things news;
    if (!Game::GameLoaded) return news;
    for (const auto find : sources) std::ranges::move(find(), std::back_inserter(news));
    std::erase_if(news, [now = Game::ServerNow(), told = Told()](const Unclaimed &thing) {
        const QString last = told.filter(KeyOf(thing)).join("").section('@', -1);
        const bool isDue = thing.end < now + Absence::Next() || (thing.isPaid && last.isEmpty());
        return !isDue || last.toLongLong() > Utils::ToUnixTime(now - std::chrono::days(1))
               || thing.end < now + std::chrono::minutes(1); // nobody gets there any more
    });
    std::ranges::stable_sort(news, {}, &Unclaimed::end);
    return news;
}

Things news; // what the notice tells

void Show() {
    const Unclaimed &first = news.front();
    const TimeSpan left = first.end - Game::ServerNow();
    UINotification::Show(
        {.title = news.size() == 1 ? first.title : first.title + " (+" + QString::number(news.size() - 1) + ")",
         .description = ScriptLocalization::EventFinishedClaimTimer() + " "
                        + Utils::FormatTimeFriendly(ToSeconds(std::chrono::floor<std::chrono::minutes>(left))),
         .iconName = first.icon,
         .open = [open = first.open] {
             news.resize(1); // the others are told once the player is back
             open();
         }});
}

Routine<> UntilNoNotice() {
    do {
        co_await Seconds(0.3);
    } while (UINotification::IsAny());
}

// True if the player follows, and there is more.
Routine<bool> ITell() {
    news = FindNews();
    const std::size_t all = news.size();
    if (all == 0) co_return false;
    Show();
    co_await UntilNoNotice();
    co_await Seconds(0.5); // it still takes a tap while it fades
    Remember(news);        // whoever leaves before has to hear it again
    co_return news.size() < all;
}

Routine<> ITellWhoRests() {
    co_await Seconds(3); // the servers send a part of the player's state after the login
    for (;;) {
        if (!FindNews().empty()) {
            do {
                co_await GameManager::UntilIdle(); // after the news of the city
            } while (UINotification::IsAny());     // a tap on another notice would dismiss this one, too
            if (co_await ITell()) continue;
        }
        co_await Seconds(3 * 3600); // they may still be there
    }
}

Routine<> ITellBuyer() {
    co_await UntilNoNotice(); // such as the thanks
    co_await ITell();
    co_await ITellWhoRests();
}

routine::Owner telling;
void Restart() {
    telling.StopAll();
    telling.Start(ITellWhoRests());
}
const Subscription sessions[] = {
    GameManager::GameLoadingHasFinished.Subscribe(Restart),
    Absence::Ended.Subscribe(Restart),                  // the servers may have been slow
    GameManager::BeforeSessionEnds.Subscribe(Restart)}; // after a look at another app, it goes on
// Its prizes are there only now, and fighters may leave. If nobody is there, the next session tells it.
const Subscription battleEnd = GameManager::OnAvABattleEnd.Subscribe([] {
    if (Taps::IsSomebodyThere()) Restart();
});
const Subscription purchase = GameManager::PurchaseFinished.Subscribe([](const QString &, bool isBought) {
    if (!isBought) return;
    telling.StopAll();
    telling.Start(ITellBuyer());
});

} // namespace
