#include "GameScene.h"
#include "account/AccountDefinitions.h"
#include "account/AccountManager.h"
#include "account/PlayerAccount.h"
#include "account/profile/ProfileContent.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "account/signin/LinkedAccounts.h"
#include "account/signin/UIAccountOverlay.h"
#include "account/signin/UIModalAccount.h"
#include "account/signin/UIModalConnect.h"
#include "app/SignInStandIn.h"
#include "core/GameManager.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/DeepLink.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include "practice/Routes.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UILateNote.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <QGuiApplication>

namespace {

struct SignInTest : GameScene {
    std::vector<NativeDialog::Message> dialogs;
    Subscription listening =
        NativeDialog::Requested.Subscribe([this](const auto &message) { dialogs.push_back(message); });

    SignInTest() {
        for (SignInService *service : {&SignIn::Facebook, &SignIn::GooglePlay, &SignIn::Apple}) service->person.reset();
        EnterGame();
    }
    UIAccountOverlay &Overlay() { return *StartSceneManager::Instance()->AccountOverlay; }

    template<class Routine> void Run(Routine (*command)()) {
        StartRoutine(command());
        time.Advance(1);
    }
    // Signs in as a person at any service.
    void Be(Button *SignInSheet::*person) { Tap(Component::FindFirst<SignInSheet>()->*person); }
    void SignInWith(const char *email, const char *password) {
        Overlay().signIn->email->setText(email);
        Overlay().signIn->password->setText(password);
        Tap(Overlay().signIn->_loginButton);
        PassUntil([this] { return Game::GameLoaded || !Overlay()._loadingOverlay->isVisible(); });
        time.Advance(1);
    }
    void SecureAccountAfterABreak() {
        UIAccountOverlay::Open(UIAccountOverlay::View::SecureAccount, true);
        time.Advance(0.1);
        UINewAccount &view = *Overlay().secureAccount;
        view.email->setText("ann@example.com");
        view.password->setText("secret");
        view.passwordRetype->setText("secret");
        server.Drop();
        time.Advance(1);
        Tap(view._submitButton);
    }
    template<class Screen> Screen *Open(const char *name) {
        ScreenManager::Instance()->OpenScreen(name);
        PassUntil([] { return Component::FindFirst<Screen>() != nullptr; });
        time.Advance(1);
        return Component::FindFirst<Screen>();
    }
    bool IsPlaying(const char *name) {
        return PassUntil([name] { return Game::GameLoaded && Game::m_User->Name == name; }) && !Overlay().isVisible();
    }
};

TEST_F(SignInTest, AnAddressSecuresTheCityAndLeadsBackToIt) {
    UIAccountOverlay::Open(UIAccountOverlay::View::SecureAccount, true);
    time.Advance(0.1);
    UINewAccount &view = *Overlay().secureAccount;
    const struct {
        const char *email, *password, *repeated;
        bool isSent;
    } cases[] = {{"", "secret", "secret", false},
                 {"ann@example.com", "secret", "secrets", false},
                 {"ann@example.com", "", "", false},
                 {"ann@example.com", "short", "short", false},
                 {"mika@example.com", "secret", "secret", true}, // belongs to another account
                 {"ann@example.com", "secret", "secret", true}};
    for (const auto &[email, password, repeated, isSent] : cases) {
        const std::size_t before = server.Received("auth.authHandler.register").size();
        view.email->setText(email);
        view.password->setText(password);
        view.passwordRetype->setText(repeated);
        EXPECT_FALSE(AccountManager::IsLoggedIn());
        view._submitButton->Click();
        if (isSent) BackKey::Press(); // doesn't lead away before the reply
        time.Advance(1);
        EXPECT_EQ(server.Received("auth.authHandler.register").size() - before, isSent) << email << password;
    }
    EXPECT_EQ(static_cast<const QString &>(AccountManager::AccountEmail), "ann@example.com");
    EXPECT_TRUE(view._message->text().isEmpty()) << "the refusals before are settled";
    dialogs.back().onClosed();
    EXPECT_FALSE(Overlay().isVisible());

    server.AnswerOnce("auth.authHandler.logOut", R"({"code":500,"msg":{}})");
    Run(AccountManager::LogOutOfAccount);
    EXPECT_FALSE(Overlay().isVisible()) << "nothing changes when the servers refuse";
    Run(AccountManager::LogOutOfAccount);
    EXPECT_TRUE(Overlay().isVisible());
    EXPECT_FALSE(Overlay()._backButton->isVisible());
    EXPECT_TRUE(Overlay().secureAccount->email->text().isEmpty());
    SignInWith("ann@example.com", "secrets");
    EXPECT_FALSE(Overlay().signIn->_message->text().isEmpty());
    EXPECT_TRUE(Overlay().isVisible());
    SignInWith("ann@example.com", "secret");
    EXPECT_TRUE(IsPlaying("Ann"));
    EXPECT_EQ(static_cast<const QString &>(AccountManager::AccountEmail), "ann@example.com");
}

TEST_F(SignInTest, WhoFailsToSignInElsewhereFindsTheWayBackToTheOwnCity) {
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    time.Advance(0.1);
    SignInWith("mika@example.com", "wrong");
    EXPECT_FALSE(Game::GameLoaded);
    Tap(Overlay()._backButton);
    EXPECT_TRUE(IsPlaying("Ann"));
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    time.Advance(0.1);
    SignInWith("mika@example.com", "practice");
    EXPECT_TRUE(IsPlaying("Mika"));
}

// It would close the form.
TEST_F(SignInTest, NoLoginBeginsWhileThePlayerTypes) {
    Reachability::Current().Set(Reachability::Status::Offline);
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    Overlay().signIn->email->setText("mika@");
    Reachability::Current().Set(Reachability::Status::NetVerified);
    time.Advance(15);
    EXPECT_EQ(Overlay().signIn->email->text(), "mika@") << "after a tunnel";
    server.Kick();
    time.Advance(1);
    ASSERT_EQ(dialogs.size(), 1U);
    dialogs.back().onClosed();
    time.Advance(15);
    EXPECT_EQ(Overlay().signIn->email->text(), "mika@") << "while another device plays in the same city";
    Tap(Overlay()._backButton);
    EXPECT_TRUE(IsPlaying("Ann"));
}

TEST_F(SignInTest, TheBackKeyLeadsFromABannedAccountToTheOwnCity) {
    UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    time.Advance(0.1);
    server.AnswerOnce("connector.entryHandler.entry", R"({"code":1005,"msg":{}})");
    SignInWith("mika@example.com", "practice");
    ASSERT_TRUE(StartSceneManager::Instance()->userBanned.IsVisible());
    BackKey::Press();
    EXPECT_TRUE(IsPlaying("Ann"));
    EXPECT_FALSE(StartSceneManager::Instance()->userBanned.IsVisible());
}

// The screen that tells players of their ban covers everything else that shows their id.
TEST_F(SignInTest, BannedPlayersLearnTheirId) {
    for (const auto &[reply, id] :
         {std::pair(R"({"code":1005,"msg":{"userId":815}})", "815"), std::pair(R"({"code":1005,"msg":{}})", "4711")}) {
        server.AnswerOnce("connector.entryHandler.entry", reply);
        GameManager::InitGame();
        const auto &banned = StartSceneManager::Instance()->userBanned;
        ASSERT_TRUE(PassUntil([&] { return banned.IsVisible(); }));
        Tap(banned->_supportButton);
        EXPECT_TRUE(dialogs.back().text.endsWith(QString("Your player ID: ") + id))
            << dialogs.back().text.toStdString();
        BackKey::Press(); // closes the message
        EXPECT_TRUE(banned.IsVisible());
        BackKey::Press();
        ASSERT_TRUE(IsPlaying("Ann"));
    }
}

TEST_F(SignInTest, ALogOutEndsTheSession) {
    Run(AccountManager::LogOutOfAccount);
    DeepLink::Activated("game://window?VIP");
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("VIP")) << "it would open behind the sign-in";
    server.Drop();
    time.Advance(30);
    EXPECT_FALSE(NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible()) << "nobody misses it";
    SignInWith("mika@example.com", "practice");
    EXPECT_TRUE(IsPlaying("Mika"));
    EXPECT_TRUE(PassUntil([] { return ScreenManager::Instance()->IsScreenShown("VIP"); }));
}

