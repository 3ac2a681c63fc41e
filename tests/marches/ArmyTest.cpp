#include "GameScene.h"
#include "alliances/AllianceMember.h"
#include "ava/AvAGameEvent.h"
#include "ava/AvARequests.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/Embassy.h"
#include "commanders/Commander.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "commanders/UIWindowCommanderPopup.h"
#include "core/ChangeEvents.h"
#include "items/ItemsHandler.h"
#include "items/bag/UIModalGetUseItemNeeded.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "map/CellSubscriptionManager.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/places/UISearchMapPopup.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCommands.h"
#include "marches/MarchCounts.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "marches/garrison/UIModalReinforceStatus.h"
#include "marches/garrison/UIWindowReinforcementsList.h"
#include "marches/own/UIWindowMarchMenu.h"
#include "marches/rallies/UIRallyListItem.h"
#include "marches/rallies/UIWindowRallyDetails.h"
#include "marches/selection/CommanderChoice.h"
#include "marches/selection/MarchPresets.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "marches/trade/UIModalSendResources.h"
#include "messaging/mail/Mailbox.h"
#include "platform/Preferences.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/FightReports.h"
#include "practice/Land.h"
#include "practice/Rallies.h"
#include "practice/Routes.h"
#include "research/PlayerTroops.h"
#include "session/PlayerSnapshot.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"

namespace {

struct ArmyTest : GameScene {
    ArmyTest() {
        EnterGame();
        Game::Commanders.DefenderCommanderId = 0; // no commander is reserved for the defence
    }

    GridPosition Home() const { return Game::m_User->GridPosition(); }

    // Puts an object on the map and selects it.
    template<class Record> void Choose(const char *list, GridPosition place, json::object object) {
        object["x"] = place.x, object["y"] = place.y;
        const int cell = CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place));
        practice::CellOf(server.world, cell)[list] = json::array{object};
        auto record = std::make_shared<Record>();
        record->Read(json::value(object));
        target = WorldTile(place);
        target->cacheResource = std::move(record);
    }
    std::optional<WorldTile> target; // the tile that was tapped last
    template<class Screen> Screen *Shown() {
        time.Advance(1);
        return dynamic_cast<Screen *>(ScreenManager::Instance()->Current);
    }
    QStringList TimesForRally() { // among which its leader can choose
        MilitaryManager::ShowRallyWindow(*target);
        const auto *window = Shown<UIWindowSelectTroops>();
        QStringList offered;
        for (int i = 0; window && i < window->_uiRallyOptionsSelector->_times->count(); ++i)
            if (const auto *button = dynamic_cast<Button *>(window->_uiRallyOptionsSelector->_times->itemAt(i));
                !button->dimmed())
                offered += button->text();
        return offered;
    }
    void StartRally(GridPosition place) { // of five minutes
        Choose<CastleCacheResource>("castles", place, {{"id", 77}, {"name", "Kim"}, {"level", 16}});
        GameManager::IsWarFrenzyOn = false;
        MilitaryManager::ShowRallyWindow(*target);
        auto *window = Shown<UIWindowSelectTroops>();
        ASSERT_TRUE(window);
        ASSERT_TRUE(window->_uiRallyOptionsSelector->isVisible());
        window->_uiRallyOptionsSelector->OnTimeChosen(5);
        window->_uiRallyOptionsSelector->setVisible(false);
        const Subscription refusal =
            UINotification::FailureShown.Subscribe([] { ADD_FAILURE() << "it starts, whatever happens meanwhile"; });
        window->marchButton->Click();
        for (int news = 0; news < 40; ++news) {
            time.Advance(0.05);
            GameManager::OnRefreshCity();
        }
    }
    static int TroopsAtHome() { return Game::UserTroops.Value().totalTroopsCount; }
    static const March::Type *TypeOfMarch() {
        const auto &armies = Game::Marches.Armies;
        return armies.empty() ? nullptr : &armies.front().Type;
    }
};

TEST_F(ArmyTest, AnArmyFightsAMonsterAndComesHomeWithLoot) {
    Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
    const int troops = TroopsAtHome(), stamina = Game::HeroHandler.Stamina.Amount();
    const int loot = Game::m_Items.GetItemsNoOwned(101), free = MarchManager::NrOfAvailableMarchesLeft();
    ASSERT_GT(free, 1);
    server.Schedule("marches", 1e6, [] {}); // keeps the neighbours from hunting
    MapDoors::OpenSearch();
    time.Advance(1);
    MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    Tap(window->marchButton);
    window->marchButton->Click(); // a quick second tap
    time.Advance(2);
    EXPECT_EQ(server.Received("city.cityHandler.startMarch").size(), 1u);
    EXPECT_TRUE(Shown<UISearchMapPopup>()) << "for the next army";

    ASSERT_TRUE(TypeOfMarch());
    EXPECT_EQ(*TypeOfMarch(), March::Type::AttackMonster);
    const int gone = troops - TroopsAtHome();
    EXPECT_GT(gone, 0);
    EXPECT_NEAR(Game::HeroHandler.Stamina.Amount(), stamina - 1000, 10) << "and a little has come back";
    EXPECT_EQ(MarchManager::NrOfAvailableMarchesLeft(), free - 1);
    ASSERT_EQ(MarchManager::Marches().size(), 1u) << "everybody sees it on the map";
    EXPECT_NE(MarchManager::Marches().front()->Place(), QPointF(Home()));

    const int unread = Game::Mail.m_UnreadReports;
    ASSERT_TRUE(PassUntil([] { return TypeOfMarch() && *TypeOfMarch() == March::Type::ReturningAttackMonster; }, 60));
    EXPECT_EQ(Game::Mail.m_UnreadReports, unread + 1) << "they have written home";
    ASSERT_TRUE(PassUntil([] { return !TypeOfMarch(); }, 60));
    EXPECT_LE(TroopsAtHome(), troops);
    EXPECT_GT(TroopsAtHome(), troops - gone);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), loot + 1);
    EXPECT_EQ(MarchManager::NrOfAvailableMarchesLeft(), free);
}

TEST_F(ArmyTest, WhatChangesWhileTheTroopsAreChosenCounts) {
    TroopsData recruits;
    recruits.AddTroop(1, 1, 20000);
    practice::AddTroops(server, recruits);
    server.Push("onRefreshBonuses", {{std::to_string(Bonuses::MarchSize), 100}});
    time.Advance(1);
    const std::uint32_t leader = FindFreeCommander()->CommanderID;
    GameManager::SaveMarchPreset(1, "Everybody", {{"1", {{"1", 20000}}}}, leader);
    Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
    MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    Tap(qobject_cast<Button *>(window->presetsHolder->itemAt(0)));
    practice::AddStamina(server, 990 - Game::HeroHandler.Stamina.Amount());
    time.Advance(1);
    EXPECT_TRUE(window->marchButton->dimmed());
    time.Advance(30);
    EXPECT_FALSE(window->marchButton->dimmed()) << "the stamina has recovered";
    server.Push("onRefreshCommander", {{"id", leader}, {"status", "inMarch"}});
    server.Push("onRefreshBonuses", "{}");
    time.Advance(1);
    Tap(window->marchButton);
    time.Advance(1);
    ASSERT_EQ(server.Received("city.cityHandler.startMarch").size(), 1u);
    const Node sent(server.Received("city.cityHandler.startMarch").back());
    const Commander *other = Game::CommandersHandler.GetCommander(ConvertJson::ToUInt32(sent["useCommander"]));
    EXPECT_NE(other->CommanderID, leader) << "who has left";
    EXPECT_EQ(practice::SizeOf(sent["troops"]), Game::m_Bonuses.GetRealMarchSize(Game::City.m_MarchSize, other));
}

