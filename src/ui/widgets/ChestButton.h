// A chest on a bar of points: locked until there are enough of them, then ready to be collected, then empty.
// ChestPanel.qml draws the bar with its chests.
#pragma once
#include "ui/controls/Button.h"

class ChestButton : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ChestControl)
    Q_PROPERTY(double place MEMBER place_ NOTIFY changed) // on the bar, from 0 to 1
    Q_PROPERTY(bool canCollect MEMBER canCollect_ NOTIFY changed)
    Q_PROPERTY(bool isCollected MEMBER isCollected_ NOTIFY changed)
    Q_PROPERTY(QString amount MEMBER amount_ NOTIFY changed) // of the item shown instead of a chest

  public:
    using Button::Button;

    enum class State { Shut, Ready, Collected };
    // The number, from 0, decides how precious it looks.
    void Set(int number, double place, State state);
    void ShowItem(const QString &icon, const QString &amount); // until the next Set()

  signals:
    void changed();

  private:
    double place_ = 0;
    bool canCollect_ = false, isCollected_ = false;
    QString amount_;
};
