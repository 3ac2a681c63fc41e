#include "GameScene.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderSlots.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/gear/Outfit.h"
#include "commanders/gear/SupplyCraft.h"
#include "commanders/presets/PresetDraft.h"
#include "core/GameManager.h"
#include "items/ItemCommands.h"
#include "localization/Format.h"
#include "marches/MarchCommands.h"
#include "marches/selection/MarchPlan.h"
#include "practice/Routes.h"
#include "research/Research.h"
#include "session/GameController.h"
#include "state/Game.h"

namespace {

// In the practice world, commander 1 wears the pieces 1 to 4, and 5 to 8 are free; 7 is a second helmet.
struct EquipmentTest : GameScene {
    EquipmentTest() { EnterGame(); }

    static void PutOnPreset() { // the third of commander 1, who wears exactly that
        Commander &commander = *Game::CommandersHandler.GetCommander(1);
        commander.Presets = {{3, "Siege", {{1, 1}, {2, 1}, {3, 1}, {4, 1}}, commander.playerData.SkillsCurrentLevel}};
        Game::CommandersHandler.SetCommanderPresetIndex(1, 3);
    }
    static std::uint32_t WearerOf(int piece) { return Game::GetEquipmentItemState(piece)->CommanderId; }
    bool IsAsOnTheServers() {
        return std::ranges::all_of(server.world.player["equipment"].as_array(), [](const json::value &piece) {
            return WearerOf(ConvertJson::ToInt32(Node(piece)["id"]))
                   == ConvertJson::ToUInt32(Node(piece)["commanderId"]);
        });
    }
    // The commands that the servers receive for the changes, such as "equip 7 1 1": piece, slot and commander.
    std::vector<std::string> Commit(const Game::WornEquipment &before) {
        const std::string handler = "city.heroHandler.";
        const std::size_t known[] = {server.Received(handler + "equip").size(),
                                     server.Received(handler + "unequip").size()};
        StartRoutine(GameManager::CommitEquipment(before));
        time.Advance(2);
        std::vector<std::string> sent;
        for (const std::string command : {"equip", "unequip"}) {
            const auto &received = server.Received(handler + command);
            for (std::size_t i = known[command == "unequip"]; i < received.size(); ++i) {
                const Node body(received[i]);
                sent.push_back(command + " " + ConvertJson::ToUtf8(body["equipmentId"]) + " "
                               + ConvertJson::ToUtf8(body["slot"]) + " " + ConvertJson::ToUtf8(body["commanderId"]));
            }
        }
        return sent;
    }
};

TEST_F(EquipmentTest, TheServersLearnWhatTheScreenShows) {
    const Game::WornEquipment before = Game::GetWornEquipment();
    // Replaces the helmet and takes off the boots. The servers take off the old helmet themselves.
    Game::EquipEquipmentItem(7, 1, 1);
    EXPECT_EQ(WearerOf(1), 0u);
    Game::UnEquipEquipmentItem(4);
    EXPECT_THAT(Commit(before), testing::ElementsAre("equip 7 1 1", "unequip 4 1 1"));

    // On and off again sends nothing.
    const Game::WornEquipment now = Game::GetWornEquipment();
    Game::EquipEquipmentItem(1, 1, 1);
    Game::EquipEquipmentItem(7, 1, 1);
    EXPECT_THAT(Commit(now), testing::IsEmpty());

    // A piece taken from another commander stays off, even if it isn't used in the end.
    Game::EquipEquipmentItem(7, 1, 2);
    Game::EquipEquipmentItem(1, 1, 2);
    EXPECT_THAT(Commit(now), testing::ElementsAre("equip 1 1 2", "unequip 7 1 1"));
}

TEST_F(EquipmentTest, AMarchTakesAlongWhatWasJustPutOn) {
    std::size_t sent = 0;
    server.AnswerOnce("city.cityHandler.startMarch", [&](Node) {
        sent = server.Received("city.heroHandler.equip").size();
        return R"({"code":200,"msg":{}})";
    });
    Outfit{1}.PutOn(7, 1);
    StartRoutine([]() -> Routine<> { co_await GameManager::StartMarch({}); }());
    time.Advance(2);
    EXPECT_EQ(sent, 1);
    EXPECT_EQ(server.Received("city.heroHandler.equip").size(), 1) << "once";
}

TEST_F(EquipmentTest, WhatIsPutOnStaysOnThroughALookAtAnotherApp) {
    StartRoutine([]() -> Routine<> { co_await GameManager::UpgradeEquipment(8, 2); }());
    time.Advance(1);
    ASSERT_TRUE(GameManager::isEquipmentUpgradeInProgress());
    const int left = Game::Commanders.UpgradeEquipmentTimer->TimeLeft();
    for (const int piece : {7, 8}) Outfit{1}.PutOn(piece, 1);
    GameManager::Instance()->OnApplicationPause(true);
    time.Advance(30);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    for (const int piece : {7, 8}) EXPECT_EQ(WearerOf(piece), 1u) << piece;
    EXPECT_LE(Game::Commanders.UpgradeEquipmentTimer->TimeLeft(), left - 30) << "the upgrade goes on meanwhile";
}

TEST_F(EquipmentTest, AnUpgradeGoesOnWhenAMessageDoesNotSayHowLong) {
    StartRoutine([]() -> Routine<> { co_await GameManager::UpgradeEquipment(8, 2); }());
    time.Advance(1);
    server.Push("onRefreshEquipmentTimer", R"({"help":true})");
    time.Advance(0.1);
    EXPECT_TRUE(GameManager::isEquipmentUpgradeInProgress());
}

TEST_F(EquipmentTest, WhatIsTakenOffAtOnceIsNotPutOnAfterwards) {
    Outfit{1}.PutOn(7, 1);
    StartRoutine(GameManager::ClearAllEquipment(1));
    time.Advance(3);
    EXPECT_EQ(WearerOf(7), 0u);
    EXPECT_EQ(Sent("city.heroHandler.unequip"), "nothing") << "what is off already";
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(WearerOf(7), 0u) << "as the servers know it";
}

TEST_F(EquipmentTest, WhatTheServersRefuseGoesBack) {
    const Game::WornEquipment before = Game::GetWornEquipment();
    PutOnPreset();
    server.AnswerAlways("city.heroHandler.equip", R"({"code":500,"msg":{"errorMessage":"Not now."}})");
    Game::EquipEquipmentItem(7, 1, 1);
    Commit(before);
    EXPECT_EQ(WearerOf(1), 1u);
    EXPECT_EQ(WearerOf(7), 0u);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 3) << "it is still the preset that was paid for";
}