TEST_F(ArmyTest, TheMenuOpensWithoutTheArmyThatCameHomeMeanwhile) {
    const auto tell = [this](int id, int left) {
        server.Push("onRefreshMarch",
                    QString(R"({"id":%1,"type":1,"time_left":%2,"real_time":90,"troops":{"1":{"1":5}}})")
                        .arg(id)
                        .arg(left)
                        .toStdString());
        time.Advance(1);
    };
    tell(1, 90), tell(2, 90);
    ScreenManager::Instance()->OpenScreen("March Menu");
    auto *menu = Shown<UIWindowMarchMenu>();
    ASSERT_TRUE(menu);
    EXPECT_EQ(menu->scrollView->count(), 2);
    menu->scrollView->forceLayout();
    const RowRepeater &actions = *qobject_cast<UIMarchMenuEntry *>(menu->scrollView->itemAtIndex(0))->buttons;
    const auto button = [&](int i) { return qobject_cast<Button *>(actions.itemAt(i)); };
    {
        const Waiting recall(button(0));
        EXPECT_TRUE(button(actions.count() - 1)->loading()) << "nobody hastens an army that is being called back";
    }
    menu->Close();
    tell(1, 0), tell(2, 0);
    ScreenManager::Instance()->OpenScreen("March Menu");
    time.Advance(3);
    EXPECT_EQ(menu->scrollView->count(), 0);
    EXPECT_FALSE(menu->IsShown()) << "there is nothing to show";
}

TEST_F(ArmyTest, TheChosenArmyStaysWhileThePlayerLooksElsewhere) {
    Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0), {{"id", 77}, {"name", "Kim"}, {"level", 10}});
    GameManager::IsWarFrenzyOn = false;
    MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    const QString all = window->selectedUnitsCount->text();
    Tap(window->clearButton);
    const QString none = window->selectedUnitsCount->text();
    ASSERT_NE(none, all);
    for (const std::function<void()> &elsewhere : {+[] { ScreenManager::Instance()->OpenScreen("Modal - Support"); },
                                                   +[] { GameManager::OpenPresetEditor(1); }}) {
        elsewhere();
        ASSERT_NE(Shown<BaseScreen>(), window);
        time.Advance(1);
        ScreenManager::Instance()->Hide();
        time.Advance(1);
        ASSERT_EQ(Shown<UIWindowSelectTroops>(), window);
        EXPECT_EQ(window->selectedUnitsCount->text(), none);
    }
}

TEST_F(ArmyTest, TheChoiceKnowsWhoIsAtHomeAndSparesTheDefender) {
    Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0), {{"id", 77}, {"name", "Kim"}, {"level", 10}});
    const Commander *strongest = FindFreeCommander();
    ASSERT_TRUE(strongest);
    Game::Commanders.DefenderCommanderId = strongest->CommanderID;
    EXPECT_NE(FindFreeCommander(), strongest);
    MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    TroopsData left;
    left.AddTroop(1, 1, 7);
    Game::UserTroops.Set(left); // the others went with a rally
    EXPECT_TRUE(window->selectedUnitsCount->text().startsWith("7 / "))
        << window->selectedUnitsCount->text().toStdString();
}

TEST_F(ArmyTest, TheStrongestStaysAtHomeIfAllGatherAlike) {
    Game::Commanders.CommanderEquipmentItems.clear();
    for (Commander &commander : Game::CommandersHandler.commanders) {
        commander.playerData.SkillsCurrentLevel.clear();
        for (CommanderTalent &talent : commander.staticData.Talents) talent.CurrentLevel = 0;
    }
    Game::CommandersHandler.GetCommander(1)->playerData.Level = 25;
    EXPECT_NE(FindCommanderByGatheringBonuses(ResourcesTypes::FOOD), FindFreeCommander());
}

TEST_F(ArmyTest, OfEqualCommandersTheBestFighterLeads) {
    for (Commander &commander : Game::CommandersHandler.commanders) {
        commander.playerData.Level = 40;
        commander.playerData.SkillsCurrentLevel.clear();
    }
    Commander &fighter = *Game::CommandersHandler.GetCommander(6);
    ASSERT_NE(FindFreeCommander(), &fighter);
    constexpr int attack = 2;
    fighter.playerData.SkillsCurrentLevel[attack] = 5;
    EXPECT_EQ(FindFreeCommander(), &fighter);
}

TEST_F(ArmyTest, WhoLeadsWhileTheStrongestIsAwayLeavesTheNextFightToHer) {
    const QString fighter = FindFreeCommander()->Name();
    auto &status = Game::CommandersHandler.GetCommander(FindFreeCommander()->CommanderID)->playerData.CommanderStatus;
    for (const bool isHome : {true, false, true}) {
        status = isHome ? Commander::Status::Resting : Commander::Status::InMarch;
        Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
        GameManager::OpenWindowSelectTroops({.Target = target});
        auto *window = Shown<UIWindowSelectTroops>();
        ASSERT_TRUE(window);
        EXPECT_EQ(window->selectedCommandersNameLabel->text() == fighter, isHome);
        window->Close();
        time.Advance(1);
    }
}

TEST_F(ArmyTest, WhomThePlayerChoosesForAFightLeadsOnlyTheNextFights) {
    const Commander &strongest = *FindFreeCommander();
    const Commander &other = *std::ranges::find_if(Game::CommandersHandler.commanders,
                                                   [&](const Commander &c) { return IsFree(c) && &c != &strongest; });
    const auto proposed = [this](March::Type type, const Commander *choice = nullptr) {
        if (type == March::Type::Reinforce)
            Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0),
                                        {{"id", 77}, {"level", 10}, {"allianceId", Game::m_User->AllianceId}});
        else
            Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
        GameManager::OpenWindowSelectTroops({.Type = type, .Target = target});
        const auto *window = Shown<UIWindowSelectTroops>();
        const QString leader = window ? window->selectedCommandersNameLabel->text() : QString();
        if (window && choice) {
            window->commanderButton->Click();
            Shown<UIWindowCommanderPopup>()->onItemSelected(choice->CommanderID);
        }
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        return leader;
    };
    proposed(March::Type::Reinforce, &other);
    EXPECT_EQ(proposed(March::Type::AttackMonster, &other), strongest.Name());
    EXPECT_EQ(proposed(March::Type::AttackMonster), other.Name());
    GameManager::PlayerChanged();
    EXPECT_EQ(proposed(March::Type::AttackMonster), strongest.Name());
}

