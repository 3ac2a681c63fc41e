#include "account/AccountManager.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/Embassy.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "events/GameEvent.h"
#include "items/BlackMarket.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "messaging/mail/Mailbox.h"
#include "practice/World.h"
#include "quests/PlayerQuests.h"
#include "research/PlayerTroops.h"
#include "research/ResearchJobs.h"
#include "research/TroopCounts.h"
#include "research/tavern/TavernState.h"
#include "session/Session.h"
#include "state/PlayerTest.h"
#include "state/Resource.h"
#include "store/PlayerStore.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct PlayerSnapshotTest : PlayerTest {};

constexpr char player[] = R"({
    "activeSkin":{"itemId":900,"expire_at":"2024-03-05T01:00:00.000Z"},
    "upgradeTimer":{},"upgrade2Timer":{"tile_id":3,"type_id":11,"level":4,"time_left":420,"real_time":900,
        "helps_requested":5,"helps_received":1},
    "counterCollection":{"7":3},"chapters":{"current":2,"tasksByChapter":{"1":{"1":{"status":1}},"9":{"1":{}}}},
    "growthFund":true,"kingdomPass":{"fromKingdomId":9,"expireAt":"2024-03-05T00:10:00.000Z"},"titles":{"12":1},
    "allianceGiftLevel":{"level":2,"points":30},"allianceGifts":[{"id":8,"giftType":1,"status":"available"}],
    "killedMonsterLevelByType":{"2":15},"killedMonsterLevel":4,"embassy":{"level":1,"totalReinforcements":{"received":20}},
    "facebookInviteTokens":["a"],"growthFundPrizes":[5,6],
    "boosts":{"warFrenzy":{"finishAt":"2024-03-05T01:00:00.000Z","bonus":20},"unheardOf":{}},
    "vip":{"level":5,"expireAt":"2024-04-01T00:00:00.000Z"},
    "helpsRequested":[{"userId":1001,"type":"research"},{"userId":"1002","type":"upgrade"}],
    "event":{"id":1,"type":"train","startAt":"2024-03-04T00:00:00.000Z","finishAt":"2024-03-06T00:00:00.000Z",
        "claimBy":"2024-03-07T00:00:00.000Z"},
    "equipment":[{"id":1,"level":1,"commanderId":3,"slot":1}],"supplies":[{"id":1,"level":1,"amount":4,"slot":2}],
    "upgradeEquipmentTimer":{"time_left":50,"details":{"id":1,"level":2}},
    "createdAt":"2024-03-02T00:00:00.000Z","fbUserId":"f","accountEmail":"ana@example.test",
    "buildings":[{"type":1,"level":2},null,{"type":1},{"type":6,"level":3},{"type":10,"level":3}],
    "items":{"1":5,"61":2},"gold":{"amount":1500},"trainCapacity":70,
    "dailyQuests":[{"id":4,"status":"completed","rewards":{"resources":{"food":9},"items":[{"7":3}]}}],
    "healTroopsTimer":{"time_left":0,"real_time":120,"amount":50},
    "activeMarches":[{"id":21,"type":1,"troops":{"1":{"1":10}},"time_left":60}],
    "incomingMarches":[{"id":1,"time_left":30},{"id":2,"target":"wonder","targetOwner":5},
        {"id":3,"target":"wonder","targetDefender":1001}],
    "stamina":{"amount":10,"production":7200,"capacity":100,"updatedAt":"2024-03-04T23:59:40.000Z"},
    "rallies":[{"owner":{"id":1002,"allianceId":77},"minutes":10,"startAt":"2024-03-05T00:06:00.000Z",
        "members":[{"player":{"id":1001}}]}],
    "subscriptions":[{"packId":40,"finishAt":"2024-04-01T00:00:00.000Z","rewards":{"perks":["secondBuilder"]}},{"packId":40,"rewards":{}}],
    "onboardingType":3,"allianceQuestsTimer":{"time_left":900},
    "commanders":[{"id":3,"level":2,"skills":{"3":2},"status":"resting"},{"id":99}],"commanderRoles":{"1":3,"3":8},
    "presets":{"commander":{"3":{"1":{"name":"War"}},"99":{}},"march":{"2":{"name":"M","preset":{"troops":{"1":{"1":4}}}}}},
    "lootCrates":[{"type":"Mystery","claimed":1,"dailyCount":2}],
    "reinforcementsReceived":[{"troops":{"1":{"1":5}}},{"troops":{"1":{"1":"7"}}}],
    "allianceBonuses":{"9":5,"3":0,"4":-5},"unreadThreads":{"1":2},"allianceName":"Alpha","kingdomId":9})";

