// What all items of the theme share: they show one shared picture, anew when their size or the screen changes.
//
// The scene asks hidden items for their nodes, too. Those return the old one, so that no picture is drawn before
// somebody sees it, and are asked again when they are shown.
#pragma once
#include "ui/controls/Pictures.h"
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

class Control : public QQuickItem {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    explicit Control(QQuickItem *parent = nullptr) : QQuickItem(parent) { setFlag(ItemHasContents); }

  protected:
    // The body of every setter.
    template<class Value, class Owner> void Set(Value &field, const Value &value, void (Owner::*changed)()) {
        if (field == value) return;
        field = value;
        update();
        emit(static_cast<Owner *>(this)->*changed)();
    }

    // For updatePaintNode: the node that shows the picture, drawn for this scale, in the place; without a picture,
    // none. The edges keep their width, and the middle of the picture stretches between them.
    QSGNode *Paint(QSGNode *old, const std::shared_ptr<QSGTexture> &picture, qreal scale, QRectF place,
                   const QMarginsF &edges = {}, const QRectF &middle = {0, 0, 1, 1}) const;

    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
};
