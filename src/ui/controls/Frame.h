// An item that shows one of the theme's frames, stretched to its size: panels, buttons, bars and fields are made of it.
#pragma once
#include "ui/controls/Control.h"

class Frame : public Control {
    Q_OBJECT
    QML_ELEMENT
    // The name of a picture in assets/pictures/frames; empty shows none.
    Q_PROPERTY(QString frame READ frame WRITE setFrame NOTIFY frameChanged)
    // A solid frame keeps touches from what lies behind it.
    Q_PROPERTY(bool solid READ solid WRITE setSolid NOTIFY solidChanged)

  public:
    using Control::Control;

    const QString &frame() const { return frame_; }
    void setFrame(const QString &frame) { Set(frame_, frame, &Frame::frameChanged); }
    bool solid() const { return acceptedMouseButtons() != Qt::NoButton; }
    void setSolid(bool solid);

  signals:
    void frameChanged();
    void solidChanged();

  protected:
    void mousePressEvent(QMouseEvent *) override {}       // accepted; QQuickItem would pass it on
    void mouseDoubleClickEvent(QMouseEvent *) override {} // otherwise Qt cancels the second of two quick taps
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    QString frame_;
};
