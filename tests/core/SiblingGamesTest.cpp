#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/GameSwitcher.h"
#include "core/scene/TripleClickAction.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomPictures.h"
#include "overlay/MapUIView.h"
#include "research/TroopCounts.h"
#include "research/troops/UIBarracksDetailsPopup.h"
#include "research/troops/UIWindowBarracks.h"
#include "state/Game.h"
#include "tutorial/TutorialScene.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

namespace {

using Sibling = Qorn::GameSwitcher::Game;

struct SiblingGamesTest : TutorialScene, testing::WithParamInterface<Sibling> {
    SiblingGamesTest() { GameSwitcherSettings::Instance().ActiveGame = GetParam(); }
    ~SiblingGamesTest() override { GameSwitcherSettings::Instance().ActiveGame = Sibling::Zephyrant; }
};

TEST_P(SiblingGamesTest, StartsAndHasItsOwnWays) {
    ClearWarnings();
    EnterGame();
    EXPECT_EQ(GameManager::GetBuildingSpriteName({BuildingsTypes::BARRACKS, 30, 0}), "barracks_6");
    GameManager::OpenBuilding(BuildingsTypes::BARRACKS);
    time.Advance(1);
    auto *barracks = Component::FindFirst<UIWindowBarracks>();
    ASSERT_TRUE(barracks);
    barracks->_scroller->forceLayout(); // needed without a QQuickWindow
    Tap(qobject_cast<Button *>(barracks->_scroller->itemAtIndex(0)));
    const auto *details = Component::FindFirst<UIBarracksDetailsPopup>();
    EXPECT_EQ(details && details->IsShown(), GameSwitcherSettings::IsPelv());
    EXPECT_EQ(barracks->_bottomPopup->isVisible(), !GameSwitcherSettings::IsPelv());
    ScreenManager::Instance()->HideAll();
    time.Advance(1);

    GameManager::OpenKingdomView();
    time.Advance(1);
    const bool hasLandmarks = GameSwitcherSettings::IsOrlu();
    EXPECT_EQ(MapUIView::Instance()->_jumpToLandmarksButton->isVisible(), hasLandmarks);
    for (const Landmark &landmark : Game::Places.KingdomLandmarks) {
        const WorldTile tile(landmark.Coordinates);
        EXPECT_EQ(tile.TileType == WorldTile::TileType::Landmark, hasLandmarks);
        EXPECT_TRUE(KingdomPictures::Find(tile.SpriteName)) << tile.SpriteName.toStdString();
        MapDoors::OpenTile(tile);
        time.Advance(1);
        EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Map Modals"));
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
    }
    EXPECT_THAT(Warnings(), testing::Each("All NTP servers failed."));
}

TEST_P(SiblingGamesTest, CelebratesALargerCastleAsItStandsInTheCity) {
    EnterGame();
    Game::ActiveSkin.ChangeSkin("701"); // with fireworks
    server.Push("onRefreshBuildings", "[[0,1,13]]");
    const auto plate = [] { return UITriumph::Instance()->findChild<TriumphPlate *>(); };
    ASSERT_TRUE(PassUntil(plate, 4));
    EXPECT_EQ(plate()->_picture->sprite(), GameSwitcherSettings::IsOrlu() ? "castle_3" : "castle_halloween");
}

TEST_P(SiblingGamesTest, OneOfThemHasNoOpening) {
    server.world.BecomeNewPlayer();
    Begin();
    ASSERT_TRUE(PassUntil([] { return GameIntroManager::Instance() || Game::GameLoaded; }));
    EXPECT_EQ(GameIntroManager::Instance() == nullptr, GameSwitcherSettings::IsOrlu());
}

TEST_P(SiblingGamesTest, LeadsABeginner) {
    EnterAsBeginner();
    FollowUntil([] { return !GameTutorial::IsActive; });
    EXPECT_GE(Game::CalculateTotalTroops(false), 10);
}

TEST_P(SiblingGamesTest, ThreeQuickTapsEndTheTutorialOfOneUnlessTheyLeadThroughIt) {
    EnterAsBeginner();
    auto *taps = TutorialManager::Instance()->findChild<TripleClickAction *>();
    ASSERT_EQ(taps != nullptr, GameSwitcherSettings::IsOrlu());
    if (!taps) return;
    ASSERT_TRUE(PassUntil([] { return TutorialManager::Instance()->CanTap(); }));
    time.Advance(0.3); // to see the words
    TapBeside();
    time.Advance(0.4);
    taps->action();
    EXPECT_TRUE(GameTutorial::IsActive);
    time.Advance(1);
    taps->action();
    EXPECT_FALSE(GameTutorial::IsActive);
}

INSTANTIATE_TEST_SUITE_P(, SiblingGamesTest,
                         testing::Values(Sibling::Zephyrant, Sibling::Ombrelay, Sibling::Pellavine));

} // namespace
