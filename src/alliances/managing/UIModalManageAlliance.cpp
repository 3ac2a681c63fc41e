#include "alliances/managing/UIModalManageAlliance.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "alliances/membership/Alliance.h"
#include "alliances/window/AllianceContent.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "events/EventRewards.h"
#include "localization/ScriptLocalization.h"
#include "quests/QuestEvents.h"
#include "quests/TimeBasedQuests.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Toggle.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;
using Status = Alliance::AllianceStatus;

static const AllianceContent content(AllianceWindowType::ManageAlliance, "Client/Alliances/UIModalManageAlliance.qml");

static void SetStatus(const QString &name) {
    auto &alliance = Game::OwnAlliance.SelectedAlliance;
    if (!alliance) return;
    alliance->Status = name;
    GameManager::UpdateAlliance(&*alliance);
}

// Shows the new status at once, and reverts it if the servers refuse. Until then, the player can't choose another one.
static Routine<> IChangeStatus(Status status) {
    const auto &alliance = Game::OwnAlliance.SelectedAlliance;
    if (!alliance || alliance->Is(status)) co_return;
    const QString before = alliance->Status, next = Alliance::NameOf(status);
    const Waiting waiting;
    SetStatus(next);
    const Response response = co_await RequestManager::SetAllianceStatus(next);
    SetStatus(response.IsOk() ? next : before); // an older reply may have changed it meanwhile
    if (!response.IsOk()) ShowFailure(response);
}

void UIModalManageAlliance::Awake() {
    _openApplicants->SetButtonActions([] { AllianceDoors::OpenAlliance(AllianceWindowType::AllianceApplicants); });
    _openInvites->SetButtonActions([] { AllianceDoors::OpenAlliance(AllianceWindowType::AllianceInvites); });
    _openOtherAlliances->SetButtonActions([] { AllianceDoors::OpenAlliance(AllianceWindowType::OtherAlliances); });
    _leaveAlliance->SetButtonActions([this] { Leave(); });
}

void UIModalManageAlliance::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { _recruitment->setVisible(Game::m_User->AllianceRank >= Alliance::officerRank); }, OnRefreshUser);
    KeepFresh([this] { SetToggles(); }, UpdateAlliance);
    KeepFresh([this] { _applicationsRedDot->ToggleVisibility(std::ssize(Game::OwnAlliance.AllianceApplications)); },
              UpdateAllianceApplications);
    if (!Game::OwnAlliance.SelectedAlliance) Ask(nullptr, GetAlliance()); // the menu could not load it
}

void UIModalManageAlliance::SetToggles() {
    static constexpr std::pair<Status, QString (*)()> choices[] = {{Status::open, Texts::AllianceStatusOpen},
                                                                   {Status::join, Texts::AllianceStatusJoin},
                                                                   {Status::closed, Texts::AllianceStatusClosed}};
    _togglesGroup->Fill<Toggle>(std::size(choices), [](Toggle &toggle, int i) {
        const Status status = choices[i].first;
        toggle.setText(choices[i].second());
        toggle.setIsOn(Game::OwnAlliance.SelectedAlliance && Game::OwnAlliance.SelectedAlliance->Is(status));
        toggle.setEnabled(Game::OwnAlliance.SelectedAlliance.has_value());
        toggle.SetButtonActions([status] { ::StartRoutine(IChangeStatus(status)); });
        WaitTogether("status of the alliance", {&toggle});
    });
}

// Gifts, prizes and quests that only members can collect.
static bool HasRewards() {
    constexpr auto type = TimeBasedQuestType::Alliance;
    return std::ranges::any_of(Game::OwnAlliance.PlayerAllianceGifts, &AllianceGift::IsAvailable)
           || Game::HasAlliancePrizes()
           || std::ranges::any_of(Game::QuestsOf(type).quests,
                                  [](const TimeBasedQuest &quest) { return quest.CanCollect(type); });
}

void UIModalManageAlliance::Leave() {
    if (Game::m_User->IsInAvABattlefield())
        return UINotification::ShowFailure(Texts::Error(), Texts::AvABattlefieldErrorCannotLeaveAlliance());
    const bool isWarned = HasRewards();
    QString question = Texts::LeaveAllianceConfirmation();
    if (isWarned) question += "\n\n" + Texts::UncollectedRewardsLost();
    UIWindowGeneralPopup::Confirm(
        Texts::LeaveAlliance(), question, [] { GameManager::LeaveAlliance(); },
        Premise([=] { return Game::m_User->IsInAlliance() && (isWarned || !HasRewards()); },
                GameManager::UpdateAllianceGifts, GameManager::UpdateAlliance, GameManager::UpdateEventPoints,
                GameManager::OnUpdateTimeBasedMissions));
}

#include "moc_UIModalManageAlliance.cpp"
