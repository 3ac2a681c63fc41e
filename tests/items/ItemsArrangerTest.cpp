#include "items/ItemsArranger.h"
#include "TestMain.h"

using testing::ElementsAre;
using Step = ItemsArranger::Step;

namespace {

struct Entry {
    int id;
    std::uint32_t quantity;
    int amount, cost;
};

std::vector<Item> Make(std::initializer_list<Entry> entries) {
    std::vector<Item> items;
    for (const Entry &entry : entries) {
        auto data = std::make_shared<BaseItem>();
        data->IntegerId = entry.id;
        data->Quantity = entry.quantity;
        items.push_back({std::move(data), entry.amount, entry.cost});
    }
    return items;
}

TEST(ItemsArrangerTest, UsesFewItemsWithLittleTooMuch) {
    const ItemsArranger mine(Make({{3, 1, 100, 0}, {2, 10, 1, 0}, {1, 100, 2, 0}}), false);
    EXPECT_THAT(mine.GetArrangement(215).Steps, ElementsAre(Step{1, 2}, Step{2, 1}, Step{3, 5}));
    EXPECT_THAT(mine.GetArrangement(100).Steps, ElementsAre(Step{1, 1}));
    const auto all = mine.GetArrangement(1000); // more than there is
    EXPECT_EQ(all.TotalQuantity, 310);
    EXPECT_EQ(all.TotalPrice, 0);
    EXPECT_TRUE(mine.GetArrangement(0).Steps.empty());
    EXPECT_TRUE(ItemsArranger().GetArrangement(5).Steps.empty());
}

TEST(ItemsArrangerTest, BuysWhatTheGoldPaysFor) {
    const ItemsArranger store(Make({{1, 100, 0, 10}, {2, 30, 0, 5}}), true);
    const auto cheapest = store.GetArrangement(150, 1000);
    EXPECT_THAT(cheapest.Steps, ElementsAre(Step{1, 1}, Step{2, 2})) << "the exact amount, 5 × 30, costs more";
    EXPECT_EQ(cheapest.TotalPrice, 20);
    const ItemsArranger food(Make({{1, 500, 0, 1500}, {2, 150, 0, 600}, {3, 50, 0, 180}, {4, 10, 0, 40}}), true);
    for (const auto &[wanted, price] :
         {std::pair(150, 540), std::pair(160, 580), std::pair(470, 1500), std::pair(500, 1500)})
        EXPECT_EQ(food.GetArrangement(wanted, 10000).TotalPrice, price) << wanted;
    // Buys everything if the gold is enough, otherwise as much as it pays for.
    const ItemsArranger large(Make({{1, 10000, 0, 600}, {2, 1000, 0, 100}}), true);
    EXPECT_EQ(large.GetArrangement(14000, 1000).TotalQuantity, 14000);
    EXPECT_EQ(large.GetArrangement(20000, 1000).TotalQuantity, 14000);
    EXPECT_TRUE(large.GetArrangement(500, 99).Steps.empty());
}

} // namespace
