// Base of the city and the kingdom map, which are larger than the screen: drag to scroll, throw to glide, pinch or
// wheel to zoom. The derived view sets the limits.
#pragma once
#include "platform/Component.h"

class PanAndZoom : public Component {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    static constexpr double tapRange = 10; // units; a finger that moves farther drags

    virtual qreal Zoom() const = 0;
    virtual QPointF Corner() const = 0; // the world's top left corner, in the view
    QPointF ToWorld(QPointF point) const { return (point - Corner()) / Zoom(); }
    // Lets the view begin farther away or, with a factor above 1, nearer. A touch ends it at once, so that players hit
    // what they know to be there.
    void Approach(double factor);
    void StopGliding();
    bool IsGliding() const { return !gliding_.IsIdle(); }
    // Call it whenever something else than a finger moves the view far: nobody means what has come below a finger.
    void OnFlight();
    bool IsTouchedSince(double time) const { return fingers_ > 0 || pressedAt_ > time; }
    void CountAsTouched() { pressedAt_ = FrameLoop::Now(); } // when the view goes where the player wanted to be led
    bool contains(const QPointF &point) const override;

  protected:
    virtual void Place(QPointF corner, qreal zoom) = 0; // as near to it as the world's edges allow
    virtual qreal ClampZoom(qreal zoom) const = 0;
    virtual void OnTap(QPointF point) = 0;

    void Awake() override;
    void GlideTo(QPointF place, double seconds); // of the world, to the middle; a touch stops it; 0 seconds: at once

    bool isFixed = false; // touches don't scroll or zoom

    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override { fingers_ = 0; }
    void touchEvent(QTouchEvent *event) override;
    void touchUngrabEvent() override { fingers_ = 0; }
    void wheelEvent(QWheelEvent *event) override;

  private:
    using Sight = std::pair<QPointF, qreal>; // corner and zoom
    void ZoomAbout(QPointF point, qreal factor);
    void Hold(int fingers, QPointF middle, qreal spread);
    void Release();
    void LetRest(const QTouchEvent &event);
    Routine<> IRollOut(); // after a throw
    Routine<> IGlide(Sight from, Sight to, double seconds, QEasingCurve ease);

    int fingers_ = 0;
    QPointF middle_, pressed_, speed_; // of the fingers; speed in units per second
    qreal spread_ = 0;
    double pressedAt_ = 0, movedAt_ = 0;
    int resting_ = -1;   // the id of a finger that does nothing
    double seenAt_ = -1; // when the player can have seen where the view is: a touch before only stops it
    // Where in the world the finger came down, and how far from there it has been on the screen.
    QPointF aimed_;
    double strayed_ = 0;
    routine::Owner gliding_;          // goes on behind a window, so that the view isn't found halfway
    std::optional<Sight> approached_; // where an approach ends
};
