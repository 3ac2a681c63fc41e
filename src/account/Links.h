// Links that open in the browser or the mail program.
#pragma once
#include <QString>
#include <vector>

namespace Utils {

// Opens web pages, mails and store pages; other kinds of links are refused. Links to the game's own site pass on the
// player's name.
void OpenURL(const QString &url);
bool CanOpen(const QString &url); // false for those other kinds
inline constexpr char subscriptionsPage[] = "https://play.google.com/store/account/subscriptions"; // to cancel them
void ShareText(const QString &text);    // by the device's sharing dialog; without one, by mail or the clipboard
QString GetUsernameAutocompleteQuery(); // empty without a player

// true for pages of the game's own site that sign the player in by a token from the servers. Append "=" and
// GetTokenQuery to them.
bool WantsToken(const QString &url);
QString GetTokenQuery(const QString &token);

// Opens a mail to the support, with details of the player and the device.
void SendSupportMail(const QString &subject);
// Parts of all mails to the support.
QString RequestLine(const QString &userId); // the player's id between random digits
QString DeviceLines();
// Without a mail app, copies the whole mail, and shows the address and the player's id, if there is one.
void SendMailToSupport(const QString &subject, const QString &body, const QString &userId);

// Escapes one value in a link. For a whole path, use QUrl::toPercentEncoding(path, "/").
QString EscapeURL(const QString &text);
// Names and values, still escaped. A name may occur several times.
std::vector<std::pair<QString, QString>> GetQueryParameters(const QString &dataWithQuery);

} // namespace Utils
