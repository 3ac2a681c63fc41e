#include "account/signin/UIModalConnect.h"
#include "account/AccountDoors.h"
#include "account/AccountManager.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "account/signin/LinkedAccounts.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "core/utils/Constants.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "tutorial/UIOnboarding.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;
using Outcome = SignInService::Outcome;

static const ScreenAsset assets[] = {{"Modal - Facebook Connect", "Client/Account/UIModalFacebookConnect.qml"},
                                     {"Modal - Google Connect", "Client/Account/UIModalGooglePlayConnect.qml"},
                                     {"Modal - Apple Sign In", "Client/Account/UIModalAppleSignIn.qml"}};

void AccountDoors::ConnectFacebook() { ScreenManager::Instance()->OpenScreen("Modal - Facebook Connect"); }

QString UIModalConnect::TermsText() {
    const GameSwitcherData &game = GameSwitcherSettings::Instance().ActiveGameData();
    const auto link = [](const QString &page, const QString &name) {
        return "<link=" + page + "><u>" + name + "</u></link>";
    };
    return Label::Marked(Texts::acceptPPandToS()
                             .replace("{ToS}", link(game.TermsOfServiceURL, Texts::TermsOfService()))
                             .replace("{PP}", link(game.PrivacyPolicyURL, Texts::PrivacyPolicy())));
}

void UIModalConnect::Awake() {
    _connectButton->SetButtonActions([this] {
        connecting_.Start([](UIModalConnect &screen) -> Routine<> {
            const Waiting waiting(screen._connectButton);
            co_await screen.IConnect();
        }(*this));
    });
}

void UIModalConnect::OnShow() { _tos->setText(TermsText()); }

// ---- Facebook

void UIModalFacebookConnect::Awake() {
    UIModalConnect::Awake();
    _selectMobileButton->SetButtonActions([this] { Confirm(_selectMobileButton, true); });
    _selectFacebookButton->SetButtonActions([this] { Confirm(_selectFacebookButton, false); });
}

void UIModalFacebookConnect::OnShow() {
    UIModalConnect::OnShow();
    _introView->setVisible(true);
    _selectAccountView->setVisible(false);
    _goldRewardHolder->setVisible(!AccountManager::HasLinkedFacebook);
    _goldReward->setText(Texts::FacebookGoldRewardDynamic().replace(
        "{AMOUNT}", Utils::FormatNumber(Constants::FACEBOOK_REWARD_GOLD_VALUE)));
    if (other_) ShowSelection(other_);
    WhileActive(GameManager::OnResetData.Subscribe([this] { ComeAgain(); }));
}

// A new session closes the screen, for instance after a while in the service's own app. Reopen it if the player is
// still signing in or hasn't chosen yet.
void UIModalFacebookConnect::ComeAgain() {
    if (AccountManager::IsFbAuthenticated || !(_connectButton->loading() || other_)) return;
    comesAgain_ = GameManager::GameLoadingHasFinished.Subscribe([this, playerId = Game::m_User->Id] {
        comesAgain_.reset();
        // The account may be linked if only the reply to the player's choice was lost.
        if (AccountManager::IsFbAuthenticated || Game::m_User->Id != playerId) return OnHide();
        ScreenManager::Instance()->OpenScreen("Modal - Facebook Connect");
    });
}

void UIModalFacebookConnect::OnHide() {
    if (comesAgain_) return;
    other_ = nullptr;
    if (!AccountManager::IsFbAuthenticated) SignIn::Facebook.SignOut();
}

Routine<> UIModalFacebookConnect::IConnect() {
    const auto fail = [this] {
        UINotification::ShowFailure(Texts::FailedConnectedFacebook(), Texts::FacebookFailToConnectfulInfo1());
        Close();
    };
    SignIn::Facebook.SignOut(); // so that the player can choose another person
    const int playerId = Game::m_User->Id;
    const Outcome outcome = co_await GameManager::CallFBLogin();
    if (outcome == Outcome::Failed) fail();
    if (outcome != Outcome::SignedIn) co_return;
    if (!co_await GameManager::ReturnToSession(SignIn::Facebook, playerId)) co_return;
    const Response response = co_await GameManager::FacebookLinkAccount();
    if (!response.IsOk()) co_return ShowFailure(response, fail);
    if (const Node other = response.Message()["facebook"]; other.IsObject()) {
        if (!SignIn::Facebook.person) co_return; // the player has closed the screen
        other_ = Copy(other);
        co_return ShowSelection(other_);
    }
    UINotification::Show(Texts::SuccesfulConnectedFacebook(), Texts::ConnectedSuccesfulInfo1(), "fb_icon_round");
    Close();
}