TEST_F(EquipmentTest, ARefusalTouchesNothingThatWasChangedMeanwhile) {
    server.AnswerOnce("city.heroHandler.equip", R"({"code":500,"msg":{}})");
    const Game::WornEquipment before = Game::GetWornEquipment();
    Game::EquipEquipmentItem(7, 1, 1);
    StartRoutine(GameManager::CommitEquipment(before));
    const Game::WornEquipment next = Game::GetWornEquipment(); // the servers have not answered yet
    Game::UnEquipEquipmentItem(4);
    EXPECT_THAT(Commit(next), testing::ElementsAre("equip 7 1 1", "unequip 4 1 1"));
    EXPECT_EQ(WearerOf(1), 1u);
    EXPECT_EQ(WearerOf(4), 0u);
}

TEST_F(EquipmentTest, WhatFollowsARefusedChangeIsSentAlone) {
    server.connector.delay = 0.4;
    server.AnswerOnce("city.heroHandler.equip", R"({"code":500,"msg":{}})");
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(7, 1, 1); });
    time.Advance(1.1); // sent, but not answered yet
    GameManager::ChangeEquipment([] { Game::UnEquipEquipmentItem(4); });
    time.Advance(3);
    EXPECT_EQ(WearerOf(7), 0u);
    EXPECT_EQ(server.Received("city.heroHandler.unequip").size(), 1) << "7 was never put on";
}

TEST_F(EquipmentTest, WhatIsPutOnBeforeAReplyStaysOn) {
    const auto putOn = [this](int helmet, Routine<Response> after) {
        StartRoutine(std::move(after));
        time.Advance(0.5);
        GameManager::ChangeEquipment([=] { Game::EquipEquipmentItem(helmet, 1, 1); });
        time.Advance(12);
        std::string worn;
        for (const json::value &piece : server.world.player["equipment"].as_array()) {
            const int id = ConvertJson::ToInt32(Node(piece)["id"]);
            EXPECT_EQ(WearerOf(id), ConvertJson::ToUInt32(Node(piece)["commanderId"])) << "the servers know better";
            if (WearerOf(id) == 1) worn += std::to_string(id);
        }
        return worn;
    };
    server.connector.delay = 3;
    EXPECT_EQ(putOn(7, GameManager::AutoEquipEquipment(1, {{1, 1}, {5, 1}}, false, "attack")), "23457");
    EXPECT_EQ(putOn(1, GameManager::ClearAllEquipment(1)), "1");
}

