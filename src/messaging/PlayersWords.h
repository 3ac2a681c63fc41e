// What players write to each other, in the chat and in mails.
#pragma once
#include <QString>

namespace PlayersWords {

// A place of the map that was pasted stands between tildes, "~#107:88:6~", which nobody needs to see.
QString WithoutTildes(QString words);

// As markup for labels that open links. The first place of the map, pasted or typed as "#107:88:6", becomes a link that
// leads there.
QString Marked(QString words);

// Without codes such as "[ff0000]" and "[b]", which colour the text for those who read it in an older client.
QString WithoutCodes(QString words);
bool IsNothing(const QString &words); // but codes and blanks, which are not sent

} // namespace PlayersWords
