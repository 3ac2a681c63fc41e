#include "PushTest.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/UIModalJoinAlliance.h"
#include "bonuses/Booster.h"
#include "events/EventChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/Mailbox.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

TEST_F(PushTest, TheAlliance) {
    LISTEN(UpdateHelpRequestsView), LISTEN(UpdateAlliancePoints), LISTEN(UpdateAllianceGifts);
    LISTEN(UpdateAllianceGiftLevel), LISTEN(UpdateAllianceApplications);
    const auto requests = [] {
        return Text(Game::AllianceHelpRequests.size(), Game::m_UserHelpRequests.size(), GameManager::onHelpRequest);
    };
    const auto applications = [] { return Text(Game::OwnAlliance.AllianceApplications.size()); };
    Game::m_UserHelpRequests.clear();
    Game::OwnAlliance.AllianceApplications.clear();
    Check({
        {"onRefreshHelpsRequested",
         R"({"helpsRequested":[{"userId":9,"type":"research"},{"userId":4711,"type":"research"}]})", requests, "1 0 0"},
        {"onHelpRequest", // replaces the previous request
         R"({"userId":9,"type":"research","helps_received":1,"helps_requested":5,"helpers":{"8":1}})", requests,
         "1 0 1", "UpdateHelpRequestsView"},
        {"onHelpRequest", R"({"userId":9,"type":"healTroops","helps_received":0,"helps_requested":5})", requests,
         "2 0 1", "UpdateHelpRequestsView"},
        {"onHelpRequest", // the player has helped
         R"({"userId":9,"type":"research","helps_received":2,"helps_requested":5,"helpers":{"8":1,"4711":1}})",
         requests, "1 0 1", "UpdateHelpRequestsView"},
        {"onHelpRequest", R"({"userId":9,"type":"healTroops","helps_received":5,"helps_requested":5})", requests,
         "0 0 1", "UpdateHelpRequestsView"},
        {"onHelpRequest", R"({"userId":4711,"type":"research","helps_received":0,"helps_requested":5})", requests,
         "0 1 1", "UpdateHelpRequestsView"},
        {"onHelpRequest", R"({"userId":4711,"type":"research","helps_received":5,"helps_requested":5})", requests,
         "0 0 1", "UpdateHelpRequestsView"},
        {"onRefreshAlliancePoints", R"({"total":10,"pointsFromHelping":4})",
         [] { return Text(Game::OwnAlliance.m_AlliancePoints, Game::OwnAlliance.m_HelpAlliancePoints); }, "10 4",
         "UpdateAlliancePoints"},
        {"onRefreshAllianceGift", R"({"id":31,"giftType":100,"status":"available"})",
         [] {
             return Text(Game::OwnAlliance.PlayerAllianceGifts.back().ID,
                         Game::OwnAlliance.PlayerAllianceGifts.back().IsAvailable);
         },
         "31 1", "UpdateAllianceGifts"},
        {"onRefreshAllianceGiftLevel", R"({"level":2,"points":5,"pointsRequired":50})",
         [] {
             return Text(Game::OwnAlliance.AllianceGiftLevel, Game::OwnAlliance.AllianceGiftPointsCurrent,
                         Game::OwnAlliance.AllianceGiftPointsRequired);
         },
         "2 5 50", "UpdateAllianceGiftLevel"},
        {"onApplicationRefresh", R"({"id":7,"name":"Kim"})", applications, "1", "UpdateAllianceApplications"},
        {"onApplicationRefresh", R"({"id":7,"name":"Kim"})", applications, "1", "UpdateAllianceApplications"},
        {"onApplicationRefresh", R"({"isRemoved":false,"playerId":7})", applications, "0",
         "UpdateAllianceApplications"},
    });
}