TEST_F(EquipmentTest, CommandsInARowAddUp) {
    server.connector.delay = 3;
    const auto takeOff = [] { StartRoutine(GameManager::ClearAllEquipment(1)); };
    const auto putOn = [](std::uint32_t commander) {
        StartRoutine(GameManager::AutoEquipEquipment(commander, {{1, 1}, {5, 1}}, true, "attack"));
    };
    takeOff();
    putOn(1);
    time.Advance(8);
    EXPECT_EQ(WearerOf(1), 1u);
    EXPECT_TRUE(IsAsOnTheServers());
    takeOff();
    putOn(2);
    takeOff();
    time.Advance(8);
    EXPECT_EQ(WearerOf(1), 2u);
    EXPECT_TRUE(IsAsOnTheServers());

    server.AnswerOnce("city.heroHandler.unequipAll", R"({"code":500,"msg":{}})");
    StartRoutine(GameManager::ClearAllEquipment(2));
    EXPECT_EQ(WearerOf(1), 0u);
    time.Advance(8);
    EXPECT_EQ(WearerOf(1), 2u) << "refused";
    EXPECT_TRUE(IsAsOnTheServers());
}

TEST_F(EquipmentTest, CommandsRefusedInARowChangeNothing) {
    const Game::WornEquipment before = Game::GetWornEquipment();
    for (const char *command : {"unequipAll", "autoEquip", "equip"})
        server.AnswerAlways(std::string("city.heroHandler.") + command, R"({"code":500,"msg":{}})");
    server.connector.delay = 3;
    const auto putOn = [](std::uint32_t commander, int helmet) {
        return [=] { StartRoutine(GameManager::AutoEquipEquipment(commander, {{helmet, 1}}, true, "attack")); };
    };
    const auto change = [] { GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(7, 1, 1); }); };
    for (const std::function<void()> &next : {std::function<void()>(putOn(1, 1)), std::function<void()>(putOn(2, 1)),
                                              std::function<void()>(putOn(1, 7)), std::function<void()>(change)}) {
        StartRoutine(GameManager::ClearAllEquipment(1));
        time.Advance(0.5);
        next();
        time.Advance(12);
        EXPECT_EQ(Game::GetWornEquipment(), before);
    }
}

TEST_F(EquipmentTest, ACommandHasItsWholeEffectAfterARefusedOne) {
    server.connector.delay = 3;
    server.AnswerOnce("city.heroHandler.unequip", R"({"code":500,"msg":{}})");
    GameManager::ChangeEquipment([] { Game::UnEquipEquipmentItem(1); });
    time.Advance(1.5);
    StartRoutine(GameManager::ClearAllEquipment(1));
    time.Advance(8);
    EXPECT_EQ(WearerOf(1), 0u) << "taken off by the second command";
}

TEST_F(EquipmentTest, APieceReplacedBeforeARefusalIsWornAsBefore) {
    server.connector.delay = 3;
    for (const double pause : {0.5, 2.5}) { // the replacement is sent before the refusal, or after it
        server.AnswerOnce("city.heroHandler.autoEquip", R"({"code":500,"msg":{}})");
        StartRoutine(GameManager::AutoEquipEquipment(2, {{1, 1}}, true, "attack"));
        time.Advance(pause);
        GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(7, 1, 2); });
        time.Advance(12);
        EXPECT_EQ(WearerOf(1), 1u) << pause;
        EXPECT_TRUE(IsAsOnTheServers()) << pause;
        StartRoutine(GameManager::ClearAllEquipment(2));
        time.Advance(4);
    }
}

TEST_F(EquipmentTest, APieceThatArrivesBeforeARefusalCanBePutOn) {
    const CommanderEquipmentItem helmet = *Game::GetEquipmentItemState(7);
    std::erase_if(Game::Commanders.CommanderEquipmentItems, [](const auto &piece) { return piece.ItemId == 7; });
    server.connector.delay = 3;
    server.AnswerOnce("city.heroHandler.unequipAll", R"({"code":500,"msg":{}})");
    StartRoutine(GameManager::ClearAllEquipment(1));
    time.Advance(2.5);
    Game::Commanders.CommanderEquipmentItems.push_back(helmet);
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(7, 1, 1); });
    time.Advance(12);
    EXPECT_EQ(WearerOf(7), 1u);
    EXPECT_TRUE(IsAsOnTheServers());
}

