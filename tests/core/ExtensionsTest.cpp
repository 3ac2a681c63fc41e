#include "core/utils/Enums.h"
#include "core/utils/Extensions.h"
#include "state/PlayerSide.h"
#include <gmock/gmock.h>

using namespace Extensions;
using testing::ElementsAre;

namespace {

TEST(Extensions, GroupsOfAList) {
    const std::vector<int> seven = {1, 2, 3, 4, 5, 6, 7};
    EXPECT_THAT(ChunkBy(seven, 3), ElementsAre(ElementsAre(1, 2, 3), ElementsAre(4, 5, 6), ElementsAre(7)));
    EXPECT_TRUE(ChunkBy(std::vector<int>(), 3).empty());
    EXPECT_THROW(ChunkBy(seven, 0), std::invalid_argument);
}

TEST(Extensions, ListsWithoutRepetition) {
    std::vector<int> list = {1, 2, 2};
    EXPECT_THAT(AddUnique(list, {2, 3, 3, 1}), ElementsAre(1, 2, 2, 3));

    const auto tens = [](int number) { return number / 10; };
    std::vector<int> kept;
    for (int number : EnumerableExtensions::Exclude(std::vector{5, 31, 12, 37, 20}, std::vector{30, 29}, tens))
        kept.push_back(number);
    EXPECT_THAT(kept, ElementsAre(5, 12));
}

TEST(Extensions, SequenceHash) {
    EXPECT_EQ(GetSequenceHashCode(std::vector<int>()), 757602046);
    EXPECT_EQ(GetSequenceHashCode(std::vector<const int *>{nullptr}), 120301542);
    EXPECT_EQ(GetSequenceHashCode(std::vector{7}), 120301549);
    EXPECT_NE(GetSequenceHashCode(std::vector{1, 2}), GetSequenceHashCode(std::vector{2, 1}));
}

TEST(Extensions, EnumeratorsByName) {
    EXPECT_EQ(ToEnum("South", PlayerSide::None), PlayerSide::South);
    for (const char *unknown : {"south", "2", "", "PlayerSide::South"})
        EXPECT_EQ(ToEnum(unknown, PlayerSide::None), PlayerSide::None);
    EXPECT_EQ(NameOf(PlayerSide::North), "North");
    EXPECT_EQ(NameOf(static_cast<PlayerSide>(9)), "");
    EXPECT_EQ(NameOf(static_cast<PlayerSide>(-1)), "");
}

TEST(Extensions, Values) {
    EXPECT_EQ(TotalSeconds(DateTime(std::chrono::milliseconds(-1500))), -1);
    EXPECT_EQ(WithFallback(PlayerSide::None), PlayerSide::North);
    EXPECT_EQ(WithFallback(PlayerSide::South), PlayerSide::South);
    EXPECT_EQ(DictionaryExtensions::GetOrDefault(std::map<int, int>{{1, 5}}, 2, 7), 7);
    EXPECT_TRUE(IsNotSet(std::vector<int *>{nullptr}));
}

} // namespace
