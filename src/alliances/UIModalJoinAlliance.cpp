#include "alliances/UIModalJoinAlliance.h"
#include "alliances/AllianceCommands.h"
#include "localization/ScriptLocalization.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Join Alliance", "Client/Alliances/UIModalJoinAlliance.qml");

void UIModalJoinAlliance::Awake() {
    connect(joinAllianceButton, &Button::clicked, this, [this] {
        Close();
        GameManager::JoinAlliance(AllianceAcronym);
    });
}

void UIModalJoinAlliance::Setup(const Invitation &invitation) {
    AllianceAcronym = invitation.allianceAcronym;
    avatarImage->setSprite(invitation.leaderSide == 0
                               ? "0_avatar_1"
                               : User::AvatarSprite(PlayerSide(invitation.leaderSide), invitation.leaderAvatarId));
    const auto bold = [](const QString &name) { return "<b>" + name.toHtmlEscaped() + "</b>"; };
    joinText->setText(ScriptLocalization::JoinAllianceModalDescription()
                          .toHtmlEscaped()
                          .replace("{ALLIANCE_NAME}", bold(invitation.allianceName))
                          .replace("{ALLANCE_LEADER_NAME}", bold(invitation.leaderName)));
}

#include "moc_UIModalJoinAlliance.cpp"