TEST_F(EquipmentTest, ARefusalLeavesThePresetMarked) {
    PutOnPreset();
    server.connector.delay = 3;
    for (const char *command : {"unequipAll", "equip"})
        server.AnswerOnce(std::string("city.heroHandler.") + command, R"({"code":500,"msg":{}})");
    StartRoutine(GameManager::ClearAllEquipment(1));
    StartRoutine(GameManager::AutoEquipEquipment(2, {{7, 1}}, false, "attack")); // accepted
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(8, 1, 1); });
    time.Advance(8);
    EXPECT_EQ(WearerOf(7), 2u);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 3);
}

TEST_F(EquipmentTest, TheBestForAPurposeIsChosenForEveryOpenPlace) {
    const Commander &commander = *Game::CommandersHandler.GetCommander(2);
    const CommanderPurpose &attack = Game::CommanderAutoEquipPurposes.front();
    const auto free = AutoEquip::ChooseEquipment(commander, attack, false),
               all = AutoEquip::ChooseEquipment(commander, attack, true);
    EXPECT_FALSE(free.Contains(1)) << "another commander wears it";
    EXPECT_TRUE(all.Contains(1));

    // What doesn't serve the purpose replaces nothing.
    const Commander &wearer = *Game::CommandersHandler.GetCommander(1);
    const CommanderPurpose economy("economy", json::value{{"3", 300}}, CommanderPurpose::Type::Equipment);
    EXPECT_TRUE(AutoEquip::ChooseEquipment(wearer, economy, true).Contains(1)) << "the free helmet is no better";
    EXPECT_FALSE(AutoEquip::ChooseEquipment(commander, economy, true).Contains(3)) << "its wearer needs the weapon";

    // Neither does what serves it just as well, or the commander's absence.
    const auto helmet = std::ranges::find(Game::EquipmentItemsDefinitions, 7, &EquipmentItem::ItemId);
    helmet->Levels = Game::GetEquipmentItemDefinition(1)->Levels;
    Game::GetEquipmentItemState(7)->CurrentLevel = Game::GetEquipmentItemState(1)->CurrentLevel;
    EXPECT_TRUE(AutoEquip::ChooseEquipment(wearer, attack, false).Contains(1)) << "it may belong to a set";
    server.Push("onRefreshCommander", R"({"id":1,"status":"marching"})");
    time.Advance(1);
    EXPECT_TRUE(AutoEquip::ChooseEquipment(wearer, attack, false).Contains(1)) << "a preset can still have it";
    EXPECT_FALSE(AutoEquip::ChooseEquipment(commander, attack, true).Contains(1));

    // The two slots for accessories get the best and the second best.
    Game::m_Researches[ResearchTypes::Combat_EquipmentSlot].CurrentLevel = 1;
    Game::Commanders.CommanderEquipmentItems.clear();
    for (const EquipmentItem &item : Game::EquipmentItemsDefinitions) {
        CommanderEquipmentItem &piece = Game::Commanders.CommanderEquipmentItems.emplace_back();
        piece.ItemId = item.ItemId;
        piece.CurrentLevel = 1;
    }
    int accessories = 0;
    for (const auto &[id, slot] : AutoEquip::ChooseEquipment(commander, attack, false))
        accessories += Game::GetEquipmentItemDefinition(id)->ItemType == "accessory" ? slot : 0;
    EXPECT_EQ(accessories, 1 + 2);
}

TEST_F(EquipmentTest, ASupplyIsMadeOfThoseBelowIt) {
    const SupplyItem &supply = *Game::GetSupplyItemDefinition(1); // three of a level make one of the next
    const auto own = [](int level, int amount) { Game::UpdateSupplyState(1, amount, level); };
    Game::Commanders.CommanderSupplyItems.clear();
    own(1, 4);
    own(2, 2);
    const SupplyCraft plan = SupplyCraft::Plan(supply, 3);
    EXPECT_TRUE(plan.IsPossible());
    EXPECT_EQ(plan.consumed, (OrderedMap<int, int>{{2, 2}, {1, 3}}));
    EXPECT_EQ(plan.silver, 600 + 400);
    EXPECT_EQ(SupplyCraft::Plan(supply, 4).missing.Get(1), 27 - 2 * 3 - 4);
}

