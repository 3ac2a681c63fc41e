// What the developers learn of a player's trouble: the last lines before it, and errors that did not end the game.
// The lines stay on the device until a reporting service is connected through SetService.
#pragma once
#include <QString>
#include <exception>
#include <functional>

namespace CrashLog {

enum class Entry { Line, Error, Key };
using Service = std::function<void(Entry, const QString &)>;

void Log(const QString &line);
void Record(const QString &error); // an error that was survived
void Record(std::exception_ptr error);
void SetCustomKey(const QString &key, const QString &value);

void SetService(Service service); // receives every entry from now on

QString TextOf(std::exception_ptr error);

// Calls what may fail without taking its caller along.
template<class Call> void Guarded(Call &&call) {
    try {
        call();
    } catch (...) {
        Record(std::current_exception());
    }
}

} // namespace CrashLog
