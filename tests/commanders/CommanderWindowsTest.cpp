#include "GameScene.h"
#include "bonuses/Bonuses.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/CommanderPopupButton.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/gear/UIWindowCommanderItems.h"
#include "commanders/growth/UIWindowCommanderPromoteResult.h"
#include "commanders/growth/UIWindowCommanderTalentUpgrade.h"
#include "commanders/growth/UIWindowCommanderUpgrade.h"
#include "commanders/presets/PresetDraft.h"
#include "commanders/presets/UIWindowCommanderPresets.h"
#include "commanders/screen/UIWindowCommanderDescription.h"
#include "commanders/screen/UIWindowCommandersFullscreen.h"
#include "commanders/skills/UIWindowCommanderSkills.h"
#include "items/ItemsHandler.h"
#include "items/bag/UIModalGetUseItemNeeded.h"
#include "localization/ScriptLocalization.h"
#include "practice/Belongings.h"
#include "practice/Routes.h"
#include "research/Research.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct CommanderWindowsTest : GameScene {
    template<class Screen> Screen *Open(const char *name, std::function<void(Screen &)> prepare = {}) {
        ScreenManager::Instance()->OpenScreen<Screen>(name, std::move(prepare));
        time.Advance(1);
        return Component::FindFirst<Screen>();
    }
    static UICommanderUseItem *FirstItem(UIWindowCommanderUpgrade &window) {
        window.itemsListHelper->forceLayout(); // needed without a QQuickWindow
        return dynamic_cast<UICommanderUseItem *>(window.itemsListHelper->itemAtIndex(0));
    }
    // What the first commander can have in a place.
    void OpenItems(std::size_t place) {
        UIWindowCommanderItems::Open(CommanderExtraItemSlot::All()[place], 1);
        time.Advance(1);
    }
    static UICommanderItemListing &ItemAt(int row) {
        ScrollList &rows = *Component::FindFirst<UIWindowCommanderItems>()->_scroller;
        rows.forceLayout();
        return dynamic_cast<UICommanderItemListing &>(*rows.itemAtIndex(row));
    }
    static Button *EquipButton(int row) { return ItemAt(row)._equipButton; }
    static Commander &Get(std::uint32_t id) { return *Game::CommandersHandler.GetCommander(id); }
};

TEST_F(CommanderWindowsTest, ANewPlayerRecruitsTheFirstCommander) {
    server.world.player["commanders"] = json::array();
    server.world.player["items"].as_object()["501"] = 10;
    EnterGame();
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->commanderName->text(), Get(1).Name()) << "the one who can be recruited goes first";
    Get(2).staticData.Talents.front().Levels.front().PartsRequired = 0;
    EXPECT_FALSE(Get(2).IsSummonable()) << "no parts bring the winner's prize of an event";
    EXPECT_TRUE(screen->_source->isVisible());
    const auto isGray = [screen] {
        screen->_portraits->forceLayout();
        return dynamic_cast<Image &>(*screen->_portraits->currentItem()).gray();
    };
    EXPECT_TRUE(isGray());
    EXPECT_EQ(screen->_portraits->currentIndex(), 0);
    Tap(screen->recruitSkillsButton);
    EXPECT_FALSE(isGray());
    EXPECT_EQ(screen->_portraits->currentIndex(), 1) << "now behind another who can be recruited";
    EXPECT_TRUE(Get(1).IsUnlocked());
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(501), 0);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderDescription>()) << "and is introduced";
    EXPECT_TRUE(Game::CommandersHandler.IsCommanderSeen(1));
}

TEST_F(CommanderWindowsTest, ARecruitIsIntroducedOnceHeHasCome) {
    server.world.player["items"].as_object()["509"] = 100;
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen && Get(3).IsSummonable());
    screen->ForceOpenForCommander(3);
    server.AnswerOnce("city.commanderHandler.create", R"({"code":200,"msg":{}})");
    Tap(screen->recruitSkillsButton);
    EXPECT_EQ(ScreenManager::Instance()->Current, screen) << "the push comes later than the reply";
    server.Push("onRefreshCommander", {{"id", 3}, {"level", 1}});
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderDescription>());
}

TEST_F(CommanderWindowsTest, TheComparisonCountsWhatASetLoses) {
    EnterGame();
    const float before = Get(1).GetBonusValue(Bonuses::TroopAttack);
    OpenItems(0);
    Component::FindFirst<UIWindowCommanderItems>()->_scroller->setHeight(400); // room for both helmets
    const QString text = ItemAt(1)._bonuses->text();
    Tap(EquipButton(1));
    const float change = Get(1).GetBonusValue(Bonuses::TroopAttack) - before;
    EXPECT_LT(change, -2) << "the helmet itself is worth 1% less";
    EXPECT_TRUE(text.contains(Bonuses::GetBonusValueText(Bonuses::TroopAttack, change))) << qPrintable(text);
}

