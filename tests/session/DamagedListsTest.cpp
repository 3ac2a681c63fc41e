// One entry that can't be read must not hide the others.
#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceDefinitions.h"
#include "alliances/AllianceState.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"
#include "events/GameEvent.h"
#include "items/ItemsHandler.h"
#include "map/MapDefinitions.h"
#include "marches/IncomingMarch.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "quests/PlayerQuests.h"
#include "quests/chapters/ChapterBook.h"
#include "session/Configuration.h"
#include "session/PlayerSnapshot.h"
#include "state/Forts.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"

using Game::CommandersHandler, Game::Marches;

namespace {

struct List {
    const char *document; // the first entry is damaged
    std::function<bool()> hasOther;
};

bool Has(const auto &list, auto field, int value) {
    return std::ranges::any_of(list, [=](const auto &entry) { return std::cmp_equal(entry.*field, value); });
}

const std::pair<const char *, List> pushes[] = {
    {"onUpdateReinforcementsReceived",
     {R"([{"troopsCount":1e20},{"player":{"id":7}}])",
      [] {
          return std::ranges::any_of(Game::Reinforcements.ReinforcementsReceived,
                                     [](const Reinforcements &group) { return group.PlayerDetails.Id == 7; });
      }}},
    {"onRefreshItems", {R"({"items":{"x":1,"5":3}})", [] { return Game::m_Items.GetItemsNoOwned(5) == 3; }}},
    {"onRefreshThreshold",
     {R"({"x":{},"5":{}})", [] { return Has(Game::Quests.dailyTaskThresholds, &DailyTaskThreshold::Key, 5); }}},
};

const List ofPlayer[] = {
    {R"({"activeMarches":[{"commanderId":1e10},{"id":21}]})", [] { return Marches.FindArmy(21) != nullptr; }},
    {R"({"incomingMarches":[{"commanderId":1e10},{"id":22}]})",
     [] { return Has(GameManager::m_PlayerIncomingMarches, &IncomingMarch::Id, 22); }},
    {R"({"gatherings":[{"commanderId":1e10},{"id":23}]})",
     [] { return Has(Marches.Gatherings, &PlayerGathering::Id, 23); }},
    {R"({"rallies":[{"commanderId":1e10},{"owner":{"id":24}}]})", [] { return Marches.OffensiveRallies.Contains(24); }},
    {R"({"defensiveRallies":[{"owner":{"id":25},"members":[{"commanderId":1e10},{"player":{"id":26}}]}]})",
     [] { return Marches.DefensiveRallies.Contains(25) && Marches.DefensiveRallies[25].Members.Contains(26); }},
    {R"({"commanders":[{"id":1e10},{"id":3,"level":17}]})",
     [] { return CommandersHandler.GetCommander(3)->playerData.Level == 17; }},
    {R"({"presets":{"commander":{"x":{},"3":{"x":{},"4":{"name":"War"}}}}})",
     [] { return CommandersHandler.GetCommander(3)->Presets.back().Name == "War"; }},
    {R"({"presets":{"march":{"x":{},"9":{}}}})",
     [] { return Has(Marches.MarchPresetsList, &MarchPreset::PresetIndex, 9); }},
    {R"({"subscriptions":[{"packId":1},{"packId":2,"rewards":{}}]})",
     [] { return Game::Store.PlayerSubscriptions.Contains(2); }},
    {R"({"blockedUsers":[{"id":1e10},{"id":27}]})", [] { return Game::Account.blockedUsers.Contains(27); }},
    {R"({"allianceGifts":[{"id":1e10},{"id":28}]})",
     [] { return Has(Game::OwnAlliance.PlayerAllianceGifts, &AllianceGift::ID, 28); }},
    {R"({"chapters":{"tasksByChapter":{"1":{"x":{},"2":{"counter":39}}}}})",
     [] { return Has(Game::ChapterBookDefinitions[1].ChapterBookTasks, &ChapterBookTask::TaskCounterValue, 39); }},
    {R"({"allianceBonuses":{"x":5,"9":6}})", [] { return Game::OwnAlliance.AllianceBonuses[9] == 6; }},
    {R"({"buildings":[{"type":1,"level":1e10},{"type":11,"level":40}]})",
     [] { return Game::GetBuildingLevel(BuildingsTypes::UNIVERSITY) == 40; }},
    {R"({"commanders":[{"id":3,"talents":{"1":1e10,"2":4}}]})",
     [] { return CommandersHandler.GetCommander(3)->staticData.Talents[1].CurrentLevel == 4; }},
    {R"({"event":{"id":41,"type":"train","extraMonsterReward":[{"id":1e10},{"id":42}]}})",
     [] { return Game::FindEvent(41)->SoloDetails->PossibleLoot[1] == std::vector{42}; }},
};

const List definitions[] = {
    {R"({"wonders":[[1e10],[29]]})", [] { return Has(Game::Wonders, &Wonder::TypeId, 29); }},
    {R"({"setBonuses":{"x":{},"30":{}}})",
     [] { return Has(Game::CommanderSetsBonuses, &CommanderSetBonuses::SetId, 30); }},
    {R"({"autoEquip":{"a":{"9":1e10},"b":{}}})", [] { return Game::CommanderAutoEquipPurposes.back().NameId == "b"; }},
    {R"({"heroEquipment":{"a":{"b":{"levels":{"1":{"time":1e10},"2":{}}}}}})",
     [] { return Game::EquipmentItemsDefinitions.back().Levels.size() == 2; }},
    {R"({"conversionPath":[{"amount":1e10},{"amount":31}]})",
     [] { return Has(Game::ConversionPathSteps, &ConversionPathStep::Amount, 31); }},
    {R"({"commanders":{"x":{},"32":{}}})", [] { return CommandersHandler.GetCommander(32) != nullptr; }},
    {R"({"kingdoms":{"x":{},"33":{"displayedId":34}}})", [] { return Game::m_Kingdoms.GetDisplayKingdomId(33) == 34; }},
    {R"({"newForts":{"x":{},"1":{"levels":{"x":{},"2":{"staminaCost":35}}}}})",
     [] { return Game::Forts.GetFortLevelDetails(1, 2).StaminaCost == 35; }},
    {R"({"instantBuild":[{"time":1e10,"amount":1},{"time":60,"amount":36}]})",
     [] { return Game::m_InstantBuildCosts.ToFinish(60) == 36; }},
    {R"({"donationPrizes":{"daily":{"x":{},"37":{}}}})",
     [] { return Game::DonationPrizesConfig.DailyPrizes.Contains(37); }},
    {R"({"resourceCenter":{"food":{"x":{},"38":{}}}})",
     [] { return Has(Game::ResourceCenterResources.FoodLevels, &ResourceCenterLevel::Level, 38); }},
    {R"({"newKingdomTitles":{"1":{"40":{"9":"1e10","41":"-5"}}}})",
     [] { return Game::wonderTitles[40].BonusesList == std::vector{std::pair(41, -5)}; }},
};

struct DamagedListsTest : GameScene {
    static void Expect(const List &list, const std::function<void()> &read) {
        SCOPED_TRACE(list.document);
        const qsizetype before = ReportedErrors().size();
        read();
        EXPECT_GT(ReportedErrors().size(), before);
        EXPECT_TRUE(list.hasOther());
    }
};

TEST_F(DamagedListsTest, TheOtherEntriesAreRead) {
    EnterGame();
    for (const auto &[event, list] : pushes)
        Expect(list, [&] {
            server.Push(event, list.document);
            time.Advance(0.1);
        });
    for (const List &list : ofPlayer) Expect(list, [&] { GameManager::LoadDataFromPlayer(ParseJson(list.document)); });
    for (const List &list : definitions)
        Expect(list, [&] { GameManager::LoadDataFromConfig(ParseJson(list.document)); });
}

TEST_F(DamagedListsTest, ACommonErrorIsNotReportedThousandsOfTimes) {
    json::array wonders(5000, json::array{1e10});
    const qsizetype before = ReportedErrors().size();
    GameManager::LoadDataFromConfig(MakeJson({{"wonders", wonders}}));
    EXPECT_EQ(ReportedErrors().size(), before + 10);
}

} // namespace
