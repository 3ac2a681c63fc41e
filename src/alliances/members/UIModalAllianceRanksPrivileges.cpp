#include "alliances/members/UIModalAllianceRanksPrivileges.h"
#include "alliances/AllianceState.h"
#include "alliances/membership/Alliance.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Alliance Ranks Privileges",
                               "Client/Alliances/UIModalAllianceRanksPrivileges.qml");

namespace {

struct Privilege {
    QString (*text)();
    int lowestRank;
};

using namespace ScriptLocalization;
constexpr Privilege privileges[] = {{PromoteMembers, 3},
                                    {DemoteMembers, 3},
                                    {KickMembers, 4},
                                    {PrivateMessaging, 1},
                                    {TransferLeadership, 5},
                                    {ViewUserOnMap, 3},
                                    {ChangeAllianceStatus, 4},
                                    {ViewLoginActivity, 4},
                                    {InviteNewMembers, 4},
                                    {ApproveRejectApplications, 4},
                                    {AlliancePermissionEditDescription, 4}};

} // namespace

void UIModalAllianceRanksPrivileges::Open(int rank) {
    ScreenManager::Instance()->OpenScreen<UIModalAllianceRanksPrivileges>("Modal - Alliance Ranks Privileges",
                                                                          [rank](auto &modal) { modal.SetRank(rank); });
}

void UIModalAllianceRanksPrivileges::SetRank(int rank) {
    _title->setText(QString("%1 %2 - %3").arg(Rank()).arg(rank).arg(Game::RankNames(rank)));
    _privileges->Fill<UIComponentDynamicValuesRow>(
        std::size(privileges), [rank](UIComponentDynamicValuesRow &row, int i) {
            row.SetForRankPrivileges(privileges[i].text(), rank >= privileges[i].lowestRank);
        });
    _advice->setVisible(rank == Alliance::leaderRank);
    _adviser->setSprite(Game::m_User->GetAdvisorSprite());
}

#include "moc_UIModalAllianceRanksPrivileges.cpp"