TEST_F(ArmyTest, APresetThatIsRefusedCanBeSavedAgain) {
    const TroopsData home = Game::UserTroops.Value();
    Game::Marches.MarchPresetsList.clear();
    GameManager::OpenPresetEditor(1);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    window->inputField->setText("Riders");
    server.AnswerOnce("city.presetsHandler.save", R"({"code":500,"msg":"Not now"})");
    Tap(window->savePresetButton);
    ASSERT_EQ(Shown<UIWindowSelectTroops>(), window);
    EXPECT_EQ(window->inputField->text(), "Riders");
    Tap(window->savePresetButton);
    EXPECT_FALSE(Shown<UIWindowSelectTroops>());
    ASSERT_EQ(Game::Marches.MarchPresetsList.size(), 1u);
    EXPECT_EQ(Game::Marches.MarchPresetsList.front().PresetName, "Riders");

    const int saved = Game::Marches.MarchPresetsList.front().Troops.totalTroopsCount;
    Game::UserTroops.Set({}); // they are out, but still belong to the preset
    GameManager::OpenPresetEditor(1);
    EXPECT_TRUE(Shown<UIWindowSelectTroops>()->selectedUnitsCount->text().startsWith(Utils::FormatNumber(saved)));
    Game::UserTroops.Set(home);
    ScreenManager::Instance()->Hide();
    time.Advance(1);

    GameManager::OpenPresetEditor(2);
    window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    window->inputField->setText(" ");
    Tap(window->savePresetButton);
    ASSERT_EQ(Game::Marches.MarchPresetsList.size(), 2u);
    EXPECT_FALSE(Game::Marches.MarchPresetsList.back().PresetName.trimmed().isEmpty()) << "nobody would find it again";
    practice::AddItems(server, "284", 1);
    time.Advance(1);
    GameManager::AskToResetMarchPreset(2);
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    EXPECT_EQ(Game::Marches.MarchPresetsList.size(), 1u) << "or the next tap would use up another item";
}

TEST_F(ArmyTest, APresetThatWasSavedAnewIsChosenAnew) {
    Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
    MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    EXPECT_EQ(window->presetsHolder->count(), 10) << "most of them still locked";
    for (const auto &[troops, leader] : {std::pair(30, 1u), {7, 0u}}) { // as from the editor in front; 0: any leader
        GameManager::SaveMarchPreset(1, "Riders", {{"1", {{"1", troops}}}}, leader);
        time.Advance(1);
        Tap(qobject_cast<Button *>(window->presetsHolder->itemAt(0)));
        EXPECT_TRUE(window->selectedUnitsCount->text().startsWith(QString("%1 / ").arg(troops))) << troops;
    }
}

TEST_F(ArmyTest, AnAllysEmbassyHasTheRoomOfItsLevelUnlessTheServersSayOtherwise) {
    const std::uint32_t usual = EmbassyBuildingDetails().AtLevel(5).TroopCapacity;
    ASSERT_GT(usual, 0u);
    for (const auto &[details, room] : {std::pair(R"("level":5)", usual),
                                        {R"("level":5,"troopCapacity":70)", 70u},
                                        {R"("troopCapacity":60)", 60u}}) { // a wonder
        server.AnswerOnce("city.cityHandler.getTargetEmbassy",
                          QString(R"({"code":200,"msg":{%1}})").arg(details).toStdString());
        MarchDoors::Reinforce(Home() + QPoint(6, 0), "Kim");
        auto *modal = Shown<UIModalReinforceStatus>();
        ASSERT_TRUE(modal);
        EXPECT_EQ(modal->_ally->text(), "Kim");
        Tap(modal->_reinforce);
        auto *window = Shown<UIWindowSelectTroops>();
        ASSERT_TRUE(window) << room;
        EXPECT_EQ(window->selectedUnitsCount->text().section(' ', 2).remove(',').toUInt(), room);
        window->Close();
        time.Advance(1);
    }
}

TEST_F(ArmyTest, WhereNoTaxIsTakenNobodySendsMoreThanTheMarketplaceHolds) {
    Game::SuperKingdom.DisplayKingdomID = Game::m_User->DisplayKingdomId();
    Game::City.m_MarketplaceCapacity = 100;
    Game::City.m_MarketplaceTax = 20;
    AllianceMember ally;
    ally.RealK = Game::m_User->KingdomId + 1;
    MarchDoors::SendResources(ally);
    EXPECT_FALSE(Shown<UIModalSendResources>()) << "traders don't go to another kingdom";
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
    ally.RealK = Game::m_User->KingdomId;
    MarchDoors::SendResources(ally);
    auto *modal = Shown<UIModalSendResources>();
    ASSERT_TRUE(modal);
    auto *wood = qobject_cast<UIComponentResourceSlider *>(modal->_resourceSliders->itemAt(0));
    ASSERT_TRUE(wood);
    wood->_slider->SetValue(1'000'000);
    EXPECT_EQ(wood->_slider->Value(), 100);

    const int type = ResourcesTypes::OrderedResources[0];
    practice::AddResource(server, std::to_string(type), 40 - static_cast<std::int64_t>(Game::ResourceAmount(type)));
    time.Advance(1);
    EXPECT_EQ(wood->_slider->Value(), 40) << "the rest was spent meanwhile";
    Game::City.m_MarketplaceCapacity = 30;
    GameManager::OnRefreshCity();
    EXPECT_EQ(wood->_slider->Value(), 30);

    Game::SuperKingdom.DisplayKingdomID = 0;
    GameManager::OnRefreshCity();
    for (const int amount : {2, 1}) {
        wood->_slider->SetValue(amount);
        EXPECT_EQ(modal->_actionButton->dimmed(), amount == 1) << "the tax takes one";
    }
    wood->_slider->SetValue(2);
    Tap(modal->_actionButton);
    EXPECT_THAT(Sent("city.cityHandler.startMarch"),
                testing::StartsWith(R"({"resources":{")" + std::to_string(type) + R"(":2},)"));
}

