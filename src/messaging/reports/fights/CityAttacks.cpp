#include "messaging/reports/fights/CityAttacks.h"
#include "city/City.h"
#include "city/CityEvents.h"
#include "city/scene/CityHerald.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingRequests.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "messaging/reports/fights/FightReports.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Taps.h"
#include "ui/notices/UINotification.h"

using Battles = std::vector<std::shared_ptr<ReportBattle>>;

// The time of the newest report that the player knows of. The end of the session wouldn't do: nobody notices at once
// that the line is broken.
static DateTime knownUntil;
static const Subscription login = GameManager::GameLoadingHasFinished.Subscribe([] { knownUntil = Game::ServerNow(); });
json::value Reports::KnownUntil() { return Utils::ToUnixTime(knownUntil); }

static void CountAsKnown(DateTime newest) {
    if (Taps::IsSomebodyThere()) knownUntil = std::max(newest, knownUntil);
}
Absence::Unseen Reports::KnownOnceSeen(DateTime newest) {
    return {nullptr, [newest](auto) { CountAsKnown(newest); }};
}

// The attacks since then of which the player hasn't read, the newest first: on the city and on troops elsewhere.
// Without any, a notice tells of enemy scouts, who often come before an attack.
static Routine<Battles> IFindUnreadAttacks(DateTime since) {
    constexpr int mostPages = 10; // a busy night fills several
    const Absence::Unseen unseen = Absence::current;
    const QString tab = Game::NameOf(MailCategory::Reports);
    std::int64_t unread = Game::CountUnreadMail(static_cast<int>(MailCategory::Reports));
    Battles attacks;
    std::shared_ptr<ReportScout> scouting;             // the newest one by enemies
    std::map<DateTime, std::set<std::uint32_t>> known; // all reports so far, by time
    for (int page = 0; unread > 0 && page < mostPages; ++page) {
        const auto oldest = known.begin();
        const Response response =
            page == 0 ? co_await RequestManager::MailGetThreads(tab)
                      : co_await RequestManager::MailGetThreads(tab, Mail::WriteDate(oldest->first),
                                                                {oldest->second.begin(), oldest->second.end()});
        bool isNew = false;
        Mail::ReadEach(response.Message()["threads"], [&](Node entry) {
            const MailThread thread(entry);
            if (!known[thread.UpdatedAt].insert(thread.ThreadId).second) return;
            isNew = true;
            if (thread.IsRead) return;
            --unread;
            const auto report = Game::MakeReport(entry);
            if (!report || report->UpdatedAt < since) return;
            const auto battle = std::dynamic_pointer_cast<ReportBattle>(report);
            if (battle && battle->BattlePlayerSide == ReportBattleSide::Defender) attacks.push_back(battle);
            const auto scouts = std::dynamic_pointer_cast<ReportScout>(report);
            if (scouts && !scouts->IScouted && !scouting) scouting = scouts;
        });
        if (!isNew || known.begin()->first < since) break;
    }
    if (!RequestManager::HasSession()) { // some may be missing: the next session asks again
        co_await UntilRaised(GameManager::OnResetData);
        co_return Battles();
    }
    if (!known.empty()) CountAsKnown(known.rbegin()->first);
    const bool isRecent = scouting && Game::ServerNow() - scouting->UpdatedAt < std::chrono::days(1);
    const Absence::Telling telling(unseen);
    if (isRecent && attacks.empty()) scouting->ShowNotice();
    co_return attacks;
}

