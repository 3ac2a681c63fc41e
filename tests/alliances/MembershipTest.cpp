#include "GameScene.h"
#include "account/AccountManager.h"
#include "account/UIModalSetCountry.h"
#include "account/profile/UIModalPlayerProfile.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/UIModalJoinAlliance.h"
#include "alliances/joining/UIViewAlliancesList.h"
#include "alliances/joining/UIWindowAllianceProfile.h"
#include "alliances/joining/UIWindowChooseAlliance.h"
#include "alliances/managing/UIModalAllianceRecruitment.h"
#include "alliances/managing/UIModalManageAlliance.h"
#include "alliances/members/UIAllianceMembers.h"
#include "alliances/members/UIModalManageAllianceMember.h"
#include "alliances/window/UIWindowAlliance.h"
#include "alliances/window/UIWindowAllianceMenu.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/GameEvent.h"
#include "events/GlobalBuffs.h"
#include "items/ItemDoors.h"
#include "items/UIWindowRewards.h"
#include "localization/ScriptLocalization.h"
#include "marches/OwnMarches.h"
#include "platform/Preferences.h"
#include "platform/QtInternals.h"
#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "practice/Routes.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/widgets/MenuDoor.h"

namespace {

using enum AllianceWindowType;

struct MembershipTest : GameScene {
    template<class Panel> Panel *Open(AllianceWindowType type = Menu) {
        if (type == Menu)
            ScreenManager::Instance()->OpenScreen("Window - Alliance");
        else
            AllianceDoors::OpenAlliance(type);
        time.Advance(1);
        return Component::FindFirst<Panel>();
    }
    // The visible row whose label contains the text.
    template<class Row> Row *Find(const QString &text, Label *Row::*label) {
        for (auto *list : ScreenManager::Instance()->findChildren<ScrollList *>())
            if (list->isVisible()) list->forceLayout(); // needed without a QQuickWindow
        for (Component *component : Component::All())
            if (auto *row = dynamic_cast<Row *>(component);
                row && row->IsActive() && !QtInternals::IsCulled(*row) && (row->*label)->text().contains(text))
                return row;
        return nullptr;
    }
    QString Popup() {
        auto *popup = Component::FindFirst<UIWindowGeneralPopup>();
        return popup ? popup->content->text() : QString();
    }
    void Confirm() { Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton); }
};

TEST(Alliance, TakesTheLaterOfTwoWordsForTheSame) {
    const struct {
        const char *json;
        QString told;
    } cases[] = {
        {R"({"id":3,"members_power":5,"power":7,"members_count":2,"membersCount":4,"acronym":"A","allianceAcronym":"B"})",
         "B 7 4 0  XX"},
        {R"({"leader_id":8,"leader_name":"Kim","leader":{}})", " 0 0 8 Kim XX"},
        {R"({"leader_id":8,"leader_name":"Kim","leader":{"id":9,"name":"Eva"},"countryCode":""})", " 0 0 9 Eva "},
        {R"({"leader_id":null})", " 0 0 0  XX"},
    };
    for (const auto &[text, told] : cases) {
        const JsonPtr json = ParseJson(text);
        const Alliance alliance{Node(json)};
        EXPECT_EQ(QString("%1 %2 %3 %4 %5 %6")
                      .arg(alliance.Acronym)
                      .arg(alliance.Power)
                      .arg(alliance.Members)
                      .arg(alliance.LeaderId)
                      .arg(alliance.Leader, alliance.CountryCode),
                  told)
            << text;
    }
}

TEST_F(MembershipTest, TheWindowLeadsToEachPanelAndBack) {
    EnterGame();
    auto *menu = Open<UIWindowAllianceMenu>();
    EXPECT_EQ(menu->_nameLabel->text(), "<OAK> Oakheart");
    EXPECT_EQ(menu->_leaderLabel->text(), "Ann");
    EXPECT_EQ(menu->_membersLabel->text(), "15 / 105");

    auto *window = Component::FindFirst<UIWindowAlliance>();
    Tap(Find("Members", &MenuDoorControl::_name)->_button);
    EXPECT_TRUE(Component::FindFirst<UIAllianceMembers>());
    EXPECT_EQ(window->_windowName->text(), "Members");
    Tap(window->_backButton);
    EXPECT_TRUE(menu->IsActive());
    EXPECT_EQ(window->_windowName->text(), "Alliance");
    EXPECT_FALSE(window->_backButton->isVisible());

    window->Close();
    time.Advance(1);
    EXPECT_TRUE(Open<UIAllianceMembers>(Reinforce))
        << "what is asked for before the window shows is what it opens with";
}

TEST_F(MembershipTest, OnlyMembersInTheSameKingdomCanBeReinforced) {
    EnterGame();
    const json::array members{{{"id", 4712}, {"name", "Bertram"}, {"realK", Game::m_User->KingdomId}},
                              {{"id", 4713}, {"name", "Cecily"}, {"realK", Game::m_User->KingdomId + 1}}};
    server.AnswerOnce("city.cityHandler.getAllianceMembers", ToText({{"code", 200}, {"msg", {{"members", members}}}}));
    Open<UIAllianceMembers>(Reinforce);
    EXPECT_TRUE(Find("Bertram", &UIComponentUserDisplay::_name));
    EXPECT_FALSE(Find("Cecily", &UIComponentUserDisplay::_name));
}

