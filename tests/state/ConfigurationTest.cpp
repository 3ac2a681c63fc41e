#include "session/Configuration.h"
#include "TestMain.h"
#include "account/AccountDefinitions.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceDefinitions.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"
#include "items/ItemsHandler.h"
#include "map/MapDefinitions.h"
#include "map/Monsters.h"
#include "net/RequestManager.h"
#include "platform/PurchasingService.h"
#include "practice/World.h"
#include "quests/chapters/ChapterBook.h"
#include "research/Research.h"
#include "research/Troop.h"
#include "state/Kingdoms.h"
#include "store/StoreDefinitions.h"

using ResourceType = MapCacheResource::ResourceType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

namespace {

struct ConfigurationTest : GameTest {
    ConfigurationTest() { Game::ResetDefinitions(); }
    static void Load(std::string_view text) { GameManager::LoadDataFromConfig(ParseJson(text)); }
    static std::string ErrorOf(std::string_view text) {
        const qsizetype before = ReportedErrors().size();
        Load(text);
        return ReportedErrors().size() == before + 1 ? ReportedErrors().last().toStdString() : "none or several";
    }
};

TEST_F(ConfigurationTest, ReadsTheWholePracticeWorld) {
    const practice::World world;
    GameManager::LoadDataFromConfig(MakeJson(world.configuration));

    EXPECT_EQ(Game::constructionMaxLevel, 30);
    EXPECT_THAT(Game::m_Requirements.BuildRequirementsData.Buildings, SizeIs(17));
    EXPECT_THAT(Game::m_Requirements.ResearchRequirementsData.Researches, SizeIs(ResearchTypes::count - 1));
    EXPECT_EQ(Game::MaxTroopsTierLevel, 5);
    EXPECT_THAT(Game::CommandersHandler.commanders, SizeIs(12));
    EXPECT_THAT(Game::m_Items.allItemsDict, SizeIs(world.configuration.at("gameItems").get_object().size()));
    EXPECT_THAT(Game::ChapterBookDefinitions, SizeIs(15));
    EXPECT_EQ(Game::m_Kingdoms.kingdoms.back().Name, "High Throne");
    EXPECT_EQ(Game::AllianceResearchDefinitions.Find(45)->Config.Levels[2]->Expertise->Bonus, 8);
    EXPECT_EQ(Game::AllStorePacks.Find("30")->GoldAmount, 100);
}

TEST_F(ConfigurationTest, WhatADocumentDoesNotNameStaysOrReturnsToItsDefault) {
    Load(R"({"warFrenzy":{"bonusValue":7,"seconds":{"1":900}},"rateMyAppVersion":7,"connectivityPriority":1,
        "growthFund":{"storePackId":"41","levels":{"5":100}},"commanders":{"1":{}},"searchMonster":{"level":9},
        "maxBookmarkSlots":50,"landmarkRadius":12,"buildings":{"1":{"levels":{"1":{}}}}})");
    EXPECT_TRUE(GameManager::IsWarFrenzyOn);
    EXPECT_EQ(Game::SearchMapConfig.Distance, 0);
    EXPECT_EQ(Game::constructionMaxLevel, 1);

    Load(R"({"landmarkRadius":20})");
    EXPECT_EQ(Game::LandmarkRadius, 20);
    EXPECT_EQ(Game::m_MaxBookmarksCapacity, 50u);
    EXPECT_THAT(Game::CommandersHandler.commanders, SizeIs(1));
    EXPECT_EQ(Game::GrowthFundPackId, "41");
    EXPECT_EQ(Game::WarFrenzyBonusValue, 7u);

    EXPECT_FALSE(GameManager::IsWarFrenzyOn);
    EXPECT_EQ(Game::RateMyAppVersion, GameManager::RateMyAppVersion::InAppDefault);
    EXPECT_EQ(Game::ConnectivityBehaviour, Game::ConnectivityPriority::GooglePlay);
    EXPECT_THAT(Game::GrowthFundLevelDefinition, IsEmpty());
    EXPECT_FALSE(Game::MultipleHeroesEnabled);
    EXPECT_EQ(Game::SearchMapConfig.Distance, 10);
    EXPECT_EQ(Game::constructionMaxLevel, 0);

