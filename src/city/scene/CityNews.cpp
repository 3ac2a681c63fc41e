#include "city/scene/CityNews.h"
#include "city/CityCommands.h"
#include "city/scene/CityHerald.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchCommands.h"
#include "research/ResearchJobs.h"
#include "research/Troop.h"
#include "state/Game.h"

using namespace GameManager;

namespace {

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

void TellOfConstruction(const Job &job) {
    const Building *building = Game::GetBuilding(job.tile);
    if (!building || building->Type != job.type || building->Level != job.level) return;
    if (job.tile == CityPlots::castle && CelebrateCastle(*building, job.level - 1)) return;
    CityHerald::Tell({job.tile, "construction_icon",
                      Localization::WithLevel(BuildingsTypes::names(job.type), building->Level), true});
}

void TellOfResearch(const Job &job, int tile) {
    if (Game::GetResearchLevel(job.type) < job.level || CelebrateNewTroops(job.type)) return;
    CityHerald::Tell({tile, "research_icon", Localization::WithLevel(ResearchTypes::names(job.type), job.level)});
}

} // namespace

json::value CityNews::RunningJobs() {
    json::array jobs;
    const auto add = [&](const auto &timer, const Job &job) {
        if (timer && timer->IsRunning())
            jobs.push_back({{"kind", job.kind},
                            {"type", job.type},
                            {"level", job.level},
                            {"tile", job.tile},
                            {"amount", job.amount},
                            {"end", Utils::ToUnixTime(Game::ServerNow()) + timer->TimeLeft()}});
    };
    for (const auto &timer : Game::City.m_buildingTimers)
        if (timer) add(timer, {Job::Construction, timer->TypeId, timer->Level, timer->TileId});
    if (const auto &timer = Game::Jobs.m_ResearchTimer) add(timer, {Job::Research, timer->TypeId, timer->Level});
    if (const auto &timer = Game::Jobs.m_TrainTimer)
        add(timer, {Job::Training, timer->Type, timer->Tier, 0, timer->Amount});
    if (const auto &timer = Game::Jobs.m_HealTroopsTimer) add(timer, {Job::Healing, 0, 0, 0, timer->Amount});
    if (const auto &timer = Game::Jobs.LiberateTroopsTimer) add(timer, {Job::Liberation, 0, 0, 0, timer->Amount});
    return jobs;
}

void CityNews::TellOfJob(Node known) {
    Job job;
    job.Read(known);
    if (job.kind == Job::Construction) return TellOfConstruction(job);
    constexpr std::array<int, 5> buildings{0, BuildingsTypes::UNIVERSITY, BuildingsTypes::BARRACKS,
                                           BuildingsTypes::HOSPITAL, BuildingsTypes::PRISON_CAMP};
    const std::optional<int> tile = GetBuildingTileId(buildings.at(static_cast<std::size_t>(job.kind)));
    if (!tile) return;
    if (job.kind == Job::Research) return TellOfResearch(job, *tile);
    const auto tell = [&](const QString &sprite, QString text) {
        if (job.amount) text += ": " + Utils::FormatNumber(job.amount); // unknown to some servers
        CityHerald::Tell({*tile, sprite, text});
    };
    if (job.kind == Job::Training && job.IsOver())
        tell(TroopTypes::Sprite(job.level, job.type), TroopTypes::GetNameFromTierAndType(job.level, job.type));
    else if (job.kind == Job::Healing && (job.IsOver() || !isHealingTroopsInProgress()))
        tell("heal_icon", ScriptLocalization::HealCompleted());
    else if (job.kind == Job::Liberation && job.IsOver())
        tell("prison_notification", ScriptLocalization::LiberateCompleted());
}
