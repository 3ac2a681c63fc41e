#include "alliances/AllianceDefinitions.h"
#include "bonuses/SentBonuses.h"
#include "city/BuildingsTypes.h"
#include "city/buildings/StatTables.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "research/Research.h"
#include "state/PlayerTest.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace {

struct StatTablesTest : PlayerTest {
    // Rows as text: the heading or level, the values, and a star for the player's own level.
    static std::vector<std::string> Text(const StatTable &table) {
        std::vector<std::string> rows;
        for (const StatTable::Row &row : table.rows)
            rows.push_back((row.name + ": " + row.values.join(", ") + (row.isCurrent ? "*" : "")).toStdString());
        return rows;
    }
    static JsonPtr Buildings() {
        return ParseJson(R"({"1":{"levels":{"21":{},"22":{}}},
            "13":{"levels":{"1":{},"2":{},"21":{"bonuses":{"x":1},"totalBonuses":{"troopAttackDebuffInDefense":7}},
                            "22":{"bonuses":{"x":1},"totalBonuses":{"troopAttackDebuffInDefense":9}}}},
            "10":{"levels":{"21":{"capacity":12500,"totalBonuses":{"troopDefense":3,"troopDefenseDebuff":-1}},
                            "22":{"capacity":14000,"totalBonuses":{"troopDefense":5,"troopDefenseDebuff":2}}}}})");
    }
};

TEST_F(StatTablesTest, BuildingsShowWhatEachLevelGives) {
    const JsonPtr json = Buildings();
    Game::constructionMaxLevel = 22;
    Game::m_Requirements.BuildRequirementsData = BuildRequirementsData(Node(json));
    const StatTable barracks = StatTable::OfBuilding(BuildingsTypes::BARRACKS, 22);
    const auto rows = Text(barracks);
    ASSERT_THAT(rows, SizeIs(1 + 22 + 1 + 2));
    EXPECT_EQ(rows[21], "21: 12.5k");
    EXPECT_EQ(rows[22], "22: 14k*");
    EXPECT_EQ(rows[24], "21: 3 % Troop Defense");
    EXPECT_EQ(rows[25], "22: 5 % Troop Defense\n2 % Enemy Defense Reduction*");
    EXPECT_FALSE(barracks.rows[22].isStriped); // the highest level never is

    const auto abilities = Text(StatTable::OfBuilding(BuildingsTypes::WATCHTOWER, 3));
    EXPECT_EQ(abilities[1], "1: Warns you of armies that march towards you");
    EXPECT_EQ(abilities[2], "3: Tells you what they are up to*"); // level 2 adds nothing
    EXPECT_EQ(abilities.back(), "22: Attackers hit your troops 9% less hard");
    EXPECT_THAT(StatTable::OfBuilding(BuildingsTypes::GOLD_MINE, 1).rows, SizeIs(0));
}

TEST_F(StatTablesTest, CommandersAddTheirSkillsByEffect) {
    Game::CommandersHandler.UpdateCommander(
        *ParseJson(R"({"id":3,"level":1,"skills":{"3":2,"7":1},"talents":{"1":1}})"));
    Commander &commander = *Game::CommandersHandler.GetCommander(3);
    const JsonPtr presets = ParseJson(R"({"1":{"preset":{"skills":{"3":1}}}})");
    commander.SetCommanderPresets(Node(presets));
    EXPECT_THAT(Text(StatTable::OfLord(commander)), testing::Contains("Construction Speed: 20%"));
    EXPECT_THAT(Text(StatTable::OfLord(commander, 1)), testing::Contains("Construction Speed: 10%"));
    EXPECT_THAT(Text(StatTable::OfLord(commander, 2)), testing::Contains("Construction Speed: 0%"));

    constexpr int unknown = 59; // to this version; it counts all the same
    Commander::Skill &skill = commander.staticData.SkillsDefinition->at(unknown - 1);
    skill.bonusType = SentBonuses::MarchSpeed;
    skill.levels = {4, 8};
    commander.playerData.SkillsCurrentLevel[unknown] = 2;
    EXPECT_THAT(Text(StatTable::OfLord(commander)), testing::Contains("March Speed: 8%"));
}

TEST_F(StatTablesTest, AllianceResearchesAddUp) {
    const JsonPtr help = ParseJson(R"({"1":{"bonus":30},"2":{"bonus":20},"3":{"benefits":1}})");
    AllianceResearch research(Node(help), 1);
    research.Player.CurrentLevel = 2;
    EXPECT_THAT(Text(StatTable::OfAllianceResearch(research)),
                ElementsAre("1: + 30 sec", "2: + 50 sec*", "1: + 1 sec"));
}

} // namespace
