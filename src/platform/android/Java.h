// Short forms for calls of Android's functions, which are written in Java. A call that fails there returns an invalid
// object or 0.
#pragma once
#include <QCoreApplication>
#include <QJniObject>

namespace Java {

inline QJniObject Text(const QString &text) { return QJniObject::fromString(text); }

inline QJniObject Activity() { return QNativeInterface::QAndroidApplication::context(); }

inline QJniObject Service(const char *name) {
    return Activity().callObjectMethod("getSystemService", "(Ljava/lang/String;)Ljava/lang/Object;",
                                       Text(name).object());
}

// What concerns the window must be called on Android's own thread.
template<class Call> void OnAndroidThread(const Call &call) {
    QNativeInterface::QAndroidApplication::runOnAndroidMainThread(call);
}
inline QJniObject Window() { return Activity().callObjectMethod("getWindow", "()Landroid/view/Window;"); }
inline QJniObject WholeView() { return Window().callObjectMethod("getDecorView", "()Landroid/view/View;"); }

} // namespace Java
