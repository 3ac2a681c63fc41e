#include "store/window/UIPermanentEventStoreSection.h"
#include "city/City.h"
#include "events/EventTheme.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapEvents.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "platform/Preferences.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/purchase/Purchases.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

static constexpr char file[] = "Client/Store/UIPermanentEventStoreSection.qml";
static const RegisteredSection sections[] = {
    {StoreTab::PermanentEvents, 0, "GrowthCapital", "CityGrowthPack20Title", file},
    {StoreTab::PermanentEvents, 1, "MonsterGrowth", "MonsterProgressPack20Title", file}};

namespace Texts = ScriptLocalization;

namespace {

using Level = std::uint32_t;

struct Fund {
    QString (*offer)(), (*thanks)();
    const OrderedMap<Level, std::uint32_t> &gold; // by level
    const QString &packId;
    bool &isOwned;
    std::vector<Level> &claimed;
    int (*reached)();
    QString (*task)(Level level);
    QString (*image)(Level level);
    Routine<Response> (*claim)(Level level);

    bool IsReached(Level level) const { return std::cmp_less_equal(level, reached()); }
    bool IsClaimed(Level level) const { return std::ranges::count(claimed, level) > 0; }
    bool CanClaim(Level level) const { return isOwned && IsReached(level) && !IsClaimed(level); }
};

const Fund funds[] = { // in the order of `sections`
    {Texts::CityGrowthPack20Description1, Texts::CityGrowthPack20Description2, Game::GrowthFundLevelDefinition,
     Game::GrowthFundPackId, Game::Store.playerHasGrowthFundPack, Game::Store.ClaimedGrowthFundPrizes,
     [] { return Game::GetBuildingLevel(BuildingsTypes::CASTLE); },
     [](Level level) { return Texts::UpgradeFortToLevel().replace("{LEVEL}", Utils::FormatNumber(level)); },
     [](Level level) { return QString("fort-pack-%1").arg(level); },
     [](Level level) -> Routine<Response> { return RequestManager::CollectGrowthFundPrize(level); }},
    {Texts::MonsterProgressPack20Description1, Texts::MonsterProgressPack20Description2,
     Game::MonsterGrowthFundLevelDefinition, Game::MonsterGrowthFundPackId, Game::Store.playerHasMonsterGrowthFundPack,
     Game::Store.ClaimedMonsterGrowthFundPrizes, [] { return Game::Monsters.DefaultMonsters.LastKilledMonsterLevel; },
     [](Level level) {
         return Texts::DefeatMonsterLevel()
             .replace("{MONSTER}",
                      MonsterCacheResource::GetMonsterName(static_cast<int>(level), {}, GameManager::EventTheme))
             .replace("{LEVEL}", Utils::FormatNumber(level));
     },
     [](Level level) {
         return QString(level <= 6 ? "ogre" : level <= 18 ? "wraith" : "dragon") + "_monster";
     },
     [](Level level) -> Routine<Response> { return RequestManager::CollectMonsterGrowthFundPrize(level); }}};

const Subscription purchases = GameManager::PurchaseFinished.Subscribe([](const QString &packId, bool isBought) {
    for (const Fund &fund : funds)
        if (isBought && packId == fund.packId) {
            fund.isOwned = true;
            GameManager::UpdateStorePacks();
        }
});

Routine<Response> Claim(const Fund &fund, Level level) {
    const Response response = co_await fund.claim(level);
    if (response.IsOk()) {
        fund.claimed.push_back(level);
        ItemRewards::ShowNotice({ItemModel::Gold(fund.gold.Get(level))});
        GameManager::UpdateStorePacks();
    }
    co_return response;
}

void ExplainWhyNot(const Fund &fund) {
    if (fund.isOwned)
        UINotification::ShowFailure(Texts::GrowthPackMilestoneUnlockTitle(),
                                    Texts::GrowthPackMilestoneUnlockDescription());
    else
        UINotification::ShowFailure(Texts::GrowthPackUnlockTitle(), Texts::GrowthPackUnlockDescription());
}

void ShowRow(UIComponentPermanentEventRewardRow &row, const Fund &fund, Level level, std::uint32_t gold) {
    row._image->setSprite(fund.image(level));
    row._title->setText(Texts::GetGold().replace("{AMOUNT}", Utils::FormatNumber(gold)));
    row._title->setTone(fund.isOwned && fund.IsReached(level) ? Label::Ready : Label::Ink);
    row._description->setText(fund.task(level));
    const bool isOpen = fund.IsReached(level) && !fund.IsClaimed(level);
    row.setOpacity(isOpen ? 1 : 0.8);
    row._image->setOpacity(isOpen ? 1 : 0.5);
    row._lock->setVisible(!fund.IsReached(level));
    row._checkmark->setVisible(fund.IsClaimed(level));
    row._claimButton->setVisible(!fund.IsClaimed(level));
    row._claimButton->setDimmed(!fund.CanClaim(level));
    WaitTogether(QString("level %1 of fund %2").arg(level).arg(fund.packId), {row._claimButton});
    row._claimButton->SetButtonActions([&fund, level, button = row._claimButton] { Ask(button, Claim(fund, level)); },
                                       [&fund] { ExplainWhyNot(fund); });
}

} // namespace

// Removes the fund's notifications.
static void MarkAsSeen(const RegisteredSection &fund) {
    Preferences::Plain().Set(GameManager::SeenKey(fund.name), 1);
    Preferences::Plain().Save();
    (fund.place ? Game::FundNotifications.MonsterGrowthFund : Game::FundNotifications.GrowthFund) = false;
}

void UIPermanentEventStoreSection::OnEnable() {
    UIStorePackSection::OnEnable();
    MarkAsSeen(sections[fund_]);
    WhileActive(GameManager::OnRefreshLastKilledMonsterLevel.Subscribe([this] { RefreshPacks(); }));
    ScrollToFirstUnclaimedReward();
}

void UIPermanentEventStoreSection::SetSection(const RegisteredSection &section) {
    fund_ = static_cast<std::size_t>(section.place);
    ReturnToStart(*_scroller);
    if (!IsActive()) return;
    MarkAsSeen(section);
    RefreshPacks();
    ScrollToFirstUnclaimedReward();
}

void UIPermanentEventStoreSection::RefreshPacks() {
    const Fund &fund = funds[fund_];
    _description->setText(fund.isOwned ? fund.thanks() : fund.offer());
    _buyButton->setVisible(!fund.isOwned);
    _priceLabel->setText(PriceTag(Game::FindStorePack(fund.packId)));
    GameManager::SetBuyButton(_buyButton, fund.packId);
    _scroller->Fill<UIComponentPermanentEventRewardRow>(fund.gold.size(),
                                                        [&fund](UIComponentPermanentEventRewardRow &row, int i) {
                                                            const auto &[level, gold] = *(fund.gold.begin() + i);
                                                            ShowRow(row, fund, level, gold);
                                                        });
}

void UIPermanentEventStoreSection::ScrollToFirstUnclaimedReward() {
    const Fund &fund = funds[fund_];
    const auto found = std::ranges::find_if(fund.gold, [&](const auto &entry) { return fund.CanClaim(entry.first); });
    if (found != fund.gold.end()) _scroller->CenterOnItem(static_cast<int>(found - fund.gold.begin()));
}

#include "moc_UIPermanentEventStoreSection.cpp"