TEST_F(PushTest, TheAlliancesResearch) {
    LISTEN(OnRefreshAllianceResearch), LISTEN(UpdateAllianceResearchCurrentResearch);
    LISTEN(UpdateAllianceResearchDonations);
    const auto running = [] {
        const auto &now = Game::OwnAlliance.AllianceResearchInProgress;
        return now ? Text(now->ResearchType, now->ResearchLevel, Game::OwnAlliance.AllianceResearchTimer->TimeLeft())
                   : "none";
    };
    const auto storage = [] {
        const auto &stored = Game::OwnAlliance.AllianceResearchCurrentResources;
        return Text(stored.Get("1"), stored.Get("loyaltyPoints"), stored.Get("2"));
    };
    const auto level = [] {
        const AllianceResearchPlayer &player = Game::AllianceResearchDefinitions.Find(45)->Player;
        return Text(player.CurrentLevel, player.CurrentResearchPoints, player.CurrentExpertiseLevel,
                    player.CurrentExpertiseResearchPoints);
    };
    const auto donated = [] {
        const AllianceResearchDonated &today = Game::OwnAlliance.AllianceResearchDonated;
        return Text(today.DonatedPoints, today.GoldAmount, today.ChanceAmount());
    };
    const auto bonuses = [] {
        return Text(Game::OwnAlliance.AllianceBonuses.size(), Game::OwnAlliance.AllianceBonuses.Get(47));
    };
    constexpr char refreshed[] = "OnRefreshAllianceResearch";
    Check({
        {"onStartUnlockAllianceResearch", "{}", running, "none", refreshed},
        {"onStartUnlockAllianceResearch",
         R"({"allianceResearchTimer":{"type":3,"level":7,"time_left":60,"real_time":60}})", running, "3 7 59",
         "UpdateAllianceResearchCurrentResearch OnRefreshAllianceResearch"},
        {"onRefreshAllianceStorage", R"({"allianceResources":{"1":7000000000,"loyaltyPoints":5400}})", storage,
         "7000000000 5400 0", refreshed},
        {"onRefreshAllianceResearch", R"({"45":{"4":{"researchPoints":7}}})", level, "3 7 2 1990", refreshed},
        {"onRefreshAllianceExpertise", R"({"45":{"3":{"researchPoints":8}}})", level, "3 7 3 8", refreshed},
        {"onResetAllianceExpertises", R"({"45":{"3":{"researchPoints":0}}})", level, "3 7 3 0", refreshed},
        {"onResetAllianceResearch", R"({"todayDonated":{"goldAmount":10,"chance":{"amount":4000}}})", donated, "0 10 4",
         "UpdateAllianceResearchDonations OnRefreshAllianceResearch"},
        {"onRefreshAllianceResearchDonations", R"({"chances":{"amount":5000}})", donated, "0 10 5",
         "UpdateAllianceResearchDonations"},
        {"onRefreshAllianceBonuses", R"({"allianceBonuses":{"12":0,"47":5}})", bonuses, "1 5",
         "UpdateAllianceResearchDonations"}, // there may be more chances
    });
}

TEST_F(PushTest, Rallies) {
    LISTEN(UpdateRally), LISTEN(OnUpdateRally), LISTEN(OnRallyStarted), LISTEN(UpdateMarchMenu),
        LISTEN(UpdateMarchCount);
    LISTEN(OnNewRallyMember), LISTEN(OnUpdateRallyMember), LISTEN(OnRemoveRallyMember), LISTEN(OnRefreshRallyDefender);
    LISTEN(OnUpdateDefensiveTroopsCount), LISTEN(OnUpdateReinforcements), LISTEN(UpdateIncomingMarches);
    const auto offensive = [] {
        const Rally *rally = Game::Marches.OffensiveRallies.Find(9);
        return rally ? Text(rally->TroopsRallied, rally->Members.size(), rally->CountsAsMarch,
                            Game::Marches.m_StartRallyTimers.size())
                     : Text("none", Game::Marches.m_StartRallyTimers.size());
    };
    const auto defensive = [] {
        std::string text;
        for (const auto &[id, rally] : Game::Marches.DefensiveRallies)
            text +=
                Text(id, rally.Members.size(), rally.Target.Defender ? rally.Target.Defender->Name.toStdString() : "-")
                + ";";
        return text;
    };
    Check({
        {"onRefreshRally",
         R"({"owner":{"id":9,"allianceId":7,"name":"Bert"},"target":{"id":50,"type":"Player","name":"Foe"},
            "troopsRallied":100,"minutes":10})",
         offensive, "100 0 0 0", "UpdateRally OnUpdateRally UpdateMarchMenu UpdateMarchCount"},
        {"onRefreshRallyMember", R"({"rallyId":9,"member":{"player":{"id":4711,"name":"Ann"}}})", offensive,
         "100 1 1 1", "UpdateMarchCount OnNewRallyMember"},
        {"onRefreshRallyMember", R"({"rallyId":9,"member":{"player":{"id":4711,"name":"Ann"}}})", offensive,
         "100 1 1 1", "OnUpdateRallyMember"},
        {"onRefreshRally", // its members stay
         R"({"owner":{"id":9,"allianceId":7},"troopsRallied":0,"waitingFor":255,"members":[]})", offensive, "100 1 1 1",
         "OnRallyStarted UpdateRally OnUpdateRally UpdateMarchMenu UpdateMarchCount"},
        {"onRefreshRallyMember", R"({"rallyId":9,"isRemoved":false,"member":{"player":{"id":4711}}})", offensive,
         "100 0 0 0", "UpdateMarchCount OnRemoveRallyMember"},
        {"onRefreshRally", R"({"cancelled":false,"owner":{"id":9}})", offensive, "none 0",
         "UpdateRally UpdateMarchMenu UpdateMarchCount"},

        {"onRefreshRally", R"({"owner":{"id":60,"allianceId":8},"target":{"id":9}})", defensive, "60 0 -;",
         "UpdateRally OnUpdateRally UpdateMarchMenu UpdateMarchCount"},
        {"onRefreshRally", R"({"owner":{"id":61,"allianceId":8},"target":{"id":5}})", defensive, "60 0 -;61 0 -;",
         "UpdateRally OnUpdateRally UpdateMarchMenu UpdateMarchCount"},
        {"onRefreshDefendingMembers", R"({"target":{"id":9},"members":[{"player":{"id":8}},null]})", defensive,
         "60 1 -;61 0 -;", "OnNewRallyMember OnUpdateDefensiveTroopsCount"},
        {"onRefreshDefender", R"({"target":{"id":9},"id":8,"name":"Cil"})", defensive, "60 1 Cil;61 0 -;",
         "OnRefreshRallyDefender OnRefreshRallyDefender"},
        {"onRefreshDefendingMembers", R"({"target":{"id":9},"members":[{"player":{"id":8},"remove":1}]})", defensive,
         "60 0 -;61 0 -;", "OnRefreshRallyDefender UpdateMarchCount OnRemoveRallyMember OnUpdateDefensiveTroopsCount"},
        {"onCleanBattlefield", "{}", defensive, "",
         "UpdateRally UpdateMarchCount OnUpdateReinforcements UpdateIncomingMarches UpdateMarchMenu"},
    });
}

