#include "messaging/mail/window/UIModalWelcomeBack.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingRequests.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"

static const ScreenAsset asset("Modal - Welcome Back", "Client/Messaging/UIModalWelcomeBack.qml");

void UIModalWelcomeBack::Awake() {
    for (Button *button : {catchUpLaterButton, closeButton}) button->SetButtonActions([this] { Dismiss(); });
    showMeButton->SetButtonActions([this] { OpenMailWindow(); });
}

void UIModalWelcomeBack::Set(const std::shared_ptr<MailThreadSystemMessage> &letter) {
    message_ = letter->Id;
    const int days = letter->WelcomeBackLetter ? letter->WelcomeBackLetter->PreviousLogin : 0;
    welcomeBackLabel->setText(
        ScriptLocalization::WelcomeBackLetterPopUpDescription().replace("{days}", QString::number(days)));
    avatarImage->setSprite(Game::m_User->GetAdvisorSprite());
}

void UIModalWelcomeBack::Dismiss() {
    Close();
    RequestManager::LogMetric("welcomeBackLetterTapClosePopup");
    Ask(nullptr, RequestManager::DismissWelcomeBackMessage(message_));
}

void UIModalWelcomeBack::OpenMailWindow() {
    Close();
    RequestManager::LogMetric("welcomeBackLetterTapShowMessage");
    MessagingDoors::OpenMail(MailCategory::System, message_);
}

static Routine<> IShowWelcomeBackModal(std::shared_ptr<MailThreadSystemMessage> letter) {
    co_await GameManager::UntilIdle();
    if (Game::Mail.WelcomeBackLetter != letter) co_return; // its session has ended
    ScreenManager::Instance()->OpenScreen<UIModalWelcomeBack>(
        "Modal - Welcome Back", [letter](UIModalWelcomeBack &modal) { modal.Set(letter); });
}

void GameManager::ShowWelcomeBackModal() {
    if (Game::Mail.WelcomeBackLetter) StartRoutine(IShowWelcomeBackModal(Game::Mail.WelcomeBackLetter));
}

#include "moc_UIModalWelcomeBack.cpp"
