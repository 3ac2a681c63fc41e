#include "alliances/members/UIModalManageAllianceMember.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/membership/Alliance.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "marches/MarchRequests.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Taps.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Manage Alliance Member", "Client/Alliances/UIModalManageAllianceMember.qml");

void UIModalManageAllianceMember::Open(const AllianceMember &member) {
    ScreenManager::Instance()->OpenScreen<UIModalManageAllianceMember>(
        "Modal - Manage Alliance Member", [member](auto &modal) { modal.SetUser(member); });
}

void UIModalManageAllianceMember::Awake() {
    _goToButton->SetButtonActions([this] {
        GameManager::GoToMapCoordinates({_allianceMember.DisplayX, _allianceMember.DisplayY},
                                        Game::m_Kingdoms.GetDisplayKingdomId(_allianceMember.RealK));
    });
    _messageButton->SetButtonActions([this] {
        GameManager::ComposeMessage({_allianceMember.UserId, _allianceMember.Name});
    });
    _modifyRankButton->SetButtonActions([this] { HandleActiveView(true); });
    _transferLeadershipButton->SetButtonActions([this] { TransferLeadership(); });
    _kickButton->SetButtonActions([this] { StartRoutine(IKick()); });
    _changeRankButton->SetButtonActions([this] { ChangeRank(); },
                                        [] { GameManager::ShowGeneralModal({}, Texts::PleaseSelectNewRankFirst()); });
    _backButton->SetButtonActions([this] { HandleActiveView(false); });
}

void UIModalManageAllianceMember::OnEnable() {
    WhileActive(GameManager::OnKickAllianceMember.Subscribe([this](int userId) {
        if (userId == _allianceMember.UserId) Close();
    }));
    WhileActive(GameManager::UpdateAllianceMembers.Subscribe([this](const std::vector<AllianceMember> &members) {
        if (!GameManager::AreMembersOf(0, members)) return;
        const auto member = std::ranges::find(members, _allianceMember.UserId, &AllianceMember::UserId);
        if (member == members.end()) return Close();
        _allianceMember = *member; // who may have another rank
        ShowActions();
    }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] { ShowActions(); })); // the player's rank may have changed
}

void UIModalManageAllianceMember::SetUser(const AllianceMember &member) {
    _allianceMember = member;
    _userName->setText(member.Name);
    WaitTogether(QString("rank of member %1").arg(member.UserId),
                 {_changeRankButton, _transferLeadershipButton, _kickButton});
    ShowActions();
    HandleActiveView(false);
}

void UIModalManageAllianceMember::ShowActions() {
    const int own = Game::m_User->AllianceRank, rank = static_cast<int>(_allianceMember.Rank);
    _goToButton->setVisible(own > 2);
    const bool canModifyRank = own > 2 && rank < own;
    _modifyRankButton->setVisible(canModifyRank);
    _transferLeadershipButton->setVisible(own == Alliance::leaderRank);
    _kickButton->setVisible(own >= Alliance::officerRank && rank < own);
    if (_changeRankView->isVisible()) canModifyRank ? ShowRanks() : HandleActiveView(false);
}

void UIModalManageAllianceMember::HandleActiveView(bool showChangeRank) {
    _manageView->setVisible(!showChangeRank);
    _changeRankView->setVisible(showChangeRank);
    _backButton->setVisible(showChangeRank);
    _selectedRank = 0;
    if (showChangeRank) ShowRanks();
}

// Only ranks below the player's own can be given; see also TransferLeadership().
void UIModalManageAllianceMember::ShowRanks() {
    const int current = static_cast<int>(_allianceMember.Rank);
    if (_selectedRank >= Game::m_User->AllianceRank || _selectedRank == current) _selectedRank = 0;
    _changeRankTitle->setText(
        Label::Marked(Texts::RankChangeDescriptionModal(),
                      {{"{Player}", _allianceMember.Name, "b"}, {"{rankLevel}", QString::number(current), "b"}}));
    _changeRankButton->setDimmed(_selectedRank == 0);
    _rankSelectors->Fill<Toggle>(5, [this, current](Toggle &toggle, int i) {
        const int rank = i + 1;
        toggle.setText(QString("%1 - %2").arg(rank).arg(Game::RankNames(rank)));
        toggle.setIcon(rank == current && _selectedRank == 0 ? "check_dropshadow" : "");
        toggle.setIsOn(rank == _selectedRank);
        toggle.setEnabled(rank != current && rank < Game::m_User->AllianceRank);
        toggle.SetButtonActions([this, rank] {
            _selectedRank = rank;
            ShowRanks();
        });
    });
}

void UIModalManageAllianceMember::ChangeRank() {
    const auto show = [self = QPointer(this), own = OpenScreens()](bool isChanged) {
        if (!isChanged) return UINotification::ShowFailure(Texts::RankNotChanged(), Texts::RankNotChangedDescription());
        if (self) own.Close(*self);
        UINotification::Show(Texts::RankChanged(), Texts::RankChangedDescription(), "_empty");
    };
    GameManager::SetAllianceUserRank(_allianceMember.UserId, _selectedRank, show);
}

// Ranks may change, and members leave, while the player is asked.
static Premise IsOffered(Button *button) {
    return Premise([button = QPointer(button)] { return button && button->isVisible(); }, GameManager::OnRefreshUser,
                   GameManager::UpdateAllianceMembers);
}

void UIModalManageAllianceMember::TransferLeadership() {
    const auto transfer = [self = QPointer(this), userId = _allianceMember.UserId] {
        GameManager::SetAllianceUserRank(userId, Alliance::leaderRank, [self, own = OpenScreens()](bool isChanged) {
            if (!isChanged)
                return UINotification::ShowFailure(Texts::LeadershipTransferFailed(),
                                                   Texts::LeadershipTransferedFailedDescription());
            if (self) own.Close(*self);
            Ask(nullptr, GameManager::GetAlliance());
            UINotification::Show(Texts::LeadershipTransferSuccesful(),
                                 Texts::LeadershipTransferedSuccesfulDescription(), "_empty");
        });
    };
    UIWindowGeneralPopup::Confirm(Texts::TransferLeadership(),
                                  Texts::TransferLeadershipQuestion().replace("{Player}", _allianceMember.Name),
                                  transfer, IsOffered(_transferLeadershipButton));
}

// Kicking sends home the member's reinforcements and those received, so the player is warned first.
Routine<> UIModalManageAllianceMember::IKick() {
    const AllianceMember member = _allianceMember;
    const auto kick = Taps::Continued([userId = member.UserId] { GameManager::KickAllianceUser(userId); });
    const auto [x, y] = member.Coordinates;
    Response response;
    {
        const Waiting waiting(_kickButton);
        response = co_await RequestManager::CheckAllianceMemberInfo(static_cast<uint>(x), static_cast<uint>(y));
    }
    QString title = Texts::Kick(), text = Texts::KickUserPopUp();
    if (const AllianceMemberInfo info(response.IsOk() ? response.Message() : Node()); info.IsReinforced()) {
        title = Texts::AllianceKickReinforcedMemberTitle();
        text = Texts::AllianceKickReinforcedMemberDescription();
    } else if (info.ReinforcesOthers()) {
        title = Texts::AllianceKickReinforcerMemberTitle();
        text = Texts::AllianceKickReinforcerMemberDescription();
    }
    UIWindowGeneralPopup::Confirm(title, text.replace("{Player}", member.Name), kick, IsOffered(_kickButton))
        ->okButton->setKind(Button::Red);
}

#include "moc_UIModalManageAllianceMember.cpp"
