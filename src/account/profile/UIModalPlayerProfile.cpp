#include "account/profile/UIModalPlayerProfile.h"
#include "account/AccountRequests.h"
#include "account/UIPlayerProfileTitle.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Modal - Player Profile", "Client/Account/UIModalPlayerProfile.qml");

void UIModalPlayerProfile::Open(const PlayerProfile &profile) {
    ScreenManager::Instance()->OpenScreen<UIModalPlayerProfile>(
        "Modal - Player Profile", [profile](UIModalPlayerProfile &modal) { modal.Set(profile); });
}

void UIModalPlayerProfile::Open(int userId) {
    ScreenManager::Instance()->OpenScreen<UIModalPlayerProfile>(
        "Modal - Player Profile", [userId](UIModalPlayerProfile &modal) { modal.Ask(userId); });
}

void UIModalPlayerProfile::Awake() {
    _inviteToAlliance->SetButtonActions([this] {
        GameManager::AllianceMemberActions("invite", playerProfile_.Id, [self = QPointer(this), own = OpenScreens()] {
            if (self) own.Close(*self);
        });
    });
}

void UIModalPlayerProfile::OnEnable() {
    KeepFresh([this] { ShowInvitation(); }, GameManager::OnRefreshUser); // the player's rank may change
}

void UIModalPlayerProfile::Ask(int userId) {
    PlayerProfile unknown;
    unknown.Id = userId;
    Set(unknown);
    _note->SetEmpty(true);
    _note->Ask([userId] { return RequestManager::GetPublicProfile(userId); },
               [this](Node reply) {
                   PlayerProfile profile;
                   profile.Read(reply);
                   Set(profile);
                   return true;
               });
}

void UIModalPlayerProfile::Set(const PlayerProfile &profile) {
    _note->Forget();
    _note->SetEmpty(false);
    playerProfile_ = profile;
    WaitTogether(QString("membership of player %1").arg(profile.Id), {_inviteToAlliance});
    _header->Set(profile);
    _playerOptions->Set(profile, true);

    const bool hasAlliance = profile.IsInAlliance();
    _alliance->SetName(ScriptLocalization::Alliance());
    _alliance->Set(hasAlliance ? profile.AllianceDisplayName() : ScriptLocalization::ProfileNoAlliance());
    _alliance->SetAction(!profile.AllianceId ? std::function<void()>()
                                             : [id = profile.AllianceId] { GameManager::OpenAllianceProfile(id); });
    ShowInvitation();

    _titlesContainer->setVisible(!profile.Titles.empty());
    _titles->Fill<UIPlayerProfileTitle>(profile.Titles.size(),
                                        [titles = profile.Titles](UIPlayerProfileTitle &row, int i) {
                                            const auto &[kingdom, title] = titles[static_cast<std::size_t>(i)];
                                            row.Set(kingdom, title);
                                        });
}

// Hidden while the profile loads: most players have an alliance, and then the window keeps its size.
void UIModalPlayerProfile::ShowInvitation() { _inviteToAlliance->setVisible(GameManager::CanInvite(playerProfile_)); }

#include "moc_UIModalPlayerProfile.cpp"
