// What a tapped link inside of a text opens: a web page, or a place in the game and what it is to show:
//
//     Window - Store?location=welcomeBackLetter            openMap?kingdom=12&x=30&y=41
//
// Other players may have written the link. One that is unknown or incomplete opens nothing.
#pragma once
#include <QString>

void OpenLink(const QString &link);