TEST_F(MembershipTest, AMemberWhoIsSentAwayStaysGreyWhereTheyStood) {
    EnterGame();
    auto *members = Open<UIAllianceMembers>(Members);
    const auto rowOf = [this](const char *name) { return Find(name, &UIComponentUserDisplay::_name); };
    EXPECT_FALSE(rowOf("Ann")->_actionButton->isVisible()) << "the player";

    Tap(rowOf("Cecily")->_actionButton);
    auto *modal = Component::FindFirst<UIModalManageAllianceMember>();
    server.AnswerOnce("city.allianceHandler.kick",
                      R"({"code":500,"msg":{"errorMessage":"Player cannot leave alliance while in a battlefield"}})");
    Tap(modal->_kickButton);
    Confirm();
    EXPECT_FALSE(rowOf("Cecily")->_overlay->isVisible());
    Tap(modal->_kickButton);
    Confirm();
    EXPECT_FALSE(modal->IsShown());
    EXPECT_TRUE(rowOf("Cecily")->_overlay->isVisible());
    EXPECT_FALSE(rowOf("Bertram")->_overlay->isVisible());

    Ask(nullptr, GameManager::GetAllianceMembers());
    time.Advance(1);
    EXPECT_FALSE(rowOf("Cecily"));
    EXPECT_TRUE(members->IsActive());
}

TEST_F(MembershipTest, AfterARefusalWhoHasLeftIsNoLongerOffered) {
    EnterGame();
    Open<UIAllianceMembers>(Members);
    for (const bool isKicked : {true, false}) {
        Ask(nullptr, GameManager::GetAllianceMembers());
        time.Advance(1);
        Tap(Find("Cecily", &UIComponentUserDisplay::_name)->_actionButton);
        auto *modal = Component::FindFirst<UIModalManageAllianceMember>();
        for (const char *command : {"city.allianceHandler.kick", "city.allianceHandler.setUserRank"})
            server.AnswerOnce(command, R"({"code":500,"msg":{"errorMessage":"Not in the alliance"}})");
        server.AnswerOnce("city.cityHandler.getAllianceMembers",
                          R"({"code":200,"msg":{"members":[{"id":4712,"name":"Bertram"}]}})");
        if (isKicked) {
            Tap(modal->_kickButton);
            Confirm();
        } else {
            GameManager::SetAllianceUserRank(4713, 2, [](bool isChanged) { EXPECT_FALSE(isChanged); });
        }
        time.Advance(1);
        EXPECT_FALSE(modal->IsShown());
        EXPECT_FALSE(Find("Cecily", &UIComponentUserDisplay::_name));
    }
}

TEST_F(MembershipTest, ARankAllowsWhatTheServersAllow) {
    const struct {
        int own, members;
        std::string offered; // initials of go to, rank, transfer the lead, kick
    } cases[] = {{5, 4, "grtk"}, {4, 4, "g"}, {4, 3, "grk"}, {3, 2, "gr"}, {2, 1, ""}};
    EnterGame();
    for (const auto &[own, rank, offered] : cases) {
        Game::m_User->AllianceRank = own;
        AllianceMember member;
        member.UserId = 4713;
        member.Rank = static_cast<std::uint32_t>(rank);
        UIModalManageAllianceMember::Open(member);
        time.Advance(1);
        auto *modal = Component::FindFirst<UIModalManageAllianceMember>();
        std::string seen;
        for (const auto &[button, letter] : {std::pair(modal->_goToButton, 'g'),
                                             {modal->_modifyRankButton, 'r'},
                                             {modal->_transferLeadershipButton, 't'},
                                             {modal->_kickButton, 'k'}})
            if (button->isVisible()) seen += letter;
        EXPECT_EQ(seen, offered) << own << " " << rank;
        if (modal->_modifyRankButton->isVisible()) {
            Tap(modal->_modifyRankButton);
            Game::m_User->AllianceRank = rank;
            GameManager::OnRefreshUser();
            EXPECT_TRUE(modal->_manageView->isVisible()) << "the player has lost the right to change the rank";
        }
        modal->Close();
        time.Advance(1);
    }
}

TEST_F(MembershipTest, TheLeadIsHandedOver) {
    EnterGame();
    Open<UIAllianceMembers>(Members);
    Tap(Find("Bertram", &UIComponentUserDisplay::_name)->_actionButton);
    Tap(Component::FindFirst<UIModalManageAllianceMember>()->_transferLeadershipButton);
    Confirm();
    EXPECT_EQ(Game::m_User->AllianceRank, 4);
    EXPECT_EQ(Game::OwnAlliance.SelectedAlliance->Leader, "Bertram");
}