    Load(R"({"warFrenzy":{"seconds":null}})");
    EXPECT_TRUE(GameManager::IsWarFrenzyOn);
    EXPECT_EQ(Game::WarFrenzyDurations.Get(1), 900u);
}

TEST_F(ConfigurationTest, ANewSessionHoldsEachDefinitionOnce) {
    constexpr std::string_view document = R"({"wonders":[[1,{}],[10,{}],[11,{}]],"conversionPath":[{},{}],
        "landmarkTypes":{"1":{"bonusId":9}},"disabledTrackingActions":["a"],"setBonuses":{"2":{}}})";
    Load(document);
    EXPECT_EQ(Game::ConversionPathSteps.back().Step, 2);
    Load(document);
    EXPECT_THAT(Game::Wonders, SizeIs(6));
    EXPECT_THAT(Game::LandmarkBonuses, SizeIs(1));

    Game::ResetDefinitions();
    Load(document);
    EXPECT_THAT(Game::Wonders, SizeIs(3));
    EXPECT_THAT(Game::ConversionPathSteps, SizeIs(2));
    EXPECT_THAT(Game::ExcludedMetrics, SizeIs(1));
    EXPECT_THAT(Game::CommanderSetsBonuses, SizeIs(1));
}

TEST_F(ConfigurationTest, AnErrorNamesItsTableAndCostsNoOther) {
    Load(R"({"troops":[{"type":1},{"type":2},{"type":3},{"type":4}],"landmarkRadius":12})");
    EXPECT_THAT(ErrorOf(R"({"landmarkRadius":13,"troops":{},"videoAds":{"min":77}})"), HasSubstr("troops"));
    EXPECT_EQ(Game::LandmarkRadius, 13);
    EXPECT_THAT(GameManager::troops, SizeIs(4));
    EXPECT_EQ(Game::VideoAdsMinTimer, 77);

    EXPECT_THAT(ErrorOf(R"({"storeTabs":{"Bazaar":1,"vip":2}})"), HasSubstr("Bazaar"));
    EXPECT_EQ(Game::StoreTabsOrder.Get(StoreTab::VIP), 2);
    EXPECT_THAT(ErrorOf(R"({"vipLevels":{"first":{}}})"), HasSubstr("vipLevels"));
    EXPECT_THAT(ErrorOf(R"({"vipLevels":{"-1":{},"4":{}}})"), HasSubstr("out of range"));
    EXPECT_TRUE(Game::VIPLevels.Contains(4));
    EXPECT_THAT(ErrorOf(R"({"storePacksExternalIds":[{"android":"a","internalId":4000000000},{"android":"b"}]})"),
                HasSubstr("4000000000"));
    EXPECT_THAT(Game::GameStorePacks, SizeIs(1));
    EXPECT_THAT(ErrorOf(R"({"allianceResearches":{"1":{}}})"), HasSubstr("without levels"));
    EXPECT_THAT(ErrorOf(R"({"donationPrizes":{"daily":{"1-4000000000":{}}}})"), HasSubstr("ranks"));
    EXPECT_THAT(ErrorOf(R"({"buildings":{"1":{"levels":{"1":{"requirements":{"items":[{"id":3},{"id":3}]}}}}}})"),
                HasSubstr("already"));
}

