// Opens a link that was tapped in a text: a web page, or a screen of the game with parameters:
//
//     Window - Store?location=welcomeBackLetter            openMap?kingdom=12&x=30&y=41
//
// The link may have been written by another player. An unknown or incomplete one does nothing.
#pragma once
#include <QString>

void OpenLink(const QString &link);