TEST_F(ArmyTest, NobodyPaysToCallBackWhoHasArrived) {
    Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
    MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, *target);
    Tap(Shown<UIWindowSelectTroops>()->marchButton);
    time.Advance(0.8);
    ASSERT_FALSE(Game::Marches.Armies.empty());
    const auto ask = [] { MilitaryManager::HandleMarchRecallModal(Game::Marches.Armies.front(), false); };
    const auto report = [this](March::Type type) {
        server.Push("onRefreshMarch", QString(R"({"id":%1,"type":%2,"time_left":20,"real_time":30})")
                                          .arg(Game::Marches.Armies.front().Id)
                                          .arg(static_cast<int>(type))
                                          .toStdString());
        time.Advance(1);
    };
    MarchingArmy gatherers = Game::Marches.Armies.front();
    gatherers.Type = March::Type::Gather;
    for (const bool areInDanger : {false, true}) {
        if (areInDanger)
            server.Push("onRefreshIncomingMarch",
                        {{"id", 1}, {"type", 3}, {"targetCoordinates", practice::PlaceToJson(gatherers.Way.To())}});
        time.Advance(0.3);
        MilitaryManager::HandleMarchRecallModal(gatherers, false);
        EXPECT_EQ(Shown<UIWindowGeneralPopup>()->content->text().contains("for free"), !areInDanger);
        ScreenManager::Instance()->HideAll();
    }
    report(March::Type::AttackMonster);
    ask();
    report(March::Type::AttackMonster);
    EXPECT_TRUE(Shown<UIWindowGeneralPopup>());
    report(March::Type::ReturningAttackMonster);
    EXPECT_FALSE(Shown<UIWindowGeneralPopup>()) << "it has already turned back";
    report(March::Type::AttackMonster);
    ask();
    const auto *question = Shown<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    EXPECT_TRUE(PassUntil([question] { return !question->IsShown(); }));

    GameManager::StartMarchRecall(*Game::m_Items.FindItem("marchRecall"), 5, false, true);
    time.Advance(1);
    EXPECT_EQ(Sent("city.cityHandler.useItem"), R"({"id":"153","marchId":5,"isAllianceMarch":true})")
        << "nobody pays gold for an item that is there";
}

TEST_F(ArmyTest, OnlyAlliesGetResources) {
    GameManager::OpenKingdomView();
    time.Advance(2);
    AllianceMember ally;
    ally.Read(server.world.alliance["members"].at(1));
    const auto settle = [&](int player, int alliance) {
        json::object city = practice::ObjectAt(server, "castles", ally.Coordinates)->as_object();
        city["id"] = player, city["allianceId"] = alliance;
        server.Push("onRefreshTile", {{"castle", city}});
    };
    const int own = Game::m_User->AllianceId;
    const std::pair<const char *, std::function<void()>> changes[] = {
        {"the ally has joined another alliance", [&] { settle(ally.UserId, own + 1); }},
        {"another ally lives there now", [&] { settle(ally.UserId + 1, own); }},
        {"the player has left",
         [&] {
             Game::m_User->AllianceId = 0;
             GameManager::OnRefreshUser();
         }},
        {"the ally has moved away", [&] { practice::ClearTile(server, "castles", ally.Coordinates); }}};
    for (const auto &[name, change] : changes) {
        SCOPED_TRACE(name);
        settle(ally.UserId, own);
        Game::m_User->AllianceId = own;
        time.Advance(1);
        MarchDoors::SendResources(ally);
        const auto *modal = Shown<UIModalSendResources>();
        ASSERT_TRUE(modal);
        change();
        time.Advance(1);
        EXPECT_FALSE(modal->IsShown());
        EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
        time.Advance(10);
    }
}

TEST_F(ArmyTest, NobodyLeavesWhomThePlayerHasNotAgreedTo) {
    Choose<MonsterCacheResource>("monsters", Home() + QPoint(10, 0), {{"level", 3}, {"type", 1}});
    MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    const std::uint32_t defender = FindFreeCommander()->CommanderID;
    Game::Commanders.DefenderCommanderId = defender;
    Tap(window->marchButton);
    auto *question = Shown<UIWindowGeneralPopup>();
    ASSERT_TRUE(question) << "who shall defend the city?";
    server.Push("onRefreshCommander", {{"id", defender}, {"status", "captured"}});
    time.Advance(1);
    Tap(question->okButton);
    EXPECT_EQ(Shown<UIWindowSelectTroops>(), window) << "somebody else would lead them now";
    EXPECT_TRUE(server.Received("city.cityHandler.startMarch").empty());
    Tap(window->marchButton);
    EXPECT_EQ(server.Received("city.cityHandler.startMarch").size(), 1u);
}

TEST_F(ArmyTest, NobodySendsHomeWhoHasLeftMeanwhile) {
    const json::object ally{{"id", 4712}, {"name", "Bertram"}};
    server.Push("onUpdateReinforcementsReceived",
                ToText(json::array{{{"player", ally}, {"troopsCount", 500}, {"troops", {{"1", {{"1", 500}}}}}}}));
    time.Advance(1);
    UIWindowReinforcementsList::Open({});
    const auto *list = Shown<UIWindowReinforcementsList>();
    ASSERT_TRUE(list);
    const auto *row = qobject_cast<UIExpandableTroopsItem *>(list->_rows->itemAt(0));
    ASSERT_TRUE(row);
    row->_sendHomeButton->Click();
    const auto *question = Shown<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    server.Push("onUpdateReinforcementsReceived", ToText(json::array{{{"player", ally}, {"released", true}}}));
    time.Advance(1);
    EXPECT_FALSE(question->IsShown());
}

TEST_F(ArmyTest, AWondersListFollowsThePlayersOwnArmy) {
    practice::SendArmy(server, March::Type::Reinforce, Home(), Home() + QPoint(6, 0), 500, practice::Army());
    time.Advance(1);
    const MarchingArmy own = Game::Marches.Armies.front();
    const json::object march{{"id", own.Id},
                             {"type", static_cast<int>(own.Type)},
                             {"target", "wonder"},
                             {"targetOwnType", 20},
                             {"time_left", own.TimeLeft()}};
    const json::value marches{{"incomingMarches", json::array{march}}};
    const std::function<void()> news[] = {[&] { GameManager::LoadDataFromPlayer(MakeJson(marches)); },
                                          [&] { Game::WonderDetails.Read(Node(marches)); },
                                          [&] { server.Push("onRefreshIncomingMarch", march); },
                                          [&] { // before the player's own news of it
                                              Game::Marches.Armies.clear();
                                              server.Push("onRefreshIncomingMarch", march);
                                              time.Advance(0.1);
                                          }};
    const auto send = [&](March::Type type, int seconds) {
        server.Push("onRefreshMarch", {{"id", own.Id}, {"type", static_cast<int>(type)}, {"time_left", seconds}});
        time.Advance(1);
    };
    const Garrison wonder{1, 20};
    int left = 200;
    for (const auto &hear : news) {
        GameManager::WonderIncomingMarches.clear();
        hear();
        send(own.Type, left -= 30);
        ASSERT_EQ(wonder.IncomingMarches().size(), 1u);
        EXPECT_NEAR(wonder.IncomingMarches().front().TimeLeft(), left - 1, 2) << "after a speed-up";
    }
    send(March::Type::ReturningReinforce, 50);
    EXPECT_TRUE(wonder.IncomingMarches().empty());
}

