// Everything that leaves the game for the browser or the mail program.
#pragma once
#include <QString>
#include <vector>

namespace Utils {

// Opens web pages, mails and store pages; other kinds of links are refused. A link into the game's own site signs the
// player in there.
void OpenURL(const QString &url);
inline constexpr char subscriptionsPage[] = "https://play.google.com/store/account/subscriptions"; // to end one
void ShareText(const QString &text); // with friends; where the device has no way of its own, by mail or the clipboard
QString GetUsernameAutocompleteQuery(); // empty without a player

// A page of the game's own site that signs the player in by a token, which the servers give: it wants a query behind
// it.
bool WantsToken(const QString &url);
QString GetTokenQuery(const QString &token);

// A mail to the support with what it needs to know of the player and the device.
void SendSupportMail(const QString &subject);
// The parts that all mails to the support share.
QString RequestLine(const QString &userId); // the player's id between random digits
QString DeviceLines();
void SendMailToSupport(const QString &subject, const QString &body);

// For one value in a link. A whole path keeps its "/" with QUrl::toPercentEncoding.
QString EscapeURL(const QString &text);
// Names and values as they stand in the link. A name may come several times.
std::vector<std::pair<QString, QString>> GetQueryParameters(const QString &dataWithQuery);

} // namespace Utils