TEST_F(ConfigurationTest, NumbersOutOfRangeDoNoHarm) {
    Load(R"({"specialEvent":11,"commanders":{"1":{"maxLevel":4000000000,"maxRank":2000000000,"rarity":77,
        "levels":{"0":{},"2":{"requiredXp":50},"900":{}},"skills":{"62":{},"3":{"unlockedBy":{"99":4,"2":9}}},
        "talents":{"9":{},"1":{"maxLevel":1999999999}}}},"researchesMaxLevel":{"38":3,"71":9,"1":700},
        "gameItems":{"5":{"category":"instantResearch","type":4000}}})");
    EXPECT_EQ(GameManager::EventTheme, EventTheme::Generic);
    const Commander::StaticData &commander = Game::CommandersHandler.commanders.front().staticData;
    EXPECT_THAT(*commander.LevelsDefinition, SizeIs(testing::Le(256u)));
    EXPECT_EQ(commander.LevelsDefinition->at(1).requiredXp, 50u);
    EXPECT_EQ(commander.CommanderRarity, ItemRarity::Unset);
    EXPECT_EQ(Game::m_Researches[38].MaxLevel, 3);
    EXPECT_EQ(Game::m_Researches[1].MaxLevel, 255);
    const auto item = std::dynamic_pointer_cast<BaseItemInstantResearch>(Game::m_Items.GetItemConfig(5));
    EXPECT_EQ(item->ResearchType, ResearchTypes::None);
}

TEST_F(ConfigurationTest, ReadsTheMap) {
    Load(R"({"attackableResourceTiles":{"27":{"1":true},"8":{"10":true},"1":{"3":true,"5":false}},
        "superKingdom":{"k":500,"displayedId":9,"name":"High","available":{"x":0,"y":44}},
        "kingdoms":{"33":{"displayedId":107,"name":"Oak"}},
        "wonders":[["3",{"size":2,"bonuses":{"5":0,"6":10}}]],
        "wonderTilesPerKingdomType":{"5":[[256,512,1]],"10":null,"20":[[1,2,27]]},
        "resourceTiles":{"7":{"1":{}},"4":{"2":{"items":[8,9],"maxItems":2}},
            "11":{"1":{"neededLoad":5000,"booster":{"bonusType":71}}}},
        "monsters":{"3":{"type":2,"rewards":[5]},"7":{"type":1}}})");
    EXPECT_THAT(Game::AttackableTilesLevels, ElementsAre(Pair(ResourceType::Stone, 3), Pair(ResourceType::Monster, 10),
                                                         Pair(ResourceType::Wagon, 1)));
    EXPECT_EQ(SuperKingdomHelper::ArenaRadius, 44);
    EXPECT_EQ(Game::m_Kingdoms.GetDisplayKingdomId(33), 107);
    EXPECT_EQ(Game::m_Kingdoms.GetRealKingdomId(9), 500);
    EXPECT_EQ(Game::m_Kingdoms.GetDisplayKingdomId(600), 600);
    EXPECT_EQ(Game::m_Kingdoms.GetGridPositionFromRealKingdom({88, 6}, 33), (GridPosition{600, 1030}));

    EXPECT_EQ(Game::Wonders[0].TypeId, 3);
    EXPECT_THAT(Game::Wonders[0].Bonuses, ElementsAre(Pair(6, 10)));
    ASSERT_THAT(Game::WonderTiles, SizeIs(2));
    EXPECT_EQ(Game::WonderTiles[0].KingdomType, KingdomType::Normal);
    EXPECT_EQ(Game::WonderTiles[1].KingdomType, KingdomType::AvA);

    EXPECT_EQ(Game::ResourceTilesConfig.Find(7, 1), nullptr);
    EXPECT_THAT(Game::ResourceTilesConfig.Find(4, 2)->ItemsIds, ElementsAre(8, 9));
    EXPECT_EQ(Game::ResourceTilesConfig.Find(11, 1)->BonusType, 71);

    const MonsterHandler &monsters = Game::Monsters.DefaultMonsters;
    EXPECT_EQ(monsters.StaminaCost, 2000);
    EXPECT_EQ(monsters.MaxMonsterLevel, 7);
    Load(R"({"newMonsters":{"1":{"staminaCost":5}}})");
    EXPECT_EQ(monsters.StaminaCost, 5);
    EXPECT_EQ(monsters.MaxMonsterLevel, 0);
}

