// Shows the running game's items to a developer on another machine, who connects with
//
//     openssl s_client -connect PHONE:45998 -tls1_2 -quiet -psk $(printf PASSWORD | xxd -p)
//
// and sends the path of an item, or an empty line for the whole stage.
#pragma once
#include <QString>

namespace RemoteInspector {

inline QString password; // set in the console; the inspector requires one
void Open();

// The inspector's reply to a path.
QString Describe(const QString &path);

} // namespace RemoteInspector