TEST_F(ArmyTest, WhoGathersStaysUntilCalledHome) {
    Choose<GatherPointCacheResource>("resources", Home() + QPoint(6, 0),
                                     {{"type", 1}, {"level", 2}, {"quantity", 9000}});
    ScreenManager::Instance()->OpenScreen("March Menu"); // one of the screens that lead to the selection
    time.Advance(1);
    GameManager::ShowSelectMarchTroopsWindowUIButton(March::Type::Gather, *target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    Tap(window->marchButton);
    EXPECT_TRUE(PassUntil([] { return !ScreenManager::Instance()->Current; }, 3)) << "the player sees them march";
    ASSERT_TRUE(PassUntil([] { return !Game::Marches.Gatherings.empty(); }, 60));
    EXPECT_EQ(Game::Marches.Gatherings.front().TotalAmount, 9000) << "they carry all of it";
    EXPECT_EQ(MarchManager::NrOfActiveMarches(), 1);
    time.Advance(20);
    GameManager::StartGatheringRecall(Game::Marches.Gatherings.front().Id);
    time.Advance(1);
    EXPECT_TRUE(Game::Marches.Gatherings.empty());
    ASSERT_TRUE(TypeOfMarch());
    EXPECT_EQ(*TypeOfMarch(), March::Type::Return);
    ASSERT_TRUE(PassUntil([] { return Game::Marches.Armies.empty(); }, 60));
    const json::array &mail = server.world.mail["threads"].as_array();
    const auto group = std::ranges::find_if(
        mail, [](const json::value &thread) { return ConvertJson::ToUtf8(Node(thread)["itemId"]) == "Gather"; });
    ASSERT_NE(group, mail.end());
    const Node newest = Node(*group)["details"].At(0)["details"];
    EXPECT_GT(ConvertJson::ToInt32(newest["resources"]["1"]), 0) << "the report tells what they brought";
    EXPECT_EQ(ConvertJson::ToInt32(newest["fromTile"]["resourceLevel"]), 2);
}

TEST_F(ArmyTest, TheNextArmyWaitsUntilTheLastHasLeft) {
    Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0), {{"id", 77}, {"name", "Kim"}, {"level", 10}});
    const auto choose = [this] {
        MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
        return Shown<UIWindowSelectTroops>();
    };
    GameManager::IsWarFrenzyOn = false;
    Game::ActiveBoosts.clear();
    server.connector.delay = 5;
    Tap(choose()->marchButton);
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    const UIWindowSelectTroops *next = choose();
    ASSERT_TRUE(next);
    EXPECT_TRUE(next->marchButton->loading()) << "the same commander would be refused";
    const QString leader = next->selectedCommandersNameLabel->text(), size = next->selectedUnitsCount->text();
    time.Advance(5);
    EXPECT_FALSE(next->marchButton->loading());
    EXPECT_NE(next->selectedCommandersNameLabel->text(), leader);
    EXPECT_EQ(next->selectedUnitsCount->text(), size) << "others are still at home";
}

// Gold weighs a thousand times as much as anything else.
TEST_F(ArmyTest, WhoeverRobsGoldMinersSeesHowMuchGoldTheArmyCarries) {
    const auto load = [this](int resource) {
        Choose<GatheringCacheResource>("gatherings", Home() + QPoint(resource, 0),
                                       {{"resourceType", resource}, {"resourceLevel", 2}, {"userId", 77}});
        MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
        auto *window = Shown<UIWindowSelectTroops>();
        const QString text = window ? window->selectedTroopLoad->text() : QString();
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        return text.section(": ", 1).remove(',').toLongLong();
    };
    const auto wood = load(ResourcesTypes::WOOD);
    ASSERT_GT(wood, 1000);
    EXPECT_EQ(load(ResourcesTypes::GOLDKVK), wood / 1000);
}

TEST_F(ArmyTest, ARefusedAttackCostsNoShield) {
    Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0), {{"id", 77}, {"name", "Kim"}, {"level", 10}});
    GameManager::IsWarFrenzyOn = false;
    Game::ActiveBoosts.clear();
    Game::AddActiveBoost(Booster(900, 0, Booster::peaceShield, false));
    const auto attack = [this] {
        MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
        if (auto *window = Shown<UIWindowSelectTroops>()) Tap(window->marchButton);
        return Shown<UIWindowGeneralPopup>();
    };
    auto *question = attack();
    ASSERT_TRUE(question) << "the shield would end";
    Tap(question->cancelButton);
    EXPECT_EQ(server.Received("city.cityHandler.startMarch").size(), 0u);
    Tap(Shown<UIWindowSelectTroops>()->marchButton);
    ASSERT_TRUE(Shown<UIWindowGeneralPopup>());
    ScreenManager::Instance()->Hide();               // closed without an answer,
    Tap(Shown<UIWindowSelectTroops>()->marchButton); // the question comes again
    server.AnswerOnce("city.cityHandler.startMarch", R"({"code":500,"msg":"Something else"})");
    UINotification::StopShowingNotifications();
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
    EXPECT_EQ(Game::ActiveBoosts.size(), 1u);
    EXPECT_TRUE(Shown<UIWindowSelectTroops>()) << "with the army as it was chosen";
    question = attack();
    ASSERT_TRUE(question);
    Tap(question->okButton);
    EXPECT_EQ(Game::ActiveBoosts.size(), 0u);

    for (const March::Type type : {March::Type::Scout, March::Type::Reinforce, March::Type::RallyJoin}) {
        Game::AddActiveBoost(Booster(900, 0, Booster::peaceShield, false));
        server.AnswerOnce("city.cityHandler.startMarch", R"({"code":200,"msg":{}})");
        March::Plan plan;
        plan.Type = type;
        StartRoutine(type == March::Type::Scout ? GameManager::StartScout(target->Coordinates)
                                                : GameManager::StartMarch(plan));
        time.Advance(1);
        EXPECT_EQ(Game::ActiveBoosts.size(), 0u) << March::NameOf(type) << " ends it, too";
    }
}

TEST_F(ArmyTest, ARallyGathersAlliesAndEndsWhenItIsCalledOff) {
    const int troops = TroopsAtHome();
    StartRally(Home() + QPoint(8, 0));
    const auto own = static_cast<std::uint64_t>(Game::m_User->Id);
    ASSERT_TRUE(Game::GetRally(own));
    const auto called = Game::GetRally(own)->GetTroopsRallied();
    time.Advance(17);
    ASSERT_EQ(Game::GetRally(own)->Members.size(), 1u);
    const RallyMember &coming = Game::GetRally(own)->Members.begin()->second;
    ASSERT_TRUE(coming.March);
    EXPECT_TRUE(practice::SpeedUpMarch(server, static_cast<int>(coming.March->Id), 0.5));
    time.Advance(16);
    EXPECT_GT(Game::GetRally(own)->GetTroopsRallied(), called) << "earlier than by itself";
    EXPECT_TRUE(Game::GetRally(own)->CountsAsMarch);
    EXPECT_EQ(Game::GetRallyTargetName(Game::GetRally(own)->Target), "Kim");
    time.Advance(60);
    ASSERT_EQ(Game::GetRally(own)->Members.size(), 1u);
    MarchDoors::OpenRally(own);
    const auto *details = Shown<UIWindowRallyDetails>();
    ASSERT_TRUE(details);
    const auto *ally = qobject_cast<UIExpandableTroopsItem *>(details->_members->itemAt(0));
    ASSERT_TRUE(ally);
    const ProgressBar *army = details->_rallyDetailsHeader->_army;
    const qreal withAlly = army->fillAmount();
    Tap(ally->_toggleButton);
    Tap(ally->_sendHomeButton);
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    EXPECT_TRUE(Game::GetRally(own)->Members.empty()) << "the leader sends allies home";
    EXPECT_LT(army->fillAmount(), withAlly);
    EXPECT_EQ(Game::GetRally(own)->GetTroopsRallied(), called);
    const std::shared_ptr<QueueTimer> row = Game::Marches.m_StartRallyTimers.front();
    GameManager::CancelRally();
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    time.Advance(1);
    EXPECT_FALSE(Game::GetRally(own));
    EXPECT_TRUE(Game::Marches.m_StartRallyTimers.empty());
    EXPECT_LE(row->TimeLeft(), 0) << "gone from the running jobs, too";
    EXPECT_EQ(TroopsAtHome(), troops);
}

