// A bar with a knob that the player drags to choose an amount. Within a view that scrolls, it follows only taps and
// moves to the side, so that players can scroll from here without changing the amount.
#pragma once
#include "ui/controls/ProgressBar.h"

class Slider : public ProgressBar {
    Q_OBJECT
    QML_NAMED_ELEMENT(SliderControl)
    Q_PROPERTY(qreal minimum READ minimum WRITE setMinimum NOTIFY rangeChanged)
    Q_PROPERTY(qreal maximum READ maximum WRITE setMaximum NOTIFY rangeChanged)
    // Moves in steps of this size, counted from the minimum; 0 moves freely.
    Q_PROPERTY(qreal step READ step WRITE setStep NOTIFY rangeChanged)
    Q_PROPERTY(qreal value READ value WRITE setValue NOTIFY valueChanged)

  public:
    explicit Slider(QQuickItem *parent = nullptr);

    qreal minimum() const { return minimum_; }
    void setMinimum(qreal minimum);
    qreal maximum() const { return maximum_; }
    void setMaximum(qreal maximum);
    qreal step() const { return step_; }
    void setStep(qreal step);
    qreal value() const { return value_; }
    // Clamps to the range and rounds to a step.
    void setValue(qreal value);

  signals:
    // On every change; moved() comes only from the player.
    void valueChanged();
    void moved();
    void rangeChanged();

  protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override { setKeepMouseGrab(false); }
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    bool IsInScrollingView() const;
    void MoveTo(qreal x); // the place under the finger

    qreal minimum_ = 0;
    qreal maximum_ = 1;
    qreal step_ = 0;
    qreal value_ = 0;
    double shown_ = 0; // when it became visible
    bool ignoresTap_ = false;
    qreal pressedX_ = 0;
    QPointF pressedAt_; // on the display
};