TEST_F(SignInTest, ThePlayersNewNameStandsInTheSignIn) {
    StartRoutine(AccountManager::CreateNewAccount("ann@example.com", "secret"));
    time.Advance(1);
    Game::m_User->Name = "Anna";
    Run(AccountManager::LogOutOfAccount);
    ASSERT_EQ(AccountsFile::LoadAccounts().size(), 1u);
    EXPECT_EQ(AccountsFile::LoadAccounts().front().username, "Anna");
}

TEST_F(SignInTest, AServiceIsAskedAgainForWhoWasNotLetIn) {
    Run(AccountManager::LogOutOfAccount);
    server.AnswerOnce("connector.entryHandler.entry", R"({"code":1002,"msg":{}})"); // the token has expired
    for (const auto &[person, isLetIn] :
         {std::pair(&SignInSheet::_cancelButton, false), std::pair(&SignInSheet::_secondPerson, false),
          std::pair(&SignInSheet::_firstPerson, false), // unknown to the servers
          std::pair(&SignInSheet::_secondPerson, true)}) {
        Overlay().signIn->email->setText("ann@example.com");
        Tap(Overlay().signIn->_facebookButton);
        Be(person);
        EXPECT_TRUE(PassUntil([this] { return !Overlay().IsBusy(); }));
        EXPECT_EQ(Game::GameLoaded, isLetIn);
        EXPECT_EQ(SignIn::Facebook.person.has_value(), isLetIn);
    }
    EXPECT_TRUE(IsPlaying("Mika"));
    Run(AccountManager::LogOutOfAccount);
    EXPECT_FALSE(SignIn::Facebook.person) << "somebody else may play next";
}

