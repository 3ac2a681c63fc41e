#include "GameScene.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/scene/CityGuides.h"
#include "items/ItemsHandler.h"
#include "items/UIWindowRewards.h"
#include "localization/ScriptLocalization.h"
#include "practice/Belongings.h"
#include "research/PlayerTroops.h"
#include "research/ResearchCommands.h"
#include "research/ResearchJobs.h"
#include "research/TroopCounts.h"
#include "research/tavern/TavernState.h"
#include "research/tavern/UIWindowTavern.h"
#include "research/troops/UIModalUpgradeTroops.h"
#include "research/troops/UIWindowBarracks.h"
#include "research/troops/UIWindowHospital.h"
#include "research/troops/UIWindowPrisonCamp.h"
#include "research/university/UIWindowCollege.h"
#include "state/Resource.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <QVariantAnimation>

using testing::ElementsAre;

namespace {

struct TroopWindowsTest : GameScene {
    template<class Panel> Panel *Open(int building) {
        GameManager::OpenBuilding(building);
        time.Advance(1);
        return Component::FindFirst<Panel>();
    }
    UIBarracksTroopItem *Tile(UIWindowBarracks &barracks, int tier, int type) {
        barracks._scroller->forceLayout(); // needed without a QQuickWindow
        for (QQuickItem *item : barracks._scroller->contentItem()->childItems())
            if (auto *tile = qobject_cast<UIBarracksTroopItem *>(item);
                tile && std::cmp_equal(tile->AttachedTroop().Tier, tier)
                && std::cmp_equal(tile->AttachedTroop().Type, type))
                return tile;
        return nullptr;
    }
    static int InCity(int tier, int type) {
        return Game::CalculateTotalTroops(static_cast<std::uint32_t>(tier), static_cast<std::uint32_t>(type), true);
    }
};

TEST_F(TroopWindowsTest, TroopsAreTrainedInTheQueueAndAtOnce) {
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    UIBarracksBottomPopup &panel = *barracks->_bottomPopup;
    UITroopOrder &order = *panel._order;
    ASSERT_TRUE(panel.isVisible());
    for (const int bonus : {100, 0}) { // one begins, and ends
        server.Push("onRefreshBonuses", {{std::to_string(Bonuses::TrainCapacity), bonus}});
        time.Advance(1);
        EXPECT_EQ(order._slider->slider->maximum(), UITroopOrder::MaxTrainCapacity());
    }
    order._slider->SetValue(0);
    EXPECT_FALSE(order._trainButton->isEnabled());
    order._slider->SetValue(10);
    Tap(order._trainButton);
    EXPECT_TRUE(GameManager::isTrainingTroopsInProgress());
    EXPECT_FALSE(panel.isVisible());
    EXPECT_TRUE(barracks->_timerProgress->isVisible());
    EXPECT_EQ(InCity(1, 1), 2400);

    const int archers = InCity(1, TroopTypes::RANGED);
    Tap(Tile(*barracks, 1, TroopTypes::RANGED));
    Tap(order._trainButton); // busy: offers to speed up the first one
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    EXPECT_EQ(server.Received("city.cityHandler.startTrain").size(), 1);
    ScreenManager::Instance()->Hide();
    time.Advance(1);

    order._slider->SetValue(20);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(order._instantTrainButton);
    EXPECT_EQ(InCity(1, TroopTypes::RANGED), archers + 20);
    EXPECT_LT(Game::Wallet.m_GoldAmount, gold);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    Tap(order._trainButton);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    time.Advance(Game::Jobs.m_TrainTimer->TimeLeft() + 1);
    EXPECT_EQ(InCity(1, 1), 2410);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>()) << "nothing is left to be sped up";

    order._trainButton->Click();
    EXPECT_TRUE(order._instantTrainButton->loading()) << "it would train them a second time";
    BackKey::Press(); // to the list
    Tap(Tile(*barracks, 1, TroopTypes::CAVALRY));
    EXPECT_TRUE(GameManager::isTrainingTroopsInProgress());
    EXPECT_TRUE(panel.isVisible()) << "with the next ones, whatever becomes of the first";
}

