#include "alliances/AllianceState.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/membership/Alliance.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Booster.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "items/BoosterItems.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Numbers.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

AllianceResearchTimer::AllianceResearchTimer(Node json) : QueueTimer(json) {
    Fields{json}("type", ResearchType)("level", ResearchLevel);
    const auto type = static_cast<AllianceResearchType>(ResearchType);
    Description = Localization::WithLevel(AllianceResearch::GetResearchTitle(type), ResearchLevel);
}

static constexpr int secondsPerChance = 1800;

void AllianceResearchDonated::Chance::Read(Node json) {
    Fields{json}("amount", ServerChanceAmount);
    ServerUpdatedAt = Utils::GetDateValue(json["updatedAt"]).value_or(ServerUpdatedAt);
}

// The amount includes a part of the next chance, which began to grow before ServerUpdatedAt.
static DateTime InitialTime(const AllianceResearchDonated::Chance &chance) {
    return chance.ServerUpdatedAt - std::chrono::seconds(chance.ServerChanceAmount % 1000 * secondsPerChance / 1000);
}

int AllianceResearchDonated::Chance::ChanceAmount() const {
    const double grown = ToSeconds(Game::ServerNow() - InitialTime(*this)) / secondsPerChance;
    return std::min(ServerChanceAmount / 1000 + Truncate<int>(std::floor(std::clamp(grown, 0.0, 1e6))),
                    Game::AllianceResearchSettings.GetMaxDonateChances());
}

DateTime AllianceResearchDonated::Chance::NextAt() const {
    constexpr std::chrono::seconds one(secondsPerChance);
    const DateTime start = InitialTime(*this);
    return start + one * (1 + std::max(Game::ServerNow() - start, TimeSpan(0)) / one);
}

void AllianceResearchDonated::Read(Node json) {
    *this = {.DonateChances = {.ServerUpdatedAt = DonateChances.ServerUpdatedAt}};
    Fields{json}("researchPoints", DonatedPoints)("goldAmount", GoldAmount);
    DonateChances.Read(json["chance"]);
}

void AllianceResearchDonated::UpdateDonatedPoints(const std::vector<int> &critChances) {
    const int times = critChances.empty() ? 1 : std::accumulate(critChances.begin(), critChances.end(), 0);
    DonatedPoints += times * Game::AllianceResearchSettings.AllianceDefaultRewards.ResearchPoints;
}

void AllianceRecruitmentUser::Read(Node json) {
    Fields{json}("id", Id)("name", Name)("power", Power)("troopsDestroyed", TroopsDestroyed)(
        "coordinates", Coordinates)("alliance_member_name", InvitedBy);
    if (IsInvitation()) ExpireDate = Utils::GetDateValue(json["expireAt"]).value_or(DateTime());
}

