// The base of everything that the scene is made of. It names Qt's functions once: else each of our hundreds of classes
// has every one of them looked up for itself, at every start.
#pragma once
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

class SceneNode : public QQuickItem {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    using QQuickItem::QQuickItem;

    QRectF boundingRect() const override { return QQuickItem::boundingRect(); }
    QRectF clipRect() const override { return QQuickItem::clipRect(); }
    QVariant inputMethodQuery(Qt::InputMethodQuery query) const override { return QQuickItem::inputMethodQuery(query); }
    bool isTextureProvider() const override { return QQuickItem::isTextureProvider(); }
    QSGTextureProvider *textureProvider() const override { return QQuickItem::textureProvider(); }
    bool eventFilter(QObject *watched, QEvent *e) override { return QQuickItem::eventFilter(watched, e); }

  protected:
    bool event(QEvent *e) override { return QQuickItem::event(e); }
    void classBegin() override { QQuickItem::classBegin(); }
    void keyPressEvent(QKeyEvent *e) override { QQuickItem::keyPressEvent(e); }
    void keyReleaseEvent(QKeyEvent *e) override { QQuickItem::keyReleaseEvent(e); }
    void inputMethodEvent(QInputMethodEvent *e) override { QQuickItem::inputMethodEvent(e); }
    void focusInEvent(QFocusEvent *e) override { QQuickItem::focusInEvent(e); }
    void focusOutEvent(QFocusEvent *e) override { QQuickItem::focusOutEvent(e); }
    void mousePressEvent(QMouseEvent *e) override { QQuickItem::mousePressEvent(e); }
    void mouseMoveEvent(QMouseEvent *e) override { QQuickItem::mouseMoveEvent(e); }
    void mouseReleaseEvent(QMouseEvent *e) override { QQuickItem::mouseReleaseEvent(e); }
    void mouseDoubleClickEvent(QMouseEvent *e) override { QQuickItem::mouseDoubleClickEvent(e); }
    void mouseUngrabEvent() override { QQuickItem::mouseUngrabEvent(); }
    void wheelEvent(QWheelEvent *e) override { QQuickItem::wheelEvent(e); }
    void touchEvent(QTouchEvent *e) override { QQuickItem::touchEvent(e); }
    void touchUngrabEvent() override { QQuickItem::touchUngrabEvent(); }
    void hoverEnterEvent(QHoverEvent *e) override { QQuickItem::hoverEnterEvent(e); }
    void hoverMoveEvent(QHoverEvent *e) override { QQuickItem::hoverMoveEvent(e); }
    void hoverLeaveEvent(QHoverEvent *e) override { QQuickItem::hoverLeaveEvent(e); }
    void dragEnterEvent(QDragEnterEvent *e) override { QQuickItem::dragEnterEvent(e); }
    void dragMoveEvent(QDragMoveEvent *e) override { QQuickItem::dragMoveEvent(e); }
    void dragLeaveEvent(QDragLeaveEvent *e) override { QQuickItem::dragLeaveEvent(e); }
    void dropEvent(QDropEvent *e) override { QQuickItem::dropEvent(e); }
    bool childMouseEventFilter(QQuickItem *child, QEvent *e) override {
        return QQuickItem::childMouseEventFilter(child, e);
    }
    void releaseResources() override { QQuickItem::releaseResources(); }
    void updatePolish() override { QQuickItem::updatePolish(); }
    void timerEvent(QTimerEvent *e) override { QQuickItem::timerEvent(e); }
    void childEvent(QChildEvent *e) override { QQuickItem::childEvent(e); }
    void customEvent(QEvent *e) override { QQuickItem::customEvent(e); }
    void connectNotify(const QMetaMethod &signal) override { QQuickItem::connectNotify(signal); }
    void disconnectNotify(const QMetaMethod &signal) override { QQuickItem::disconnectNotify(signal); }
};
