#include "account/settings/UIModalAbout.h"
#include "account/Links.h"
#include "account/profile/ProfileContent.h"
#include "core/GameSwitcher.h"
#include "core/device/PerformanceManager.h"
#include "localization/ScriptLocalization.h"

static const ProfileContent content(PlayerProfileModal::About, "Client/Account/UIModalAbout.qml");

void UIModalAbout::Awake() {
    const GameSwitcherData &game = GameSwitcherSettings::Instance().ActiveGameData();
    const std::pair<Button *, QString> pages[] = {{_moreGames, game.GooglePlayStoreURL},
                                                  {_website, game.Website},
                                                  {_privacyPolicy, game.PrivacyPolicyURL},
                                                  {_termsOfService, game.TermsOfServiceURL}};
    for (const auto &[button, page] : pages) {
        button->SetButtonActions([page] { Utils::OpenURL(page); });
        button->setVisible(!page.isEmpty());
    }
}

void UIModalAbout::OnEnable() {
    const GameSwitcherData &game = GameSwitcherSettings::Instance().ActiveGameData();
    _gameName->setText(game.Name);
    _gameVersion->setText(QString("%1: %2 (%3)+%4")
                              .arg(ScriptLocalization::GameVersion(), game.Version, game.BuildNumber)
                              .arg(PerformanceManager::CurrentQualityScore()));
}

#include "moc_UIModalAbout.cpp"
