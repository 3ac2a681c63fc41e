#include "ui/notices/Clipboard.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UINotification.h"
#include <QClipboard>
#include <QGuiApplication>

void StringExtensions::CopyToClipboard(const QString &text, const QString &hint) {
    QGuiApplication::clipboard()->setText(Utils::WithoutIsolation(text));
    UINotification::Show(ScriptLocalization::CoordinatesCopiedConfirmationTitle(), hint, "copy");
}
