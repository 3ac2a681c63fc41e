#include "alliances/UIModalJoinAlliance.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Join Alliance", "Client/Alliances/UIModalJoinAlliance.qml");

void UIModalJoinAlliance::Awake() {
    joinAllianceButton->SetButtonActions([this] {
        Close();
        GameManager::JoinAlliance(AllianceAcronym);
    });
}

void UIModalJoinAlliance::OnEnable() {
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] {
        if (Game::m_User->IsInAlliance()) Close(); // another one has accepted the player's application
    }));
}

void UIModalJoinAlliance::Setup(const Invitation &invitation) {
    AllianceAcronym = invitation.allianceAcronym;
    avatarImage->setSprite(invitation.leaderSide == 0
                               ? "0_avatar_1"
                               : User::AvatarSprite(PlayerSide(invitation.leaderSide), invitation.leaderAvatarId));
    joinText->setText(Label::Marked(
        ScriptLocalization::JoinAllianceModalDescription(),
        {{"{ALLIANCE_NAME}", invitation.allianceName, "b"}, {"{ALLANCE_LEADER_NAME}", invitation.leaderName, "b"}}));
}

#include "moc_UIModalJoinAlliance.cpp"