TEST_F(TroopWindowsTest, TroopsRiseToTheHighestTierAndPayTheDifference) {
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    Tap(barracks->_bottomPopup->_upgradeButton);
    auto *modal = Component::FindFirst<UIModalUpgradeTroops>();
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_upgradeTroopItem->AttachedTroop().Tier, 3u);
    server.Push("onRefreshTroops", {{"troops", {{"1", {{"1", 50}}}}}});
    time.Advance(1);
    EXPECT_EQ(modal->_currentTroopItem->Count(), "50") << "the others have marched off";
    modal->_order->_slider->SetValue(5);
    Tap(modal->_order->_trainButton);
    EXPECT_EQ(Sent("city.cityHandler.startTrain"), R"({"tier":3,"type":1,"amount":5,"upgradeFrom":1})");
    EXPECT_FALSE(modal->isVisible());
    EXPECT_FALSE(barracks->_bottomPopup->isVisible());
    time.Advance(Game::Jobs.m_TrainTimer->TimeLeft() + 1);
    EXPECT_EQ(InCity(1, 1), 2395);
    EXPECT_EQ(InCity(3, 1), 155);
}

TEST_F(TroopWindowsTest, NobodyIsAskedToPayForTroopsThatHaveMarchedOff) {
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    Tap(barracks->_bottomPopup->_upgradeButton);
    const UITroopOrder &order = *Component::FindFirst<UIModalUpgradeTroops>()->_order;
    const int price = QString(order._instantTrainCost->text()).remove(',').toInt();
    practice::AddGold(server, price - practice::Gold(server)); // asks first
    time.Advance(1);
    Tap(order._instantTrainButton);
    ASSERT_TRUE(Component::FindFirst<UIWindowGeneralPopup>());
    server.Push("onRefreshTroops", {{"troops", {{"1", {{"1", 1}}}}}});
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIWindowGeneralPopup>());
}

TEST_F(TroopWindowsTest, LockedTroopsLeadToTheirResearch) {
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 2, TroopTypes::SIEGE));
    EXPECT_FALSE(barracks->_bottomPopup->isVisible());
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    time.Advance(1);
    auto *college = Component::FindFirst<UIWindowCollege>();
    ASSERT_TRUE(college && college->isVisible());
    const QQuickItem *ballista = college->_tree->Find(ResearchTypes::Military_Ballista);
    ASSERT_TRUE(ballista);
    const QQuickFlickable &sight = *college->_tree->_scrollRect;
    const double top = sight.findChild<QVariantAnimation *>()->endValue().toPointF().y(); // it scrolls in real time
    EXPECT_GE(ballista->y(), top);
    EXPECT_LE(ballista->y() + ballista->height(), top + sight.height());

    const UIBarracksTroopItem *tile = Tile(*barracks, 2, TroopTypes::SIEGE);
    bool showsLock = true;
    QObject::connect(tile, &UIBarracksTroopItem::troopChanged, tile, [&] { showsLock = tile->IsLocked(); });
    server.AnswerOnce("city.researchHandler.instantResearch", [this](Node body) {
        server.Push("onRefreshResearches", "{\"" + ConvertJson::ToUtf8(body["researchType"]) + "\":1}");
        return R"({"code":200,"msg":{}})";
    });
    GameManager::StartInstantResearch(ResearchTypes::Military_Ballista, 1, 0, nullptr);
    time.Advance(1);
    ScreenManager::Instance()->GoBack();
    time.Advance(1);
    EXPECT_TRUE(barracks->isVisible()) << "where the player came from";
    EXPECT_FALSE(showsLock);
    EXPECT_EQ(Component::FindFirst<UIBuildingsStatusHelper>()->_troopCountText->text().section(':', 0, 0),
              ScriptLocalization::BarracksTotalTroops());
}

TEST_F(TroopWindowsTest, TroopsOfNewerVersionsHaveNoResearchToLeadTo) {
    json::array &troops = server.world.configuration["troops"].as_array();
    troops.front().as_object()["tier"] = 6;
    troops.resize(1);
    EnterGame();
    Tap(Tile(*Open<UIWindowBarracks>(BuildingsTypes::BARRACKS), 6, TroopTypes::INFANTRY));
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), ScriptLocalization::CantTrainTroops());
}

TEST_F(TroopWindowsTest, WithoutAUniversityTheyLeadToItsPlot) {
    for (json::value &building : server.world.player["buildings"].as_array())
        if (building.is_object() && ConvertJson::ToInt32(Node(building)["type"]) == BuildingsTypes::UNIVERSITY)
            building = nullptr;
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 2, TroopTypes::SIEGE));
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->Current);
    EXPECT_TRUE(UIManager::IsGuideArrowVisible());
    EXPECT_EQ(UIDrawerBuildMenu::GuidedBuildingId, BuildingsTypes::UNIVERSITY);
}

