// Emits a signal when the player taps three times in a row, anywhere. Further taps count only after a pause.
#pragma once
#include "platform/Component.h"
#include <QPointer>

class TripleClickAction : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double tapSpeed MEMBER tapSpeed)

  public:
    double tapSpeed = 0.35; // maximum seconds between two taps

  signals:
    void action();

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    QPointer<QObject> window_; // the window whose events are filtered
    double lastTapTime = -10;
    int clickCount = 0;
};