TEST_F(SignInTest, TheFormExplainsWhyItTakesLong) {
    UIAccountOverlay::Open(UIAccountOverlay::View::SecureAccount, true);
    time.Advance(0.1);
    UINewAccount &view = *Overlay().secureAccount;
    view.email->setText("ann@example.com");
    for (InputField *input : {view.password, view.passwordRetype}) input->setText("practice");
    server.connector.work = 30;
    view._submitButton->Click();
    const auto explains = [this] {
        const auto *note = Overlay()._loadingOverlay->findChild<UILateNote *>();
        return note->isVisible() && note->_explanation.IsVisible();
    };
    time.Advance(19);
    EXPECT_FALSE(explains());
    time.Advance(2);
    EXPECT_TRUE(explains());
    time.Advance(10);
    EXPECT_FALSE(explains());
    EXPECT_EQ(AccountManager::AccountEmail, "ann@example.com");
}

TEST_F(SignInTest, ALostReplyKeepsNobodyInTheForm) {
    const char *route = "auth.authHandler.register";
    server.AnswerOnce(route, [&](Node body) {
        practice::Routes::Find(route)->answer(server, body);
        return std::string();
    });
    SecureAccountAfterABreak();
    ASSERT_TRUE(PassUntil([&] { return Sent(route) != "nothing"; }));
    time.Advance(RequestManager::replyTimeout + 1);
    Tap(Overlay()._loadingOverlay->findChild<UILateNote *>()->_explanation->findChild<Button *>());
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }, 10));
    EXPECT_EQ(dialogs.back().title, ScriptLocalization::ValidateEmailPopUpTitle());

    dialogs.back().onClosed();
    UIAccountOverlay::Open(UIAccountOverlay::View::ForgotPassword, true);
    time.Advance(0.1);
    Overlay().forgotPassword->account->setText("ann@example.com");
    server.AnswerOnce("connector.accountHandler.resetPassword", "unreadable");
    Tap(Overlay().forgotPassword->actionButton);
    EXPECT_FALSE(Overlay().IsBusy());
}

TEST_F(SignInTest, ANewPasswordIsSentOnlyToAKnownAddress) {
    UIAccountOverlay::Open(UIAccountOverlay::View::ForgotPassword);
    time.Advance(0.1);
    UIResetPassword &view = *Overlay().forgotPassword;
    EXPECT_TRUE(view.actionButton->dimmed());
    for (const auto &[address, canBeSentAgain] :
         {std::pair("nobody@example.com", true), std::pair("mika@example.com", false)}) {
        view.account->setText(address);
        EXPECT_TRUE(view._message->text().isEmpty()) << "it was about the address before";
        Tap(view.actionButton);
        EXPECT_FALSE(view._message->text().isEmpty());
        EXPECT_EQ(!view.actionButton->dimmed(), canBeSentAgain);
    }
}

