// Pushes about the alliance: help requests, points, gifts, applications and invitations.
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/help/HelpedJob.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "messaging/chat/ChatManager.h"
#include "net/PushHandlers.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

// A member's new request replaces their previous one for the same type of job.
void OnHelpRequest(Node data) {
    const HelpRequest next(*data);
    const bool isComplete = next.Received == ConvertJson::ToInt32(data["helps_requested"]);
    if (next.IsOwn()) {
        Game::RemoveUserHelpRequest(next);
        if (!isComplete) Game::AddUserHelpRequest(next);
    } else {
        Game::RemoveAllianceHelpRequest(next);
        if (!isComplete && !data["helpers"][std::to_string(Game::m_User->Id)]) {
            Game::AddAllianceHelpRequest(next);
            onHelpRequest = true;
        }
    }
    ScheduleTask([] { UpdateHelpRequestsView(); });
}

// The push only has the type of job. The last help ends the request, and any can end the job.
void OnHelpReceived(Node data) {
    const QString type = ConvertJson::ToString(data["timerType"]);
    const auto request = std::ranges::find(Game::m_UserHelpRequests, type, &HelpRequest::Type);
    const auto job = FindHelpedJob(type);
    const QString what = request != Game::m_UserHelpRequests.end() ? JobOf(*request).description
                         : job                                     ? job->Description
                                                                   : ResultOfJob(type);
    const QString helper = ConvertJson::ToString(data["helperName"]);
    UINotification::ShowTogether(
        {.title = ScriptLocalization::HelpReceived(),
         .description = ScriptLocalization::UserHelpedYouOnTimer().replace("{Timer}", what).replace("{User}", helper),
         .iconName = "help_notification_icon",
         .portrait = ChatManager::PortraitOfAlly(helper)});
}

void OnRefreshHelpsRequested(Node data) {
    if (const Node requests = data["helpsRequested"]) SetHelpRequests(requests);
}

void OnRefreshAlliancePoints(Node data) {
    Game::SetAlliancePoints(data);
    UpdateAlliancePoints();
}

void OnRefreshAllianceGift(Node data) {
    AllianceGift next;
    next.Read(data);
    std::vector<AllianceGift> &gifts = Game::OwnAlliance.PlayerAllianceGifts;
    if (std::ranges::count(gifts, next.ID, &AllianceGift::ID) > 0) return; // it came with the login
    gifts.push_back(std::move(next));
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

const PushHandlers pushes{{"onHelpRequest", OnHelpRequest},
                          {"onHelpReceived", OnHelpReceived},
                          {"onRefreshHelpsRequested", OnRefreshHelpsRequested},
                          {"onRefreshAlliancePoints", OnRefreshAlliancePoints},
                          {"onRefreshAllianceGift", OnRefreshAllianceGift},
                          {"onRefreshAllianceGiftLevel", OnRefreshAllianceGiftLevel},
                          {"onApplicationRefresh", OnApplicationRefresh},
                          {"onAutoInviteAlliance", AllianceDoors::ShowInvitation}};

} // namespace
