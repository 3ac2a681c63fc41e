#include "localization/TermTranslator.h"
#include "localization/Localization.h"
#include "platform/Scenes.h"
#include <QCoreApplication>
#include <QQmlEngine>

void TermTranslator::Install() {
    static auto *translator = new TermTranslator(QCoreApplication::instance());
    QCoreApplication::installTranslator(translator);
    static const auto refresh = Localization::TextsChanged.Subscribe([] {
        if (Scenes::Engine()) Scenes::Engine()->retranslate();
    });
}

QString TermTranslator::translate(const char *context, const char *term, const char *, int) const {
    if (context && *context) return {}; // Qt's own texts
    const QString text = Localization::Text(term);
    if (text.isNull()) qWarning("Unknown text term %s", term);
    return text;
}

#include "moc_TermTranslator.cpp"