TEST_F(SignInTest, WhoSendsSomethingAfterABreakIsConnectedAgain) {
    SecureAccountAfterABreak();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }));
    EXPECT_EQ(static_cast<const QString &>(AccountManager::AccountEmail), "ann@example.com");
    dialogs.back().onClosed();

    Run(AccountManager::LogOutOfAccount);
    Overlay().OpenView(UIAccountOverlay::View::ForgotPassword);
    Overlay().forgotPassword->account->setText("ann@example.com");
    server.Drop();
    time.Advance(1);
    Tap(Overlay().forgotPassword->actionButton);
    EXPECT_TRUE(PassUntil([this] { return Sent("connector.accountHandler.resetPassword") != "nothing"; }));
    EXPECT_TRUE(Overlay().forgotPassword->isVisible());
}

TEST_F(SignInTest, AnAddressCountsEvenIfOnlyTheReplyWasLost) {
    const char *route = "auth.authHandler.register";
    server.AnswerOnce(route, [&](Node body) {
        practice::Routes::Find(route)->answer(server, body);
        server.Drop();
        return std::string();
    });
    SecureAccountAfterABreak();
    ASSERT_TRUE(PassUntil([this] { return !dialogs.empty(); }));
    EXPECT_EQ(dialogs.back().title, ScriptLocalization::ValidateEmailPopUpTitle());
    EXPECT_TRUE(AccountManager::IsLoggedIn());
}

TEST_F(SignInTest, WhoIsSignedOutMeanwhileGetsBackIn) {
    server.AnswerOnce("connector.entryHandler.entry", R"({"code":1004,"msg":{}})");
    SecureAccountAfterABreak();
    ASSERT_TRUE(PassUntil([this] { return Overlay().signIn->isVisible(); }));
    EXPECT_FALSE(NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible());
    SignInWith("mika@example.com", "practice");
    EXPECT_TRUE(IsPlaying("Mika"));
}

TEST_F(SignInTest, ANewcomerBeginsWithACityOfTheirOwn) {
    Run(AccountManager::LogOutOfAccount);
    Tap(Overlay().signIn->_newAccountButton);
    dialogs.back().onClosed();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_TRUE(Game::m_User->Name.startsWith("Newcomer"));
    EXPECT_FALSE(Game::m_User->IsInAlliance());
}

TEST_F(SignInTest, ADeletedAccountIsGoneForGood) {
    StartRoutine(AccountManager::CreateNewAccount("ann@example.com", "secret"));
    time.Advance(1);
    ASSERT_EQ(AccountsFile::LoadAccounts().size(), 1u);
    server.AnswerOnce("auth.authHandler.deleteAccount", R"({"code":500,"msg":{}})");
    Run(AccountManager::DeleteAccount);
    EXPECT_FALSE(Overlay().isVisible());
    Run(AccountManager::DeleteAccount);
    EXPECT_TRUE(Overlay().isVisible());
    ASSERT_EQ(dialogs.size(), 1u);
    EXPECT_TRUE(AccountsFile::LoadAccounts().empty());
    GameManager::InitGame(); // as after a restart
    ASSERT_TRUE(PassUntil([this] { return server.Received("connector.entryHandler.entry").size() == 2; }));
    time.Advance(1);
    EXPECT_TRUE(Overlay().isVisible());
    EXPECT_FALSE(Game::GameLoaded);
}

TEST_F(SignInTest, NobodyGoesOnPayingForADeletedAccount) {
    GameManager::OpenProfile(PlayerProfileModal::Account);
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<UIModalAccount>() != nullptr; }));
    time.Advance(1);
    const auto ask = [this] {
        Tap(Component::FindFirst<UIModalAccount>()->_deleteAccountButton);
        const auto &question = dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current);
        const QString text = question.content->text();
        Tap(question.cancelButton);
        return text;
    };
    EXPECT_EQ(ask(), ScriptLocalization::DeleteAccountPopupText());
    server.Push(
        "onSubscriptionUpdated",
        {{"packId", 30}, {"expirationDate", practice::ServerTime(86400)}, {"rewards", {{"perks", {"secondBuilder"}}}}});
    time.Advance(1);
    EXPECT_EQ(ask(), ScriptLocalization::DeleteAccountSubscriptionActivePopupText());
}

