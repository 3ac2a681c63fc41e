// What players write to each other, in the chat and in mails.
#pragma once
#include <QString>

namespace PlayersWords {

// As markup for labels that open links. A place of the map, pasted as "~#107:88:6~" or typed as "#107:88:6", becomes a
// link that leads there; of several pasted ones none does.
QString Marked(const QString &words);

// Without codes such as "[ff0000]" and "[b]", which colour the text for those who read it in an older client.
QString WithoutCodes(QString words);

} // namespace PlayersWords
