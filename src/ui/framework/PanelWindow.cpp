#include "ui/framework/PanelWindow.h"
#include "ui/notices/UINotification.h"

void PanelWindow::Awake() {
    _backButton->SetButtonActions([this] { // the back key clicks it too
        way_.pop_back();
        ShowPanel();
    });
}

void PanelWindow::OnShow() { ShowPanel(); }

void PanelWindow::OnClosed() {
    panels_.Hide();
    way_.clear();
}

void PanelWindow::GoTo(int kind) {
    if (FileOf(kind).isEmpty()) return GameManager::ShowComingSoonNotification();
    if (way_.empty()) way_.push_back(Home());
    way_.erase(std::ranges::find(way_, kind), way_.end()); // no panel is on the way back twice
    way_.push_back(kind);
    if (!IsShown() || !isVisible()) return;
    panels_.Hide(); // so that the visible panel, too, is refreshed
    ShowPanel();
}

void PanelWindow::KeepHome() {
    if (!way_.empty() && way_.front() != Home()) ShowPanel();
}

void PanelWindow::ShowPanel() {
    if (way_.empty() || way_.front() != Home()) way_ = {Home()};
    const int kind = way_.back();
    const QString file = FileOf(kind);
    _windowName->setText(TitleOf(kind));
    _backButton->setVisible(way_.size() > 1);
    if (Component *panel = panels_.Get(*_windowHolder, file)) Prepare(*panel, kind);
    panels_.Show(*_windowHolder, file);
}

#include "moc_PanelWindow.cpp"
