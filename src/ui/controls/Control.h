// Base of the items that draw the theme: each shows a shared picture, and is redrawn when its size or the screen
// changes.
//
// Qt also calls updatePaintNode() for hidden items. They return the old node, so that no picture is drawn before it is
// visible, and are updated when they are shown.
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

    // For updatePaintNode(): returns the node that shows the picture, drawn at this scale, in this place; null without
    // a picture. The edges keep their width, and the middle of the picture stretches between them.
    QSGNode *Paint(QSGNode *old, const std::shared_ptr<QSGTexture> &picture, qreal scale, QRectF place,
                   const QMarginsF &edges = {}, const QRectF &middle = {0, 0, 1, 1}) const;

    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
};
