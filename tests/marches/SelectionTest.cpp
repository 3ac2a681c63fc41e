#include "TestMain.h"
#include "marches/selection/TroopSelection.h"

namespace {

struct SelectionTest : GameTest {
    TroopSelection army;

    SelectionTest() {
        GameManager::troops.clear();
        for (std::uint32_t tier = 1; tier <= 3; ++tier)
            for (std::uint32_t type = 1; type <= 4; ++type) {
                Troop &troop = GameManager::troops.emplace_back();
                troop.Tier = tier, troop.Type = type;
                troop.Load = type == TroopTypes::SIEGE ? 80 : 20;
                troop.RealSpeed = 2.f - static_cast<float>(type) / 10;
            }
    }
    ~SelectionTest() override { GameManager::troops.clear(); }

    void Set(std::initializer_list<TroopsData::TroopData> owned, std::uint32_t capacity, bool isForGathering = false) {
        TroopsData troops;
        for (const auto &[tier, type, count] : owned) troops.AddTroop(tier, type, count);
        army.SetTroops(troops, isForGathering);
        army.SetCapacity(capacity);
    }
    std::string Counts() const {
        std::string text;
        for (const TroopSelection::Row &row : army.Rows()) text += std::to_string(row.count) + " ";
        return text;
    }
};

TEST_F(SelectionTest, TheStrongestGoFirst) {
    Set({{2, 2, 900}, {3, 3, 300}, {3, 1, 400}, {7, 1, 50}}, 1000);
    army.Fill();
    EXPECT_EQ(Counts(), "400 300 300 ") << "of a kind that nobody knows there are none";
    EXPECT_EQ(ToText(army.ToJson()), R"({"2":{"2":300},"3":{"1":400,"3":300}})");
    EXPECT_FLOAT_EQ(army.SlowestSpeed(), 1.7f);
    army.Clear();
    EXPECT_EQ(ToText(army.ToJson()), "{}");
    EXPECT_EQ(army.SlowestSpeed(), 0);
}

TEST_F(SelectionTest, WhoGathersTakesNoMoreThanItNeeds) {
    const std::initializer_list<TroopsData::TroopData> owned{{1, 1, 1000}, {1, 3, 100}, {2, 4, 50}, {1, 4, 10}};
    Set(owned, 5000, true);
    army.FillToCarry(11000, 0); // 10 · 80 and 50 · 80, then 100 · 20, then what is left
    EXPECT_EQ(Counts(), "10 50 210 100 ");
    army.FillToCarry(0, 0);
    EXPECT_TRUE(army.IsEmpty());
    Set(owned, 30, true);
    army.FillToCarry(11000, 0);
    EXPECT_EQ(Counts(), "10 20 0 0 ");
}

TEST_F(SelectionTest, WhatIsTooMuchGoesEvenlyFromTheOthers) {
    Set({{3, 1, 900}, {2, 1, 300}, {2, 2, 300}, {1, 1, 300}}, 900);
    army.Take([] {
        TroopsData preset;
        for (const std::uint32_t type : {1u, 2u}) preset.AddTroop(2, type, 300);
        preset.AddTroop(1, 1, 300);
        return preset;
    }());
    EXPECT_EQ(Counts(), "0 300 300 300 ");
    army.SetCount(0, 10);
    EXPECT_EQ(Counts(), "10 296 297 297 ");
    army.SetCount(0, 5000);
    EXPECT_EQ(Counts(), "900 0 0 0 ");
    army.SetCount(0, -5);
    army.SetCount(77, 5);
    EXPECT_TRUE(army.IsEmpty());
}

TEST_F(SelectionTest, APresetIsCutToTheRoomAndToWhatThereIs) {
    TroopsData preset;
    preset.AddTroop(3, 1, 800), preset.AddTroop(2, 1, 500), preset.AddTroop(1, 1, 40);
    Set({{3, 1, 1000}, {2, 1, 900}, {1, 1, 900}}, 1000);
    army.Take(preset);
    EXPECT_EQ(Counts(), "800 200 0 ");
    Set({{3, 1, 600}, {1, 1, 900}}, 2000);
    army.Take(preset);
    EXPECT_EQ(Counts(), "600 40 ");
    EXPECT_EQ(army.Size(), 640);
}

TEST_F(SelectionTest, LargeArmiesCarryMoreThan32BitsHold) {
    Set({{3, 4, 60'000'000}}, 100'000'000);
    army.Fill();
    EXPECT_EQ(army.Load(), 4'800'000'000);
}

} // namespace
