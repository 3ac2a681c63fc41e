#include "account/UIUserBanned.h"
#include "account/Links.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/BackKey.h"

void UIUserBanned::Awake() {
    _supportButton->SetButtonActions([this] { SendBannedSupportMail(); });
}

void UIUserBanned::SetUserStatus(bool userBanned, DateTime unbannedTime, const QString &banReason,
                                 const QString &userId) {
    setVisible(userBanned);
    if (!userBanned) return;
    _reasonText->setText(banReason);
    // The servers' clock may be behind ours. If the ban should already be over, try again in a minute.
    const DateTime now = Game::ServerNow();
    unbannedDateTime = unbannedTime > now ? unbannedTime : now + std::chrono::minutes(1);
    banReasonMessage = banReason;
    _userId = userId;
    countdown_ = FrameLoop::Ticker(1, [this] { UpdateTimer(); });
}

void UIUserBanned::OnEnable() {
    WhileActive(BackKey::Intercept([this] {
        LogInAgain(); // back to the player's own account, if another one was tried
        return true;
    }));
}

void UIUserBanned::LogInAgain() {
    setVisible(false);
    GameManager::InitGame();
}

void UIUserBanned::UpdateTimer() {
    const TimeSpan remaining = unbannedDateTime - Game::ServerNow();
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(remaining).count();
    if (seconds <= 0) {
        LogInAgain();
    } else if (remaining < std::chrono::days(366)) {
        _timerText->setText(Utils::FormatTime(seconds));
    } else {
        countdown_.Stop();
        _timerText->setText(ScriptLocalization::BannedForGood());
    }
}

void UIUserBanned::SendBannedSupportMail() {
    Utils::SendMailToSupport("Account banned",
                             "Account banned for: " + banReasonMessage
                                 + "\n\nPlease input your account information here: " + Utils::DeviceLines()
                                 + "\n\nRequest ID: " + Utils::RequestLine(_userId) + "\n\n________",
                             _userId);
}

#include "moc_UIUserBanned.cpp"
