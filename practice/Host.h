// Plays in this process: the game starts its own practice server and connects to it.
#pragma once
#include <QCommandLineOption>
#include <functional>

class QCommandLineParser;

namespace practice {

QList<QCommandLineOption> HostOptions(); // what its world can begin with
// Gives a way to push to the game. The server lives as long as that function. Throws what is wrong with an option, and
// when another game has the port.
std::function<void(const QString &event, const QString &body)> Host(const QCommandLineParser &options);

} // namespace practice
