// A practice server inside the game's own process, to which the game connects.
#pragma once
#include <QCommandLineOption>
#include <functional>

class QCommandLineParser;

namespace practice {

QList<QCommandLineOption> HostOptions(); // for the initial state of its world, and fixed replies
// Returns a function that pushes to the game and keeps the server alive. Throws std::runtime_error if an option is
// wrong or another game uses the port.
std::function<void(const QString &event, const QString &body)> Host(const QCommandLineParser &options);

} // namespace practice
