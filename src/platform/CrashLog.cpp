#include "platform/CrashLog.h"
#include "platform/Build.h"
#include <QDebug>

namespace CrashLog {

namespace {
Service service;

struct Document {
    const std::function<QString()> &subject;
    int &errors;
};
thread_local Document *document = nullptr; // that is being read

void Pass(Entry entry, const QString &text) {
    if (entry == Entry::Error)
        qWarning().noquote() << text;
    else if (isDevelopmentBuild)
        qDebug().noquote() << text;
    if (service) service(entry, text);
}
} // namespace

void Log(const QString &line) { Pass(Entry::Line, line); }
void Record(const QString &error) {
    constexpr int enough = 10; // a new kind of value may be in thousands of entries
    if (!document)
        Pass(Entry::Error, error);
    else if (++document->errors <= enough)
        Pass(Entry::Error, document->subject() + ": " + error);
}
void Record(std::exception_ptr error) { Record(TextOf(error)); }
void SetCustomKey(const QString &key, const QString &value) { Pass(Entry::Key, key + " = " + value); }
void SetService(Service next) { service = std::move(next); }

void Guarded(const std::function<void()> &read, const std::function<QString()> &subject, int &errors) {
    Document next{subject, errors};
    Document *outer = std::exchange(document, &next);
    Guarded(read);
    document = outer;
}
void Guarded(const std::function<void()> &read, const std::function<QString()> &subject) {
    int errors = 0;
    Guarded(read, subject, errors);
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