TEST_F(CommanderWindowsTest, ANewCommanderIsNotIntroducedInFrontOfAnother) {
    server.world.player["items"].as_object()["509"] = 100;
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen && Get(3).IsSummonable());
    UINotification::StopShowingNotifications();
    screen->ForceOpenForCommander(3);
    screen->recruitSkillsButton->Click();
    screen->ForceOpenForCommander(1);
    time.Advance(1);
    EXPECT_TRUE(Get(3).IsUnlocked());
    EXPECT_EQ(ScreenManager::Instance()->Current, screen);
    UINotification::Instance()->_notification->Open();
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderDescription>());
}

TEST_F(CommanderWindowsTest, NewLevelsAndCommandersAreAnnouncedOnce) {
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    const auto announces = [&](int id, int level) {
        UINotification::StopShowingNotifications();
        server.Push("onRefreshCommander", {{"id", id}, {"level", level}});
        time.Advance(0.5);
        return notice.isVisible() && notice.Title() == Get(static_cast<std::uint32_t>(id)).Name();
    };
    const int level = Get(1).playerData.Level;
    EXPECT_TRUE(announces(1, level + 1));
    EXPECT_FALSE(announces(1, level + 1));
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    screen->ForceOpenForCommander(1);
    EXPECT_FALSE(announces(1, level + 2)) << "the window shows it";
    EXPECT_TRUE(announces(3, 1));
    notice.Open();
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderDescription>());

    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_TRUE(announces(3, Get(3).GetMaxLevelForRank(Get(3).playerData.Rank)));
    notice.Open();
    time.Advance(1);
    EXPECT_TRUE(UIWindowCommandersFullscreen::Shows(3)) << "to be promoted: until then, it learns nothing more";
}

TEST_F(CommanderWindowsTest, OnlyWhoeverIsOrderedWaits) {
    json::object &items = server.world.player["items"].as_object();
    for (const char *id : {"501", "502", "509"}) items[id] = 100;
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    server.connector.delay = 3;
    ASSERT_TRUE(screen && Get(3).IsSummonable());
    screen->ForceOpenForCommander(3);
    Tap(screen->recruitSkillsButton);
    for (const std::uint32_t id : {1u, 3u}) {
        screen->ForceOpenForCommander(id);
        EXPECT_EQ(screen->recruitSkillsButton->loading(), id == 3) << id;
    }
    screen->ForceOpenForCommander(1);
    Tap(screen->unequipAllButton);
    for (const std::uint32_t id : {2u, 1u}) {
        screen->ForceOpenForCommander(id);
        EXPECT_EQ(screen->autoEquipButton->loading(), id == 1) << id;
    }

    // One talent after the other: a window that was opened anew for the second one stays open.
    const auto open = [this](int slot) {
        return Open<UIWindowCommanderTalentUpgrade>(
            "Commander Talent Upgrade", [slot](UIWindowCommanderTalentUpgrade &window) { window.Setup(1, slot); });
    };
    auto *talent = open(0);
    ASSERT_TRUE(talent);
    Tap(talent->upgradeButton);
    EXPECT_TRUE(talent->exchangeButton->loading()) << "more parts than now may be needed then";
    ScreenManager::Instance()->GoBack();
    open(1);
    EXPECT_FALSE(talent->upgradeButton->loading());
    time.Advance(6);
    EXPECT_EQ(Get(1).staticData.Talents[0].CurrentLevel, 4);
    EXPECT_EQ(ScreenManager::Instance()->Current, talent);
}

TEST_F(CommanderWindowsTest, NobodyTakesASupplyOnTheWay) {
    EnterGame();
    OpenItems(7);
    const BaseScreen *window = ScreenManager::Instance()->Current;
    Tap(EquipButton(0));
    ASSERT_TRUE(dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current));
    server.Push("onRefreshCommander", R"({"id":1,"status":"marching"})");
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->Current, window) << "the question has closed";
}

TEST_F(CommanderWindowsTest, AResearchBringsItsCommander) {
    EnterGame();
    EXPECT_FALSE(Get(11).IsUnlocked());
    for (int level = Game::GetResearchLevel(28); level < 10;) practice::GrantResearch(server, "28", ++level);
    time.Advance(1);
    EXPECT_TRUE(Get(11).IsUnlocked());
}

