#include "WindowTexts.h"
#include "ui/controls/Label.h"
#include <QMetaProperty>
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

std::string NameOf(const QQuickItem &item) {
    const auto typeOf = [](const QQuickItem &one) {
        return QString(one.metaObject()->className()).section("_QML", 0, 0).toStdString();
    };
    for (const QQuickItem *owner = item.parentItem(); owner; owner = owner->parentItem())
        for (int i = 0; i < owner->metaObject()->propertyCount(); ++i) {
            const QMetaProperty property = owner->metaObject()->property(i);
            if (property.name()[0] == '_' && property.read(owner).value<QObject *>() == &item)
                return typeOf(*owner) + "." + property.name();
        }
    return (item.parentItem() ? typeOf(*item.parentItem()) + "/" : "") + typeOf(item);
}

QStringList Without(QStringList texts, const QStringList &others) {
    for (const QString &text : others) texts.removeOne(text);
    return texts;
}