// The worst news, as described in CityAttacks.h.
static std::optional<CityNews> Summarize(const Battles &attacks) {
    Battles lost, won, lostElsewhere;
    for (const auto &attack : attacks) {
        const bool isLost = attack->IsWinner == ReportBattleResult::Lose;
        if (attack->IsOwnCity())
            (isLost ? lost : won).push_back(attack);
        else if (isLost)
            lostElsewhere.push_back(attack);
    }
    if (lost.empty() && lostElsewhere.empty()) {
        if (won.empty()) return std::nullopt;
        return CityNews{.tile = CityPlots::castle,
                        .sprite = "shield",
                        .text = ScriptLocalization::CityHasWithstoodAttack(),
                        .report = won.front()->ThreadId};
    }
    const auto worst =
        lost.empty() ? *std::ranges::max_element(lostElsewhere, {}, &ReportBattle::OwnTroopsLost) : lost.front();
    CityNews defeat{
        .tile = CityPlots::castle, .sprite = "attack_icon", .text = worst->GetSubtitle(), .report = worst->ThreadId};
    const auto addLoss = [&defeat](const QString &sprite, std::int64_t amount) {
        if (amount > 0) defeat.losses.emplace_back(sprite, "-" + Utils::FormatNumberKilo(amount));
    };
    if (lost.empty()) {
        addLoss("march", worst->OwnTroopsLost());
        return defeat;
    }
    std::int64_t troops = 0;
    for (const auto &battle : lost) troops += battle->OwnTroopsLost();
    addLoss("march", troops);
    if (lost.size() > 1)
        defeat.text = ScriptLocalization::CityAttackedTimes().replace("{NUMBER}", Utils::FormatNumber(lost.size()));
    OrderedMap<int, std::int64_t> plundered; // by type of resource
    for (const auto &battle : lost)
        for (const auto &[type, amount] : battle->ResourcesList) plundered[type] += amount;
    for (const auto &[type, amount] : plundered) addLoss(ResourceSprite(type), amount);
    GameManager::CityFallen();
    return defeat;
}

static Routine<> ITell(DateTime known, bool isLong) {
    const Absence::Unseen unseen = Absence::current;
    const Battles attacks = co_await IFindUnreadAttacks(known + std::chrono::seconds(1));
    if (attacks.empty()) co_return;
    const Absence::Telling telling(unseen);
    const auto news = isLong || attacks.size() > 1 ? Summarize(attacks) : std::nullopt;
    if (isLong) {
        // Players who return look at the game, even after a long login.
        knownUntil = std::max(attacks.front()->UpdatedAt, knownUntil);
        if (news) CityHerald::Tell(*news);
        co_return;
    }
    if (!news) co_return attacks.front()->ShowNotice(); // also if troops elsewhere have won several times
    const auto &worst = **std::ranges::find_if(attacks, [&](const auto &one) { return one->ThreadId == news->report; });
    UINotification::ShowFight({.title = MailThread::WithoutMarkup(worst.GetLightBattleStatus()),
                               .description = MailThread::WithoutMarkup(news->text),
                               .iconName = news->sprite,
                               .rewards = news->losses,
                               .open = worst.Door()});
    Reports::RepeatIfUnseen();
}

static void TellSince(Node known, bool isLong) {
    knownUntil = Utils::FromUnixTime(ConvertJson::ToInt64(known));
    StartRoutine(ITell(knownUntil, isLong));
}
void Reports::NotifyOfAttacks(Node known) { TellSince(known, false); }
void Reports::PutUpAttacks(Node known) { TellSince(known, true); }

// ---- If nobody was there, the notice of an attack comes again at the next touch.

static routine::Owner repeating; // the next session tells by itself
static const Subscription sessionEnd = GameManager::OnResetData.Subscribe([] { repeating.StopAll(); });

static Routine<> IRepeat() {
    const double touch = Taps::LastTouch();
    const DateTime known = knownUntil; // another report may follow the touch
    co_await Seconds(UINotification::DISPLAY_DURATION);
    if (Taps::LastTouch() != touch) { // somebody has seen it
        knownUntil = std::max(Game::ServerNow(), knownUntil);
        co_return;
    }
    while (Taps::LastTouch() == touch) co_await Seconds(1);
    co_await ITell(known, false);
}

void Reports::RepeatIfUnseen() {
    if (!Taps::IsSomebodyThere() && repeating.IsIdle()) repeating.Start(IRepeat());
}
