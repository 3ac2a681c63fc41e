#include "ui/notices/Clipboard.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UINotification.h"
#include <QClipboard>
#include <QGuiApplication>

void StringExtensions::CopyToClipboard(const QString &text, const QString &hint) {
    QGuiApplication::clipboard()->setText(QString(text).remove(u'\u2060')); // which labels have to keep words whole
    UINotification::Show(ScriptLocalization::CoordinatesCopiedConfirmationTitle(), hint, "copy");
}
