#include "platform/CrashLog.h"
#include "platform/Build.h"
#include <QDebug>

namespace CrashLog {

namespace {
Service service;
thread_local const std::function<QString()> *currentSubject = nullptr;

void Pass(Entry entry, const QString &text) {
    if (entry == Entry::Error)
        qWarning().noquote() << text;
    else if (isDevelopmentBuild)
        qDebug().noquote() << text;
    if (service) service(entry, text);
}
} // namespace

void Log(const QString &line) { Pass(Entry::Line, line); }
void Record(const QString &error) { Pass(Entry::Error, currentSubject ? (*currentSubject)() + ": " + error : error); }
void Record(std::exception_ptr error) { Record(TextOf(error)); }
void SetCustomKey(const QString &key, const QString &value) { Pass(Entry::Key, key + " = " + value); }
void SetService(Service next) { service = std::move(next); }

void Guarded(const std::function<void()> &read, const std::function<QString()> &subject) {
    const auto *outer = std::exchange(currentSubject, &subject);
    Guarded(read);
    currentSubject = outer;
}

QString TextOf(std::exception_ptr error) {
    if (!error) return {};
    try {
        std::rethrow_exception(error);
    } catch (const std::exception &exception) {
        return QString::fromUtf8(exception.what());
    } catch (...) {
        return "unknown error";
    }
}

} // namespace CrashLog
