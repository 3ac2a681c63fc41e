#include "events/EventTheme.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"

QString TermOf(EventTheme theme) {
    const QString name = Extensions::NameOf(theme);
    return name.isEmpty() ? TermOf(EventTheme::Generic) : Utils::UppercaseFirst(name);
}

QString SeasonText(const QString &before, EventTheme theme, const QString &after) {
    const QString winter = theme == EventTheme::Christmas ? "Winter" : TermOf(theme); // the store's name for it
    for (const QString &season :
         {Extensions::NameOf(theme), TermOf(theme), winter, TermOf(EventTheme::Generic), QString()})
        if (const QString text = Localization::Text(before + season + after); !text.isEmpty()) return text;
    return {};
}

::EventTheme GameManager::EventTheme = ::EventTheme::Generic;
