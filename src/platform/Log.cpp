#include "platform/Log.h"
#include "platform/Build.h"
#include <QObject>

namespace Log {

void Write(Level level, const QString &message, const QObject *context) {
    if constexpr (!isDevelopmentBuild) return;
    const QString text = context ? message + " (" + context->objectName() + ")" : message;
    switch (level) {
    case Level::Info:
        qInfo().noquote() << text;
        break;
    case Level::Warning:
        qWarning().noquote() << text;
        break;
    case Level::Error:
        qCritical().noquote() << text;
        break;
    }
}

void WriteMax(Level level, const QString &prefix, const QString &message, const QObject *context) {
    constexpr qsizetype piece = 1000;
    for (qsizetype start = 0; start <= message.size(); start += piece)
        Write(level, prefix + ": " + message.mid(start, piece), context);
}

} // namespace Log
