#include "store/PlayerStore.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "platform/Preferences.h"
#include "store/StoreEvents.h"
#include "store/StorePack.h"

VIPState::VIPState(Node json) {
    const auto day = [json](const char *key) {
        return DateTime(std::chrono::floor<std::chrono::days>(Utils::GetDateValue(json[key]).value_or(DateTime())));
    };
    Fields{json}("level", Level)("points", Points)("daysInARow", DaysInARow)("nineDaysBonus", NineDaysBonus);
    IsActive = static_cast<bool>(json["expireAt"]);
    ExpireDate = Utils::GetDateValue(json["expireAt"]).value_or(DateTime());
    LastCollectDay = day("lastCollectDay");
    LastChestCollectDay = day("lastChestCollectDay");
}

std::uint32_t VIPState::PointsForNextLevel() const {
    const VipLevel *next = Game::VIPLevels.Find(Level + 1);
    return next ? next->PointsNedeed : 0;
}

bool VIPState::CanCollectPoints() const { return LastCollectDay != Game::Today(); }
bool VIPState::CanCollectChest() const { return LastChestCollectDay != Game::Today(); }

std::uint32_t VIPState::VipPointsEarnedToday(std::uint32_t daysInARow) const {
    constexpr std::uint32_t most = 7500, aDay = 100;
    const std::uint32_t points = std::min(most, aDay * std::min(daysInARow, most) + (NineDaysBonus ? 900 : 100));
    return IsActive ? points + 200 * (points / 1000) + 100 : points;
}

int VIPState::FreeSpeedUpSeconds() const {
    constexpr int ordinary = 5;
    const bool isKnown = IsActive && Game::VIPLevels.Contains(Level);
    return 60 * (isKnown ? static_cast<int>(Game::VIPLevels.Get(Level).FreeSpeedUp) : ordinary);
}

const StoreSubscription *PlayerStore::FindRunningSubscription(const QString &packId) const {
    const StoreSubscription *owned = PlayerSubscriptions.Find(packId.toInt());
    return owned && owned->IsActive() ? owned : nullptr;
}

bool PlayerStore::IsPerkAvailable(Perks::Type perk) const {
    if (perk != Perks::Type::secondBuilder) return false;
    return std::ranges::any_of(PlayerSubscriptions, [](const auto &entry) {
        return entry.second.IsActive() && std::ranges::count(entry.second.Perks, "secondBuilder") > 0;
    });
}

void StoreSubscription::Read(Node json) {
    const Node rewards = json["rewards"];
    if (rewards["items"].IsArray()) Fields{rewards}("items", Items);
    if (rewards["perks"].IsArray()) Fields{rewards}("perks", Perks);
    if (rewards["bonuses"].IsObject()) Fields{rewards}("bonuses", Bonuses);
    Fields{rewards}("gold", GoldAmount)("increase", GoldIncrease)("cap", GoldCap);
    // Pushes use other names for some members.
    Fields{json}("packId", PackId)("storePackId", PackId)("collected", IsCollected)("isCollected", IsCollected)(
        "specialTitle", SpecialTitle)("streak", Streak);
    const Node expires = json["finishAt"] ? json["finishAt"] : json["expirationDate"];
    ExpireDate = Utils::GetDateValue(expires).value_or(DateTime());
    Game::ScheduleEvent(ExpireDate, GameManager::UpdateStorePacks);
}

IAPStoreProductAssetBundle StoreSubscription::AsPack() const {
    IAPStoreProductAssetBundle pack = Game::AllStorePacks.Get(QString::number(PackId));
    pack.ProductBackEndId = QString::number(PackId);
    pack.StoreSection = StoreSection();
    pack.PackType = PackTypeEnum::Subscription;
    pack.HasTimer = false;
    pack.ExpireTime = ExpireDate;
    if (!SpecialTitle.isEmpty()) pack.SpecialTitle = SpecialTitle; // pushes may lack it
    pack.Streak = Streak;
    pack.GoldAmount = GoldAmount;
    pack.GoldIncrease = GoldIncrease;
    pack.GoldCap = GoldCap;
    pack.Items = Items;
    pack.Bonuses = Bonuses;
    pack.Perks = Perks;
    const auto left = std::chrono::ceil<std::chrono::days>(ExpireDate - Game::ServerNow());
    pack.DaysValidSubscription = static_cast<int>(std::max<std::int64_t>(left.count(), 0));
    return pack;
}

StoreSection StoreSubscription::StoreSection() const {
    return Items.size() + (GoldAmount > 0) == 1 ? ::StoreSection::Resources : ::StoreSection::Subscriptions;
}

bool StoreSubscription::IsActive() const { return Game::ServerNow() < ExpireDate; }

namespace Game {

PlayerStore Store;
::FundNotifications FundNotifications;

static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { FundNotifications = {}; });

void ResetPlayerStore() {
    Store = {};
    m_InAppPurchaseStoreItems.clear();
}

} // namespace Game

namespace GameManager {

static const char vipShopKey[] = "vipIndicatorWeekNumber";

// Of the servers' calendar, as the offers change everywhere at the same time. A week that contains New Year has the
// number of its Monday, and not another one from 1 January on.
static int ThisWeek() {
    using namespace std::chrono;
    const sys_days today = Game::Today();
    return Utils::GetWeekOfYear(today - (weekday(today) - Monday));
}

void SetVipPreferences() {
    Preferences::Plain().Set(vipShopKey, ThisWeek());
    Preferences::Plain().Save();
}

bool IsVipShopSeenThisWeek() { return Preferences::Plain().GetInt(vipShopKey) == ThisWeek(); }

static bool HasPrizes(const OrderedMap<std::uint32_t, std::uint32_t> &prizes, const std::vector<std::uint32_t> &claimed,
                      bool isOwned, const QString &packId) {
    // Compares the levels instead of their numbers, since some of the claimed ones may no longer have a prize.
    const bool isAnyLeft =
        std::ranges::any_of(prizes, [&](const auto &prize) { return std::ranges::count(claimed, prize.first) == 0; });
    return isAnyLeft && (isOwned || Game::FindStorePack(packId));
}

bool IsGrowthEventActive() {
    return HasPrizes(Game::GrowthFundLevelDefinition, Game::Store.ClaimedGrowthFundPrizes,
                     Game::Store.playerHasGrowthFundPack, Game::GrowthFundPackId);
}

bool IsMonsterGrowthEventActive() {
    return HasPrizes(Game::MonsterGrowthFundLevelDefinition, Game::Store.ClaimedMonsterGrowthFundPrizes,
                     Game::Store.playerHasMonsterGrowthFundPack, Game::MonsterGrowthFundPackId);
}

} // namespace GameManager
