#include "alliances/UIModalJoinAlliance.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Join Alliance", "Client/Alliances/UIModalJoinAlliance.qml");

static Routine<> IInvite(UIModalJoinAlliance::Invitation invitation) {
    co_await GameManager::UntilIdle();
    if (Game::m_User->IsInAlliance()) co_return;
    ScreenManager::Instance()->OpenScreen<UIModalJoinAlliance>(
        "Modal - Join Alliance", [invitation](UIModalJoinAlliance &modal) { modal.Setup(invitation); });
}

void AllianceDoors::ShowInvitation(Node data) {
    static routine::Owner latest;
    static Subscription reset;
    UIModalJoinAlliance::Invitation invitation;
    Fields{data}("leaderAvatarId", invitation.leaderAvatarId)("leaderSide", invitation.leaderSide)(
        "leaderName", invitation.leaderName)("allianceAcronym", invitation.allianceAcronym)("allianceName",
                                                                                            invitation.allianceName);
    reset = GameManager::OnResetData.Subscribe([] { latest.StopAll(); });
    latest.StopAll();
    latest.Start(IInvite(std::move(invitation)));
}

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