TEST_F(PlayerSnapshotTest, TellsEverySubsystemItsPart) {
    Load(player);
    EXPECT_THAT(ReportedErrors(), IsEmpty());

    EXPECT_EQ(Game::m_User->AllianceName, "Alpha");
    EXPECT_TRUE(Game::m_User->IsKing(12));
    EXPECT_EQ(Game::m_User->MyOrOriginalRealKingdom(), 9);
    EXPECT_EQ(Game::m_User->AllianceCountryCode, "XX");
    EXPECT_TRUE(AccountManager::IsFbAuthenticated);
    EXPECT_FALSE(AccountManager::IsGpAuthenticated);

    EXPECT_EQ(Game::GetBuildingLevel(BuildingsTypes::CASTLE), 2);
    EXPECT_EQ(Game::GetBuilding(2), nullptr);
    EXPECT_EQ(Game::City.m_TrainCapacity, 70u);
    EXPECT_TRUE(Game::HasBuilding(BuildingsTypes::UNIVERSITY)) << "under construction counts";
    ASSERT_TRUE(Game::IsBuildingOnTile(3));
    EXPECT_EQ(Game::IsBuildingOnTile(3)->GetStringType(), "upgrade2");
    EXPECT_EQ(Game::City.m_ActiveMarchesCapacity, 3 + 2) << "VIP gives two";
    EXPECT_EQ(Game::EmbassyDetails.TroopCapacity, 1000u);

    QStringList boosts;
    for (const Booster &boost : Game::ActiveBoosts) boosts << boost.BoosterName;
    EXPECT_THAT(boosts, ElementsAre("castleSkin", "kingdomPassBooster", "warFrenzyBooster"));
    EXPECT_EQ(Game::ActiveBoosts[1].TimeLeft(), 600);

    EXPECT_EQ(Game::AllianceHelpRequests.size(), 1u);
    EXPECT_EQ(Game::HelpRequests, 1);
    EXPECT_EQ(Game::m_UserHelpRequests.size(), 2u) << "of the builder and the equipment";
    EXPECT_EQ(Game::OwnAlliance.AllianceBonuses.size(), 1u);
    EXPECT_EQ(Game::OwnAlliance.PlayerAllianceGifts.size(), 1u);

    EXPECT_TRUE(Game::ChapterBookDefinitions.Find(1)->IsChapterCompletedAndClaimed);
    EXPECT_EQ(Game::Quests.dailyQuests.at(0).Rewards.Items.Get(7), 3);
    EXPECT_EQ(Game::Quests.allianceQuests.size(), 0u);
    EXPECT_TRUE(GameManager::isAllianceQuestInProgress());
    EXPECT_FALSE(GameManager::isHealingTroopsInProgress());
    EXPECT_EQ(Game::Jobs.m_HealTroopsTimer->Amount, 50u);

    EXPECT_EQ(GameManager::m_PlayerIncomingMarches.size(), 2u);
    EXPECT_EQ(GameManager::WonderIncomingMarches.size(), 1u);
    EXPECT_EQ(Game::CalculateTotalTroops(false), 10);
    EXPECT_EQ(Game::Marches.OffensiveRallies.Find(1002)->CountsAsMarch, true);
    EXPECT_EQ(Game::Marches.m_StartRallyTimers.at(0)->TimeLeft(), 360);
    EXPECT_EQ(Game::Reinforcements.AggregatedPlayerReinforcements.Count(1, 1), 12);
    EXPECT_EQ(Game::Marches.MarchPresetsList.at(0).Troops.Count(1, 1), 4);

    EXPECT_EQ(Game::Monsters.SuperWonderMonsters.LastKilledMonsterLevel, 15);
    EXPECT_EQ(Game::Monsters.DefaultMonsters.LastKilledMonsterLevel, 0);
    EXPECT_EQ(Game::HeroHandler.Stamina.Amount(), 50);
    const json::value bonuses = json::object{{std::to_string(Bonuses::StaminaRecoverySpeed), 50}};
    Game::m_Bonuses = Bonuses(Node(bonuses)); // these arrive later
    EXPECT_EQ(Game::HeroHandler.Stamina.Amount(), 70);
    Game::m_Bonuses = {};
    EXPECT_EQ(Game::CommandersHandler.GetMayor()->Presets.at(0).Name, "War");
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.at(0).SlotId, 0) << "a slot of nobody";
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(61), 2);
    EXPECT_EQ(Game::NrOfBuilders(), 2);
    EXPECT_EQ(Game::ActiveGameEvents().size(), 1u);
    EXPECT_TRUE(Game::TavernState.Chests[2]->IsAvailableFree());
    EXPECT_EQ(Game::GetMailCategoryWithMostUnreadThreads(), 1);
}

