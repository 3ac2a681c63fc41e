#include "city/scene/CityNews.h"
#include "city/CityCommands.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchCommands.h"
#include "research/ResearchJobs.h"
#include "research/Troop.h"
#include "state/Absence.h"
#include "state/Game.h"

using namespace GameManager;

namespace {

using AllNews = std::vector<CityNews>;

// ---- The jobs that were running when the player left

struct Job {
    enum Kind { Construction, Research, Training, Healing, Liberation };
    int kind, type = 0, level = 0, tile = 0; // of troops, the level is their tier
    std::uint32_t amount = 0;
    std::int64_t end = 0; // as planned; allies may have helped to end it sooner

    void Read(Node json) {
        Fields{json}("kind", kind)("type", type)("level", level)("tile", tile)("amount", amount)("end", end);
    }
    bool IsOver() const { return end <= Utils::ToUnixTime(Game::ServerNow()); }
};

void Remember(json::object &known, const QueueTimer *timer, const Job &job) {
    if (!timer || !timer->IsRunning()) return;
    known["jobs"].as_array().push_back({{"kind", job.kind},
                                        {"type", job.type},
                                        {"level", job.level},
                                        {"tile", job.tile},
                                        {"amount", job.amount},
                                        {"end", known["time"].as_int64() + timer->TimeLeft()}});
}

const Subscription leaving = Absence::Begins.Subscribe([](json::object &known) {
    known["jobs"] = json::array();
    for (const auto &timer : Game::City.m_buildingTimers)
        if (timer) Remember(known, timer.get(), {Job::Construction, timer->TypeId, timer->Level, timer->TileId});
    if (const auto &timer = Game::Jobs.m_ResearchTimer)
        Remember(known, timer.get(), {Job::Research, timer->TypeId, timer->Level});
    if (const auto &timer = Game::Jobs.m_TrainTimer)
        Remember(known, timer.get(), {Job::Training, timer->Type, timer->Tier, 0, timer->Amount});
    if (const auto &timer = Game::Jobs.m_HealTroopsTimer)
        Remember(known, timer.get(), {Job::Healing, 0, 0, 0, timer->Amount});
    if (const auto &timer = Game::Jobs.LiberateTroopsTimer)
        Remember(known, timer.get(), {Job::Liberation, 0, 0, 0, timer->Amount});
});

void AddConstruction(const Job &job, AllNews &news) {
    const Building *building = Game::GetBuilding(job.tile);
    if (!building || building->Type != job.type || building->Level < job.level) return;
    if (job.tile == CityPlots::castle && CelebrateCastle(*building, job.level - 1)) return;
    news.push_back({job.tile, "construction_icon",
                    Localization::WithLevel(BuildingsTypes::names(job.type), building->Level), true});
}

void AddResearch(const Job &job, int tile, AllNews &news) {
    if (Game::GetResearchLevel(job.type) < job.level || CelebrateNewTroops(job.type)) return;
    news.push_back({tile, "research_icon", Localization::WithLevel(ResearchTypes::names(job.type), job.level)});
}

void AddJob(const Job &job, AllNews &news) {
    if (job.kind == Job::Construction) return AddConstruction(job, news);
    constexpr std::array<int, 5> buildings{0, BuildingsTypes::UNIVERSITY, BuildingsTypes::BARRACKS,
                                           BuildingsTypes::HOSPITAL, BuildingsTypes::PRISON_CAMP};
    const std::optional<int> tile = GetBuildingTileId(buildings.at(static_cast<std::size_t>(job.kind)));
    if (!tile) return;
    if (job.kind == Job::Research) return AddResearch(job, *tile, news);
    const auto add = [&](const QString &sprite, QString text) {
        if (job.amount) text += ": " + Utils::FormatNumber(job.amount); // unknown to some servers
        news.push_back({*tile, sprite, text});
    };
    if (job.kind == Job::Training && job.IsOver())
        add(TroopTypes::Sprite(job.level, job.type), TroopTypes::GetNameFromTierAndType(job.level, job.type));
    else if (job.kind == Job::Healing && (job.IsOver() || !isHealingTroopsInProgress()))
        add("heal_icon", ScriptLocalization::HealCompleted());
    else if (job.kind == Job::Liberation && job.IsOver())
        add("prison_notification", ScriptLocalization::LiberateCompleted());
}

} // namespace

AllNews CityNews::OfJobs(Node known) {
    AllNews news;
    std::vector<Job> jobs;
    Fields{known}("jobs", jobs);
    for (const Job &job : jobs) CrashLog::Guarded([&] { AddJob(job, news); });
    return news;
}
