#include "bonuses/Booster.h"
#include "city/ActiveSkin.h"
#include "city/City.h"
#include "items/ItemsHandler.h"
#include "state/PlayerTest.h"

namespace {

struct ActiveSkinTest : PlayerTest {
    ActiveSkinTest() {
        const JsonPtr items = ParseJson(R"({"612":{"category":"castleSkin","type":"winter","seconds":600},
            "613":{"category":"castleSkin","type":"spring","seconds":900},"761":{"category":"castleSkin","type":"royal"},
            "701":{"category":"castleSkin","type":"halloween"},"2060":{"category":"castleSkin","type":"halloween"},
            "900":{"category":"castleSkin","type":"of a newer game"}})");
        Game::m_Items.SetItemDetails(items);
    }
    static std::string Boosts() {
        std::string all;
        for (const Booster &boost : Game::ActiveBoosts)
            all += boost.BoosterName.toStdString() + " " + std::to_string(boost.TimeLeft()) + " ";
        return all;
    }
};

TEST_F(ActiveSkinTest, DressesTheCastleWhileItLasts) {
    struct Row {
        const char *json, *castle, *inTheCity = "";
    };
    for (const Row &row :
         {Row{"null", "castle_3"},
          {R"({"itemId":"761"})", "castle_royal", "castle_royal"},
          {R"({"itemId":"612","expire_at":"2024-03-05T00:00:01.000Z"})", "castle_winter", "castle_winter"},
          {R"({"itemId":"612","expire_at":"2024-03-04T23:59:59.000Z"})", "castle_3"},
          {R"({"itemId":"701"})", "castle_3", "castle_halloween"},
          {R"({"itemId":"2060"})", "castle_3"},
          {R"({"itemId":"900"})", "castle_3"},
          {R"({"itemId":"1"})", "castle_3"}}) {
        const JsonPtr json = ParseJson(row.json);
        Game::ActiveSkin.Read(json->is_null() ? Node() : Node(json));
        EXPECT_EQ(GameManager::GetBuildingSpriteName({BuildingsTypes::CASTLE, 12, 0}), row.castle) << row.json;
        EXPECT_EQ(Game::ActiveSkin.SpriteName(), row.inTheCity) << row.json;
    }
}

TEST_F(ActiveSkinTest, IsOneOfTheBoosts) {
    Game::ActiveSkin.Read({});
    EXPECT_EQ(Boosts(), "");
    Game::ActiveSkin.ChangeSkin("612");
    EXPECT_EQ(Boosts(), "castleSkin 600 ");
    Game::ActiveSkin.ChangeSkin("613");
    EXPECT_EQ(Boosts(), "castleSkin 900 ");
    Game::ActiveSkin.ChangeSkin("761");
    EXPECT_EQ(Boosts(), "castleSkin -1 ");
    Game::ActiveSkin.ChangeSkin({});
    EXPECT_EQ(Boosts(), "");
    EXPECT_TRUE(Game::ActiveSkin.IsDefaultSkin());

    Game::ActiveSkin.ChangeSkin("612");
    const auto &winter = *std::dynamic_pointer_cast<BaseItemCastleSkin>(Game::m_Items.GetItemConfig(612));
    EXPECT_TRUE(Game::ActiveSkin.IsAsItem(winter));
    time.Advance(601);
    EXPECT_EQ(Boosts(), "") << "it has ended";
    EXPECT_FALSE(Game::ActiveSkin.IsAsItem(winter)) << "so that another one of it can be worn";
}

} // namespace