namespace Game {

PlayerAlliance OwnAlliance;

static QString DeclinedKey(int allianceId) {
    return QString("invitationDeclined_%1_%2").arg(m_User->Id).arg(allianceId);
}
void DeclineInvitation(int allianceId) {
    Preferences::Plain().Set(DeclinedKey(allianceId), QString::number(Utils::ToUnixTime(ServerNow())));
}
bool IsInvitationDeclined(int allianceId, DateTime written) {
    const qint64 declined = Preferences::Plain().GetText(DeclinedKey(allianceId)).toLongLong();
    return declined != 0 && written <= Utils::FromUnixTime(declined);
}

float GetAllianceResearchBonus(int bonusType) {
    return m_User && m_User->IsInAlliance() ? static_cast<float>(OwnAlliance.AllianceBonuses.Get(bonusType)) : 0;
}

QString RankNames(int rank) {
    using namespace ScriptLocalization;
    static constexpr QString (*names[])() = {AllianceRank1Name, AllianceRank2Name, AllianceRank3Name, AllianceRank4Name,
                                             AllianceRank5Name};
    return rank >= 1 && rank <= 5 ? names[rank - 1]() : QString();
}

int OpenDonations() {
    const bool isAny = std::ranges::any_of(AllianceResearchDefinitions, [](const auto &entry) {
        return entry.second.TakesDonations(false) || entry.second.TakesDonations(true);
    });
    return isAny ? OwnAlliance.AllianceResearchDonated.ChanceAmount() : 0;
}

bool HasStoredFor(const AllianceResearch &research) {
    return std::ranges::all_of(
        research.GetResearchNextLevel()->LevelRequirements.ResourceRequirements, [](const auto &cost) {
            return std::cmp_greater_equal(OwnAlliance.AllianceResearchCurrentResources.Get(cost.first), cost.second);
        });
}

bool CanBegin(const AllianceResearch &research) {
    return research.CanStartResearch() && !research.IsLocked() && !FindAllianceResearchInProgress()
           && m_User->AllianceRank >= Constants::MIN_RANK_TO_ALLIANCE_RESEARCH && HasStoredFor(research);
}

namespace {

void ReadRecommended(Node json, int type, bool isExpertise) {
    if (!json["recommended"]) return;
    const RecommendedAllianceResearch research{static_cast<AllianceResearchType>(type), isExpertise};
    if (ConvertJson::ToBoolean(json["recommended"]))
        OwnAlliance.RecommendedResearch = research;
    else if (OwnAlliance.RecommendedResearch == research)
        OwnAlliance.RecommendedResearch = {};
}

// Calls `call` with type, research, level and data for each level of a known research.
void ForEachResearch(Node json, const auto &call) {
    ForEach(json, [&call](std::string_view key, Node levels) {
        const int type = ConvertJson::KeyTo<int>(key);
        if (AllianceResearch *research = AllianceResearchDefinitions.Find(type))
            ForEach(levels, [&](std::string_view level, Node value) {
                call(type, *research, ConvertJson::KeyTo<int>(level), value);
            });
    });
}

void ReadInProgress(Node json) {
    EndAllianceResearchInProgress(); // the report on the previous one may be late
    ::AllianceResearchInProgress &current = OwnAlliance.AllianceResearchInProgress.emplace();
    Fields{json}("type", current.ResearchType)("level", current.ResearchLevel);
    if (json["time_left"]) {
        const int timeLeft = ConvertJson::ToInt32(json["time_left"]);
        current.ResearchExpireAt = ServerNow() + std::chrono::seconds(timeLeft);
        if (AllianceResearch *research = AllianceResearchDefinitions.Find(current.ResearchType))
            research->Player.ResearchInProgress = timeLeft > 0;
    }
    OwnAlliance.AllianceResearchTimer = std::make_shared<::AllianceResearchTimer>(json);
}

} // namespace

void SetAllianceResearchData(Node json) {
    if (json["todayDonated"]) {
        OwnAlliance.AllianceResearchDonated.Read(json["todayDonated"]);
        GameManager::UpdateAllianceResearchDonations();
    }
    if (json["allianceResearchTimer"]) ReadInProgress(json["allianceResearchTimer"]);
    SetAllianceResearchInfo(json["allianceResearches"]);
}

void SetAllianceResearchInfo(Node json) {
    ForEachResearch(json, [](int type, AllianceResearch &research, int workedOn, Node value) {
        AllianceResearchPlayer &player = research.Player;
        player.CurrentLevel = std::max(workedOn - 1, 0);
        player.ResearchAtMaxLevel = player.CurrentLevel >= research.Config.MaxLevel;
        if (!player.ResearchAtMaxLevel) Fields{value}("researchPoints", player.CurrentResearchPoints);
        ReadRecommended(value, type, false);
    });
}

void SetAllianceExpertiseInfo(Node json) {
    ForEachResearch(json, [](int type, AllianceResearch &research, int level, Node value) {
        AllianceResearchPlayer &player = research.Player;
        const auto &levels = research.Config.Levels;
        player.CurrentExpertiseLevel = level;
        player.ExpertiseAtMaxLevel = std::ssize(levels) < level;
        if (!player.ExpertiseAtMaxLevel) Fields{value}("researchPoints", player.CurrentExpertiseResearchPoints);
        ReadRecommended(value, type, true);

        if (value["lastActivatedAt"]) {
            player.ExpertiseActivatedAt =
                Utils::GetDateValue(value["lastActivatedAt"]).value_or(player.ExpertiseActivatedAt);
            const bool isDefined = level >= 1 && !player.ExpertiseAtMaxLevel && levels[level - 1]->Expertise;
            const DateTime end = player.ExpertiseActivatedAt
                                 + std::chrono::seconds(isDefined ? levels[level - 1]->Expertise->Duration : 0);
            for (const ExpertiseBoosterItemData &booster : AllianceExpertiseBoosterItemsData)
                if (booster.ExpertiseId == type && end > ServerNow())
                    AddActiveBoostExpertise(Booster(booster.Name, static_cast<std::uint32_t>(type), end));
        }
        Fields{value}("resourceType", player.ExpertiseResourceId);
        player.ResourceCenterExpireAt =
            Utils::GetDateValue(value["buildingExpiredAt"]).value_or(player.ResourceCenterExpireAt);
        ScheduleEvent(research.GetExpertiseExpireAt(), GameManager::OnRefreshAllianceResearch);
    });
}

void SetAllianceStorageResources(Node json) { Fields::ReadInto(json, OwnAlliance.AllianceResearchCurrentResources); }

void SetAllianceBonuses(Node json) {
    OwnAlliance.AllianceBonuses.clear();
    ForEach(json, [](std::string_view type, Node bonus) {
        if (const int percent = ConvertJson::ToInt32(bonus); percent > 0)
            OwnAlliance.AllianceBonuses[ConvertJson::KeyTo<int>(type)] = percent;
    });
}

void EndAllianceResearchInProgress() {
    if (!OwnAlliance.AllianceResearchInProgress) return;
    if (AllianceResearch *research =
            AllianceResearchDefinitions.Find(OwnAlliance.AllianceResearchInProgress->ResearchType))
        research->Player.ResearchInProgress = false;
    OwnAlliance.AllianceResearchInProgress.reset();
}

void SetAlliancePoints(Node json) {
    OwnAlliance.m_AlliancePoints = ConvertJson::ToInt32(json["total"]);
    OwnAlliance.m_HelpAlliancePoints = ConvertJson::ToInt32(json["pointsFromHelping"]);
}

void SetAllianceGiftLevel(Node json) {
    OwnAlliance.AllianceGiftLevel = ConvertJson::ToUInt32(json["level"]);
    OwnAlliance.AllianceGiftPointsCurrent = ConvertJson::ToUInt32(json["points"]);
    OwnAlliance.AllianceGiftPointsRequired = ConvertJson::ToUInt32(json["pointsRequired"]);
}

void ResetAlliance() {
    OwnAlliance = {};
    for (auto &[type, research] : AllianceResearchDefinitions) research.Player = {};
    for (const ExpertiseBoosterItemData &booster : AllianceExpertiseBoosterItemsData) RemoveActiveBooster(booster.Name);
    ResetAllianceHelp();
}

void LeaveAlliance() {
    const int all = OwnAlliance.m_AlliancePoints, byHelping = OwnAlliance.m_HelpAlliancePoints;
    ResetAlliance();
    OwnAlliance.m_AlliancePoints = all;
    OwnAlliance.m_HelpAlliancePoints = byHelping;
}

} // namespace Game

