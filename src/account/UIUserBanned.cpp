#include "account/UIUserBanned.h"
#include "core/GameManager.h"
#include "core/GameSwitcher.h"
#include "core/utils/Format.h"
#include "core/utils/Links.h"
#include "state/Game.h"
#include <QRandomGenerator>
#include <QSysInfo>

void UIUserBanned::Awake() {
    connect(_supportButton, &Button::clicked, this, &UIUserBanned::SendBannedSupportMail);
}

void UIUserBanned::SetUserStatus(bool userBanned, DateTime unbannedTime, const QString &banReason, const QString &userId) {
    setVisible(userBanned);
    countdown_.Stop();
    if (!userBanned) return;
    _reasonText->setText(banReason);
    unbannedDateTime = unbannedTime;
    banReasonMessage = banReason;
    _userId = userId;
    countdown_ = FrameLoop::Timer(1, [this] { UpdateTimer(); });
}

void UIUserBanned::UpdateTimer() {
    const TimeSpan remaining = unbannedDateTime - Game::ServerNow();
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(remaining).count();
    if (seconds <= 0) {
        countdown_.Stop();
        setVisible(false);
        GameManager::InitGame();
    } else if (remaining < std::chrono::days(366)) {
        _timerText->setText(Utils::FormatTime(seconds));
    } else {
        countdown_.Stop();
        _timerText->setText("Permanently");
    }
}

void UIUserBanned::SendBannedSupportMail() {
    const GameSwitcherData &game = GameSwitcherSettings::Instance().ActiveGameData();
    const auto digits = [] { return QString::number(QRandomGenerator::global()->bounded(100, 1000)); };
    const QString body = "Account banned for: " + banReasonMessage + "\n\nPlease input your account information here: "
                         + "\n\n\n\n________\n\nPlease Do Not Modify This\n\nModel: " + QSysInfo::machineHostName()
                         + "\n\nOS: " + QSysInfo::prettyProductName() + "\n\nBuild: " + game.Version + "+"
                         + game.BuildNumber + "\n\nRequest ID:  ### " + digits() + _userId + digits() + "\n\n________";
    Utils::OpenURL("mailto:" + game.SupportEmail + "?subject=" + Utils::EscapeURL("Account banned") + "&body="
                   + Utils::EscapeURL(body));
}

#include "moc_UIUserBanned.cpp"
