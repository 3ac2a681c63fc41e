#include "alliances/AllianceCommands.h"
#include "alliances/AllianceMember.h"
#include "alliances/AllianceRequests.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static Routine<> IGetAllianceMembers(int allianceId, int eventId) {
    const Response response = co_await RequestManager::RequestAllianceMembers(allianceId, eventId);
    if (!response.IsOk()) {
        UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater(), "error_icon");
        co_return;
    }
    std::vector<AllianceMember> members;
    for (const json::value &member : Node(response.Message())["members"].Elements())
        members.emplace_back().Read(member);
    GameManager::UpdateAllianceMembers(members);
}

static Routine<> IJoinAlliance(QString acronym) {
    using namespace ScriptLocalization;
    GameManager::BlockUI("joinAlliance");
    const bool isFirst = Game::m_User->NeverBeenInAlliance;
    const Response response = co_await RequestManager::RequestJoinAlliance(acronym);
    const QString reason = ConvertJson::ToString(response.Message()["errorMessage"]);
    if (response.IsOk())
        GameManager::ShowGeneralModal(JoinAlliance(),
                                      isFirst ? FreeGold() + "\n\n" + Notice100Gold() : JoinAllianceSuccess());
    else
        GameManager::ShowGeneralModal(JoinAlliance(),
                                      JoinAllianceFailed() + (reason.isEmpty() ? QString() : ": " + reason));
    GameManager::UnBlockUI("joinAlliance");
}

void GameManager::JoinAlliance(const QString &acronym) { StartRoutine(IJoinAlliance(acronym)); }

void GameManager::GetAllianceMembers(int allianceId, int eventId) {
    StartRoutine(IGetAllianceMembers(allianceId, eventId));
}