TEST_F(CommanderWindowsTest, TheBestForAPurposeIsPutOnOnce) {
    EnterGame();
    UIWindowCommanderAutoEquip::OpenForEquipment(1);
    time.Advance(1);
    const auto *window = Component::FindFirst<UIWindowCommanderAutoEquip>();
    ASSERT_TRUE(window && window->_purposes->count() > 1);
    EXPECT_GT(window->_purposes->itemAt(0)->width(), window->width() / 3);

    Tap(window->_autoEquipButton);
    EXPECT_EQ(Game::GetEquipmentItemState(5)->CommanderId, 1);
    UIWindowCommanderAutoEquip::OpenForEquipment(1);
    time.Advance(1);
    Tap(window->_autoEquipButton);
    EXPECT_EQ(server.Received("city.heroHandler.autoEquip").size(), 1) << "the best is worn already, as a notice says";
    EXPECT_TRUE(UINotification::Instance()->_notification->isVisible());

    Game::UnEquipEquipmentItem(5);
    UIWindowCommanderAutoEquip::OpenForEquipment(1);
    time.Advance(1);
    server.Push("onRefreshCommander", R"({"id":1,"status":"marching"})");
    time.Advance(1);
    Tap(window->_autoEquipButton);
    EXPECT_EQ(server.Received("city.heroHandler.autoEquip").size(), 1) << "not on the way";
}

TEST_F(CommanderWindowsTest, CityBonusesOfOthersThanTheMayorAreExplained) {
    EnterGame();
    const QString note = ScriptLocalization::CityBonusesOfMayor();
    const auto explains = [&] {
        OpenItems(0);
        const bool helmet = ItemAt(0)._bonuses->text().contains(note);
        auto *talent = Open<UIWindowCommanderTalentUpgrade>(
            "Commander Talent Upgrade", [](UIWindowCommanderTalentUpgrade &window) { window.Setup(1, 0); });
        UIWindowCommanderAutoEquip::OpenForEquipment(1);
        time.Advance(1);
        return std::tuple(helmet, talent->description->text().contains(note),
                          Component::FindFirst<UIWindowCommanderAutoEquip>()->_description->text().contains(note));
    };
    Game::Commanders.MayorCommaderId = 2;
    EXPECT_EQ(explains(), std::tuple(false, false, true)) << "both bonuses are those of a fighter";
    for (EquipmentItem &item : Game::EquipmentItemsDefinitions)
        for (CommanderItemLevel &level : item.Levels) level.BonusesList = {{Bonuses::Construction, 1}};
    for (CommanderTalent::Level &level : Get(1).staticData.Talents.front().Levels)
        level.ReceivedBonuses = {{Bonuses::Construction, 1}};
    EXPECT_EQ(explains(), std::tuple(true, true, true));
    Game::Commanders.MayorCommaderId = 1;
    EXPECT_EQ(explains(), std::tuple(false, false, false));
}

TEST_F(CommanderWindowsTest, ATierOfASetIsMarkedWhileItGivesABonus) {
    EnterGame();
    const JsonPtr tiers = ParseJson(R"({"2":{"13":3,"14":1},"4":{"13":8},"6":{"13":15,"14":5}})");
    Game::CommanderSetsBonuses = {CommanderSetBonuses(1, Node(tiers))};
    UIModalCommanderItemSetDetails::Open(1, {1});
    for (const auto &[worn, marked] : std::map<int, std::string>{{1, "---"}, {2, "x--"}, {4, "xx-"}, {6, "--x"}}) {
        Game::Commanders.CommanderEquipmentItems.clear();
        for (int id = 1; id <= worn; ++id) { // the set's pieces
            CommanderEquipmentItem &piece = Game::Commanders.CommanderEquipmentItems.emplace_back();
            piece.ItemId = id;
            piece.CurrentLevel = piece.SlotId = 1;
            piece.CommanderId = 1;
        }
        GameManager::OnRefreshEquipmentOrSupply();
        time.Advance(1);
        const auto *window = Component::FindFirst<UIModalCommanderItemSetDetails>();
        ASSERT_TRUE(window && window->_bonusesGroup->count() == 3);
        std::string shown;
        for (int i = 0; i < 3; ++i)
            shown += dynamic_cast<Label &>(*window->_bonusesGroup->itemAt(i)).tone() == Label::Ready ? 'x' : '-';
        EXPECT_EQ(shown, marked) << worn << " pieces";
    }
}