// Reads the practice server's login data in the same way as a session.
TEST_F(PlayerSnapshotTest, ReadsThePracticePlayer) {
    const practice::World world;
    Game::ResetGameData();
    GameManager::LoadDataFromConfig(MakeJson(world.configuration));
    const JsonPtr user = MakeJson(world.user);
    Game::m_User->UpdateUserData(user);
    GameManager::LoadDataFromPlayer(MakeJson(world.player));
    EXPECT_THAT(ReportedErrors(), IsEmpty());

    EXPECT_GT(Game::GetBuildingLevel(BuildingsTypes::CASTLE), 0);
    EXPECT_GT(Game::City.m_MarchSize, 0u);
    EXPECT_GT(Game::City.m_ActiveMarchesCapacity, 0);
    EXPECT_TRUE(Game::IsBuilding());
    EXPECT_THAT(Game::ActiveBoosts, testing::Each(testing::Property(&Booster::Expired, false)));
    EXPECT_TRUE(Game::Store.VipState.IsActive);
    EXPECT_TRUE(Game::CommandersHandler.GetDefender()->IsUnlocked());
}

TEST_F(PlayerSnapshotTest, AnErrorCostsOnlyWhatItStandsIn) {
    Game::Wallet.m_GoldAmount = 7;
    Load(R"({"storeGroup":"b","createdAt":"yesterday","gold":{"amount":9}})");
    EXPECT_EQ(Game::Store.StoreGroup, "b");
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 9u);
    ASSERT_EQ(ReportedErrors().size(), 1);
    EXPECT_TRUE(ReportedErrors()[0].contains("createdAt")) << ReportedErrors()[0].toStdString();

    for (const char *broken :
         {"[]", "7", R"({"buildings":7,"rallies":{},"activeMarches":[null],"items":[],"vip":null})",
          R"({"buildings":[{"type":999,"level":-4},{"type":"x","level":{}}],"presets":{"march":{"-1":{}}}})"})
        Load(broken);
    Game::m_User.reset();
    Load("{}");
    EXPECT_TRUE(ReportedErrors().last().contains("no player")) << ReportedErrors().last().toStdString();
}