TEST_F(ConfigurationTest, ReadsItemsByTheirCategory) {
    Load(R"({"gameItems":{
        "1":{"category":"speedUp","type":"train","seconds":300,"rarity":"3"},
        "2":{"category":"speedUp","type":"Train"},
        "3":{"category":"resources","resourceType":4,"quantity":1000},
        "4":{"category":"lordXp","amount":5,"weight":9},
        "5":{"category":"troopAttackBooster","seconds":7200,"bonusValue":20,"weight":2},
        "6":{"category":"unheardOf"},
        "7":{"category":"token","type":"shop","tokenRarity":"Rare","event":"HALLOWEEN"},
        "8":{"category":"castleSkin","type":"royal"},
        "9":{"category":"equipmentChest","type":"xmasGearChest","amount":3},
        "10":{"category":"marchSpeedUp","multiplier":0.7},
        "0012":{"category":"gold","amount":"-5"}},
        "storeItems":{"1":50,"x":3,"2":"80"},"vipShopByList":{"festival":[{"itemId":1,"price":9}]}})");
    const ItemsHandler &items = Game::m_Items;
    EXPECT_EQ(items.GetItemConfig(1)->OrderIndex, 73);
    EXPECT_EQ(items.GetItemConfig(1)->Rarity, ItemRarity::Epic);
    EXPECT_EQ(items.GetItemConfig(2)->OrderIndex, 70);
    EXPECT_EQ(items.GetItemConfig(3)->OrderIndex, 61);
    EXPECT_EQ(items.GetItemConfig(4)->OrderIndex, 50);
    EXPECT_EQ(items.GetItemConfig(4)->Weight, 0);
    EXPECT_EQ(items.GetItemConfig(5)->OrderIndex, 180 + 30);
    EXPECT_EQ(items.GetItemConfig(5)->ItemCategory, ItemCategory::War);
    EXPECT_EQ(items.GetItemConfig(5)->ServerCategory, "troopAttackBooster");
    EXPECT_EQ(items.GetItemConfig(6), nullptr);
    const auto token = std::dynamic_pointer_cast<BaseItemToken>(items.GetItemConfig(7));
    EXPECT_EQ(token->TokenType, TokenType::Shop);
    EXPECT_EQ(token->TokenRarity, TokenRarity::Rare);
    EXPECT_EQ(token->EventTheme, EventTheme::Halloween);
    EXPECT_EQ(items.GetItemConfig(8)->ItemCategory, ItemCategory::None); // permanent, so it is never used up
    const auto chest = std::dynamic_pointer_cast<BaseItemResourcePack>(items.GetItemConfig(9));
    EXPECT_EQ(chest->ChestType, BaseItemResourcePack::Type::HeroEquipment);
    EXPECT_EQ(chest->chestItemsAmount, 3);
    EXPECT_EQ(items.GetItemConfig(10)->Quantity, 70u);
    EXPECT_EQ(items.GetItemConfig(12)->Id, "0012");
    EXPECT_EQ(items.GetItemConfig(12)->Quantity, 0u);
    EXPECT_THAT(items.storeItemsDict, ElementsAre(Pair(1, 50), Pair(2, 80)));
    EXPECT_THAT(items.VipShopEventItemLists.Get("festival"), SizeIs(1));
}