TEST_F(MembershipTest, TheMenuOfAMemberFollowsTheirRank) {
    json::object &bertram = server.world.alliance["members"].at(1).as_object();
    const auto lead = [&](bool isBertram) {
        bertram["rank"] = isBertram ? Alliance::leaderRank : Alliance::officerRank;
        server.world.user["allianceRank"] = isBertram ? Alliance::officerRank : Alliance::leaderRank;
    };
    lead(true);
    EnterGame();
    Open<UIAllianceMembers>(Members);
    Tap(Find("Bertram", &UIComponentUserDisplay::_name)->_actionButton);
    auto *menu = Component::FindFirst<UIModalManageAllianceMember>();
    EXPECT_FALSE(menu->_kickButton->isVisible());
    lead(false);
    practice::PushUser(server);
    time.Advance(2);
    EXPECT_TRUE(menu->_kickButton->isVisible());
    EXPECT_TRUE(menu->_modifyRankButton->isVisible());

    Tap(menu->_transferLeadershipButton);
    ASSERT_TRUE(dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current));
    lead(true);
    practice::PushUser(server);
    time.Advance(2);
    EXPECT_EQ(ScreenManager::Instance()->Current, menu) << "there is nothing left to agree to";
}

TEST_F(MembershipTest, TheMenuFollowsTheAlliancesNameAndLeader) {
    EnterGame();
    auto *menu = Open<UIWindowAllianceMenu>();
    json::object &alliance = server.world.alliance["alliance"].as_object();
    alliance["name"] = "Elmheart";
    alliance["acronym"] = server.world.user["allianceAcronym"] = "ELH";
    practice::PushUser(server);
    time.Advance(1);
    EXPECT_EQ(menu->_nameLabel->text(), "<ELH> Elmheart");
    server.world.alliance["members"].at(1).as_object()["rank"] = Alliance::leaderRank;
    server.world.user["allianceRank"] = Alliance::officerRank;
    practice::PushUser(server);
    time.Advance(1);
    EXPECT_EQ(menu->_leaderLabel->text(), "Bertram");
}

TEST_F(MembershipTest, NothingOfAnAllianceStaysWithAPlayerWhoHasLeft) {
    EnterGame();
    Game::OwnAlliance.AllianceResearchCurrentResources["loyaltyPoints"] = 4;
    Game::AddActiveBoostExpertise(Booster("expertise_troop_attack", 45, Game::ServerNow() + std::chrono::hours(1)));
    Game::Marches.OffensiveRallies.Add(7);
    Open<UIModalManageAlliance>(ManageAlliance);
    server.AnswerOnce("city.allianceHandler.leave",
                      R"({"code":500,"msg":{"errorMessage":"King cannot leave alliance"}})");
    Game::OwnAlliance.PlayerAllianceGifts.clear();
    Game::FindEvent(12)->AllianceDetails->Rewards.back().Claimed = GameEventPrize::ClaimedStatus::Available;
    Tap(Component::FindFirst<UIModalManageAlliance>()->_leaveAlliance);
    EXPECT_TRUE(Component::FindFirst<UIWindowGeneralPopup>()->content->text().contains("lose"))
        << "a prize of an alliance event";
    EXPECT_EQ(Component::FindFirst<UIWindowGeneralPopup>()->okButton->kind(), Button::Red);
    Confirm();
    EXPECT_TRUE(Game::m_User->IsInAlliance());
    EXPECT_FALSE(Game::OwnAlliance.AllianceApplications.empty());
    Tap(Component::FindFirst<UIModalManageAlliance>()->_leaveAlliance);
    Confirm();
    time.Advance(1);
    EXPECT_FALSE(Game::m_User->IsInAlliance());
    EXPECT_TRUE(Game::OwnAlliance.AllianceApplications.empty());
    EXPECT_TRUE(Game::OwnAlliance.PlayerAllianceGifts.empty());
    EXPECT_TRUE(Game::AllianceHelpRequests.empty());
    EXPECT_EQ(Game::OwnAlliance.AllianceResearchCurrentResources.size(), 0u);
    EXPECT_EQ(Game::Marches.OffensiveRallies.size(), 0u);
    EXPECT_FALSE(std::ranges::any_of(Game::ActiveBoosts,
                                     [](const Booster &boost) { return boost.Is("expertise_troop_attack"); }));
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Window - Alliance"));
    EXPECT_TRUE(UINotification::Instance()->_notification->Description().contains("no longer"));
    EXPECT_TRUE(Open<UIWindowChooseAlliance>(AllianceGifts)) << "whatever is asked for";
}

