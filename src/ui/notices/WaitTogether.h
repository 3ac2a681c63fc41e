// For buttons that order the same, such as a training and an instant training: while one waits for its reply, the
// others wait, too. Otherwise the player could order it twice.
//
//     WaitTogether("building 12", {_upgradeButton, _upgradeNowButton});
//
// An order can be a part of another one, as "gifts/7" is of "gifts": each then waits for the other, but "gifts/8" does
// not wait for "gifts/7".
//
// When they order something else, such as the next building that the window shows, call it again: they show only a wait
// for what they order now, and show it again when the player returns.
#pragma once
#include <QString>

class Button;

void WaitTogether(const QString &order, std::initializer_list<Button *> buttons);
