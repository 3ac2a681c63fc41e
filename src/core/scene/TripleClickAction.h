// Tells when the player taps three times in a row, wherever that is.
#pragma once
#include "platform/Component.h"
#include <QPointer>

class TripleClickAction : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double tapSpeed MEMBER tapSpeed)

  public:
    double tapSpeed = 0.35; // the most seconds from one tap to the next

  signals:
    void action();

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    QPointer<QObject> _window; // whose events it sees
    double lastTapTime = -10;
    int clickCount = 0;
};