TEST_F(MembershipTest, WhoLeavesIsWarnedOfPrizesThatAreReady) {
    EnterGame();
    Game::OwnAlliance.PlayerAllianceGifts.clear();
    auto *panel = Open<UIModalManageAlliance>(ManageAlliance);
    for (const int claimed : {1, 0}) {
        json::object event{
            {"id", 5}, {"scope", "alliance"}, {"type", "train"}, {"startAt", "2020-01-01T00:00:00.000Z"}};
        event["prizes"] = {{"prize1", {{"pointsNeeded", 0}}}};
        event["claimablePrizes"] = {{"prize1", {{"claimed", claimed}}}};
        GameManager::SetGameEvents(json::value(json::array{event}));
        Tap(panel->_leaveAlliance);
        EXPECT_EQ(Popup().contains(ScriptLocalization::UncollectedRewardsLost()), claimed == 0);
        Tap(Component::FindFirst<UIWindowGeneralPopup>()->cancelButton);
        time.Advance(1);
    }
}

TEST_F(MembershipTest, OnlyOfficersSeeWhoWantsToJoinAndAtOnce) {
    EnterGame();
    const std::size_t all = Game::OwnAlliance.AllianceApplications.size();
    ASSERT_GT(all, 0u);
    for (const int rank : {Alliance::officerRank - 1, Alliance::officerRank}) {
        server.world.user["allianceRank"] = rank;
        server.Push("onRefreshUser", ToText(json::object{{"user", server.world.user}}));
        time.Advance(1);
        EXPECT_EQ(Game::OwnAlliance.AllianceApplications.size(), rank < Alliance::officerRank ? 0 : all);
    }
}

TEST_F(MembershipTest, AnotherAllianceKnowsNothingOfTheFormer) {
    EnterGame();
    ASSERT_FALSE(Game::OwnAlliance.AllianceApplications.empty());
    server.world.user["allianceId"] = 20;
    server.world.user["allianceResources"] = {{"1", 700}};
    server.Push("onRefreshUser", ToText(json::object{{"user", server.world.user}}));
    time.Advance(1);
    EXPECT_TRUE(Game::OwnAlliance.AllianceApplications.empty());
    EXPECT_TRUE(Game::OwnAlliance.PlayerAllianceGifts.empty());
    EXPECT_EQ(Game::OwnAlliance.AllianceResearchCurrentResources.Get("1"), 700u);
}

TEST_F(MembershipTest, TheFirstAllianceBringsGold) {
    server.world.LeaveAlliance();
    EnterGame();
    Open<UIWindowChooseAlliance>();
    auto *closed = Find("Wolfpack", &UIComponentAllianceItem::_allianceName);
    auto *byApplication = Find("Iron Pact", &UIComponentAllianceItem::_allianceName);
    auto *open = Find("Elmguard", &UIComponentAllianceItem::_allianceName);
    if (closed) EXPECT_FALSE(closed->_button->isVisible());
    EXPECT_EQ(byApplication->_button->text(), "Apply");
    server.AnswerOnce("city.allianceHandler.join", R"({"code":500,"msg":{"errorMessage":"full"}})");
    Tap(open->_button);
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowChooseAlliance>()) << "there are others";
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "You could not join this alliance");
    server.AnswerOnce("city.allianceHandler.join",
                      R"({"code":500,"msg":{"errorMessage":"JoinAllianceDifferentKingdomErrorTitle"}})");
    GameManager::JoinAlliance("ELM"); // as an invitation does
    time.Advance(1);
    EXPECT_TRUE(Popup().contains("their own kingdom"));
    Confirm();
    Tap(open->_button);
    time.Advance(1);
    EXPECT_EQ(Game::m_User->AllianceName, "Elmguard");
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Window - Alliance")) << "where the others are";
    const auto *gift = dynamic_cast<UIWindowRewards *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(gift);
    EXPECT_TRUE(gift->reason.contains("100 Gold"));
    ItemDoors::ShowRewards({ItemModel::Gold(5)}, ItemDoors::RewardSource::Event);
    time.Advance(1);
    gift->_okButton->Click();
    EXPECT_EQ(gift->reason, "") << "the next rewards are for something else";
    ItemDoors::ShowGift(ItemModel::Gold(100), "Gift", "For you");
    time.Advance(1);
    EXPECT_EQ(gift->reason, "") << "the gift follows on the next page";
}