TEST_F(ArmyTest, ARallyOnAFortBeginsWithRoomForAllies) {
    const auto hall = static_cast<std::size_t>(*GameManager::GetBuildingTileId(BuildingsTypes::HALL_OF_WAR));
    Game::City.m_Buildings[hall]->Level = 1; // smaller than an army
    Choose<MonsterFortCacheResource>("forts", Home() + QPoint(8, 0), {{"level", 1}, {"type", 1}});
    MilitaryManager::ShowRallyFortWindow(*target);
    EXPECT_EQ(Shown<UIWindowSelectTroops>()->selectedUnitsCount->text(), "1,500 / 3,100");
}

TEST_F(ArmyTest, TheAlliancesResearchMakesItsRalliesLargerAndFaster) {
    int capacity = 0;
    for (const int level : {0, 2}) {
        server.world.player["allianceBonuses"].as_object()["61"] = 2000 * level;
        server.world.player["allianceBonuses"].as_object()["60"] = 5 * level;
        StartRally(Home() + QPoint(8, 0));
        const Rally *rally = Game::GetRally(static_cast<std::uint64_t>(Game::m_User->Id));
        ASSERT_TRUE(rally);
        if (level) EXPECT_EQ(rally->TroopCapacity, capacity + 4000);
        EXPECT_NEAR(Game::Marches.m_StartRallyTimers.front()->TimeLeft(), 298 - 5 * level, 2);
        capacity = static_cast<int>(rally->TroopCapacity);
        GameManager::CancelRally();
        Tap(Shown<UIWindowGeneralPopup>()->okButton);
        time.Advance(1);
    }
}

TEST_F(ArmyTest, TheOwnRallyIsCountedDownUntilItIsThere) {
    StartRally(Home() + QPoint(60, 0));
    ASSERT_EQ(Game::Marches.m_StartRallyTimers.size(), 1u);
    EXPECT_NEAR(Game::Marches.m_StartRallyTimers.front()->TimeLeft(), 299, 3);
    practice::MoveCity(server, json::value(practice::PlaceToJson(Home() + QPoint(0, 20))));
    time.Advance(1);
    EXPECT_EQ(Game::Marches.OffensiveRallies.begin()->second.Owner.Coordinates, Home()) << "it leaves from there";
    ASSERT_TRUE(PassUntil([] { return TypeOfMarch(); }, 300));
    EXPECT_EQ(*TypeOfMarch(), March::Type::Rally);
    server.Drop();
    time.Advance(5);
    ASSERT_TRUE(PassUntil([] { return TypeOfMarch(); })) << "also after a lost connection";
    EXPECT_EQ(*TypeOfMarch(), March::Type::Rally);
    MarchDoors::OpenMarches();
    auto *menu = Shown<UIWindowMarchMenu>();
    ASSERT_TRUE(menu);
    EXPECT_EQ(menu->scrollView->RowCount(), 1) << "one army";
    ASSERT_TRUE(PassUntil([] { return TypeOfMarch() && *TypeOfMarch() == March::Type::ReturningAttack; }, 60));
}

TEST_F(ArmyTest, NobodyMarchesToARallyThatWasCalledOffMeanwhile) {
    practice::StartAllysRally(server);
    time.Advance(1);
    ASSERT_EQ(Game::Marches.OffensiveRallies.size(), 1u);
    const Rally rally = Game::Marches.OffensiveRallies.begin()->second;
    Game::AddActiveBoost(Booster(3600, 0, Booster::peaceShield, false));
    GameManager::JoinRally(rally);
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    Tap(window->marchButton);
    auto *question = Shown<UIWindowGeneralPopup>();
    ASSERT_TRUE(question) << "the shield would end";
    server.Push("onRefreshRally", QString(R"({"cancelled":true,"owner":{"id":%1}})").arg(rally.ID).toStdString());
    time.Advance(0.1);
    Tap(question->okButton); // it is just closing
    EXPECT_FALSE(ScreenManager::Instance()->Current);
    EXPECT_TRUE(server.Received("city.cityHandler.startMarch").empty());
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Window - Select Troops"));
}

TEST_F(ArmyTest, ARallyThatLeavesWhileTheTroopsAreChosenLeavesWithoutThem) {
    practice::StartAllysRally(server);
    time.Advance(1);
    GameManager::JoinRally(Game::Marches.OffensiveRallies.begin()->second);
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    ASSERT_TRUE(PassUntil([window] { return !window->IsShown(); }, 310));
    EXPECT_TRUE(Game::Marches.OffensiveRallies.begin()->second.IsMarching());
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
    EXPECT_TRUE(server.Received("city.cityHandler.startMarch").empty());
}

TEST_F(ArmyTest, WhileTheTroopsAreChosenAlliesFillTheRally) {
    practice::StartAllysRally(server);
    time.Advance(1);
    const Rally rally = Game::Marches.OffensiveRallies.begin()->second;
    GameManager::JoinRally(rally);
    auto *question = Shown<UIWindowGeneralPopupToggle>();
    ASSERT_TRUE(question);
    question->_toggle->setIsOn(true); // "don't show this again"
    Tap(question->okButton);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    const auto leaveRoomFor = [&](std::uint32_t troops) {
        server.Push("onRefreshRally", {{"owner", {{"id", rally.ID}, {"allianceId", rally.Owner.AllianceId}}},
                                       {"troopsRallied", rally.TroopCapacity - troops}});
        time.Advance(1);
    };
    leaveRoomFor(70);
    EXPECT_EQ(window->selectedUnitsCount->text(), "70 / 70");
    leaveRoomFor(0);
    EXPECT_FALSE(window->IsShown());
    leaveRoomFor(70);
    GameManager::JoinRally(rally);
    time.Advance(1);
    EXPECT_TRUE(Shown<UIWindowSelectTroops>());
}

