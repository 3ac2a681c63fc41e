#include "PushTest.h"
#include "account/PlayerAccount.h"
#include "items/BlackMarket.h"
#include "items/ItemEvents.h"
#include "marches/MarchEvents.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "research/ResearchEvents.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"

namespace {

TEST_F(PushTest, ItemsAndStore) {
    LISTEN(UpdatePlayerItemsViews), LISTEN(OnRefreshPlayerItems), LISTEN(OnRefreshPlayerItemsList);
    LISTEN(OnUpdatePrisonCampWindow), LISTEN(OnBuyBlackMarketItem), LISTEN(UpdateVipData), LISTEN(OnUpdateVipShop);
    LISTEN(UpdateStorePacks), LISTEN(UpdateMarchMenu), LISTEN(UpdateChapterBookData);
    std::vector<QString> ids;
    const Subscription listening =
        GameManager::OnRefreshPlayerItemsList.Subscribe([&ids](const auto &list) { ids = list; });
    const auto items = [] {
        return Text(Game::Inventory.playerOwnedItemsDict.Contains(101), Game::m_Items.GetItemsNoOwned(102));
    };
    constexpr char itemEvents[] =
        "UpdatePlayerItemsViews OnRefreshPlayerItemsList OnRefreshPlayerItems OnUpdatePrisonCampWindow";
    const auto offers = [] {
        std::string text = std::to_string(Game::m_blackMarketRefreshesCount);
        for (const Item &item : Game::BlackMarketItems) {
            const BlackMarketDetail &offer = item.BlackMarketDetail;
            text += " | "
                    + Text(item.IntegerId(), static_cast<int>(offer.Position), offer.Price, offer.IsExclusive,
                           offer.PreviousGoldCost);
        }
        return text;
    };
    const auto gifts = [] { return Text(Game::Account.fbGoldReceived.size()); };
    const auto builders = [] {
        return Text(Game::Store.PlayerSubscriptions.Contains(5),
                    Game::Store.IsPerkAvailable(Perks::Type::secondBuilder));
    };
    const auto path = [] {
        return Text(static_cast<int>(Game::Store.CurrentConversionPathStep->Step),
                    Game::Store.CurrentConversionPathStep->Completed);
    };
    Check({
        {"onRefreshItems", R"({"items":{"101":0,"102":5}})", items, "0 5", itemEvents},
        {"onRefreshBlackMarket", // one for gold that the store also sells, two for iron, and one with an unknown item
         R"({"refreshes":2,"secondItem":{"itemId":"102","currency":6,"price":20},
             "firstItem":{"itemId":"103","currency":3,"price":50},"thirdItem":{"itemId":"99999","currency":6,"price":1},
             "fourthItem":{"itemId":"102","currency":3,"price":9}})",
         offers, "2 | 103 0 50 1 80 | 102 1 20 0 25 | 102 3 9 1 25", "OnBuyBlackMarketItem"},
        {"onRefreshVip", R"({"level":2,"points":10,"expireAt":"2030-01-01T00:00:00.000Z"})",
         [] { return Text(Game::Store.VipState.Level, Game::Store.VipState.IsActive); }, "2 1",
         "UpdateVipData OnUpdateVipShop UpdateMarchMenu UpdateStorePacks"},
        {"onSubscriptionUpdated",
         R"({"storePackId":5,"expirationDate":"2099-01-01T00:00:00.000Z","rewards":{"perks":["secondBuilder"]}})",
         builders, "1 1", "UpdateStorePacks"},
        {"onSubscriptionUpdated",
         R"({"storePackId":5,"expirationDate":"2001-01-01T00:00:00.000Z","rewards":{"perks":["secondBuilder"]}})",
         builders, "1 0", "UpdateStorePacks"},
        {"onRefreshStorePacks", R"([{"externalId":{"android":"a"}},{"externalId":{"android":"b"}}])",
         [] { return Text(Node(Game::Store.StorePacks).Size()); }, "2",
         "UpdateStorePacks UpdateStorePacks"}, // one of them for the prices of the new products
        {"onRefreshConversionPath", R"({"step":2,"completed":1})", path, "2 1"},
        {"onFbGoldReceived", R"({"fbSenderId":"5","fbName":"Kim"})", gifts, "1"},
        {"onFbGoldReceived", R"({"fbSenderId":"5","fbName":"Kim"})", gifts, "1"},
        {"onRefreshChapters", R"({"6":{"3":{"status":1,"counter":5}}})",
         [] { return Text(Game::ChapterBookDefinitions[6].ChapterBookTasks[2].TaskIsClaimed); }, "1",
         "UpdateChapterBookData"},
    });
    EXPECT_THAT(ids, testing::ElementsAre("101", "102"));
    Game::Account.fbGoldReceived[0].IsCollected = true;
    Check({{"onFbGoldReceived", R"({"fbSenderId":"5","fbName":"Kim"})",
            [] { return Text(Game::Account.fbGoldReceived[0].IsCollected); }, "0"}});
}

} // namespace