TEST_F(MembershipTest, ANameCountsAsFreeOnlyOnceTheServersHaveSaidSo) {
    server.world.LeaveAlliance();
    EnterGame();
    Open<UIWindowChooseAlliance>()->_toggleGroup->choose(UIWindowChooseAlliance::Create);
    UIViewCreateAlliance *view = Component::FindFirst<UIViewCreateAlliance>();
    const auto type = [this](UIComponentCreateAllianceInput *input, const char *text) {
        input->_inputField->setText(text);
        time.Advance(1);
        return input->IsValid();
    };
    EXPECT_FALSE(type(view->_allianceName, "a  "));
    EXPECT_EQ(Sent("city.allianceHandler.checkName"), "nothing");
    EXPECT_FALSE(type(view->_allianceName, "elmguard")) << "taken";
    EXPECT_TRUE(type(view->_allianceName, " Pines "));
    EXPECT_TRUE(view->_submitButton->dimmed());
    server.AnswerOnce("city.allianceHandler.checkAcronym", R"({"code":500,"msg":{}})");
    EXPECT_FALSE(type(view->_allianceAcronym, "PIN")) << "could not be checked";
    EXPECT_TRUE(type(view->_allianceAcronym, "PINE"));
    view->_allianceName->_inputField->setText("Pi");
    EXPECT_TRUE(view->_submitButton->dimmed()) << "no longer what was checked";
    EXPECT_TRUE(type(view->_allianceName, "Pines"));
    view->_allianceName->_inputField->setText("Oaks");
    view->_submitButton->Click();
    for (const int tab : {UIWindowChooseAlliance::Join, UIWindowChooseAlliance::Create}) {
        Component::FindFirst<UIWindowChooseAlliance>()->_toggleGroup->choose(tab);
        time.Advance(1);
    }
    EXPECT_FALSE(view->_submitButton->dimmed()) << "both are still there after a look at the others";
    EXPECT_EQ(Sent("city.allianceHandler.createAlliance"), "nothing") << "the player had turned away";
    view->_allianceName->_inputField->setText("elmguard");
    Tap(view->_submitButton);
    EXPECT_EQ(Sent("city.allianceHandler.createAlliance"), "nothing") << "taken, as it turns out";
    EXPECT_FALSE(view->_submitButton->loading());
    view->_allianceName->_inputField->setText("Pines");
    Tap(view->_submitButton); // before the servers have said that it is free
    EXPECT_EQ(Sent("city.allianceHandler.createAlliance"), R"({"name":"Pines","acronym":"PINE"})");
    EXPECT_EQ(Game::m_User->AllianceRank, Alliance::leaderRank);
    time.Advance(1);
    EXPECT_TRUE(Component::FindFirst<UIWindowAllianceMenu>()) << "founders come into theirs, too";
    EXPECT_EQ(view->_allianceName->GetValue(), "") << "it would be taken the next time";
}

TEST_F(MembershipTest, TheFirstAllianceBringsGoldAndTheCompanyOfItsMembers) {
    constexpr int elmguard = 20;
    server.world.LeaveAlliance();
    EnterGame();
    const auto events = [] {
        return std::ranges::count(Game::m_GameEvents, GameEvent::EventScope::AllianceEvent, &GameEvent::GameEventScope);
    };
    EXPECT_EQ(events(), 0);
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    GameManager::JoinAlliance(elmguard);
    time.Advance(2);
    EXPECT_EQ(Game::m_User->AllianceId, elmguard);
    EXPECT_EQ(events(), 1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 100);
    practice::SendAllianceGift(server, 3);
    time.Advance(1);
    EXPECT_EQ(ConvertJson::ToInt32(Node(practice::AllianceMember(server, 3).at("allianceId"))), elmguard);
    EXPECT_EQ(Game::OwnAlliance.PlayerAllianceGifts.back().PlayerName.toStdString(),
              ConvertJson::ToUtf8(Node(practice::AllianceMember(server, 3).at("name"))));
}

TEST_F(MembershipTest, AnInvitationEndsWithTheFirstAlliance) {
    server.world.LeaveAlliance();
    EnterGame();
    server.Push("onAutoInviteAlliance", R"({"allianceAcronym":"ELM"})");
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<UIModalJoinAlliance>() != nullptr; }));
    server.world.user["allianceId"] = 20;
    practice::PushUser(server);
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Modal - Join Alliance"));
}

TEST_F(MembershipTest, TheLoginTellsNothingOfTheFormerAlliance) {
    EnterGame();
    GameManager::LeaveAlliance();
    time.Advance(1);
    GameManager::CreateAlliance("Pines", "PINE");
    time.Advance(1);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    EXPECT_EQ(Game::m_User->AllianceName, "Pines");
    EXPECT_TRUE(Game::AllianceHelpRequests.empty());
    EXPECT_TRUE(Game::OwnAlliance.AllianceApplications.empty());
}

TEST_F(MembershipTest, EnemiesStillRallyAgainstWhoeverLeaves) {
    EnterGame();
    server.Push("onRefreshRally", R"({"owner":{"id":60,"allianceId":8},"target":{"type":"Player","id":4711}})");
    server.Push("onRefreshRally", R"({"owner":{"id":61,"allianceId":8},"target":{"type":"Player","id":5}})"); // an ally
    GameManager::LeaveAlliance();
    time.Advance(1);
    ASSERT_FALSE(Game::m_User->IsInAlliance());
    EXPECT_TRUE(Game::Marches.DefensiveRallies.Contains(60));
    EXPECT_FALSE(Game::Marches.DefensiveRallies.Contains(61));
}

TEST_F(MembershipTest, WhoeverIsRemovedWithoutAConnectionLearnsOfIt) {
    EnterGame();
    const auto reconnect = [this] {
        server.Drop();
        ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
        Preferences::Plain().Reload(); // what another start of the game would read
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(7);
    };
    const auto notice = [] { return UINotification::Instance()->_notification->Description(); };
    reconnect();
    EXPECT_NE(notice(), "You are no longer in the alliance.");
    server.world.LeaveAlliance();
    reconnect();
    EXPECT_EQ(notice(), "You are no longer in the alliance.");
    UINotification::StopShowingNotifications();
    UINotification::Show("Other", "Other", "_empty");
    reconnect();
    EXPECT_NE(notice(), "You are no longer in the alliance.") << "only once";
}

