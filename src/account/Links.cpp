#include "account/Links.h"
#include "account/AccountManager.h"
#include "core/GameSwitcher.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/Sharing.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Clipboard.h"
#include <QClipboard>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QRandomGenerator>
#include <QUrl>

namespace Utils {

namespace {

bool IsOwnSite(const QUrl &url) {
    const QString site = QUrl::fromUserInput(GameSwitcherSettings::Instance().ActiveGameData().Website).host();
    return !site.isEmpty() && (url.host() == site || url.host().endsWith('.' + site));
}

} // namespace

static QString Encoded(const QString &query) {
    const auto options = QByteArray::Base64UrlEncoding | QByteArray::OmitTrailingEquals;
    return QString::fromLatin1(query.toUtf8().toBase64(options));
}

QString GetUsernameAutocompleteQuery() { return Game::m_User ? Encoded("u=" + Game::m_User->Name) : QString(); }

bool WantsToken(const QString &url) {
    return url.contains("?redirect") && QUrl(url).scheme() == "https" && IsOwnSite(QUrl(url));
}

QString GetTokenQuery(const QString &token) { return Encoded("u=" + Game::m_User->Name + "&t=" + token); }

bool CanOpen(const QString &url) {
    static const QStringList schemes = {"https", "http", "mailto", "market"};
    return schemes.contains(QUrl(url).scheme());
}

void OpenURL(const QString &url) {
    QUrl target(url);
    const QString page = target.toString(QUrl::RemoveQuery | QUrl::RemoveUserInfo); // the query may hold a token
    if (!CanOpen(url)) {
        CrashLog::Log("OpenURL refused: " + page);
        return;
    }
    if (Game::m_User && IsOwnSite(target) && !url.contains("redirect")) {
        const QString query = target.query(QUrl::FullyEncoded);
        target.setQuery((query.isEmpty() ? query : query + '&') + "auto=" + GetUsernameAutocompleteQuery());
    }
    QDesktopServices::openUrl(target);
    const QString &told = IsOwnSite(target) ? page : url; // links to own sites hold the player's name or a token
    RequestManager::LogMetric("openURL", {{"url", told.toStdString()}});
    CrashLog::Log("OpenURL: " + page);
}

void ShareText(const QString &text) {
    if (Sharing::Requested.HasSubscribers()) return Sharing::Requested(text);
    if (!QDesktopServices::openUrl(QUrl("mailto:?body=" + EscapeURL(text)))) StringExtensions::CopyToClipboard(text);
}

QString RequestLine(const QString &userId) {
    const auto threeDigits = [] { return QString::number(QRandomGenerator::global()->bounded(100, 1000)); };
    return " ### " + threeDigits() + userId + threeDigits();
}

QString DeviceLines() {
    const auto &game = GameSwitcherSettings::Instance().ActiveGameData();
    const Device::Hardware &device = Device::GetHardware();
    return "\n\n\n\n________\n\nPlease Do Not Modify This\n\nModel: " + device.name + "\n\nOS: " + device.system
           + "\n\nBuild: " + game.Version + "+" + game.BuildNumber;
}

void SendMailToSupport(const QString &subject, const QString &body, const QString &userId) {
    const QString &address = GameSwitcherSettings::Instance().ActiveGameData().SupportEmail;
    const QUrl mail("mailto:" + address + "?subject=" + EscapeURL(subject) + "&body=" + EscapeURL(body));
    if (QDesktopServices::openUrl(mail)) return;
    // There is no mail app. The screen of a banned player would cover a notice, but not a dialog.
    QGuiApplication::clipboard()->setText(address + '\n' + subject + "\n\n" + body);
    QString text = ScriptLocalization::SupportMailCopied() + "\n\n" + address;
    if (!userId.isEmpty()) text += '\n' + ScriptLocalization::YourPlayerId().replace("{ID}", userId);
    NativeDialog::Show({ScriptLocalization::CoordinatesCopiedConfirmationTitle(), text, ScriptLocalization::Ok()});
}

void SendSupportMail(const QString &subject) {
    const User *user = Game::m_User.get(); // null if the login has failed
    const QString id = user ? QString::number(user->Id) : AccountManager::LastUserId();
    const QString greeting = ScriptLocalization::ContactPlayerMessagePredefinedText();
    SendMailToSupport(subject,
                      Utils::WithoutIsolation(greeting).replace("{PLAYER_NAME}", user ? user->Name : QString())
                          + RequestLine(id) + "\n---\n" + DeviceLines() + "\n\n________",
                      id);
}

QString EscapeURL(const QString &text) { return QString::fromLatin1(QUrl::toPercentEncoding(text)); }

std::vector<std::pair<QString, QString>> GetQueryParameters(const QString &dataWithQuery) {
    std::vector<std::pair<QString, QString>> parameters;
    const QStringList pieces = dataWithQuery.split('?');
    const QString query = pieces.value(1, pieces.first());
    if (query.isEmpty()) return parameters;
    for (const QString &parameter : query.split('&')) {
        const QStringList sides = parameter.split('=');
        parameters.emplace_back(sides.first(), sides.value(1));
    }
    return parameters;
}

} // namespace Utils