TEST_F(EquipmentTest, SuppliesOutOfTheirPlaceRunOnTogether) {
    Game::Commanders.CommanderSupplyItems.clear();
    Game::UpdateSupplyState(1, 5);
    const int now = Utils::GetRemainingTime(0) * -1;
    const auto stack = [] { return Game::Commanders.CommanderSupplyItems.front(); };
    Game::EquipSupplyItem(stack(), 1, 1, now + 1000);
    Game::EquipSupplyItem(stack(), 2, 1, now + 500);
    EXPECT_EQ(stack().ItemsOwned, 3);
    for (const int slot : {1, 2}) {
        const auto worn = std::ranges::find(Game::Commanders.CommanderSupplyItems, slot, &CommanderOwnedItem::SlotId);
        ASSERT_NE(worn, Game::Commanders.CommanderSupplyItems.end());
        Game::UnEquipSupplyItem(slot, 1);
    }
    ASSERT_EQ(Game::Commanders.CommanderSupplyItems.size(), 2);
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.back().FinishAt, now + 1500);
    time.Advance(1501);
    Game::ClearExpiredSupplies();
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.size(), 1);
}

TEST_F(EquipmentTest, ARunningSupplyIsUsedBeforeANewOne) {
    Game::Commanders.CommanderSupplyItems.clear();
    Game::UpdateSupplyState(1, 5);
    const int now = Utils::GetRemainingTime(0) * -1;
    const CommanderSupplyItem unused = Game::Commanders.CommanderSupplyItems.front();
    Game::EquipSupplyItem(unused, 1, 1, now + 1000);
    Game::UnEquipSupplyItem(1, 1);
    Game::EquipSupplyItem(unused, 1, 1, now + 1000);
    ASSERT_EQ(Game::Commanders.CommanderSupplyItems.size(), 2);
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.front().ItemsOwned, 4) << "none was taken for it";
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.back().SlotId, 1);
}

TEST_F(EquipmentTest, TakingASupplyOffEmptiesItsPlaceWhateverIsThereByThen) {
    const std::vector<CommanderSupplyItem> stacks = Game::Commanders.CommanderSupplyItems;
    const auto worn = [] { return CommanderExtraItemSlot("supply").Supply(1); };
    StartRoutine(GameManager::EquipSupply(stacks[0], 1, 1));
    time.Advance(1);
    ASSERT_TRUE(worn());
    StartRoutine(GameManager::EquipSupply(stacks[1], 1, 1));
    StartRoutine(GameManager::UnEquipSupply(*worn())); // before the reply
    time.Advance(1);
    EXPECT_FALSE(worn());
}

TEST_F(EquipmentTest, SuppliesOfAChestAreThereAtOnce) {
    const auto own = [] {
        int all = 0;
        for (const CommanderSupplyItem &supply : Game::Commanders.CommanderSupplyItems) all += supply.ItemsOwned;
        return all;
    };
    const int before = own();
    server.AnswerOnce("city.cityHandler.useItem", R"({"code":200,"msg":{"supplies":[{"id":4,"amount":3}]}})");
    for (const auto &[id, data] : Game::m_Items.allItemsDict)
        if (data->ServerCategory == "suppliesChest") {
            GameManager::UseItem(*Game::m_Items.GetItem(id));
            break;
        }
    time.Advance(1);
    EXPECT_EQ(own(), before + 3);
}

TEST_F(EquipmentTest, ASupplyThatHasRunOutGivesNothing) {
    Game::Commanders.CommanderSupplyItems.clear();
    Game::UpdateSupplyState(1, 1);
    const Commander &commander = *Game::CommandersHandler.GetCommander(1);
    const int bonus = Game::GetSupplyItemDefinition(1)->Levels[0].BonusesList.begin()->first;
    const float before = commander.GetBonusValue(bonus);
    const int now = Utils::GetRemainingTime(0) * -1;
    Game::EquipSupplyItem(Game::Commanders.CommanderSupplyItems.front(), 1, 1, now + 1000);
    EXPECT_GT(commander.GetBonusValue(bonus), before);
    time.Advance(1001);
    EXPECT_EQ(commander.GetBonusValue(bonus), before) << "whatever list is open";
    EXPECT_TRUE(CommanderExtraItemSlot("supply").IsEmpty(1));
}