TEST_F(MembershipTest, WhoeverIsAcceptedWithoutAConnectionIsWelcomed) {
    server.world.LeaveAlliance();
    EnterGame();
    const auto &notice = UINotification::Instance()->_notification;
    const auto reconnect = [this](json::object changes, double seconds = 7) {
        for (const auto &[key, value] : changes) server.world.user[key] = value;
        server.Drop();
        ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(seconds);
    };
    reconnect({{"allianceId", 20}, {"allianceName", "Elms"}}); // some replies don't contain the rank
    EXPECT_TRUE(notice->Description().contains("Elms"));
    reconnect({{"allianceRank", 1}});
    EXPECT_NE(notice->Title(), "Congratulations!");
    reconnect({{"allianceRank", 4}}, 0);
    reconnect({});
    EXPECT_EQ(notice->Title(), "Congratulations!") << "a promotion, although the line broke before its turn";
}

TEST_F(MembershipTest, WhoeverIsRemovedWhilePlayingAnotherCityLearnsOfIt) {
    server.world.player["accountEmail"] = "ann@example.com";
    EnterGame();
    const auto signIn = [this](const char *address, const char *password) {
        AccountManager::SignInAccount(address, password);
        ASSERT_TRUE(PassUntil([=] { return Game::GameLoaded && AccountManager::AccountEmail == address; }));
    };
    signIn("mika@example.com", "practice");
    server.accounts.others.back().world.LeaveAlliance();
    signIn("ann@example.com", "");
    time.Advance(7);
    EXPECT_EQ(UINotification::Instance()->_notification->Description(), "You are no longer in the alliance.");
}

TEST_F(MembershipTest, ASmallCastleFoundsNoAlliance) {
    server.world.LeaveAlliance();
    EnterGame();
    Game::City.m_BuildingsMaxLevel[BuildingsTypes::CASTLE] = 4;
    auto *panel = Open<UIWindowChooseAlliance>();
    panel->_toggleGroup->choose(UIWindowChooseAlliance::Create);
    time.Advance(1);
    EXPECT_TRUE(Popup().contains("level 5"));
    EXPECT_TRUE(panel->_alliancesList->isVisible());
    EXPECT_EQ(panel->_toggleGroup->Current(), UIWindowChooseAlliance::Join);
}

TEST_F(MembershipTest, OfficersLetPlayersIn) {
    server.world.alliance["invites"].at(1).as_object()["expireAt"] = practice::ServerTime(60);
    EnterGame();
    Open<UIModalAllianceRecruitment>(AllianceApplicants);
    const auto rowOf = [this](const char *name) { return Find(name, &UIComponentRecruitmentUser::_userName); };
    Tap(rowOf("Rolf")->_actionButton);
    EXPECT_EQ(Sent("city.allianceHandler.allianceManagement"), R"({"action":"accept","userId":31})");
    EXPECT_FALSE(rowOf("Rolf"));
    const Node rolf(server.world.alliance["members"].as_array().back());
    const Node city(practice::ObjectAt(server, "castles", practice::CityOf(rolf)));
    ASSERT_TRUE(city) << "where the members' list leads";
    EXPECT_EQ(ToText(*city["name"]) + ToText(*city["allianceAcronym"]), R"("Rolf""OAK")");

    for (const auto &[reason, notice] :
         {std::pair("Player is already in an alliance", "has already joined another"),
          std::pair("alliance list is already full", "no room"), std::pair("", "try again")}) {
        server.AnswerOnce("city.allianceHandler.allianceManagement",
                          ToText(json::object{{"code", 500}, {"msg", {{"errorMessage", reason}}}}));
        UINotification::StopShowingNotifications();
        Tap(rowOf("Swanhild")->_actionButton);
        EXPECT_TRUE(UINotification::Instance()->_notification->Description().contains(notice)) << notice;
    }
    ASSERT_TRUE(rowOf("Swanhild")) << "refused";
    EXPECT_TRUE(rowOf("Swanhild")->_rejectButton->isEnabled());

    Open<UIModalAllianceRecruitment>(AllianceInvites);
    ASSERT_TRUE(rowOf("Ute"));
    EXPECT_TRUE(rowOf("Ute")->_expiresIn->text().contains("23:5")) << rowOf("Ute")->_expiresIn->text().toStdString();
    Tap(rowOf("Ute")->_rejectButton);
    EXPECT_FALSE(rowOf("Ute"));
    time.Advance(60);
    EXPECT_EQ(rowOf("Veit")->_expiresIn->text(), "Expired");
    EXPECT_FALSE(rowOf("Veit")->_actionButton->isEnabled());
}