TEST_F(SignInTest, TheAccountsViewOffersWhatIsStillMissing) {
    GameManager::OpenProfile(PlayerProfileModal::Account);
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<UIModalAccount>() != nullptr; }));
    time.Advance(1);
    const UIModalAccount &view = *Component::FindFirst<UIModalAccount>();
    const struct {
        const char *email;
        bool isAtGooglePlay, canBeSecured;
        QString wayOut;
    } cases[] = {{"", false, true, ScriptLocalization::SignInOtherAccount()},
                 {"", true, true, ScriptLocalization::Logout()},
                 {"ann@example.com", false, false, ScriptLocalization::Logout()}};
    for (const auto &[email, isAtGooglePlay, canBeSecured, wayOut] : cases) {
        AccountManager::AccountEmail = QString(email);
        AccountManager::IsGpAuthenticated = isAtGooglePlay;
        EXPECT_EQ(view._secureAccount->isVisible(), canBeSecured) << email;
        EXPECT_EQ(view._passwordButton->isVisible(), !canBeSecured) << email;
        EXPECT_EQ(view._logOutButton->text(), wayOut) << email;
    }
    Game::ConnectivityBehaviour = Game::ConnectivityPriority::Facebook; // comes first then
    for (const bool hasLinked : {true, false}) {                        // as in another account
        AccountManager::HasLinkedFacebook = hasLinked;
        GameManager::OnAccountUpdate();
        const auto *facebook = dynamic_cast<const UIComponentAccountService *>(view._services->itemAt(0));
        ASSERT_TRUE(facebook);
        EXPECT_EQ(facebook->_reward->isVisible(), !hasLinked);
    }
    AccountManager::AccountEmail = QString();
    const std::size_t before = server.Received("auth.authHandler.logOut").size();
    Tap(view._logOutButton);
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    EXPECT_TRUE(Overlay().isVisible());
    EXPECT_TRUE(Overlay()._backButton->isVisible());
    EXPECT_EQ(server.Received("auth.authHandler.logOut").size(), before) << "the city is only left";
}

TEST_F(SignInTest, FacebookIsLinkedWithARewardAndLetGo) {
    auto *screen = Open<UIModalFacebookConnect>("Modal - Facebook Connect");
    EXPECT_TRUE(screen->_goldRewardHolder->isVisible());
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(screen->_connectButton);
    Be(&SignInSheet::_cancelButton);
    EXPECT_FALSE(AccountManager::IsFbAuthenticated);
    Tap(screen->_connectButton);
    Be(&SignInSheet::_firstPerson);
    EXPECT_TRUE(AccountManager::IsFbAuthenticated);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 1000);
    EXPECT_FALSE(screen->IsShown());

    server.AnswerOnce("city.facebookHandler.disconnect", R"({"code":500,"msg":{}})");
    Run(GameManager::DisconnectFacebookAccount);
    EXPECT_TRUE(AccountManager::IsFbAuthenticated);
    Run(GameManager::DisconnectFacebookAccount);
    EXPECT_FALSE(AccountManager::IsFbAuthenticated);
    EXPECT_FALSE(SignIn::Facebook.person);
}

TEST_F(SignInTest, TheNextPlayerOfADeviceIsntSignedInAsTheFormerOne) {
    Tap(Open<UIModalFacebookConnect>("Modal - Facebook Connect")->_connectButton);
    Be(&SignInSheet::_firstPerson);
    ASSERT_TRUE(SignIn::Facebook.person);
    AccountManager::SignInAccount("mika@example.com", "practice");
    EXPECT_TRUE(IsPlaying("Mika"));
    EXPECT_FALSE(SignIn::Facebook.person) << "the gold mine would list that person's friends";
}