TEST_F(EquipmentTest, ASupplyLastsAsLongOnTheNextDay) {
    const CommanderSupplyItem supply = Game::Commanders.CommanderSupplyItems.front();
    for (const char *day : {"first", "second"}) {
        StartRoutine(GameManager::EquipSupply(supply, 1, 1));
        time.Advance(1);
        const CommanderSupplyItem *worn = CommanderExtraItemSlot("supply").Supply(1);
        ASSERT_TRUE(worn) << day;
        EXPECT_NEAR(Utils::GetRemainingTime(worn->FinishAt), 4 * 3600, 2) << day;
        PassHours(24 * 3600);
        Game::ClearExpiredSupplies(); // as the list of supplies does
    }
}

TEST_F(EquipmentTest, WhatLiesInNoPlaceIsFreeWhomeverTheServersName) {
    CommanderSupplyItem supply;
    supply.Read(json::value{{"id", 1}, {"level", 1}, {"amount", 3}, {"commanderId", 2}});
    Game::Commanders.CommanderSupplyItems = {supply};
    ASSERT_EQ(Game::GetSortedSupplyItems().size(), 1);
    Game::UpdateSupplyState(1, 2);
    EXPECT_EQ(Game::Commanders.CommanderSupplyItems.front().ItemsOwned, 5);
}

TEST_F(EquipmentTest, NobodyDefendsTheCityWhomThePlayerNeverRecruited) {
    for (Commander &commander : Game::CommandersHandler.commanders)
        if (commander.IsUnlocked()) commander.playerData.CommanderStatus = Commander::Status::InMarch;
    EXPECT_FALSE(Game::CommandersHandler.GetDefender());
}

// ---- Skills and presets

TEST_F(EquipmentTest, WhoeverLosesAPieceNoLongerWearsTheirPreset) {
    CommandersHandler &handler = Game::CommandersHandler;
    handler.GetCommander(2)->Presets = {{1, "Siege", {{1, 1}}, {}}};
    const Item item = *Game::m_Items.GetItem(281);
    const struct {
        const char *name;
        std::function<Routine<Response>()> take;
    } ways[] = {
        {"the best for a purpose",
         [] {
             return GameManager::AutoEquipEquipment(2, {{1, 1}}, true, "Attack");
         }},
        {"a preset", [&] { return GameManager::EquipHeroPreset(2, 1, item); }},
        {"everything off", [] { return GameManager::ClearAllEquipment(1); }},
    };
    for (const auto &[name, take] : ways) {
        server.AnswerOnce("city.cityHandler.useItem", R"({"code":200,"msg":{}})");
        Game::EquipEquipmentItem(1, 1, 1);
        handler.SetCommanderPresetIndex(1, 3);
        StartRoutine(take());
        time.Advance(1);
        EXPECT_NE(WearerOf(1), 1u) << name;
        EXPECT_EQ(handler.GetCommanderPresetIndex(1), 0) << name;
    }
}

TEST_F(EquipmentTest, APresetIsNotWornWithoutThePieceThatTheServersRefuse) {
    PutOnPreset();
    server.connector.delay = 2;
    server.AnswerOnce("city.heroHandler.equip", R"({"code":500,"msg":{}})");
    GameManager::ChangeEquipment([] { Game::UnEquipEquipmentItem(4); });
    GameManager::SendEquipment();
    time.Advance(0.5);
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(4, 1, 1); }); // before the reply
    time.Advance(12);
    EXPECT_EQ(WearerOf(4), 0u);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 0);
}

TEST_F(EquipmentTest, AfterALostReplyTheLoginTellsWhichPresetIsWorn) {
    const char *route = "city.cityHandler.useItem";
    server.world.player["presets"].as_object()["commander"] =
        *ParseJson(R"({"1":{"1":{"name":"Only a name","preset":{}},
                            "2":{"name":"Siege","preset":{"equipment":{"1":1}}},
                            "3":{"name":"Gather","preset":{"equipment":{"7":1}}}}})");
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    Game::CommandersHandler.SetCommanderPresetIndex(1, 2);
    // The game waits for up to three minutes before it logs in again, as these sessions end soon.
    const auto applyWithoutReply = [&](int slot, bool isDone) { // returns what is worn after the login
        server.AnswerOnce(route, [&](Node body) {
            if (isDone) practice::Routes::Find(route)->answer(server, body);
            server.Drop();
            return std::string();
        });
        StartRoutine(GameManager::EquipHeroPreset(1, slot, *Game::m_Items.GetItem(281)));
        EXPECT_TRUE(PassUntil([] { return !Game::GameLoaded; }, 200));
        EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        return Game::CommandersHandler.GetCommanderPresetIndex(1);
    };
    EXPECT_EQ(applyWithoutReply(3, false), 2);
    EXPECT_EQ(applyWithoutReply(3, true), 3);

    // Nor does a change that never arrived take the preset off.
    server.AnswerOnce("city.heroHandler.equip", [this](Node) {
        server.Drop();
        return std::string();
    });
    GameManager::ChangeEquipment([] { Game::EquipEquipmentItem(1, 1, 1); });
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }, 200));
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 3);

    // An empty preset takes everything off.
    EXPECT_EQ(applyWithoutReply(1, false), 3);
    EXPECT_EQ(applyWithoutReply(1, true), 1);

    // It is not on while the commander has skills.
    StartRoutine(GameManager::AddCommanderSkillPoints(1, {{1, 1}}));
    time.Advance(1);
    constexpr int clearedElsewhere = 4;
    for (const int slot : {2, clearedElsewhere}) {
        Game::CommandersHandler.SetCommanderPresetIndex(1, slot);
        server.Drop();
        ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }, 200));
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(1), 0) << slot;
    }
}

