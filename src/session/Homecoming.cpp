// Tells players who return what has happened meanwhile. To add something, add a row to the table.
#include "alliances/AllianceCommands.h"
#include "ava/AvACommands.h"
#include "city/scene/CityNews.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventCommands.h"
#include "map/MapCommands.h"
#include "messaging/reports/fights/CityAttacks.h"
#include "messaging/reports/notices/StatusReports.h"
#include "platform/Preferences.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/NextAbsence.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/OverlayActions.h"

namespace {

json::value KnownResources() {
    json::object amounts;
    for (const int type : ResourcesTypes::OrderedResources)
        if (const Resource *resource = Game::getResource(type)) amounts[std::to_string(type)] = resource->Amount();
    return amounts;
}

struct Row {
    const char *name;
    json::value (*remember)(); // what players know when they leave. Of an array, each entry is told by itself
    // What they are told if the present differs from what they knew: after a look at another app, a break of the line
    // or anything else that took less than an hour, and after more. Null: nothing.
    void (*afterLook)(Node known);
    void (*afterHour)(Node known);
};

// In the order in which it is told. Scenes wait for the harvest, and signs in the city for both.
constexpr Row rows[] = {
    {"reports", Reports::KnownUntil, Reports::NotifyOfAttacks, Reports::PutUpAttacks},
    {"shield", Reports::ShieldEnd, Reports::TellOfShieldEnd, Reports::TellOfShieldEnd},
    {"resources", KnownResources, nullptr, [](Node known) { Overlay::ShowHarvest(known); }},
    {"crowns", GameManager::KnownCrowns, GameManager::CelebrateMissedCoronation,
     GameManager::CelebrateMissedCoronation},
    {"battles", GameManager::UndecidedBattles, nullptr, GameManager::CelebrateMissedVictory},
    {"jobs", CityNews::RunningJobs, nullptr, CityNews::TellOfJob},
    {"alliance", GameManager::KnownMembership, GameManager::TellOfMembership, GameManager::TellOfMembership},
    {"rankings", GameManager::KnownPlaces, nullptr, GameManager::TellOfPlaces},
};

struct Memory {
    const Row *row;
    std::int64_t since; // when the player last knew it, in Unix seconds
    json::value known;
    std::weak_ptr<const void> unseen = {}; // until the player has seen what has changed
};
std::vector<Memory> memories; // of the player who has logged in
routine::Owner telling;

// Several players may use the device, or one player several accounts.
QString Key() { return QString::number(Game::m_User->Id) + "_known"; }

// The game may never run again after this. What the player hasn't seen yet is told in the next session.
void Remember() {
    const std::int64_t now = Utils::ToUnixTime(Game::ServerNow());
    json::object all;
    for (const Row &row : rows) {
        json::array &entries = all[row.name].emplace_array();
        const auto add = [&entries](std::int64_t since, const json::value &known) {
            entries.push_back({{"since", since}, {"known", known}});
        };
        for (const Memory &memory : memories)
            if (memory.row == &row && !memory.unseen.expired()) add(memory.since, memory.known);
        const json::value known = row.remember();
        if (known.is_array())
            for (const json::value &entry : known.as_array()) add(now, entry);
        else if (entries.empty())
            add(now, known);
    }
    Preferences::Plain().Set(Key(), QString::fromStdString(ToText(all)));
    Preferences::Plain().Save();
}

void Recall() {
    const JsonPtr all = ParseJson(Preferences::Plain().GetText(Key()).toStdString());
    for (const Row &row : rows)
        ForEach(Node(all)[row.name], [&row](Node entry) {
            if (const Node known = entry["known"])
                memories.push_back({&row, ConvertJson::ToInt64(entry["since"]), *known});
        });
}

// The servers send a part of the player's state only after the login. With the resources, the rest has come, too.
Completion<bool> resources;

Routine<> ITell() {
    co_await resources;
    const std::int64_t now = Utils::ToUnixTime(Game::ServerNow());
    const auto isLong = [now](std::int64_t since) { return now - since >= 3600; };
    const auto last = std::ranges::max_element(memories, {}, &Memory::since);
    if (last != memories.end() && isLong(last->since)) Absence::End(std::chrono::seconds(now - last->since));
    for (Memory &memory : memories) {
        const Absence::Telling one(std::make_shared<char>());
        memory.unseen = Absence::current;
        if (const auto tell = isLong(memory.since) ? memory.row->afterHour : memory.row->afterLook)
            CrashLog::Guarded([&] { tell(memory.known); });
    }
    Remember(); // in case that the game doesn't end as it should
}

const Subscription sessionEnds = GameManager::BeforeSessionEnds.Subscribe([] {
    // Until the player is told, the last session's memories are valid.
    if (Game::GameLoaded && telling.IsIdle()) Remember();
});
const Subscription sessionBegins = GameManager::OnResetData.Subscribe([] {
    telling.StopAll();
    memories.clear();
    resources = {};
});
const Subscription completed = GameManager::UpdateResources.Subscribe([](Node amounts) {
    if (amounts) resources.Complete(true); // there are none yet when another player signs in
});
const Subscription returned = GameManager::GameLoadingHasFinished.Subscribe([] {
    Recall();
    telling.Start(ITell());
});

} // namespace
