#include "bonuses/Bonuses.h"
#include "alliances/AllianceState.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "events/GlobalBuffs.h"
#include "state/PlayerTest.h"

namespace {

struct BonusesTest : PlayerTest {
    BonusesTest() {
        Game::m_Bonuses = Bonuses(ParseJson(R"({"3":100,"8":"50","9":20.5,"31":10,"44":7,"95":1})").get());
        Game::CommandersHandler.UpdateCommander(
            ParseJson(R"({"id":3,"level":1,"skills":{"3":2,"7":1,"44":1},"talents":{"1":1},"status":"resting"})")
                .get());
        Game::Commanders.CommanderEquipmentItems.clear();
        Game::Commanders.MayorCommaderId = Game::Commanders.DefenderCommanderId = 0;
        Game::OwnAlliance.AllianceBonuses.clear();
    }
    const Commander &commander = *Game::CommandersHandler.GetCommander(3);

    static void Wear(int pieces) {
        Game::Commanders.CommanderEquipmentItems.resize(pieces);
        for (int i = 0; i < pieces; ++i) {
            Game::Commanders.CommanderEquipmentItems[i].ItemId = i + 1;
            Game::Commanders.CommanderEquipmentItems[i].CurrentLevel = 1;
            Game::Commanders.CommanderEquipmentItems[i].CommanderId = 3;
        }
    }
    const Bonuses &bonuses = Game::m_Bonuses;
};

TEST_F(BonusesTest, SumsWhatTheServersDoNotCount) {
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::Construction, true), 100);
    Game::OwnAlliance.AllianceBonuses[Bonuses::Construction] = 4;
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::Construction, true), 104);
    Game::Commanders.MayorCommaderId = 3;
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::Construction, true), 124);
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::StoneProduction, true), 8) << "with the skill for all resources";
    Game::m_User->AllianceId = 0;
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::Construction, true), 120);

    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::TroopAttack, true), 2) << "the strongest at home defends";
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::CavalryHealthDebuff, true), 7);
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::CavalryHealthDebuff, nullptr), 0);
}

TEST_F(BonusesTest, ASetGivesItsHighestTier) {
    const std::pair<int, float> cases[] = {{1, 0}, {2, 5}, {3, 5}, {4, 12}};
    for (const auto &[pieces, value] : cases) {
        Wear(pieces);
        EXPECT_EQ(commander.GetSetBonusValue(Bonuses::MarchSpeed), value) << pieces;
    }
    EXPECT_EQ(commander.GetBonusValue(Bonuses::MarchSpeed), 13) << "the helmet itself gives one";
    const JsonPtr presets = ParseJson(R"({"1":{"preset":{"equipment":{"1":1,"2":1}}}})");
    Game::CommandersHandler.GetCommander(3)->SetCommanderPresets(Node(presets));
    EXPECT_EQ(commander.GetBonusValue(Bonuses::MarchSpeed, 1), 6) << "of the preset's pieces";
    EXPECT_EQ(commander.GetBonusValue(Bonuses::MarchSpeed, 2), 0) << "an empty preset";
}

TEST_F(BonusesTest, TurnsBaseValuesIntoThePlayers) {
    EXPECT_EQ(bonuses.GetNewConstructionRealTime(25), 12) << "12.5 goes to the even number";
    EXPECT_EQ(bonuses.GetNewConstructionRealTime(27), 14);
    EXPECT_EQ(bonuses.GetTrainingRealTime(100), 100);
    EXPECT_EQ(bonuses.GetRealTroopLoad(3, false), 4);
    EXPECT_FLOAT_EQ(bonuses.GetRealTroopLoad(3, nullptr), 4.5f);

    const Bonuses none;
    EXPECT_EQ(none.GetRealTroopFromLoad(1000, 10.7f, nullptr), 100);
    EXPECT_EQ(none.GetRealTroopFromLoad(1001, 10.7f, nullptr), 101);
    EXPECT_EQ(none.GetRealTroopFromLoad(1000, 0.5f, nullptr), 0);
    EXPECT_EQ(none.GetRealTroopFromLoad(1000, 0, false), 0);

    Wear(2);
    EXPECT_EQ(bonuses.GetRealMarchSize(500, &commander), 600) << "the boots lead more troops";
    EXPECT_FLOAT_EQ(bonuses.GetCommanderMarchRealSpeed(10, nullptr, March::Type::Return, false), 12);
    EXPECT_FLOAT_EQ(bonuses.GetCommanderMarchRealSpeed(10, nullptr, March::Type::AttackMonster, false), 13);
}

TEST_F(BonusesTest, AnEventsBuffCountsWhileItRuns) {
    const JsonPtr json = ParseJson(
        R"([{"scope":"shop"},{"scope":"kvk","startAt":"2024-03-04T00:00:00.000Z","finishAt":"2024-03-05T00:01:00.000Z",
        "bonuses":{"marchSpeed":10},"perks":{"noForestSlow":1}}])");
    GameManager::SetGameEvents(json);
    EXPECT_EQ(Game::m_GameEvents.size(), 1u);
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::MarchSpeed, false), 30);
    time.Advance(61);
    EXPECT_EQ(bonuses.GetBonusValue(Bonuses::MarchSpeed, false), 20);
    Game::ClearGlobalBuffs();
}

TEST_F(BonusesTest, CataloguesNamesAndIcons) {
    EXPECT_EQ(Bonuses::GetBonusLocalizedName(Bonuses::MarchSpeed), "March Speed");
    EXPECT_EQ(Bonuses::GetBonusLocalizedName(88), "");
    EXPECT_EQ(Bonuses::GetBonusImageDetails(Bonuses::FoodGathering), std::nullopt);
    EXPECT_EQ(Bonuses::GetBonusImageDetails(Bonuses::CavalryHealth), "cavalryHealth");
    EXPECT_TRUE(Bonuses::isMayorBonus(Bonuses::HospitalCapacity) && Bonuses::isGlobalBuff(Bonuses::HospitalCapacity));
    for (const auto category : {Bonuses::CategoryTypes::EconomySpeed, Bonuses::CategoryTypes::TroopsMilitary})
        for (const Bonuses::Type type : Bonuses::Categories(category))
            EXPECT_NE(Bonuses::GetBonusLocalizedName(type), "") << type;
}

} // namespace
