// Tells a tap on the kingdom map from a drag and a pinch, and gives it to the tile or march that lies there.
#pragma once
#include "platform/Component.h"

// What stands on the map and answers a tap.
class MapObject : public Component {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    virtual void OnTap() = 0;
};

// Holds the map's objects and lies inside of what pans and zooms them, which takes the finger away when it begins to.
class TouchHandler : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    explicit TouchHandler(QQuickItem *parent = nullptr);

    static constexpr double tapRange = 10; // a finger that strays farther drags

    MapObject *ObjectAt(QPointF position) const; // the topmost one; none on open ground

  protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;

  private:
    QPointF startTouchPosition_;
    bool moveIsHappening_ = false;
};