TEST_F(PlayerSnapshotTest, WhatIsAbsentIsForgottenOrKeptAsTheServersMeanIt) {
    Load(player);
    Load(R"({"superWonderEvent":{"id":2}})");
    EXPECT_TRUE(Game::SuperWonderEvent);
    Load("{}");
    EXPECT_TRUE(Game::ActiveSkin.IsDefaultSkin());
    EXPECT_FALSE(Game::Store.playerHasGrowthFundPack);
    EXPECT_THAT(Game::Store.ClaimedGrowthFundPrizes, IsEmpty());
    EXPECT_FALSE(Game::Store.VipState.IsActive);
    EXPECT_THAT(Game::m_GameEvents, IsEmpty());
    EXPECT_FALSE(Game::SuperWonderEvent);
    EXPECT_FALSE(AccountManager::IsFbAuthenticated);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 1500u);
    EXPECT_EQ(Game::m_User->AllianceName, "Alpha");
}

// A reconnection reads everything again, and another account must not see what the one before had.
TEST_F(PlayerSnapshotTest, ASecondSessionDoublesNothing) {
    Load(player);
    Game::ResetGameData();
    EXPECT_THAT(Game::Account.m_FacebookInvitedTokens, IsEmpty());
    EXPECT_THAT(GameManager::WonderIncomingMarches, IsEmpty());
    EXPECT_FALSE(Game::IsBuilding());
    EXPECT_FALSE(Game::Quests.m_AllianceQuestTimer);
    EXPECT_FALSE(GameManager::isAllianceQuestInProgress());

    GameManager::LoadDataFromConfig(ParseJson(definitions));
    Load(player);
    EXPECT_THAT(ReportedErrors(), IsEmpty());
    EXPECT_THAT(Game::Account.m_FacebookInvitedTokens, ElementsAre("a"));
    EXPECT_EQ(GameManager::WonderIncomingMarches.size(), 1u);
    EXPECT_EQ(Game::OwnAlliance.PlayerAllianceGifts.size(), 1u);
    EXPECT_EQ(Game::Marches.Armies.size(), 1u);
    EXPECT_EQ(Game::m_UserHelpRequests.size(), 2u);
    EXPECT_EQ(Game::CommandersHandler.GetCommander(3)->Presets.size(), 1u);
}

TEST_F(PlayerSnapshotTest, ReadsWhatFollowsIt) {
    Game::m_Items.SetItemDetails(ParseJson(R"({"1":{"category":"gold"},"2":{"category":"gold"}})").get());
    Game::m_Items.SetStoreItems(ParseJson(R"({"1":50})").get());
    bool isToldOfApplications = false;
    const Subscription news = GameManager::UpdateAllianceApplications.Subscribe([&] { isToldOfApplications = true; });
    GameManager::LoadPostInitData(ParseJson(R"({"bookmarks":[{"slot":2,"avatar":3,"coordinate":49157,"name":"Foe"}],
        "blackMarket":{"refreshes":2,"secondItem":{"itemId":"1","currency":6,"price":40},"firstItem":{"itemId":"2"},
            "thirdItem":{"itemId":"9"}},
        "conversionPath":{"type":"buyGold","step":2,"completed":1},"troopsImprisoned":{"troops":{"1":{"1":3}}},
        "allianceApplications":[{"id":5,"name":"Bo","power":70}]})"));
    EXPECT_THAT(ReportedErrors(), IsEmpty());
    EXPECT_EQ(Game::Places.m_Bookmarks.at(0).Coordinates1D, 49157);
    ASSERT_EQ(Game::BlackMarketItems.size(), 2u);
    EXPECT_TRUE(Game::BlackMarketItems[0].BlackMarketDetail.IsExclusive) << "the store does not sell it";
    EXPECT_EQ(Game::BlackMarketItems[1].BlackMarketDetail.PreviousGoldCost, 50);
    EXPECT_FALSE(Game::BlackMarketItems[1].BlackMarketDetail.IsExclusive);
    EXPECT_TRUE(Game::Store.CurrentConversionPathStep->Completed);
    EXPECT_EQ(Game::CalculateImprisonedTroops(1, 1), 3);
    EXPECT_FALSE(Game::OwnAlliance.AllianceApplications.at(0).IsInvitation());
    EXPECT_TRUE(isToldOfApplications) << "the city is in sight by then";
}

} // namespace
