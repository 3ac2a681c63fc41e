#include "TestMain.h"
#include "platform/Json.h"
#include <map>
#include <random>

using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(OrderedMapTest, KeepsTheOrderAndReadsItselfFromAnObject) {
    const JsonPtr json = ParseJson(R"({"30":"c","4":"a"," 7 ":"b"})");
    OrderedMap<int, QString> map;
    Fields::ReadInto(Node(json), map);
    EXPECT_THAT(map, ElementsAre(Pair(30, "c"), Pair(4, "a"), Pair(7, "b")));
    map[4] = "d";
    map[1] = "e";
    EXPECT_TRUE(map.Remove(30));
    EXPECT_THAT(map, ElementsAre(Pair(4, "d"), Pair(7, "b"), Pair(1, "e")));
    EXPECT_THROW(map.Add(7), std::invalid_argument);
}

TEST(OrderedMapTest, FindsWhatAnOrdinaryMapFinds) {
    std::mt19937 random(1);
    for (int round = 0; round < 300; ++round) {
        OrderedMap<int, int> map;
        std::map<int, int> expected;
        for (int step = round; step > 0; --step) {
            const int key = static_cast<int>(random() % 60);
            if (random() % 4 == 0) {
                EXPECT_EQ(map.Remove(key), expected.erase(key) > 0);
            } else {
                map[key] = expected[key] = step;
            }
            const OrderedMap<int, int> copy = map;
            const int wanted = static_cast<int>(random() % 60);
            ASSERT_EQ(copy.Contains(wanted), expected.contains(wanted));
            ASSERT_EQ(map.Get(wanted), expected.contains(wanted) ? expected[wanted] : 0);
        }
        ASSERT_EQ(map.size(), expected.size());
    }
}

TEST(OrderedMapTest, AKeyThatDoesNotFitIsAnError) {
    EXPECT_EQ(ConvertJson::KeyTo<std::uint8_t>("255"), 255);
    EXPECT_THROW(ConvertJson::KeyTo<std::uint8_t>("256"), std::invalid_argument);
    EXPECT_THROW(ConvertJson::KeyTo<std::uint32_t>("-1"), std::invalid_argument);
    EXPECT_THROW(ConvertJson::KeyTo<int>("x"), std::invalid_argument);
    EXPECT_THROW(ConvertJson::KeyTo<int>(""), std::invalid_argument);
}

} // namespace
