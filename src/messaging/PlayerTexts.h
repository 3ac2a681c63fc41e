// Texts that players write to each other, in the chat and in mails.
#pragma once
#include <QString>

namespace PlayerTexts {

// Removes the tildes around pasted map coordinates, such as "~#107:88:6~".
QString WithoutTildes(QString words);

// Converts to markup for labels that open links. Coordinates, pasted or typed as "#107:88:6", become links to their
// places. Of more than two blank lines, only two remain.
QString Marked(QString words);

// Removes codes such as "[ff0000]" and "[b]", which format the text for readers with an older client.
QString WithoutCodes(QString words);
QString ToSend(const QString &typed); // also without the blanks and empty lines at its ends
bool IsNothing(const QString &words); // only codes and what nobody can see, which is not sent

} // namespace PlayerTexts
