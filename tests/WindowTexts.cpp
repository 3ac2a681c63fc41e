#include "WindowTexts.h"
#include "ui/controls/Label.h"
#include <private/qquickitemview_p.h>

QStringList TextsIn(QQuickItem &window) {
    for (int again = 0; again < 2; ++again) // rows may grow with their texts
        for (QQuickItemView *list : AllIn<QQuickItemView>(window)) {
            list->setHeight(5000); // room for all rows
            list->forceLayout();
        }
    QStringList texts;
    for (const Label *label : AllIn<Label>(window))
        if (!label->text().isEmpty()) texts.append(label->text());
    texts.sort();
    return texts;
}

QStringList Without(QStringList texts, const QStringList &others) {
    for (const QString &text : others) texts.removeOne(text);
    return texts;
}