TEST_F(SignInTest, WhoHasTwoCitiesChoosesOne) {
    auto *left = Open<UIModalFacebookConnect>("Modal - Facebook Connect");
    Tap(left->_connectButton);
    Component::FindFirst<SignInSheet>()->_secondPerson->Click();
    left->Close(); // before the reply
    time.Advance(1);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    EXPECT_FALSE(ScreenManager::Instance()->IsScreenShown("Modal - Facebook Connect"));

    for (const bool isOnDevice : {true, false}) {
        auto *screen = Open<UIModalFacebookConnect>("Modal - Facebook Connect");
        Tap(screen->_connectButton);
        Be(&SignInSheet::_secondPerson);
        EXPECT_FALSE(AccountManager::IsFbAuthenticated) << "nothing is linked before the player has chosen";
        if (isOnDevice) {
            EXPECT_EQ(screen->_facebookUserName->text(), "Mika");
            GameManager::InitGame({});
            ASSERT_TRUE(PassUntil([&] { return Game::GameLoaded && screen->IsShown(); }));
            time.Advance(1);
            EXPECT_TRUE(screen->_selectAccountView->isVisible()) << "the new session asks again";
            Tap(screen->_selectMobileButton);
            const auto &question = dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current);
            EXPECT_TRUE(question.content->text().startsWith(ScriptLocalization::SelectAccountMobileInfo1()));
            Tap(question.cancelButton);
            screen->Close();
            time.Advance(1);
            EXPECT_FALSE(SignIn::Facebook.person);
            continue;
        }
        Tap(screen->_selectFacebookButton);
        Tap(dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current).okButton);
        EXPECT_TRUE(IsPlaying("Mika"));
        EXPECT_TRUE(AccountManager::IsFbAuthenticated);
    }
}

TEST_F(SignInTest, ALongVisitToTheServicesOwnAppEndsWithTheLink) {
    const auto signIn = [this](const char *name, Button *SignInSheet::*person) {
        Tap(Open<UIModalConnect>(name)->_connectButton);
        emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended);
        server.Drop();
        time.Advance(60);
        (Component::FindFirst<SignInSheet>()->*person)->Click();
        emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        ASSERT_TRUE(PassUntil(RequestManager::HasSession));
        time.Advance(3);
    };
    signIn("Modal - Facebook Connect", &SignInSheet::_secondPerson);
    auto *choice = Component::FindFirst<UIModalFacebookConnect>();
    ASSERT_TRUE(choice && choice->_selectAccountView->isVisible());
    choice->Close();
    time.Advance(1);
    signIn("Modal - Facebook Connect", &SignInSheet::_firstPerson);
    EXPECT_TRUE(AccountManager::IsFbAuthenticated);
    signIn("Modal - Apple Sign In", &SignInSheet::_firstPerson);
    EXPECT_TRUE(AccountManager::IsAppleAuthenticated);
    signIn("Modal - Google Connect", &SignInSheet::_firstPerson);
    EXPECT_TRUE(AccountManager::IsGpAuthenticated);
}

TEST_F(SignInTest, ARefusedLoginDuringTheVisitToAServiceEndsTheLink) {
    StartRoutine(AccountManager::CreateNewAccount("ann@example.com", "secret"));
    time.Advance(1);
    bool isMika = false;
    for (const auto &[screen, route] : {std::pair("Modal - Facebook Connect", "city.facebookHandler.connect"),
                                        std::pair("Modal - Google Connect", "city.googlePlayHandler.connect"),
                                        std::pair("Modal - Apple Sign In", "city.appleSignInHandler.connect")})
        for (const auto &[refusal, isOther, isLate] :
             {std::tuple(R"({"code":1004,"msg":{}})", true, false), std::tuple(R"({"code":1004,"msg":{}})", true, true),
              std::tuple(R"({"code":1003,"msg":{}})", false, false)}) {
            Tap(Open<UIModalConnect>(screen)->_connectButton);
            server.AnswerOnce("connector.entryHandler.entry", refusal);
            server.Drop();
            ASSERT_TRUE(PassUntil([] { return !RequestManager::HasSession(); }));
            Button &person = *Component::FindFirst<SignInSheet>()->_firstPerson;
            if (!isLate) person.Click();
            ASSERT_TRUE(PassUntil([this] { return Overlay().isVisible(); }, 200)); // short sessions make pauses longer
            isMika = isMika != isOther;
            SignInWith(isMika ? "mika@example.com" : "ann@example.com", isMika ? "practice" : "secret");
            EXPECT_TRUE(IsPlaying(isMika ? "Mika" : "Ann"));
            if (isLate) person.Click(); // the service's own app was still open
            time.Advance(2);
            EXPECT_EQ(Sent(route), "nothing") << refusal;
        }
}