TEST_F(TroopWindowsTest, WhoIsHealedIsBackInTheCity) {
    EnterGame();
    auto *hospital = Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    EXPECT_EQ(hospital->_troops->selection.Selected(), 225u);
    Tap(hospital->_troops->_selectAllButton);
    EXPECT_EQ(hospital->_troops->selection.Selected(), 0u);
    EXPECT_FALSE(hospital->_healButton->isEnabled());
    TroopsData wounded;
    wounded.AddTroop(1, 1, 5);
    practice::AddWounded(server, wounded); // as after a fight
    time.Advance(1);
    EXPECT_EQ(hospital->_troops->selection.Maximum(), 230u);
    EXPECT_EQ(hospital->_troops->selection.Selected(), 0u) << "the player chooses";
    server.Push("onRefreshBuildingsCapacities", {{"1", 5000}});
    time.Advance(1);
    EXPECT_EQ(hospital->_troops->selection.Selected(), 0u) << "also when the hospital has grown";
    Tap(hospital->_troops->_selectAllButton);

    server.AnswerOnce("city.cityHandler.startHeal", R"({"code":500,"msg":{}})");
    Tap(hospital->_healButton);
    EXPECT_TRUE(hospital->isVisible()) << "with what was chosen";
    Tap(hospital->_healButton);
    EXPECT_FALSE(hospital->isVisible());
    EXPECT_TRUE(GameManager::isHealingTroopsInProgress());
    Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    EXPECT_TRUE(Component::FindFirst<UIBuildingsStatusHelper>()->_troopCountText->text().contains("230 / "))
        << "they lie there until they are healed";
    time.Advance(Game::Jobs.m_HealTroopsTimer->TimeLeft() + 1);
    EXPECT_EQ(InCity(1, 1), 2525);
    EXPECT_EQ(Game::Army.m_UserInjuredTroops.totalTroopsCount, 0);
    practice::AddWounded(server, wounded);
    time.Advance(1);
    Tap(hospital->_healButton);
    EXPECT_TRUE(GameManager::isHealingTroopsInProgress()) << "the next ones, too";
}

TEST_F(TroopWindowsTest, WhoCantPayForAllTheWoundedIsOfferedToHealSome) {
    server.world.events["onRefreshResources"].at("4").at("amount") = 500;
    EnterGame();
    auto *hospital = Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    EXPECT_TRUE(hospital->_healButton->isEnabled());
    EXPECT_GT(hospital->_troops->selection.Selected(), 10u);
}

TEST_F(TroopWindowsTest, WhatIsOfferedStaysAffordableWhileTroopsEat) {
    json::object &food = server.world.events["onRefreshResources"].at("4").as_object();
    food["amount"] = 2000;
    food["production"] = food["productionBonus"] = 0;
    food["upkeep"] = 18000;
    EnterGame();
    const auto *hospital = Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    time.Advance(20);
    EXPECT_TRUE(hospital->_healButton->isEnabled());
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    time.Advance(20);
    EXPECT_TRUE(barracks->_bottomPopup->_order->_trainButton->isEnabled());
}

TEST_F(TroopWindowsTest, HealingAtOnceCostsWhatIsShown) {
    server.world.events["onRefreshBonuses"] = {{std::to_string(Bonuses::TroopHealing), 300}};
    server.world.player["gold"].as_object()["amount"] = 13; // so that the game asks first
    EnterGame();
    auto *hospital = Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    EXPECT_EQ(hospital->_instantHealCostLabel->text(), "5");
    server.world.events["onRefreshBonuses"] = json::object();
    server.Push("onRefreshBonuses", "{}");
    time.Advance(2);
    EXPECT_EQ(hospital->_instantHealCostLabel->text(), "12");
    Tap(hospital->_instantHealButton);
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    TroopsData wounded;
    wounded.AddTroop(1, 1, 5);
    practice::AddWounded(server, wounded); // after the player has seen the price
    time.Advance(1);
    Tap(question->okButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 1u);
    EXPECT_EQ(Game::Army.m_UserInjuredTroops.totalTroopsCount, 5);
}