TEST_F(EquipmentTest, APresetsSecondAccessoryGoesToItsSecondPlace) {
    std::vector<int> accessories;
    for (const EquipmentItem &item : Game::EquipmentItemsDefinitions)
        if (item.ItemType == "accessory") accessories.push_back(item.ItemId);
    ASSERT_GE(accessories.size(), 2u);
    Game::m_Researches[ResearchTypes::Combat_EquipmentSlot].CurrentLevel = 1;
    const Outfit preset{1, 1};
    EXPECT_EQ(preset.PlaceFor(accessories[1]), 1);
    Game::CommandersHandler.GetCommander(1)->Presets = {{1, "Siege", {{accessories[0], 1}}, {}}};
    EXPECT_EQ(preset.PlaceFor(accessories[1]), 2) << "what is saved stays";
}

TEST_F(EquipmentTest, WithoutItsOnlyPieceANewPresetNoLongerBlocksTheOthers) {
    const Outfit preset{1, 1};
    preset.PutOn(7, 1);
    ASSERT_TRUE(Game::CommandersHandler.GetCommander(1)->Draft);
    preset.TakeOff(7);
    EXPECT_FALSE(Game::CommandersHandler.GetCommander(1)->Draft);
}

TEST_F(EquipmentTest, APresetsDraftIsNeverLost) {
    const auto commander = [] { return Game::CommandersHandler.GetCommander(1); };
    PresetDraft::Equip(PresetDraft::Edit(*commander(), 1), 7, 1);
    StartRoutine(GameManager::SaveCommanderPreset(1));
    PresetDraft::Edit(*commander(), 1).Skills[2] = 3; // the servers have not answered yet
    time.Advance(1);
    ASSERT_TRUE(commander()->Draft);
    EXPECT_TRUE(commander()->GetSavedPreset(1)->Skills.empty());

    GameManager::Instance()->OnApplicationPause(true);
    time.Advance(30);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    ASSERT_TRUE(commander()->Draft) << "after a look at another app";
    EXPECT_EQ(commander()->Draft->Skills, (OrderedMap<int, int>{{2, 3}}));
    EXPECT_EQ(commander()->Draft->Equipments, (OrderedMap<int, int>{{7, 1}}));

    StartRoutine(GameManager::SaveCommanderPreset(1));
    time.Advance(1);
    Game::GameLoaded = false; // as if the game had been killed
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_FALSE(commander()->Draft) << "it was saved since";

    // Only the servers' reply was lost. They list the pieces by number, not in the order in which they were chosen.
    ASSERT_TRUE(commander()->GetSavedPreset(1));
    PresetDraft::Equip(PresetDraft::Edit(*commander(), 1), 2, 1);
    EXPECT_EQ(commander()->Draft->Equipments, (OrderedMap<int, int>{{7, 1}, {2, 1}}));
    server.world.player.at("presets").at("commander").at("1").at("1").at("preset").at("equipment") =
        *ParseJson(R"({"2":"1","7":"1"})");
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_FALSE(commander()->Draft);
}