TEST_F(ArmyTest, AnAllyWhoIsFasterLeadsTheRally) {
    const json::object &enemy = practice::Enemy(server);
    Choose<CastleCacheResource>("castles", Home() + QPoint(8, 0), {{"id", enemy.at("id")}, {"level", 16}});
    MilitaryManager::ShowRallyWindow(*target);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    practice::StartAllysRally(server);
    time.Advance(1);
    EXPECT_FALSE(window->IsShown());
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());
    MilitaryManager::ShowRallyWindow(*target);
    time.Advance(1);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Rally Details")) << "to join in";
}

TEST_F(ArmyTest, NobodyMovesToAnotherKingdomByOneTap) {
    Game::m_LimitJumpersResources = 4'000'000'000;
    const int kingdoms[] = {Game::m_User->KingdomId, Game::m_User->KingdomId + 1};
    for (const int kingdom : kingdoms) {
        Game::m_Items.RefreshOwnedItem(154, 1); // a Beginner Teleport
        const std::size_t before = server.Received("city.cityHandler.useItem").size();
        MilitaryManager::StartTeleport(Game::m_Kingdoms.GetGridPositionFromRealKingdom({102, 300}, kingdom));
        auto *question = Shown<UIWindowGeneralPopup>();
        EXPECT_EQ(question != nullptr, kingdom != kingdoms[0]);
        if (question) {
            EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), before);
            Tap(question->okButton);
        }
        EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), before + 1);
    }

    Game::m_LimitJumpersResources = 0;
    Game::m_Items.RefreshOwnedItem(154, 1);
    Game::m_Items.RefreshOwnedItem(155, 1); // an Advanced Teleport, which alone leads to a battlefield
    MilitaryManager::StartTeleport(Game::m_Kingdoms.GetGridPositionFromRealKingdom({250, 450}, 600));
    EXPECT_FALSE(Shown<UIWindowGeneralPopup>()) << "only a Beginner Teleport leaves resources behind";
}

TEST_F(ArmyTest, AVisitorIsAskedBeforeATeleportHomeThatIsSoonFree) {
    const int home = Game::m_User->KingdomId + 1;
    Game::m_Items.RefreshOwnedItem(154, 0);
    Game::m_Items.RefreshOwnedItem(155, 1);
    for (const int minutes : {40, 300}) {
        server.Push("onRefreshKingdomPass",
                    json::object{{"fromKingdomId", home}, {"expireAt", practice::ServerTime(minutes * 60)}});
        time.Advance(1);
        MilitaryManager::StartTeleport(Game::m_Kingdoms.GetGridPositionFromRealKingdom({102, 300}, home));
        auto *question = Shown<UIWindowGeneralPopup>();
        EXPECT_EQ(question != nullptr, minutes == 40);
        EXPECT_EQ(server.Received("city.cityHandler.useItem").empty(), minutes == 40);
        if (question) question->Close();
    }
}

TEST_F(ArmyTest, AFighterIsAskedBeforeATeleportEndsTheBattle) {
    const GridPosition home = Home();
    practice::BeginBattleStage(server, "battle");
    time.Advance(1);
    Ask(nullptr, RequestManager::EnterBattlefield());
    time.Advance(3);
    ASSERT_TRUE(Game::m_User->IsInAvABattlefield());
    Game::m_Items.RefreshOwnedItem(155, 1);
    MilitaryManager::StartTeleport(home);
    auto *question = Shown<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    EXPECT_EQ(question->header->text(), Localization::Text("AvaEventLeaveBattlefieldConfirmationTitle"));
    EXPECT_TRUE(server.Received("city.cityHandler.useItem").empty());
    Tap(question->okButton);
    time.Advance(3);
    EXPECT_EQ(Home(), home);
    EXPECT_TRUE(Game::AvAEvent->UserHasLeftBattlefield);
}

TEST_F(ArmyTest, NobodyBuysATeleportWhoHasGotOneMeanwhile) {
    for (const int teleport : {154, 155}) Game::m_Items.RefreshOwnedItem(teleport, 0);
    const GridPosition place = Game::m_Kingdoms.GetGridPositionFromRealKingdom({102, 300}, Game::m_User->KingdomId);
    const auto getTeleport = [this] { // another kind than the one for sale
        practice::AddItems(server, "154", 1);
        time.Advance(1);
    };
    MilitaryManager::StartTeleport(place);
    const auto *offer = Shown<UIModalGetUseItemNeeded>();
    ASSERT_TRUE(offer);
    getTeleport();
    EXPECT_FALSE(offer->IsShown());

    practice::AddItems(server, "154", -1);
    GameManager::m_PlayerIncomingMarches.emplace_back().Type = March::Type::Attack;
    time.Advance(1);
    MilitaryManager::StartTeleport(place);
    getTeleport();
    Tap(Shown<UIWindowGeneralPopup>()->okButton);
    EXPECT_THAT(Sent("city.cityHandler.useItem"), testing::StartsWith(R"({"id":"154","destination":)"));
    EXPECT_THAT(Sent("city.cityHandler.useItem"), testing::Not(testing::HasSubstr("spendGold")));
}

TEST_F(ArmyTest, ARallyStartsBeforeTheBattleEnds) {
    practice::BeginBattleStage(server, "battle"); // half an hour
    time.Advance(1);
    Ask(nullptr, RequestManager::EnterBattlefield());
    time.Advance(3);
    Choose<CastleCacheResource>("castles", Home() + QPoint(10, 0), {{"id", 77}, {"name", "Kim"}, {"level", 16}});
    EXPECT_EQ(TimesForRally(), QStringList({"5 min", "15 min"}));
    EXPECT_TRUE(March::IsAllowed(March::Type::RallyStart, *target));
    time.Advance(26 * 60);
    EXPECT_FALSE(March::IsAllowed(March::Type::RallyStart, *target));
}

TEST_F(ArmyTest, ARallyStartsBeforeTheWonderIsProtected) {
    Choose<WonderCacheResource>("wonders", Home() + QPoint(10, 0),
                                {{"type", 1}, {"status", "contested"}, {"expireAt", practice::ServerTime(20 * 60)}});
    EXPECT_EQ(TimesForRally(), QStringList({"5 min", "15 min"}));
}

TEST_F(ArmyTest, AFighterIsAskedBeforeARallyKeepsTheTroopsFromTheBattle) {
    practice::BeginBattleStage(server, "preparation");
    practice::StartAllysRally(server);
    time.Advance(1);
    Preferences::Plain().Set("joinsRalliesUnasked", "1");
    GameManager::JoinRally(Game::Marches.OffensiveRallies.begin()->second);
    EXPECT_TRUE(Shown<UIWindowGeneralPopup>());
}