TEST_F(CommanderWindowsTest, ExperienceRaisesTheLevel) {
    EnterGame();
    const int level = Get(2).playerData.Level;
    server.world.player["items"].as_object()["259"] = 3;
    Game::m_Items.RefreshOwnedItem(259, 3);
    auto *window = Open<UIWindowCommanderUpgrade>("Commander Upgrade", [](UIWindowCommanderUpgrade &screen) {
        screen.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseLevel, 2);
    });
    ASSERT_TRUE(window);
    auto *row = FirstItem(*window);
    ASSERT_TRUE(row);
    Tap(row->_useManyButton->isVisible() ? row->_useManyButton : row->_useButton);
    EXPECT_GT(Get(2).playerData.Level, level);
}

TEST_F(CommanderWindowsTest, NoExperienceIsTakenBeforeTheFirstRank) {
    json::object &commander = server.world.player["commanders"].as_array()[1].as_object();
    commander["rank"] = 0;
    commander["level"] = 10; // the highest one without a rank
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    screen->ForceOpenForCommander(2);
    EXPECT_TRUE(screen->addXPButton->dimmed());
    EXPECT_FALSE(screen->rankUpButton->dimmed());
    CommanderDoors::OpenCommandersFor(*Game::m_Items.GetItem(259));
    EXPECT_FALSE(screen->addXPButton->dimmed()) << "the item opens one who can learn";

    for (Commander &known : Game::CommandersHandler.commanders)
        known.playerData.Level = known.GetMaxLevelForRank(known.playerData.Rank);
    CommanderDoors::OpenCommandersFor(*Game::m_Items.GetItem(259));
    time.Advance(1);
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), ScriptLocalization::NoCommanderCanUseThis());
}

TEST_F(CommanderWindowsTest, OneKindOfExperienceWaitsForTheOther) {
    json::object &items = server.world.player["items"].as_object();
    for (const char *id : {"259", "260"}) items[id] = 50;
    EnterGame();
    auto *window = Open<UIWindowCommanderUpgrade>("Commander Upgrade", [](UIWindowCommanderUpgrade &screen) {
        screen.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseLevel, 1);
    });
    ASSERT_TRUE(window);
    server.connector.delay = 3;
    for (int i : {0, 1}) {
        window->itemsListHelper->forceLayout();
        auto *row = dynamic_cast<UICommanderUseItem *>(window->itemsListHelper->itemAtIndex(i));
        ASSERT_TRUE(row) << i;
        Tap(row->_useButton);
    }
    time.Advance(6);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), 1) << "the first may be all that is needed";
}

TEST_F(CommanderWindowsTest, APlaceTakesOneSupplyAtATime) {
    EnterGame();
    OpenItems(7);
    server.connector.delay = 3;
    for (int row : {0, 1}) {
        Tap(EquipButton(row));
        if (auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current))
            Tap(question->okButton);
    }
    time.Advance(6);
    EXPECT_EQ(server.Received("city.heroHandler.equipSupply").size(), 1) << "the second would replace the first";
}

TEST_F(CommanderWindowsTest, APromotionShowsWhatItBrings) {
    json::object &commander = server.world.player["commanders"].as_array()[0].as_object();
    commander["level"] = 20;
    commander["rankPoints"] = 399;
    server.world.player["items"].as_object()["582"] = 1;
    EnterGame();
    EXPECT_TRUE(Get(1).CanBePromoted());
    auto *window = Open<UIWindowCommanderUpgrade>("Commander Upgrade", [](UIWindowCommanderUpgrade &screen) {
        screen.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseRank, 1);
    });
    auto *row = FirstItem(*window);
    ASSERT_TRUE(row);
    Tap(row->_useButton);
    time.Advance(1);
    auto *result = Component::FindFirst<UIWindowCommanderPromoteResult>();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->_to->text(), "Lieutenant");
    EXPECT_TRUE(result->talentSlot->isVisible()) << "the next talent is open";
}

TEST_F(CommanderWindowsTest, ATalentGrowsForItsParts) {
    server.world.player["items"].as_object()["501"] = 40;
    EnterGame();
    auto *window = Open<UIWindowCommanderTalentUpgrade>(
        "Commander Talent Upgrade", [](UIWindowCommanderTalentUpgrade &screen) { screen.Setup(1, 0); });
    ASSERT_TRUE(window);
    Tap(window->upgradeButton);
    EXPECT_EQ(Get(1).staticData.Talents[0].CurrentLevel, 4);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderPromoteResult>());
    ScreenManager::Instance()->HideAll();
    time.Advance(1);

    // Players who have closed the window before the reply aren't disturbed, but can open the result.
    practice::AddItems(server, "501", 100);
    window = Open<UIWindowCommanderTalentUpgrade>("Commander Talent Upgrade");
    ASSERT_TRUE(window);
    UINotification::StopShowingNotifications();
    window->upgradeButton->Click();
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_EQ(Get(1).staticData.Talents[0].CurrentLevel, 5);
    EXPECT_FALSE(ScreenManager::Instance()->Current);
    UINotification::Instance()->_notification->Open();
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowCommanderPromoteResult>());
}

