#include "alliances/managing/UIModalAllianceRecruitment.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/window/AllianceContent.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "state/Kingdoms.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::AllianceRecruitment,
                                     "Client/Alliances/UIModalAllianceRecruitment.qml");

void UIComponentRecruitmentUser::Set(const AllianceRecruitmentUser &user) {
    const GridPosition place = KingdomsHandler::GetGridPostionAsVector2(user.Coordinates);
    _userName->setText(user.Name);
    _userButton->SetButtonActions([id = user.Id] { AccountDoors::OpenUserMenu(id); });
    _invitedBy->setText(user.IsInvitation() ? Texts::AllianceNameOfInviter().replace("{PLAYER_NAME}", user.InvitedBy)
                                            : QString());
    _power->setText(Texts::Power() + ": " + Utils::FormatNumber(user.Power));
    _kills->setText(Texts::Kills() + ": " + Utils::FormatNumber(user.TroopsDestroyed));
    _coordinatesButton->setText(Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place));
    _coordinatesButton->SetButtonActions([place] { GameManager::GoToMapCoordinates(place); });

    const auto act = [this, id = user.Id](const char *action) {
        return [=, this] {
            Enable(false); // until the list is updated with the result
            GameManager::AllianceMemberActions(action, id);
        };
    };
    Enable(true);
    WaitTogether(QString("membership of player %1").arg(user.Id), {_actionButton, _rejectButton});
    _actionButton->setText(user.IsInvitation() ? Texts::AllianceInviteAgainButton() : Texts::AllianceAcceptButton());
    _actionButton->SetButtonActions(act(user.IsInvitation() ? "invite" : "accept"));
    _rejectButton->SetButtonActions(act(user.IsInvitation() ? "cancel" : "reject"));
    if (!user.IsInvitation() || user.ExpireDate == DateTime()) return _expiresIn->Stop(); // the date isn't always sent
    const auto expire = [this] {
        _expiresIn->Stop(Texts::ExpiredGoldGift());
        Enable(false);
    };
    if (user.ExpireDate <= Game::ServerNow()) return expire();
    _expiresIn->CountTo(user.ExpireDate, expire, [](int seconds) {
        return Texts::AllianceInvitationTimer().replace("{TIME}", Utils::FormatTime(seconds));
    });
}

void UIComponentRecruitmentUser::Enable(bool isOn) {
    for (Button *button : {_actionButton, _rejectButton}) button->setEnabled(isOn);
}

void UIModalAllianceRecruitment::SetViewType(AllianceWindowType type) {
    isInvites_ = type == AllianceWindowType::AllianceInvites;
    emit viewChanged();
    _note->Forget(); // applications are already loaded
    Show();
    if (isInvites_) _note->Ask(GameManager::GetAllianceInvites, [this](Node) { return !_data.empty(); });
}

void UIModalAllianceRecruitment::OnEnable() {
    KeepFresh([this] { Show(); }, GameManager::UpdateAllianceApplications, GameManager::OnUpdateAllianceInvites);
}

void UIModalAllianceRecruitment::Show() {
    constexpr int most = 20; // limit of each list
    _data = isInvites_ ? Game::OwnAlliance.AllianceInvites : Game::OwnAlliance.AllianceApplications;
    _note->SetEmpty(_data.empty());
    _usersCounter->setVisible(!_data.empty());
    _usersCounter->setText(QString("%1 %2/%3")
                               .arg(isInvites_ ? Texts::AllianceInvitesCounter() : Texts::AllianceApplicationsCounter())
                               .arg(_data.size())
                               .arg(most));
    _scroller->Fill<UIComponentRecruitmentUser>(
        KeysOf(_data, &AllianceRecruitmentUser::Id),
        [this](UIComponentRecruitmentUser &row, int i) { row.Set(_data[static_cast<std::size_t>(i)]); });
}

#include "moc_UIModalAllianceRecruitment.cpp"