static QString KingdomOf(int realKingdomId) {
    return IsBattlefieldKingdom(realKingdomId) ? Texts::AvADuelTown()
                                               : Game::m_Kingdoms.GetDisplayKingdomName(realKingdomId);
}

void UIModalFacebookConnect::ShowSelection(Node other) {
    const User &user = *Game::m_User;
    _mobileUserName->setText(user.Name);
    _mobileUserPower->setText(Utils::FormatNumber(user.Power));
    _mobileKingdom->setText(KingdomOf(user.KingdomId));
    _facebookUserName->setText(ConvertJson::ToString(other["name"]));
    _facebookUserPower->setText(Utils::FormatNumber(ConvertJson::ToInt64(other["power"])));
    const Node kingdom = other["k"];
    _fbKingdom->setText(kingdom && !kingdom->is_null() ? KingdomOf(ConvertJson::ToInt32(kingdom)) : QString());
    _introView->setVisible(false);
    _selectAccountView->setVisible(true);
}

void UIModalFacebookConnect::Confirm(Button *button, bool isOnDevice) {
    const QString text = isOnDevice
                             ? Texts::SelectAccountMobileInfo1() + "\n\n" + Texts::SelectAccountMobileInfo2()
                             : Texts::SelectAccountFacebookInfo1() + "\n\n" + Texts::SelectAccountFacebookInfo2();
    const auto choose = [this, button, isOnDevice] {
        Ask(this, button, GameManager::WithInputBlocked(GameManager::ChooseFacebookLinkAccount(isOnDevice)));
    };
    UIWindowGeneralPopup::Confirm(
        isOnDevice ? Texts::SelectAccountMobileConfirm() : Texts::SelectAccountFacebookConfirm(), text, choose);
}

// ---- Google Play

Routine<> UIModalGooglePlayConnect::IConnect() {
    const bool isDone =
        co_await GooglePlayGamesManager::AuthenticateGooglePlay(PlayGamesConnectionType::Normal, false, true);
    if (!isDone) co_return;
    if (AccountManager::IsGpAuthenticated)
        UINotification::Show(Texts::AccountCreatedSuccessfuly(), Texts::ConnectedSuccesfulInfo1(), "gp_menu_icon");
    constexpr int grown = 38; // with this much power, no onboarding is needed
    if (Game::m_User && Game::m_User->Power >= grown) UIOnboarding::CloseOnboarding();
    Close();
}

// Closing it declines the sign-in, also the one that the servers can demand at the start, unless the player has already
// begun it. A new session, which closes all screens, doesn't decline it either.
void UIModalGooglePlayConnect::OnHide() {
    const bool goesOn = !Game::GameLoaded || _connectButton->loading();
    if (!goesOn && !AccountManager::IsGpAuthenticated) GameManager::SocialSignOut();
}

// ---- Apple

Routine<> UIModalAppleSignIn::IConnect() {
    const auto fail = [] { UINotification::ShowFailure(Texts::Error(), Texts::AppleLinkFailed()); };
    SignIn::Apple.SignOut(); // so that the player can choose another person
    const int playerId = Game::m_User->Id;
    const Outcome outcome = co_await SignIn::Apple.SignIn({});
    if (outcome == Outcome::Failed) fail();
    if (outcome != Outcome::SignedIn) co_return;
    if (!co_await GameManager::ReturnToSession(SignIn::Apple, playerId)) co_return;
    const Response response = co_await GameManager::AppleIDLinkAccount();
    if (!response.IsOk()) co_return ShowFailure(response, fail);
    if (AccountManager::IsAppleAuthenticated) {
        UINotification::Show(Texts::AccountCreatedSuccessfuly(), Texts::AppleLinkSuccessful(), "advisor_circle");
        co_return Close();
    }
    const Node other = response.Message()["appleSignIn"];
    const QString name = ConvertJson::ToString(other["name"]);
    QString text = Texts::ConnectToAppleOtherAccountDescription();
    text.replace("{FRONT_NUMBER}",
                 QString::number(Game::m_Kingdoms.GetDisplayKingdomId(ConvertJson::ToInt32(other["k"]))));
    text.replace("{PLAYER_NAME}", name);
    if (!AccountManager::IsLoggedIn()) text += "\n\n" + Texts::SelectAccountFacebookInfo2();
    const auto change = [] { ::StartRoutine(GameManager::LogInWithApple()); };
    const auto keep = [this] {
        SignIn::Apple.SignOut();
        Close();
    };
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(change, keep, Texts::ConnectToApple(), text, name,
                                                       Game::m_User->Name);
}

#include "moc_UIModalConnect.cpp"
