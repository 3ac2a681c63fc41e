// The practice server's other players, as the client sees them.
#include "GameScene.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "alliances/UIModalJoinAlliance.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "map/CellSubscriptionManager.h"
#include "messaging/chat/ChatManager.h"
#include "messaging/mail/Mailbox.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

struct NeighboursTest : GameScene {
    ChatChannel &room = ChatManager::GetChatChannel(ChatChannel::Type::Alliance);

    NeighboursTest() { EnterGame(); }
};

TEST_F(NeighboursTest, MembersHelpABuilderThreeTimes) {
    const int before = Game::City.m_buildingTimers[1]->TimeLeft();
    StartRoutine(RequestManager::RequestHelp("upgrade"));
    time.Advance(20);
    EXPECT_NEAR(Game::City.m_buildingTimers[1]->TimeLeft(), before - 20 - 3 * 60, 1);
    EXPECT_GE(Game::City.m_buildingTimers[1]->RealTime, before);
    time.Advance(before);
    EXPECT_EQ(Game::City.m_Buildings[15]->Level, 4);
}

TEST_F(NeighboursTest, WhoLeavesTheAllianceIsInvitedAgain) {
    StartRoutine(RequestManager::LeaveAlliance());
    time.Advance(1);
    EXPECT_FALSE(Game::m_User->IsInAlliance());
    time.Advance(30);
    const auto *invitation = dynamic_cast<UIModalJoinAlliance *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(invitation);
    invitation->joinAllianceButton->Click();
    time.Advance(1);
    EXPECT_EQ(Game::m_User->AllianceAcronym, "OAK");
    EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), ChatChannel::Type::Alliance);
}

TEST_F(NeighboursTest, TheyWriteAndAskByThemselvesWhenToldTo) {
    const auto known = [this] {
        return std::tuple(room.GetHistory(false).size(), Game::HelpRequests.Value(),
                          Game::Mail.MailsThreadUnreadCounter.Get(1));
    };
    const auto [said, asked, wrote] = known();
    time.Advance(300);
    EXPECT_EQ(known(), std::tuple(said, asked, wrote));
    practice::ScheduleNeighbourActions(server);
    time.Advance(161);
    EXPECT_EQ(known(), std::tuple(said + 2, asked + 1, wrote + 1));
}

TEST_F(NeighboursTest, WhoHasAppliedWaitsAndIsAMemberThen) {
    const auto &waiting = server.world.alliance["applications"].as_array();
    const std::size_t before = waiting.size();
    for (int again = 0; again < 2; ++again) practice::ApplyToAlliance(server, 6);
    EXPECT_EQ(waiting.size(), before + 1);
    GameManager::AllianceMemberActions("accept", ConvertJson::ToInt32(Node(waiting.back())["id"]));
    time.Advance(1);
    practice::ApplyToAlliance(server, 6);
    EXPECT_EQ(waiting.size(), before);
}

TEST_F(NeighboursTest, EveryAllianceHasMembersWithFacesAndResearches) {
    StartRoutine(RequestManager::LeaveAlliance());
    time.Advance(1);
    GameManager::JoinAlliance(20);
    time.Advance(1);
    practice::DeliverMessage(server, 3, "Welcome", "Good that you are here!");
    const json::value &letter = server.world.mail["threads"].as_array().back();
    for (const char *key : {"name", "avatarId"})
        EXPECT_EQ(letter.at("messages").at(0).at("sender").at(key), practice::AllianceMember(server, 3).at(key));
    EXPECT_GT(Game::GetAllianceResearchBonus(Bonuses::Construction), 0);
}

TEST_F(NeighboursTest, TenOfTheirGiftsWaitEachDay) {
    json::array &gifts = server.world.player["allianceGifts"].as_array();
    for (const std::size_t brought : {5, 0, 10}) { // five are there already
        const std::size_t before = gifts.size();
        for (int purchase = 0; purchase < 12; ++purchase) practice::SendAllianceGift(server, 3);
        EXPECT_EQ(gifts.size() - before, brought);
        if (!brought) // they expire unopened
            for (json::value &gift : gifts) gift.as_object()["expireAt"] = practice::ServerTime();
    }
}

TEST_F(NeighboursTest, TheyMarchWhereThePlayerLooks) {
    practice::ScheduleNeighbourActions(server); // its job must not be taken for that of the marches
    CellSubscriptionManager::FollowView(QPointF(Game::m_User->GridPosition()), {4, 8});
    time.Advance(600);
    EXPECT_GT(server.world.marches, 0);
    EXPECT_LT(server.world.marchesOnMap.size(), 50u) << "who is at home again is forgotten";
}

} // namespace