TEST_F(MembershipTest, OfficersInviteOthersWhoHaveNoAlliance) {
    EnterGame();
    PlayerProfile free;
    free.Id = 4713;
    free.Name = "Kim";
    EXPECT_TRUE(GameManager::CanInvite(free));
    const std::function<void(PlayerProfile &)> changes[] = {
        [](PlayerProfile &player) { player.AllianceId = 23; },
        [](PlayerProfile &player) { player.AllianceName = "Sunward"; },
        [](PlayerProfile &player) { player.AllianceAcronym = "SUN"; },
        [](PlayerProfile &player) { player.Id = Game::m_User->Id; },
        [](PlayerProfile &) { Game::m_User->AllianceRank = 3; },
    };
    for (const auto &change : changes) {
        PlayerProfile player = free;
        change(player);
        EXPECT_FALSE(GameManager::CanInvite(player)) << &change - changes;
    }
}

// The servers don't always send the members' alliance.
TEST_F(MembershipTest, NobodyIsOfferedToInviteAnAlly) {
    EnterGame();
    server.AnswerOnce("city.cityHandler.getAllianceMembers",
                      R"({"code":200,"msg":{"members":[{"id":4712,"name":"Bertram"}]}})");
    Open<UIAllianceMembers>(Members);
    Tap(Find("Bertram", &UIComponentUserDisplay::_name)->_door);
    const auto *profile = Component::FindFirst<UIModalPlayerProfile>();
    EXPECT_FALSE(profile->_inviteToAlliance->isVisible());
    EXPECT_EQ(profile->_alliance->_amount->text(), "<OAK> Oakheart");
}

TEST_F(MembershipTest, ARefusedStatusIsTakenBack) {
    EnterGame();
    server.AnswerOnce("city.cityHandler.getAlliance", R"({"code":500,"msg":{}})"); // the next panel asks again
    Open<UIWindowAllianceMenu>();
    Open<UIModalManageAlliance>(ManageAlliance);
    const auto toggle = [](const char *text) {
        Toggle *found = nullptr;
        for (QObject *item : Component::FindFirst<UIModalManageAlliance>()->_recruitment->childItems())
            if (auto *toggle = qobject_cast<Toggle *>(item); toggle && toggle->text() == text) found = toggle;
        return found;
    };
    EXPECT_TRUE(toggle("Players apply first")->isOn());
    EXPECT_EQ(Sent("city.allianceHandler.setStatus"), "nothing");
    server.AnswerOnce("city.allianceHandler.setStatus", R"({"code":500,"msg":{}})");
    Tap(toggle("Nobody can join"));
    EXPECT_TRUE(toggle("Players apply first")->isOn());
    Tap(toggle("Everybody can join"));
    EXPECT_TRUE(toggle("Everybody can join")->isOn());
    EXPECT_FALSE(toggle("Players apply first")->isOn());

    server.connector.delay = 2;
    Ask(nullptr, GameManager::GetAlliance()); // as the window does when it opens
    toggle("Nobody can join")->Click();
    time.Advance(8);
    EXPECT_TRUE(toggle("Nobody can join")->isOn()) << "an older reply came first";
}

TEST_F(MembershipTest, TheLeaderChoosesItsFlag) {
    EnterGame();
    auto *menu = Open<UIWindowAllianceMenu>();
    Tap(menu->_allianceFlagButton);
    auto *window = Component::FindFirst<UIModalSetCountry>();
    const int last = window->_scroller->count() - 1;
    window->_scroller->positionViewAtEnd();
    auto *flag = dynamic_cast<Button *>(window->_scroller->itemAtIndex(last));
    server.AnswerOnce("city.allianceHandler.setCountryCode", R"({"code":500,"msg":{}})");
    Tap(flag);
    EXPECT_TRUE(window->IsShown());
    EXPECT_EQ(menu->_allianceFlagButton->icon(), "XX");
    UINotification::StopShowingNotifications();
    server.AnswerOnce("city.cityHandler.getAlliance", R"({"code":500,"msg":{}})");
    Tap(flag);
    EXPECT_FALSE(UINotification::Instance()->_notification->isVisible()) << "the flag is there";
    EXPECT_FALSE(window->IsShown());
    EXPECT_EQ(menu->_allianceFlagButton->icon(), "ZW");
    EXPECT_EQ(Game::m_User->CountryCode, "XX") << "the player's own stays";
    Tap(menu->_allianceFlagButton);
    window->_scroller->forceLayout();
    EXPECT_TRUE(window->_scroller->itemAtIndex(last)) << "it opens at the chosen one";
}

TEST_F(MembershipTest, WhatCouldNotBeReadCanBeAskedForAgain) {
    EnterGame();
    practice::OpenResourceCenter(server, 1, 4, 7200);
    const std::pair<AllianceWindowType, const char *> panels[] = {
        {Members, "city.cityHandler.getAllianceMembers"},
        {OtherAlliances, "city.cityHandler.getAlliances"},
        {AllianceInvites, "city.allianceHandler.invites"},
        {AllianceBuildings, "city.allianceHandler.getAllianceBuildings"}};
    for (const auto &[type, route] : panels)
        ExpectAskedAgain(route, [panel = type] { AllianceDoors::OpenAlliance(panel); });
}