TEST_F(CommanderWindowsTest, PartsThatArriveMeanwhileAreNotConverted) {
    server.world.player["items"].as_object()["501"] = 10;
    EnterGame();
    auto *talent = Open<UIWindowCommanderTalentUpgrade>(
        "Commander Talent Upgrade", [](UIWindowCommanderTalentUpgrade &screen) { screen.Setup(1, 0); });
    const auto universal = Game::m_Items.GetItemConfig(501)->ConvertItemID;
    practice::AddItems(server, std::to_string(universal), 500);
    time.Advance(1);
    Tap(talent->exchangeButton);
    const auto *window = dynamic_cast<UIWindowCommanderTalentConvert *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(window);
    const int needed = window->_amount->Value();
    ASSERT_GT(needed, 5);
    const auto amountAfter = [&](int parts) {
        practice::AddItems(server, "501", parts);
        time.Advance(1);
        return window->_amount->Value();
    };
    EXPECT_EQ(amountAfter(3), needed - 3);
    window->_amount->SetValue(2);
    EXPECT_EQ(amountAfter(1), 2) << "the player's own choice";
    EXPECT_EQ(amountAfter(needed), 0);
    EXPECT_FALSE(window->confirmButton->isEnabled());
}

TEST_F(CommanderWindowsTest, TheWaysToMorePartsLeadBackToTheTalent) {
    EnterGame();
    auto *talent = Open<UIWindowCommanderTalentUpgrade>(
        "Commander Talent Upgrade", [](UIWindowCommanderTalentUpgrade &screen) { screen.Setup(1, 0); });
    Tap(talent->getMorePartsButton);
    auto *ways = dynamic_cast<UIWindowCommanderTalentsHowToGet *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(ways);
    for (int i = 0; i < ways->_list->RowCount(); ++i) {
        ways->_list->forceLayout();
        ways->_list->positionViewAtIndex(i, QQuickItemView::Contain);
        auto *way = dynamic_cast<UIComponentDynamicValuesRow *>(ways->_list->itemAtIndex(i));
        ASSERT_TRUE(way);
        if (way->_itemName->text().startsWith("Convert")) continue; // replaces this screen
        Tap(way->_button);
        EXPECT_NE(ScreenManager::Instance()->Current, ways) << i;
        ScreenManager::Instance()->GoBack();
        time.Advance(1);
        EXPECT_EQ(ScreenManager::Instance()->Current, ways) << i;
    }
}

TEST_F(CommanderWindowsTest, OneTapPutsAPresetOn) {
    server.world.player["presets"].as_object()["commander"] =
        *ParseJson(R"({"1":{"1":{"name":"Siege","preset":{"equipment":{"6":1,"999":1},"skills":{"2":3}}},
                                 "2":{"name":"Only a name","preset":{}},"3":null}})"); // nobody owns 999
    server.world.player["items"].as_object()["281"] = 1;
    EnterGame();
    auto *screen = Open<UIWindowCommandersFullscreen>(
        "Commanders Fullscreen", [](UIWindowCommandersFullscreen &window) { window.ForceOpenForCommander(1); });
    ASSERT_TRUE(screen);
    screen->ForceOpenForCommander(1);
    const auto slot = [screen](int i) { return dynamic_cast<Button *>(screen->_presetSlots->itemAt(i)); };
    ASSERT_GT(screen->_presetSlots->RowCount(), 2);
    slot(0)->Click();
    time.Advance(1);
    auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question);
    EXPECT_TRUE(question->content->text().endsWith(": 11")) << "points of skills that the preset lacks";
    Tap(question->okButton);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 1);
    EXPECT_EQ(slot(0)->kind(), Button::Gold) << "it is marked";

    const std::size_t used = server.Received("city.cityHandler.useItem").size();
    for (const bool isOn : {false, true}) {
        GameManager::ChangeEquipment(
            [isOn] { isOn ? Game::EquipEquipmentItem(6, 2, 1) : Game::UnEquipEquipmentItem(6); });
        time.Advance(3);
        EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 0);
    }
    slot(0)->Click();
    time.Advance(1);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 1);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), used)
        << "what is worn already costs no item, whichever place the ring is in";

    GameManager::ChangeEquipment([] { Game::UnEquipEquipmentItem(6); });
    time.Advance(3);
    server.connector.delay = 3;
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(6, 1, 1); });
    GameManager::SendEquipment();
    slot(0)->Click();
    time.Advance(6);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 1) << "chosen before the ring's reply came";
    server.connector.delay = 0;

    EXPECT_FALSE(Get(1).GetSavedPreset(3));
    slot(1)->Click();
    time.Advance(1);
    auto *presets = Component::FindFirst<UIWindowCommanderPresets>();
    ASSERT_TRUE(presets) << "an empty one is to be filled";
    presets->_scroller->forceLayout();
    Tap(dynamic_cast<UICommanderPresetListing &>(*presets->_scroller->itemAtIndex(1))._mainButton);
    EXPECT_EQ(ScreenManager::Instance()->Current, presets) << "before it can be put on";
}