TEST_F(TroopWindowsTest, HealingIsAskedAgainOnceItCostsMore) {
    server.world.events["onRefreshBonuses"] = {{std::to_string(Bonuses::TroopHealing), 300}};
    server.world.player["gold"].as_object()["amount"] = 5;
    EnterGame();
    Tap(Open<UIWindowHospital>(BuildingsTypes::HOSPITAL)->_instantHealButton);
    const auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question && question->isVisible());
    practice::AddGold(server, 100);
    time.Advance(1);
    EXPECT_TRUE(question->isVisible());
    server.Push("onRefreshBonuses", "{}");
    time.Advance(1);
    EXPECT_FALSE(question->isVisible());
}

TEST_F(TroopWindowsTest, AnUpgradeOfTheBarracksCountsInTheOpenOrder) {
    EnterGame();
    auto *barracks = Open<UIWindowBarracks>(BuildingsTypes::BARRACKS);
    Tap(Tile(*barracks, 1, TroopTypes::INFANTRY));
    const Slider &slider = *barracks->_bottomPopup->_order->_slider->slider;
    const auto before = slider.maximum();
    const int tile = *GameManager::GetBuildingTileId(BuildingsTypes::BARRACKS);
    json::array news;
    news.push_back(json::array{tile, int{BuildingsTypes::BARRACKS}, Game::GetBuilding(tile)->Level + 1});
    server.Push("onRefreshBuildings", ToText(news));
    time.Advance(1);
    EXPECT_GT(slider.maximum(), before);
    EXPECT_EQ(slider.maximum(), UITroopOrder::MaxTrainCapacity());
}

TEST_F(TroopWindowsTest, TheHospitalsBedsAreRedWhenThereAreTooFew) {
    EnterGame();
    server.Push("onRefreshBonuses", "{}");
    Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    const Label &beds = *Component::FindFirst<UIBuildingsStatusHelper>()->_troopCountText;
    for (const int missing : {0, 1}) {
        server.Push("onRefreshBuildingsCapacities", {{"1", Game::Army.m_UserInjuredTroops.totalTroopsCount - missing}});
        time.Advance(1);
        EXPECT_EQ(beds.tone(), missing ? Label::LightMissing : Label::Light) << beds.text().toStdString();
    }
}

TEST_F(TroopWindowsTest, TheFieldHospitalSharesTheWindowButNotTheLevels) {
    EnterGame();
    CityDoors::OpenPanel<UIWindowHospital>(*GameManager::GetBuildingTileId(BuildingsTypes::HOSPITAL),
                                           [](UIWindowHospital &hospital) { hospital.SetAvAHospital(); });
    time.Advance(1);
    const auto *window = Component::FindFirst<UIWindowBuildingDetails>();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->_buildingName->text(), ScriptLocalization::AvaBattlefieldHospital());
    EXPECT_FALSE(window->_buildingsStatusHelper->_upgradeButton->isVisible());
    ScreenManager::Instance()->Hide();
    time.Advance(1);
    Open<UIWindowHospital>(BuildingsTypes::HOSPITAL);
    EXPECT_EQ(window->_buildingName->text(), BuildingsTypes::names(BuildingsTypes::HOSPITAL));
    EXPECT_TRUE(window->_buildingsStatusHelper->_upgradeButton->isVisible());
    EXPECT_TRUE(window->_buildingsStatusHelper->_troopCountText->text().contains("225 / ")) << "those who lie there";
}

TEST_F(TroopWindowsTest, PassesFreePrisoners) {
    server.world.configuration["buildings"]
        .as_object()["3"]
        .as_object()["levels"]
        .as_object()["6"]
        .as_object()["reviveTime"] = 600;
    EnterGame();
    auto *camp = Open<UIWindowPrisonCamp>(BuildingsTypes::PRISON_CAMP);
    EXPECT_EQ(camp->_troops->selection.Selected(), 53u) << "no more at once";
    Tap(camp->_troops->_selectAllButton);
    practice::AddItems(server, "101", 1);
    time.Advance(1);
    EXPECT_EQ(camp->_troops->selection.Selected(), 0u) << "whatever else the player gets";
    Tap(camp->_troops->_selectAllButton);
    const auto imprison = [this](int spearmen) {
        server.Push("onRefreshTroopsImprisoned",
                    {{"troops", {{"1", {{"1", spearmen}, {"2", 25}}}, {"2", {{"1", 12}}}}}});
        time.Advance(1);
    };
    camp->_troops->selection.Change(1, 25); // as with its slider
    imprison(50);
    EXPECT_EQ(camp->_troops->selection.Entries().at(1).selected, 25u) << "chosen instead of others";
    imprison(40);
    Tap(camp->_instantLiberateButton); // more than there are passes for
    EXPECT_TRUE(server.Received("city.cityHandler.startLiberate").empty());
    ScreenManager::Instance()->Hide();
    time.Advance(1);
    Tap(camp->_liberateButton);
    EXPECT_TRUE(GameManager::isLiberatingTroopsInProgress());
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(305), 7);
    EXPECT_EQ(Game::Army.UserImprisonedTroops.totalTroopsCount, 24);
    time.Advance(Game::Jobs.LiberateTroopsTimer->TimeLeft() + 1);
    EXPECT_FALSE(GameManager::isLiberatingTroopsInProgress());
    EXPECT_EQ(InCity(1, 1), 2440);
}

