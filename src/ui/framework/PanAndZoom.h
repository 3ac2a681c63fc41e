// A world larger than the screen, the city's or the kingdom's: it follows the fingers, glides on when thrown and is
// pinched or wheeled closer. The view decides where its world ends.
#pragma once
#include "platform/Component.h"

class PanAndZoom : public Component {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    static constexpr double tapRange = 10; // a finger that strays farther drags

    virtual qreal Zoom() const = 0;
    virtual QPointF Corner() const = 0; // of the world, in the view
    QPointF ToWorld(QPointF point) const { return (point - Corner()) / Zoom(); }
    void HoldStill() { ++_touches; } // ends the gliding
    bool contains(const QPointF &point) const override;

  protected:
    virtual void Place(QPointF corner, qreal zoom) = 0; // as near to it as the world's edges allow
    virtual qreal Within(qreal zoom) const = 0;         // the bounds of the zoom
    virtual void OnTap(QPointF point) = 0;

    void Awake() override;
    void GlideTo(QPointF corner, double seconds); // until a finger comes down; at once in no time

    bool isFixed = false; // the fingers move nothing

    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override { _fingers = 0; }
    void touchEvent(QTouchEvent *event) override;
    void touchUngrabEvent() override { _fingers = 0; }
    void wheelEvent(QWheelEvent *event) override;

  private:
    void ZoomAbout(QPointF point, qreal factor);
    void Hold(int fingers, QPointF middle, qreal spread);
    void Release();
    Routine<> IGlide();
    Routine<> IGlideTo(QPointF corner, double seconds);

    int _fingers = 0;
    QPointF _middle, _pressed, _speed; // of the fingers, in units a second
    qreal _spread = 0;
    double _movedAt = 0;
    bool _isTap = false;
    unsigned _touches = 0;
};