TEST_F(CommanderWindowsTest, EitherKindOfSkillResetFreesThePoints) {
    json::object &items = server.world.player["items"].as_object();
    items.erase("283");
    items["288"] = 1;
    EnterGame();
    StartRoutine(GameManager::AddCommanderSkillPoints(1, {{1, 1}}));
    time.Advance(1);
    UIWindowCommanderSkills::Open(1);
    time.Advance(1);
    Button *reset = Component::FindFirst<UIWindowCommanderSkills>()->_resetButton;
    Tap(reset);
    auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question);
    Tap(question->okButton);
    EXPECT_TRUE(Get(1).playerData.SkillsCurrentLevel.empty());
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(288), 0);
    server.Push("onRefreshCommander", R"({"id":1,"skills":{"1":0}})");
    time.Advance(1);
    EXPECT_FALSE(reset->isEnabled()) << "nothing is left to free";

    server.Push("onRefreshCommander", R"({"id":1,"skills":{"1":1}})");
    time.Advance(1);
    Tap(reset);
    question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question);
    Tap(question->okButton);
    const auto *offer = Component::FindFirst<UIModalGetUseItemNeeded>();
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->_okCostLabel->text(), "800") << "the cheaper kind";
}

TEST_F(CommanderWindowsTest, SkillsWaitForTheirReset) {
    EnterGame();
    server.connector.delay = 3;
    UIWindowCommanderSkills::Open(1);
    time.Advance(1);
    const auto *window = Component::FindFirst<UIWindowCommanderSkills>();
    ASSERT_TRUE(window);
    Tap(window->_resetButton);
    auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question);
    Tap(question->okButton);
    for (const std::uint32_t id : {2u, 1u}) {
        UIWindowCommanderSkills::Open(id);
        time.Advance(0.5);
        EXPECT_EQ(window->_autoAssignButton->loading(), id == 1) << "points added meanwhile would vanish";
    }
    time.Advance(6);
    EXPECT_FALSE(window->_autoAssignButton->loading());
}

TEST_F(CommanderWindowsTest, ASkillCanBeRaisedAgainAfterTheReply) {
    EnterGame();
    server.connector.delay = 3;
    for (const int level : {3, 4}) {
        auto *window = Open<UIWindowCommanderAssignSkills>(
            "Modal - Commander Assign Skills", [](UIWindowCommanderAssignSkills &screen) { screen.Set(13, {1}); });
        ASSERT_TRUE(window);
        EXPECT_EQ(window->_confirmButton->loading(), level == 4) << "the same command again would be dropped";
        time.Advance(6);
        Tap(window->_confirmButton);
        EXPECT_EQ(Get(1).GetSkillCurrentLevel(13), level);
    }
    time.Advance(6);
    EXPECT_EQ(Get(1).playerData.SkillsServerLevel.Get(13), 4);
}

TEST_F(CommanderWindowsTest, ARankEndsAtTheHighestThatThereIs) {
    server.world.player["commanders"].as_array()[0].as_object()["rank"] = 16'777'217;
    EnterGame();
    CommanderPopupButton tile;
    tile.Setup(Get(1));
    EXPECT_EQ(tile.Stars(), Get(1).staticData.MaxRanks);
}