TEST_F(ArmyTest, TheWayToAnEnemyKingdomIsForSaleOnlyDuringTheWar) {
    for (const int teleport : {154, 155}) Game::m_Items.RefreshOwnedItem(teleport, 0);
    const int home = Game::m_User->KingdomId;
    json::array events;
    for (const char *type : {"multiPeaceful", "killTroops"}) // only the second opens the gates
        events.push_back({{"id", 907 + events.size()},
                          {"scope", "kvk"},
                          {"type", type},
                          {"startAt", "2020-01-01T00:00:00.000Z"},
                          {"kingdoms", {home, home + 1}}});
    server.Push("onRefreshEvents", ToText(events));
    time.Advance(1);
    MilitaryManager::StartTeleport(Game::m_Kingdoms.GetGridPositionFromRealKingdom({102, 300}, home + 1));
    const auto *offer = Shown<UIModalGetUseItemNeeded>();
    ASSERT_TRUE(offer);
    server.Push("onRefreshEvents", "[]");
    time.Advance(1);
    EXPECT_FALSE(offer->IsShown());
}

TEST_F(ArmyTest, WhoCannotMarchIsToldWhetherACommanderIsMissing) {
    const auto capacity = static_cast<std::size_t>(Game::City.m_ActiveMarchesCapacity);
    ASSERT_GE(capacity, 2u);
    auto &commanders = Game::CommandersHandler.commanders;
    for (Commander &commander : commanders) commander.playerData.Level = 0; // not recruited yet
    commanders.front().playerData.Level = 1;
    commanders.front().playerData.CommanderStatus = Commander::Status::InMarch;
    for (const auto &[armies, title] :
         {std::pair(std::size_t{1}, "NoCommanderAvailableErrorTitle"), {capacity, "MaxMarchCapacityReached"}}) {
        Game::Marches.Armies.resize(armies);
        EXPECT_FALSE(GameManager::CheckMarchesLeft());
        auto *reason = Shown<UIWindowGeneralPopup>();
        ASSERT_TRUE(reason);
        EXPECT_EQ(reason->header->text(), Localization::Text(title));
        Tap(reason->okButton);
    }
}

TEST_F(ArmyTest, WhoLosesTheAllianceCountsDownToNoRally) {
    const int free = MarchManager::NrOfAvailableMarchesLeft();
    StartRally(Home() + QPoint(8, 0));
    ASSERT_EQ(Game::Marches.m_StartRallyTimers.size(), 1u);
    server.Push("onRefreshUser", R"({"user":{"allianceId":0}})");
    time.Advance(1);
    EXPECT_TRUE(Game::Marches.m_StartRallyTimers.empty());
    EXPECT_LE(MarchManager::NrOfAvailableMarchesLeft(), free);
}

TEST_F(ArmyTest, TroopsAtAnAllysAreCalledBack) {
    const GridPosition ally = Home() + QPoint(8, 0);
    Choose<CastleCacheResource>("castles", ally, {{"id", 4712}, {"name", "Bertram"}, {"level", 14}, {"allianceId", 7}});
    GameManager::IsWarFrenzyOn = false;
    MilitaryManager::ShowReinforceWindow(ally, 300);
    auto *window = Shown<UIWindowSelectTroops>();
    ASSERT_TRUE(window);
    Tap(window->marchButton);
    ASSERT_TRUE(PassUntil([] { return !Game::Reinforcements.ReinforcementsSent.empty(); }, 60));
    EXPECT_EQ(Game::Reinforcements.ReinforcementsSent.front().TroopsCount, 300) << "no more than there is room for";
    GameManager::RecallReinforcements(4712, 0);
    time.Advance(1);
    EXPECT_TRUE(Game::Reinforcements.ReinforcementsSent.empty());
    ASSERT_TRUE(TypeOfMarch());
    EXPECT_EQ(*TypeOfMarch(), March::Type::ReturningReinforce);
}

TEST_F(ArmyTest, ScoutsSeeWhomAnArmyMeets) {
    const GridPosition place = Home() + QPoint(8, 0);
    Choose<CastleCacheResource>("castles", place, {{"id", 77}, {"name", "Kim"}, {"level", 10}});
    const auto latest = [this](const char *type) {
        const json::value &thread = server.world.mail["threads"].as_array().back();
        EXPECT_EQ(ConvertJson::ToUtf8(Node(thread)["type"]), type);
        return Node(thread)["details"];
    };
    practice::ReportScouting(server, place);
    const json::value seen = *latest("scout")["defender"]["troops"]["details"]["total"]["tiers"];

    GameManager::IsWarFrenzyOn = false;
    const auto power = Game::m_User->Power;
    MilitaryManager::ShowAttackWindow(March::Type::Attack, *target);
    Tap(Shown<UIWindowSelectTroops>()->marchButton);
    ASSERT_TRUE(PassUntil([] { return TypeOfMarch() && *TypeOfMarch() == March::Type::ReturningAttack; }, 60));
    const Node fight = latest("attack"), attacker = fight["attacker"];
    EXPECT_EQ(*fight["defender"]["members"].At(0)["troops"], seen);
    EXPECT_EQ(ConvertJson::ToUtf8(fight["winner"]), "attacker") << "more and better troops win";
    const auto count = [&](const char *key) { return ConvertJson::ToInt32(attacker[key]); };
    EXPECT_EQ(count("troopsLostAmount"), count("troopsKilledAmount") + count("troopsInjuredAmount"));
    EXPECT_GT(count("powerLost"), 0);
    EXPECT_EQ(Game::m_User->Power, power - static_cast<unsigned>(count("powerLost")));
}

TEST_F(ArmyTest, AShieldKeepsEnemiesAwayUntilItEnds) {
    CellSubscriptionManager::FollowView(QPointF(Home()), {8, 8});
    server.world.player["boosts"].as_object()["peaceShield"] = {{"finishAt", practice::ServerTime(270)}};
    practice::StartPeaceShield(server, 270);
    const auto isShown = [this] {
        const auto castle = CellSubscriptionManager::GetMapCachedResourceForGridPosition(Home());
        return castle && dynamic_cast<const CastleCacheResource &>(*castle).HasShield;
    };
    time.Advance(1);
    EXPECT_TRUE(isShown());
    practice::ScheduleWarActions(server); // scouts after two minutes, a raid after four, starting over after five
    for (int minute = 1; minute <= 5; ++minute) {
        time.Advance(60);
        for (const IncomingMarch &march : GameManager::m_PlayerIncomingMarches)
            EXPECT_EQ(march.Type, March::Type::Reinforce) << minute;
    }
    EXPECT_FALSE(isShown());
    time.Advance(122);
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    EXPECT_EQ(GameManager::m_PlayerIncomingMarches.front().Type, March::Type::Scout);
}

TEST_F(ArmyTest, TheNeighboursRallySpyHelpAndRaid) {
    practice::ScheduleWarActions(server);
    time.Advance(61);
    EXPECT_EQ(Game::Marches.OffensiveRallies.size(), 1u) << "an ally calls";
    time.Advance(60);
    ASSERT_EQ(GameManager::m_PlayerIncomingMarches.size(), 1u);
    EXPECT_EQ(GameManager::m_PlayerIncomingMarches.front().Type, March::Type::Scout);
    time.Advance(120);
    EXPECT_EQ(Game::Reinforcements.ReinforcementsReceived.size(), 1u);
}

} // namespace