TEST_F(TroopWindowsTest, ChestsOpenForFreeAndWithKeys) {
    EnterGame();
    ScreenManager::Instance()->OpenScreen("Tavern Window");
    time.Advance(1);
    auto *tavern = Component::FindFirst<UIWindowTavern>();
    UITavernChest &secret = *tavern->_secret, &mystery = *tavern->_mystery;
    const auto closeRewards = [&] {
        ASSERT_TRUE(Component::FindFirst<UIWindowRewards>() && Component::FindFirst<UIWindowRewards>()->isVisible());
        ScreenManager::Instance()->Hide();
        time.Advance(1);
    };
    ASSERT_TRUE(secret._openButton->isVisible());
    const auto placeOf = [](const QQuickItem *button) { return QRectF(button->position(), button->size()); };
    EXPECT_FALSE(placeOf(secret._openButton).intersects(placeOf(secret._openButtonKey)))
        << "who taps on after the free chest would use up keys";
    server.AnswerOnce("city.lootCratesHandler.collect", R"({"code":500,"msg":{}})");
    Tap(secret._openButton);
    ASSERT_TRUE(secret._openButton->isVisible()) << "and can be tapped again";
    Tap(secret._openButton);
    closeRewards();
    EXPECT_FALSE(secret._openButton->isVisible());
    EXPECT_EQ(Game::TavernState.Chests[1]->OpenedCount, 2);

    EXPECT_TRUE(secret._openMultipleButton->isVisible());
    EXPECT_FALSE(mystery._openMultipleButton->isVisible()) << "with a single key";
    {
        const Waiting opening(secret._openButtonKey);
        EXPECT_TRUE(secret._openMultipleButton->loading()) << "for the same keys";
    }
    Tap(secret._openMultipleButton);
    tavern->_keysAmount->SetValue(3);
    Tap(tavern->_useKeysButton);
    closeRewards();
    EXPECT_EQ(secret._keysText->text(), "1");
    Tap(mystery._openButtonKey);
    closeRewards();
    EXPECT_EQ(mystery._keysText->text(), "0");

    time.Advance(300);
    EXPECT_TRUE(secret._openButton->isVisible()) << "free again";
}

TEST(TroopChoiceTest, WhatIsTooMuchIsTakenFromTheOthersEvenly) {
    const std::vector<Troop> before = std::exchange(GameManager::troops, {});
    TroopsData troops;
    for (const auto &[tier, type, count] : {std::tuple(1u, 1u, 600), {1u, 3u, 300}, {2u, 1u, 500}}) {
        Troop troop;
        troop.Tier = tier;
        troop.Type = type;
        GameManager::troops.push_back(troop);
        troops.AddTroop(tier, type, count);
    }
    TroopPortion selection;
    const auto selected = [&] {
        std::vector<std::uint32_t> counts;
        for (const auto &entry : selection.Entries()) counts.push_back(entry.selected);
        return counts;
    };
    selection.Load(troops, 1000);
    EXPECT_THAT(selected(), ElementsAre(600, 300, 100));
    selection.Change(2, 500);
    EXPECT_THAT(selected(), ElementsAre(400, 100, 500));
    selection.Load(troops, 100, true);
    selection.Change(0, 95);
    selection.Change(1, 5);
    selection.Change(2, 20);
    EXPECT_THAT(selected(), ElementsAre(80, 0, 20));
    selection.Change(2, 500);
    EXPECT_THAT(selected(), ElementsAre(0, 0, 100)) << "no more than fit";
    selection.Load(troops, 0);
    selection.Change(0, 5);
    EXPECT_THAT(selected(), ElementsAre(0, 0, 0)) << "no room at all";
    GameManager::troops = before;
}

} // namespace