TEST_F(CommanderWindowsTest, WhatIsSavedOfAPresetIsOnlyAddedTo) {
    EnterGame();
    Get(1).Presets = {{1, "Siege", {{1, 1}}, {}}};
    UIWindowCommanderPresets::Open(1);
    time.Advance(1);
    auto *window = Component::FindFirst<UIWindowCommanderPresets>();
    ASSERT_TRUE(window);
    const auto row = [window](int i) {
        window->_scroller->forceLayout();
        return dynamic_cast<UICommanderPresetListing *>(window->_scroller->itemAtIndex(i));
    };
    ASSERT_TRUE(row(0) && row(1));
    EXPECT_TRUE(row(1)->_autoEquipButton->isVisible());
    EXPECT_TRUE(row(1)->_nameField->isVisible());
    Tap(row(0)->_secondButton); // edits it
    EXPECT_FALSE(row(0)->_autoEquipButton->isVisible());
    EXPECT_FALSE(row(0)->_nameField->isVisible());
    EXPECT_TRUE(row(0)->_skillsButton->isVisible());
    Tap(row(0)->_secondButton); // discards the draft

    row(1)->_nameField->setText("Raid");
    row(1)->_nameField->activeFocusChanged(true);
    for (const char *typed : {"Rai", "R", ""}) row(1)->_nameField->setText(typed);
    row(1)->_nameField->editingFinished();
    EXPECT_EQ(Get(1).Draft->Name, "Raid") << "an empty one is none";
    EXPECT_EQ(row(1)->_nameField->text(), "Raid");

    Tap(row(1)->_secondButton);
    Tap(row(0)->_secondButton);
    Tap(window->_backButton);
    EXPECT_FALSE(window->IsShown()) << "without a question: nothing has changed";
}

TEST_F(CommanderWindowsTest, ThePresetsOpenWhereThePlayerWantsToEdit) {
    EnterGame();
    Game::m_Researches[ResearchTypes::Combat_EquipmentSkillPreset].CurrentLevel = 5;
    const auto shows = [this](int slot) {
        time.Advance(1);
        const auto *window = Component::FindFirst<UIWindowCommanderPresets>();
        window->_scroller->forceLayout();
        const QQuickItem *row = window->_scroller->itemAtIndex(slot - 1);
        return row
               && QRectF(0, 0, window->_scroller->width(), window->_scroller->height())
                      .contains(row->mapRectToItem(window->_scroller, row->boundingRect()));
    };
    UIWindowCommanderPresets::Open(1, 5);
    EXPECT_TRUE(shows(5));
    ScreenManager::Instance()->HideAll();
    PresetDraft::Edit(Get(1), 4).Name = "Raid";
    UIWindowCommanderPresets::Open(1);
    EXPECT_TRUE(shows(4)) << "the others can't be edited before it is saved";
}

TEST_F(CommanderWindowsTest, NoLineOfTheTreeCrossesASkill) {
    EnterGame();
    UIWindowCommanderSkills::Open(1);
    time.Advance(1);
    auto *window = Component::FindFirst<UIWindowCommanderSkills>();
    ASSERT_TRUE(window);
    QVariantList lines = window->_tree->property("litLines").toList();
    lines += window->_tree->property("darkLines").toList();
    ASSERT_GT(lines.size(), 20);
    for (int i = 0; i < window->_tree->_items->RowCount(); ++i) {
        const auto *skill = qobject_cast<UITreeItemListing *>(window->_tree->_items->itemAt(i));
        const qreal height = skill->_title->y() + skill->_title->contentHeight();
        const QRectF place = QRectF(skill->position(), QSizeF(skill->width(), height)).adjusted(2, 2, -2, -2);
        for (const QVariant &line : lines) {
            const QRectF drawn = line.toRectF().adjusted(-1, -1, 1, 1); // lines have no thickness
            EXPECT_FALSE(drawn.intersects(place)) << i << ": " << drawn.x() << ", " << drawn.y();
        }
    }
}

TEST_F(CommanderWindowsTest, WhatTheScreenOpensLeadsBackToIt) {
    EnterGame();
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    const auto close = [this] {
        ScreenManager::Instance()->GoBack();
        time.Advance(1);
    };
    while (ScreenManager::Instance()->Current != screen && ScreenManager::Instance()->Current) close(); // introductions
    ASSERT_EQ(ScreenManager::Instance()->Current, screen);
    for (Button *button : {screen->recruitSkillsButton, screen->bonusesButton, screen->presetsButton}) {
        Tap(button);
        EXPECT_NE(ScreenManager::Instance()->Current, screen);
        close();
        EXPECT_EQ(ScreenManager::Instance()->Current, screen);
    }
}