TEST_F(PushTest, AnAllianceThatTheServersHaveFoundIsJoinedWithOneTap) {
    Game::m_User->AllianceId = 0;
    server.Push("onAutoInviteAlliance",
                R"({"leaderAvatarId":3,"leaderSide":2,"leaderName":"K&m","allianceAcronym":"ABC",
        "allianceName":"{ALLANCE_LEADER_NAME}"})");
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "whoever plays is not interrupted";
    time.Advance(6);
    const auto *modal = dynamic_cast<UIModalJoinAlliance *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->avatarImage->sprite(), "2_avatar_3");
    EXPECT_TRUE(modal->joinText->text().startsWith("<b>K&amp;m</b> invites you to join <b>"));
    server.AnswerOnce("city.allianceHandler.join", R"({"code":500,"msg":{"errorMessage":"full"}})");
    modal->joinAllianceButton->Click();
    time.Advance(1);
    EXPECT_EQ(ToText(*server.Received("city.allianceHandler.join").back()), R"({"allianceAcronym":"ABC"})");
    const auto *answer = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->content->text(), "You could not join this alliance: full");
}

TEST_F(PushTest, MailAndEvents) {
    Game::Mail = {};
    LISTEN(UpdateUnreadThreads), LISTEN(UpdateUnreadMessages), LISTEN(UpdateUnreadArenaReports);
    LISTEN(OnRefreshAllianceResearch), LISTEN(UpdateEventPoints);
    const auto unread = [] {
        return Text(Game::Mail.m_UnreadConversations, Game::Mail.m_UnreadReports, Game::Mail.m_UnreadSystemMessages,
                    Game::Mail.MailsThreadUnreadCounter.Get(2));
    };
    const auto events = [] { return Text(Game::m_GameEvents.size()); };
    constexpr char all[] = "UpdateUnreadThreads UpdateUnreadMessages UpdateUnreadArenaReports";
    Check({
        {"onRefreshUnreadThreads", R"({"1":2,"2":3})", unread, "0 0 0 3", "UpdateUnreadThreads"},
        {"onRefreshUnreadMessages", R"({"unreadConversations":2,"unreadReports":3,"systemMessages":1})", unread,
         "2 3 1 3", all},
        {"onRefreshUnreadMessages", R"({"unreadConversations":1,"unreadReports":3})", unread, "1 3 1 3",
         "UpdateUnreadMessages UpdateUnreadArenaReports"},
        {"onNewReport", R"({"report":null})", unread, "1 3 1 3"},
        {"onNewReport", "{}", unread, "1 4 1 3", "UpdateUnreadMessages UpdateUnreadArenaReports"},
        {"onNewReport",
         R"({"report":{"thread":{"threadType":"Reports","type":"gather"},
             "details":{"booster":{"bonusType":71,"bonusValue":5,"seconds":600}}}})",
         unread, "1 5 1 4", all},
        {"onNewReport", R"({"report":{"thread":{"threadType":"2","type":"unlockedAllianceResearch"}}})", unread,
         "1 6 1 5", "UpdateUnreadThreads UpdateUnreadMessages UpdateUnreadArenaReports OnRefreshAllianceResearch"},
        {"onRefreshEvents", R"([{"id":3,"scope":"solo"},{"id":4,"scope":"shop"}])", events, "1", "UpdateEventPoints"},
        {"onRefreshEvents", R"({"id":3})", events, "1"},
        {"onRefreshAllianceEvent", R"({"id":5,"type":"killTroops"})", events, "2", "UpdateEventPoints"},
    });

    const auto hasWonder = [] { return Text(Game::SuperWonderEvent.has_value()); };
    const char *const solo = R"([{"id":3,"scope":"solo"}])", *const wonder = R"([{"id":6,"scope":"superwonder"}])";
    Game::SuperWonderEvent.emplace(*ParseJson("{}"), GameEvent::EventScope::SuperWonder); // as after the login
    Check({
        {"onRefreshEvents", solo, hasWonder, "1", "UpdateEventPoints"},
        {"onRefreshEvents", wonder, hasWonder, "1", "UpdateEventPoints"},
        {"onRefreshEvents", solo, hasWonder, "0", "UpdateEventPoints"}, // it has left the list
    });

    const auto progress = [] {
        std::string text;
        for (const GameEvent &event : Game::m_GameEvents)
            for (const auto &details : {event.SoloDetails, event.AllianceDetails})
                text +=
                    details ? Text(details->Points, details->Rank, details->HasClaimableLeaderBoardPrize) + ";" : "-;";
        return text;
    };
    Check({
        {"onRefreshEvents", // a solo event, an alliance event, and one between kingdoms with only an alliance part
         R"([{"id":1,"scope":"solo","points":1},{"id":2,"scope":"alliance"},{"id":3,"scope":"kvk","alliance":{"points":3}}])",
         progress, "1 0 0;-;-;0 0 0;-;3 0 0;", "UpdateEventPoints"},
        {"onRefreshEvent", R"({"id":1,"points":40,"rank":7})", progress, "40 7 0;-;-;0 0 0;-;3 0 0;",
         "UpdateEventPoints"},
        {"onRefreshEvent", R"({"id":1,"points":50,"scope":"kvk"})", progress, "40 7 0;-;-;0 0 0;-;3 0 0;"},
        {"onRefreshEvent", R"({"id":3,"points":50,"scope":"kvk"})", progress, "40 7 0;-;-;0 0 0;-;3 0 0;"},
        {"onRefreshAllianceEventPoints", R"({"id":2,"points":20})", progress, "40 7 0;-;-;20 0 0;-;3 0 0;",
         "UpdateEventPoints"},
        {"onRefreshAllianceEventPoints", R"({"id":3,"points":30})", progress, "40 7 0;-;-;20 0 0;-;3 0 0;"},
        {"onRefreshAllianceEventPoints", R"({"id":3,"points":30,"scope":"kvk"})", progress,
         "40 7 0;-;-;20 0 0;-;30 0 0;", "UpdateEventPoints"},
        {"onRefreshLeaderboardPrize", R"({"eventId":3,"scope":"kingdom"})", progress, "40 7 0;-;-;20 0 0;-;30 0 1;",
         "UpdateEventPoints"},
        {"onRefreshLeaderboardPrize", R"({"eventId":1,"scope":"solo"})", progress, "40 7 1;-;-;20 0 0;-;30 0 1;",
         "UpdateEventPoints"},
    });

    LISTEN(ShowChainPromoItems);
    std::string prize;
    const Subscription shown = GameManager::ShowChainPromoItems.Subscribe([&](Node items) { prize = ToText(*items); });
    const auto chain = [&prize] { return prize; };
    const auto task = [] {
        const GameEventExternalTask &first = Game::m_GameEvents.back().SoloDetails->CrossPromoExternalTasks[0];
        return Text(first.Progress, static_cast<int>(first.Status));
    };
    Check({
        {"onRefreshEvents",
         R"([{"id":1,"scope":"solo","type":"chainPromo",
              "prizes":{"p1":{"items":[{"id":"1","amount":3}]},"p2":{"items":[{"id":"2","amount":4}]}}},
             {"id":2,"scope":"solo","type":"cross-promo","tasks":[{"id":7,"progress":50,"status":"active"}]}])",
         task, "0 1", "UpdateEventPoints"},
        {"onRefreshEvent", R"({"id":1,"points":1})", chain, "", "UpdateEventPoints"},
        {"onRefreshEvent", R"({"id":1,"points":3})", chain, R"([{"id":"2","amount":4}])",
         "ShowChainPromoItems UpdateEventPoints"},
        {"onRefreshEvent", R"({"id":1,"points":4})", chain, R"([{"id":"2","amount":4}])", "UpdateEventPoints"},
        {"onRefreshEvent",
         R"({"id":2,"scope":"solo","tasks":[{"id":8,"progress":0},{"id":7,"progress":250,"status":"completed"}]})",
         task, "2 2", "UpdateEventPoints"},
    });
    EXPECT_TRUE(std::any_of(Game::ActiveBoosts.begin(), Game::ActiveBoosts.end(),
                            [](const Booster &boost) { return boost.BoosterName.contains("monument"); }));
}

} // namespace