TEST_F(MembershipTest, AProfileOffersWhatItsAllianceAllows) {
    EnterGame();
    GameManager::OpenAllianceProfile(7);
    time.Advance(1);
    auto *profile = Component::FindFirst<UIWindowAllianceProfile>();
    EXPECT_TRUE(profile->_changeFlagButton->isEnabled());
    EXPECT_FALSE(profile->_contactLeaderButton->isEnabled()) << "the player leads it";
    EXPECT_FALSE(profile->_applyButton->isVisible());
    Tap(profile->_editDescriptionButton);
    profile->_inputField->setText("Come in");
    server.AnswerOnce("city.allianceHandler.updateDescription", R"({"code":500,"msg":{}})");
    Tap(profile->_saveDescriptionButton);
    GameManager::UpdateBonuses();
    EXPECT_TRUE(profile->_editState->isVisible()) << "refused, so what was typed stays, also when there are news";
    EXPECT_EQ(profile->_inputField->text(), "Come in");
    Tap(profile->_saveDescriptionButton);
    EXPECT_EQ(profile->_descriptionLabel->text(), "Come in");
    profile->Close();
    time.Advance(1);

    GameManager::OpenAllianceProfile(20);
    time.Advance(1);
    UINotification::StopShowingNotifications();
    Tap(profile->_joinButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(),
              ScriptLocalization::AllianceInvitationAlreayInAllianceErrorTitle());
    profile->Close();
    time.Advance(1);

    GameManager::OpenAllianceProfile(23, true);
    time.Advance(1);
    EXPECT_FALSE(profile->_joinButton->isVisible() || profile->_applyButton->isVisible()) << "closed";
    EXPECT_FALSE(profile->_changeFlagButton->isEnabled() || profile->_editDescriptionButton->isVisible());
    auto *members = Component::FindFirst<UIAllianceMembers>();
    ASSERT_TRUE(members);
    Ask(nullptr, GameManager::GetAlliance());
    time.Advance(1);
    EXPECT_EQ(profile->_allianceName->text(), "<SUN> Sunward") << "news of the own one";
    const auto action = [this] { return Find("Erlend", &UIComponentUserDisplay::_name)->_actionButton->text(); };
    const QString forVisitors = action();
    const int own = std::exchange(Game::m_User->AllianceId, 23), rank = std::exchange(Game::m_User->AllianceRank, 1);
    GameManager::OnRefreshUser();
    time.Advance(3);
    EXPECT_NE(action(), forVisitors) << "the player has been accepted";
    Game::m_User->AllianceId = own;
    Game::m_User->AllianceRank = rank;

    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    GameManager::OpenAllianceProfile(9999, true);
    time.Advance(1);
    EXPECT_EQ(profile->_note->shown(), UILoadingNote::Nothing) << "dissolved";
    EXPECT_EQ(ScreenManager::Instance()->Current, profile) << "it has no members to show";
    ScreenManager::Instance()->HideAll();
    time.Advance(1);

    server.AnswerOnce("city.allianceHandler.getAllianceDetails", R"({"code":500,"msg":{}})");
    GameManager::OpenAllianceProfile(7);
    time.Advance(1);
    EXPECT_EQ(profile->_note->shown(), UILoadingNote::Failed);
    Tap(profile->_note->_againButton);
    EXPECT_EQ(profile->_allianceName->text(), "<OAK> Oakheart");
}

TEST_F(MembershipTest, ADescriptionThatIsBeingWrittenOutlivesTheSession) {
    EnterGame();
    const auto edit = [this]() -> InputField & {
        GameManager::OpenAllianceProfile(7);
        time.Advance(1);
        auto *profile = Component::FindFirst<UIWindowAllianceProfile>();
        Tap(profile->_editDescriptionButton);
        return *profile->_inputField;
    };
    const auto type = [this](InputField &field) {
        field.setText("Come in");
        GameManager::InitGame();       // as after a lost connection
        Preferences::Plain().Reload(); // what another start of the game would read
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded && !ScreenManager::Instance()->Current; }));
    };
    InputField &field = edit();
    const QString before = field.text();
    type(field);
    EXPECT_EQ(edit().text(), "Come in");
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_EQ(edit().text(), before) << "the player has given it up";
    type(field);
    GameManager::UpdateAllianceDescription("We are others", [](bool) {});
    time.Advance(1);
    EXPECT_EQ(edit().text(), "We are others") << "as after changing the account or the alliance";
    type(field);
    ++Game::m_User->Id;
    EXPECT_EQ(edit().text(), "We are others") << "somebody else's words";
    field.setText("Come in");
    GameManager::BeforeSessionEnds(); // as during a look into another app
    field.setText("We are others");
    auto *profile = Component::FindFirst<UIWindowAllianceProfile>();
    Tap(profile->_saveDescriptionButton);
    Tap(profile->_editDescriptionButton);
    EXPECT_EQ(field.text(), "We are others") << "the player has taken it back";
}

} // namespace
