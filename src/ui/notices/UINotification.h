#pragma once
#include <QString>
struct UINotification {
    static void Show(const QString &, const QString &, const QString &) {}
};
