// What the servers tell of the alliance: requests for help, points, gifts, applications.
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/UIModalJoinAlliance.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

// A member's newest request for a kind of job takes the place of the one before.
void OnHelpRequest(Node data) {
    const HelpRequest next(*data);
    const bool isOwn = next.IsOwn();
    const bool isComplete = next.Received == ConvertJson::ToInt32(data["helps_requested"]);
    const auto &requests = isOwn ? Game::m_UserHelpRequests : Game::AllianceHelpRequests;
    const auto before = std::ranges::find_if(requests, [&](const auto &known) { return known.IsSameJob(next); });
    if (isOwn) {
        if (before != requests.end()) Game::RemoveUserHelpRequest(HelpRequest(*before));
        if (!isComplete) Game::AddUserHelpRequest(next);
    } else {
        if (before != requests.end()) Game::RemoveAllianceHelpRequest(HelpRequest(*before));
        if (!isComplete && !data["helpers"][std::to_string(Game::m_User->Id)]) {
            Game::AddAllianceHelpRequest(next);
            onHelpRequest = true;
        }
    }
    ScheduleTask([] { UpdateHelpRequestsView(); });
}

void OnHelpReceived(Node data) {
    const QString text = ScriptLocalization::UserHelpedYouOnTimer()
                             .replace("{Timer}", ConvertJson::ToString(data["timerType"]))
                             .replace("{User}", ConvertJson::ToString(data["helperName"]));
    UINotification::Show(ScriptLocalization::HelpReceived(), text, "help_notification_icon");
}

void OnRefreshHelpsRequested(Node data) {
    if (const Node requests = data["helpsRequested"]) SetHelpRequests(requests);
}

void OnRefreshAlliancePoints(Node data) {
    Game::SetAlliancePoints(data);
    UpdateAlliancePoints();
}

void OnRefreshAllianceGift(Node data) {
    Game::OwnAlliance.PlayerAllianceGifts.emplace_back().Read(data);
    UpdateAllianceGifts();
}

void OnRefreshAllianceGiftLevel(Node data) {
    Game::SetAllianceGiftLevel(data);
    UpdateAllianceGiftLevel();
}

void OnApplicationRefresh(Node data) {
    auto &applications = Game::OwnAlliance.AllianceApplications;
    if (data["isRemoved"]) {
        std::erase_if(applications,
                      [id = ConvertJson::ToInt32(data["playerId"])](const auto &known) { return known.Id == id; });
    } else {
        AllianceRecruitmentUser next;
        next.Read(data);
        if (std::none_of(applications.begin(), applications.end(),
                         [&next](const auto &known) { return known.Id == next.Id; }))
            applications.push_back(std::move(next));
    }
    UpdateAllianceApplications();
}

Routine<> IInvite(UIModalJoinAlliance::Invitation invitation) {
    co_await UntilAtLeisure();
    if (Game::m_User->IsInAlliance()) co_return;
    ScreenManager::Instance()->OpenScreen<UIModalJoinAlliance>(
        "Modal - Join Alliance", [invitation](UIModalJoinAlliance &modal) { modal.Setup(invitation); }, false);
}

// The servers look for an alliance on their own for players without one. Of several invitations the last one counts.
void OnAutoInviteAlliance(Node data) {
    static routine::Owner latest;
    static Subscription reset;
    UIModalJoinAlliance::Invitation invitation;
    Fields{data}("leaderAvatarId", invitation.leaderAvatarId)("leaderSide", invitation.leaderSide)(
        "leaderName", invitation.leaderName)("allianceAcronym", invitation.allianceAcronym)("allianceName",
                                                                                            invitation.allianceName);
    reset = OnResetData.Subscribe([] { latest.StopAll(); });
    latest.StopAll();
    latest.Start(IInvite(std::move(invitation)));
}

const PushHandlers pushes{{"onHelpRequest", OnHelpRequest},
                          {"onHelpReceived", OnHelpReceived},
                          {"onRefreshHelpsRequested", OnRefreshHelpsRequested},
                          {"onRefreshAlliancePoints", OnRefreshAlliancePoints},
                          {"onRefreshAllianceGift", OnRefreshAllianceGift},
                          {"onRefreshAllianceGiftLevel", OnRefreshAllianceGiftLevel},
                          {"onApplicationRefresh", OnApplicationRefresh},
                          {"onAutoInviteAlliance", OnAutoInviteAlliance}};

} // namespace
