#include "TestMain.h"
#include "marches/trade/TradeLoad.h"

TEST(TradeTest, TheOtherResourcesMakeRoom) {
    TradeLoad load(90000, 0);
    load.Set(1, 50000);
    load.Set(2, 40000);
    load.Set(3, 7);
    EXPECT_EQ(load.Amount(1), 49997);
    EXPECT_EQ(load.Amount(2), 39996) << "the last one gives what cannot be shared";
    EXPECT_EQ(load.Amount(3), 7);
    load.Set(3, 90000);
    EXPECT_EQ(load.Total(), 90000);
    load.Set(1, 45000);
    load.Set(2, 10);
    load.Set(4, 45020); // more than the second one has
    EXPECT_EQ(load.Total(), 90000);
}

TEST(TradeTest, TheTaxIsRoundedUpAndNeverDividesByZero) {
    EXPECT_EQ(TradeLoad::Sendable(90000, 10), 100000);
    EXPECT_EQ(TradeLoad::Sendable(90000, 100), 0);
    EXPECT_EQ(TradeLoad::Sendable(90000, 150), 0);
    TradeLoad load(90000, 10);
    load.Set(1, 100000);
    EXPECT_EQ(load.Tax(), 10000);
    EXPECT_EQ(load.Arriving(), 90000);
    load.Set(1, 101);
    EXPECT_EQ(load.Tax(), 11);
}
