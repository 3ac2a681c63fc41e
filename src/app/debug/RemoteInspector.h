// Shows the running game's items to a developer on another machine, who connects with
//
//     openssl s_client -connect PHONE:45998 -tls1_2 -quiet -psk $(printf PASSWORD | xxd -p)
//
// and sends the path of an item, or an empty line for the whole stage.
#pragma once
#include <QString>

namespace RemoteInspector {

inline QString password; // set in the console; there is no inspector without one
void Open();

// What the inspector answers.
QString Describe(const QString &path);

} // namespace RemoteInspector