TEST_F(ConfigurationTest, ReadsTheStore) {
    QStringList products;
    const Subscription asked = PurchasingService::ProductsRequested.Subscribe(
        [&](const QStringList &once, const QStringList &renewed) { products = once + QStringList{"|"} + renewed; });
    constexpr std::string_view packs = R"({"storePacksExternalIds":[{"android":"a"},
        {"android":"b","udp":"u","internalId":7,"isSubscription":true}]})";
    Load(packs);
    EXPECT_THAT(products, ElementsAre("a", "|", "b"));
    EXPECT_EQ(Game::GameStorePacks[0].InternalId, -1);
    PurchasingService::isDistributionStore = true;
    Load(packs);
    PurchasingService::isDistributionStore = false;
    EXPECT_THAT(products, ElementsAre("|", "u"));

    Load(R"({"storePacks":{
        "40":{"internalId":40,"gold":500,"timeLeft":null,"fakeTimer":{"b":600},"items":[{"id":"1","amount":2}]},
        "41":{"internalId":41,"storeSection":"vip","specialTitle":"kingsPack","timeLeft":3600,"notify":1,
            "dailyRewards":{"gold":100,"days":30,"items":[{"id":"9","amount":1}]}}},
        "vipLevels":{"3":{"storePackContent":{"gold":100,"items":[{"id":"5","amount":1}]},
            "benefits":{"marchSlot":1,"autoCompleteDailyQuests":false}}}})");
    const IAPStoreProductAssetBundle &pack = *Game::AllStorePacks.Find("40");
    EXPECT_EQ(pack.GetFakeTimerDuration("b"), 600);
    EXPECT_EQ(pack.GetFakeTimerDuration("a"), 0);
    EXPECT_FALSE(pack.HasTimer);
    EXPECT_EQ(Game::m_storePacksInfo[0].GetPackName(), "500 Gold");
    EXPECT_EQ(Game::m_storePacksInfo[1].GetPackName(), "King's Pack");
    const IAPStoreProductAssetBundle &subscription = *Game::AllStorePacks.Find("41");
    EXPECT_EQ(subscription.PackType, PackTypeEnum::Subscription);
    EXPECT_EQ(subscription.Items[0].Id, "9");
    EXPECT_TRUE(subscription.NotifyUser);
    EXPECT_EQ(subscription.EndDate - FrameLoop::UtcNow(), std::chrono::hours(1));
    EXPECT_TRUE(Game::VIPLevels.Find(3)->AutoCompleteDailyQuests);
    EXPECT_THAT(Game::VIPLevels.Find(3)->VipChestItems, ElementsAre(ItemModel::Gold(100), ItemModel{"5", 1, 0}));
}

TEST_F(ConfigurationTest, ReadsAlliancesAndCommanders) {
    Load(R"({"allianceGifts":{"11":{"points":10},"40":{"name":"Odd"}},
        "donationPrizes":{"weekly":{"4-6":{"items":[{"id":7},{"id":"8"}]},"\"1\"":{"items":[]}}},
        "attributionEvents":{"actions":{"collectQuest":{"count":3},"none":{}},"threshold":50},
        "commanders":{"10":{"talents":{"1":{"item":70,"maxLevel":2,"levels":{"1":{"requirements":10}}}}},
            "11":{"summon":{"building":{"buildingId":1},"research":{"researchId":28,"researchLevel":4}}}},
        "heroEquipment":{"a":{"1":{"id":1,"type":"bodyArmor"}},"b":{"2":{"id":2,"levels":{"1":{"bonuses":{"13":2.5}}}}}},
        "autoSkills":{"":{},"attack":{"1":{"skill":3,"points":2},"2":{"skill":1,"points":5}}}})");
    EXPECT_EQ(Game::AllianceGifts.Find(11)->Icon, "special_pack_2_gift");
    EXPECT_EQ(Game::AllianceGifts.Find(40)->GetName(), "Odd");
    EXPECT_THAT(Game::DonationPrizesConfig.WeeklyPrizes, SizeIs(4));
    EXPECT_THAT(Game::DonationPrizesConfig.WeeklyPrizes.Get(5), ElementsAre("7", "8"));
    EXPECT_THAT(Game::m_AttributionEvents, SizeIs(1));

    using Source = Commander::Source;
    const auto &commanders = Game::CommandersHandler.commanders;
    EXPECT_FALSE(commanders[0].staticData.HasSide);
    EXPECT_EQ(commanders[0].staticData.Source.kind, Source::Kind::Item);
    EXPECT_EQ(commanders[0].staticData.Source.required, 10);
    EXPECT_EQ(commanders[1].staticData.Source.kind, Source::Kind::Research);
    EXPECT_EQ(Game::EquipmentItemsDefinitions[0].ItemType, "bodyarmor");
    EXPECT_EQ(Game::EquipmentItemsDefinitions[1].Levels[0].BonusesList.Get(13), 2.5f);
    ASSERT_THAT(Game::CommanderAutoSkillPurposes, SizeIs(1));
    EXPECT_EQ(Game::CommanderAutoSkillPurposes[0].AutoSkillPoints[1].Points, 5);
}

} // namespace
