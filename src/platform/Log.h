// The development log. In a release build a call writes nothing.
//
//     Log::Info("Screens: {0} of {1}", shown, all)     Log::ErrorMax("reply", text)
//
// For messages that release builds must log, use CrashLog or qWarning instead.
#pragma once
#include <QDebug>
#include <QString>

class QObject;

namespace Log {

enum class Level { Info, Warning, Error };
void Write(Level level, const QString &message, const QObject *context = nullptr);
// Platform logs cut long lines, so the message is written in pieces of 1000 characters, each after the prefix.
void WriteMax(Level level, const QString &prefix, const QString &message, const QObject *context = nullptr);

template<class T> QString Text(const T &value) {
    if constexpr (std::is_convertible_v<const T &, QString>) {
        return value;
    } else {
        QString text;
        QDebug(&text).noquote().nospace() << value;
        return text;
    }
}

// Fills {0}, {1} … with the arguments.
template<class... Args> QString Format(QString text, const Args &...args) {
    int index = 0;
    (text.replace(QString("{%1}").arg(index++), Text(args)), ...);
    return text;
}

template<class T> void Error(const T &message) { Write(Level::Error, Text(message)); }
template<class T> void Error(const QObject *context, const T &message) { Write(Level::Error, Text(message), context); }
template<class T> void Warning(const T &message) { Write(Level::Warning, Text(message)); }
template<class T> void Warning(const QObject *context, const T &message) {
    Write(Level::Warning, Text(message), context);
}
template<class T> void Info(const T &message) { Write(Level::Info, Text(message)); }
template<class T> void Info(const T &message, const QObject *context) { Write(Level::Info, Text(message), context); }
template<class T> void Verbose(const T &message) { Write(Level::Info, Text(message)); }
template<class T> void Verbose(const QObject *context, const T &message) { Write(Level::Info, Text(message), context); }

template<class... Args> void ErrorFormat(const QString &text, const Args &...args) { Error(Format(text, args...)); }
template<class... Args> void WarningFormat(const QString &text, const Args &...args) { Warning(Format(text, args...)); }
template<class... Args> void InfoFormat(const QString &text, const Args &...args) { Info(Format(text, args...)); }
template<class... Args> void VerboseFormat(const QString &text, const Args &...args) { Verbose(Format(text, args...)); }

inline void ErrorMax(const QString &prefix, const QString &message) { WriteMax(Level::Error, prefix, message); }
inline void InfoMax(const QString &prefix, const QString &message) { WriteMax(Level::Info, prefix, message); }

} // namespace Log
