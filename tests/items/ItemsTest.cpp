#include "GameScene.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/Pictures.h"

namespace {

struct ItemsTest : GameScene {
    ItemsTest() {
        json::object &items = server.world.configuration["gameItems"].as_object();
        for (const char *chest : {"equipmentChestNew", "suppliesNew", "commanderPartsChestNew"})
            items[std::to_string(items.size() + 9000)] = {{"category", "chest"}, {"type", chest}, {"amount", 1}};
        int id = firstUnknown;
        for (const char *item : {R"({"category":"troopsItem","type":1,"tier":6,"amount":100})",
                                 R"({"category":"castleSkin","type":"new"})", R"({"category":"teleport","type":"new"})",
                                 R"({"category":"instantResearch","type":999,"level":5})",
                                 R"({"category":"equipmentPart","equipmentId":999})"})
            items[std::to_string(id++)] = *ParseJson(item);
        EnterGame();
    }
    static constexpr int firstUnknown = 10000; // of the items that only newer versions know
};

// The practice world has items of every kind. Real servers may have newer ones, too.
TEST_F(ItemsTest, AllHaveAPictureAndTexts) {
    ClearWarnings();
    for (const auto &[id, data] : Game::m_Items.allItemsDict) {
        const Item item{data};
        SCOPED_TRACE(std::to_string(id) + " " + data->ServerCategory.toStdString());
        Pictures::Draw({item.GetIconSpriteName(), {32, 32}});
        EXPECT_FALSE(item.GetTitle().isEmpty());
        EXPECT_EQ(item.GetTitle() == ScriptLocalization::NewItem(), id >= firstUnknown);
        EXPECT_FALSE(item.GetTitle().contains('{')) << item.GetTitle().toStdString();
        EXPECT_FALSE(item.GetDescription().contains('{')) << item.GetDescription().toStdString();
    }
    EXPECT_THAT(Warnings(), testing::IsEmpty());
}

} // namespace