void Game::ExpireAllianceGifts() {
    bool isAny = false;
    for (AllianceGift &gift : Game::OwnAlliance.PlayerAllianceGifts) {
        if (!gift.IsAvailable || gift.ExpireDate == DateTime()) continue;
        if (ServerNow() < gift.ExpireDate) {
            ScheduleEvent(gift.ExpireDate, GameManager::UpdateAllianceGifts);
            continue;
        }
        gift.IsAvailable = false;
        gift.IsExpired = isAny = true;
    }
    if (isAny) GameManager::UpdateAllianceGifts();
}

static void AwaitNextChance() {
    const AllianceResearchDonated &donated = Game::OwnAlliance.AllianceResearchDonated;
    if (donated.ChanceAmount() < Game::AllianceResearchSettings.GetMaxDonateChances())
        Game::ScheduleEvent(donated.DonateChances.NextAt(), GameManager::UpdateAllianceResearchDonations);
}

// Gifts and donation chances arrive at login and by pushes; an item makes room for more chances.
static const Subscription changes[] = {
    GameManager::GameLoadingHasFinished.Subscribe(Game::ExpireAllianceGifts),
    GameManager::UpdateAllianceGifts.Subscribe(Game::ExpireAllianceGifts),
    GameManager::GameLoadingHasFinished.Subscribe(AwaitNextChance),
    GameManager::UpdateAllianceResearchDonations.Subscribe(AwaitNextChance),
    GameManager::UpdateBonuses.Subscribe([] { GameManager::UpdateAllianceResearchDonations(); })};
