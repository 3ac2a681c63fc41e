// The log for crash reports: the last lines before a crash, and errors that did not end the game.
// Entries stay on the device unless a reporting service is connected through SetService.
#pragma once
#include <QString>
#include <exception>
#include <functional>

namespace CrashLog {

enum class Entry { Line, Error, Key };
using Service = std::function<void(Entry, const QString &)>;

void Log(const QString &line);
void Record(const QString &error); // an error that did not end the game
void Record(std::exception_ptr error);
void SetCustomKey(const QString &key, const QString &value);

void SetService(Service service); // receives every entry from now on

QString TextOf(std::exception_ptr error);

// Calls a function and records any exception instead of passing it on.
template<class Call> void Guarded(Call &&call) {
    try {
        call();
    } catch (...) {
        Record(std::current_exception());
    }
}

// Does the same for reading a document. Every error that is recorded meanwhile begins with the subject, such as the
// name of a table. Only the first ten are recorded; pass a count of your own if a table is read in several parts.
void Guarded(const std::function<void()> &read, const std::function<QString()> &subject, int &errors);
void Guarded(const std::function<void()> &read, const std::function<QString()> &subject);

} // namespace CrashLog