TEST_F(CommanderWindowsTest, TheScreenOpensWithTheCommanderShownLast) {
    EnterGame();
    Game::CommandersHandler.SetCommandersAsSeen(); // without introductions
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    const int last = screen->_portraits->RowCount() - 1;
    screen->_portraits->setCurrentIndex(last);
    const QString name = screen->commanderName->text();
    ScreenManager::Instance()->GoBack();
    time.Advance(1);
    ASSERT_FALSE(screen->IsShown());
    Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    EXPECT_EQ(screen->commanderName->text(), name);
    EXPECT_EQ(screen->_portraits->currentIndex(), last);
}

TEST_F(CommanderWindowsTest, EnoughPartsBringACommanderToTheFrontAtOnce) {
    EnterGame();
    auto *screen = Open<UIWindowCommandersFullscreen>("Commanders Fullscreen");
    ASSERT_TRUE(screen);
    ASSERT_FALSE(Get(3).IsUnlocked());
    const std::string part = std::to_string(Get(3).staticData.Talents.front().TalentPartGameItemID);
    server.Push("onRefreshItems", {{"items", json::object{{part, 50}}}});
    time.Advance(1);
    screen->_portraits->setCurrentIndex(0);
    EXPECT_EQ(screen->commanderName->text(), Get(3).Name());
}

TEST_F(CommanderWindowsTest, ASecondTapPutsThePieceOnAgain) {
    EnterGame();
    const auto piece = [](int id) { return Game::GetEquipmentItemState(id); };
    for (EquipmentItem &item : Game::EquipmentItemsDefinitions) // the other helmet is better
        if (item.ItemId == 7) item.Rarity = ItemRarity::Legendary;
    ASSERT_EQ(piece(1)->CommanderId, 1u);
    OpenItems(0);
    for (const std::uint32_t wearer : {0u, 1u}) {
        Tap(EquipButton(0));
        EXPECT_EQ(piece(1)->CommanderId, wearer);
        EXPECT_EQ(piece(7)->CommanderId, 0u);
    }
}

TEST_F(CommanderWindowsTest, TheHighestSupplyThatCanBeMadeIsChosen) {
    EnterGame();
    const auto supply = [](int level, int count) {
        CommanderSupplyItem item;
        item.ItemId = 1;
        item.CurrentLevel = level;
        item.ItemsOwned = count;
        return item;
    };
    Game::Commanders.CommanderSupplyItems = {supply(1, 1), supply(4, 9)}; // too few for levels 2 to 4
    UIModalCommanderItemUpgrade::OpenForSupply(1, 1);
    time.Advance(1);
    const auto *window = Component::FindFirst<UIModalCommanderItemUpgrade>();
    ASSERT_TRUE(window);
    EXPECT_FALSE(window->_upgradeButton->dimmed());
    EXPECT_EQ(window->_commanderItemAvatar->Caption(), ScriptLocalization::LevelShort() + " 5");
}

TEST_F(CommanderWindowsTest, NoLevelIsSoldWhileItIsBeingMade) {
    server.world.player["equipment"].as_array()[0].as_object()["amount"] = 24; // enough to pay for two levels twice
    EnterGame();
    const auto open = [this] {
        UIModalCommanderItemUpgrade::OpenForEquipment(1);
        time.Advance(1);
        return Component::FindFirst<UIModalCommanderItemUpgrade>();
    };
    server.connector.delay = 3;
    Tap(open()->_upgradeButton);
    ScreenManager::Instance()->HideAll();
    time.Advance(0.5);
    ASSERT_TRUE(open()) << "again, before the reply";
    time.Advance(3);
    EXPECT_TRUE(GameManager::isEquipmentUpgradeInProgress());
    EXPECT_FALSE(Component::FindFirst<UIModalCommanderItemUpgrade>());
}

TEST_F(CommanderWindowsTest, APresetIsOpenAfterTheResearchThatItLeadsTo) {
    EnterGame();
    const int research = ResearchTypes::Combat_EquipmentSkillPreset, level = Game::GetResearchLevel(research);
    UIWindowCommanderPresets::Open(1);
    time.Advance(1);
    const auto *presets = Component::FindFirst<UIWindowCommanderPresets>();
    const int rows = presets->_scroller->RowCount();
    UIWindowCommanderPresets::OpenResearch();
    time.Advance(1);
    server.Push("onRefreshResearches", QString(R"({"%1":%2})").arg(research).arg(level + 1).toStdString());
    server.Push("onFinishResearchTimer", "{}");
    time.Advance(1);
    EXPECT_EQ(presets->_scroller->RowCount(), rows + 1);
}

} // namespace