TEST_F(SignInTest, GooglePlayAsksWhichCityGoesOn) {
    auto *screen = Open<UIModalGooglePlayConnect>("Modal - Google Connect");
    Localization::SetLanguage("Arabic"); // has its own comma character
    Tap(screen->_connectButton);
    Be(&SignInSheet::_secondPerson);
    Localization::SetLanguage("English");
    ASSERT_EQ(dialogs.size(), 1u);
    EXPECT_FALSE(dialogs.back().text.contains('{')) << dialogs.back().text.toStdString();
    dialogs.back().onCancelled();
    time.Advance(1);
    EXPECT_EQ(Game::m_User->Name, "Ann");
    EXPECT_FALSE(AccountManager::IsGpAuthenticated);
    screen->Close();
    time.Advance(1);
    EXPECT_FALSE(SignIn::GooglePlay.person);
    screen = Open<UIModalGooglePlayConnect>("Modal - Google Connect");
    Tap(screen->_connectButton);
    Component::FindFirst<SignInSheet>()->_secondPerson->Click();
    screen->Close(); // before the reply
    time.Advance(1);
    ASSERT_EQ(dialogs.size(), 2u);
    server.Drop();
    dialogs.back().onClosed(); // counts in the next session
    EXPECT_TRUE(IsPlaying("Mika"));
    EXPECT_TRUE(AccountManager::IsGpAuthenticated);
}

TEST_F(SignInTest, TheServersCanAskForGooglePlayOnceUnlessThePlayerHasDeclined) {
    int asked = 0;
    const Subscription signIn = SignIn::GooglePlay.SignInRequested.Subscribe([&](const auto &request, auto answer) {
        asked += request.asksPlayer;
        answer.Complete(SignInService::Outcome::Failed);
    });
    GameManager::googleConnectCheckedThisSession = false;
    Game::ForceGooglePlaySignIn = true;
    for (const char *key : {"declinedGooglePlayConnect", "DeniedGooglePlayLoadGame"}) {
        Preferences::Plain().Set(key, "1");
        GooglePlayGamesManager::ActivateGooglePlayPlatform();
        EXPECT_EQ(asked, 0) << key;
        Preferences::Plain().Delete(key);
    }
    GooglePlayGamesManager::ActivateGooglePlayPlatform();
    GooglePlayGamesManager::ActivateGooglePlayPlatform();
    EXPECT_EQ(asked, 1);
    EXPECT_TRUE(dialogs.empty()) << "nobody had asked for it";
}

TEST_F(SignInTest, AnAppleIdIsLinkedWithItsToken) {
    auto *screen = Open<UIModalAppleSignIn>("Modal - Apple Sign In");
    Tap(screen->_connectButton);
    Be(&SignInSheet::_firstPerson);
    EXPECT_TRUE(AccountManager::IsAppleAuthenticated);
    EXPECT_EQ(Sent("city.appleSignInHandler.connect"),
              R"({"appleSignInUserId":"robin","appleSignInAccessToken":"practice-robin"})");
}

TEST_F(SignInTest, WhoHasAnotherCityWithAnAppleIdChoosesOne) {
    for (const char *name : {"Ann", "Mika"}) {
        Tap(Open<UIModalAppleSignIn>("Modal - Apple Sign In")->_connectButton);
        Be(&SignInSheet::_secondPerson);
        EXPECT_FALSE(AccountManager::IsAppleAuthenticated) << "the player's own city is not secured";
        const auto &question = dynamic_cast<UIWindowGeneralPopup &>(*ScreenManager::Instance()->Current);
        Tap(question.okButton->text() == name ? question.okButton : question.cancelButton);
        time.Advance(1);
        EXPECT_TRUE(IsPlaying(name));
    }
}

struct StartScreenTest : GameScene {};

TEST_F(StartScreenTest, NamesThePlayerForTheSupport) {
    AccountManager::OnLogin("815");
    server.AnswerAlways("gate.gateHandler.queryEntry", R"({"code":2002})");
    Begin();
    time.Advance(1);
    const Label &version = *StartSceneManager::Instance()->_gameVersionText;
    EXPECT_TRUE(version.text().endsWith("+815")) << "before the login";
    server.AnswerAlways("gate.gateHandler.queryEntry", practice::Server::Answer());
    PomeloManager::Instance()->InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    EXPECT_TRUE(version.text().endsWith("+4711"));
    EXPECT_FALSE(version.text().contains("815"));
}

} // namespace