TEST_F(EquipmentTest, RefusedSkillPointsComeBack) {
    Commander &commander = *Game::CommandersHandler.GetCommander(2);
    Game::CommandersHandler.SetCommanderPresetIndex(2, 3);
    server.AnswerOnce("city.commanderHandler.useHeroSkillPoints", R"({"code":500,"msg":{}})");
    const auto raise = [](int level) -> Routine<> { co_await GameManager::AddCommanderSkillPoints(2, {{1, level}}); };
    StartRoutine(raise(5));
    EXPECT_EQ(commander.GetSkillCurrentLevel(1), 5);
    EXPECT_EQ(commander.playerData.AvailableSkillPoints, 2);
    time.Advance(1);
    EXPECT_EQ(commander.GetSkillCurrentLevel(1), 3);
    EXPECT_EQ(commander.playerData.AvailableSkillPoints, 4);
    EXPECT_EQ(Game::CommandersHandler.GetCommanderPresetIndex(2), 3);

    // Those that were accepted before stay spent, even if no push has reported them.
    server.AnswerOnce("city.commanderHandler.useHeroSkillPoints", R"({"code":200,"msg":{}})");
    StartRoutine(raise(4));
    time.Advance(1);
    server.AnswerOnce("city.commanderHandler.useHeroSkillPoints", R"({"code":500,"msg":{}})");
    StartRoutine(raise(5));
    time.Advance(1);
    EXPECT_EQ(commander.GetSkillCurrentLevel(1), 4);
    EXPECT_EQ(commander.playerData.AvailableSkillPoints, 3);
}

TEST_F(EquipmentTest, TheHerosPointsComeBackToo) {
    Hero &hero = Game::HeroHandler.Hero;
    const JsonPtr known = ParseJson(R"({"level":2,"sp":4,"skills":{"3":1}})"),
                  levels = ParseJson(R"({"1":{"totalSkillPoints":2},"2":{"totalSkillPoints":5}})");
    hero.Read(known);
    server.AnswerOnce("city.cityHandler.useHeroSkillPoints", R"({"code":500,"msg":{}})");
    StartRoutine(GameManager::AddHeroSkillPoints({{3, 2}, {7, 1}}));
    EXPECT_EQ(hero.SkillsCurrentLevel, (OrderedMap<int, int>{{3, 3}, {7, 1}}));
    EXPECT_EQ(hero.AvailableSkillPoints, 1);
    time.Advance(1);
    EXPECT_EQ(hero.SkillsCurrentLevel, (OrderedMap<int, int>{{3, 1}}));
    EXPECT_EQ(hero.AvailableSkillPoints, 4);

    Game::HeroHandler.Levels.Read(levels);
    hero.ResetHeroSkillTree();
    EXPECT_EQ(hero.GetAllSkillPoints(), 5);
}

TEST(CommanderSkillsTest, APathToASkillEndsAndKeepsTheHighestLevels) {
    const Commander commander(1, ParseJson(R"({"skills":{
        "1":{"maxLevel":5,"unlockedBy":{"4":1}},
        "2":{"maxLevel":5,"unlockedBy":{"1":3}},
        "3":{"maxLevel":5,"unlockedBy":{"1":2}},
        "4":{"maxLevel":5,"unlockedBy":{"2":1,"3":1}}}})"));
    const auto needed = commander.GetAllSkillsUnlockToHere(4, {{2, 1}});
    EXPECT_EQ(needed.Get(1), 3);
    EXPECT_EQ(needed.Get(3), 1);
    EXPECT_FALSE(needed.Contains(2));
    EXPECT_EQ(commander.GetAllSkillsMaxToHere(4).size(), 4);
}

TEST_F(EquipmentTest, ASavedPresetWaitsUntilItsDraftIsSaved) {
    Commander &commander = *Game::CommandersHandler.GetCommander(1);
    commander.Presets = {{1, "Siege", {{1, 1}}, {{2, 3}}}};
    PresetDraft::Equip(PresetDraft::Edit(commander, 1), 7, 1);
    EXPECT_EQ(commander.GetPresetBySlot(1)->Equipments, (OrderedMap<int, int>{{7, 1}})) << "one helmet at a time";

    server.AnswerOnce("city.presetsHandler.save", R"({"code":500,"msg":{}})");
    StartRoutine(GameManager::SaveCommanderPreset(1));
    time.Advance(1);
    EXPECT_TRUE(commander.Draft) << "nothing is lost by a refusal";
    EXPECT_EQ(commander.Presets[0].Equipments, (OrderedMap<int, int>{{1, 1}}));

    StartRoutine(GameManager::SaveCommanderPreset(1));
    time.Advance(1);
    EXPECT_FALSE(commander.Draft);
    ASSERT_EQ(commander.Presets.size(), 1);
    EXPECT_EQ(commander.Presets[0].Equipments, (OrderedMap<int, int>{{7, 1}}));
}

} // namespace
