#include "ui/widgets/ChestButton.h"

void ChestButton::Set(int number, double place, State state) {
    place_ = place;
    canCollect_ = state == State::Ready;
    isCollected_ = state == State::Collected;
    ShowItem(QString("dailytask_threshold_%1%2").arg(20 * std::min(number + 1, 5)).arg(isCollected_ ? "_open" : ""),
             {});
}

void ChestButton::ShowItem(const QString &icon, const QString &amount) {
    setIcon(icon);
    amount_ = amount;
    emit changed();
}

#include "moc_ChestButton.cpp"
