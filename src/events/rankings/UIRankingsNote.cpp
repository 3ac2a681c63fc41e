#include "events/rankings/UIRankingsNote.h"

void UIRankingsNote::ShowWaiting() {
    _waiting->setVisible(true);
    _none->setVisible(false);
}

void UIRankingsNote::ShowCount(std::size_t rows, std::function<void()> askAgain) {
    _waiting->setVisible(false);
    _none->setVisible(rows == 0);
    _againButton->SetButtonActions(std::move(askAgain));
}

#include "moc_UIRankingsNote.cpp"
