#include "app/debug/AutoClicker.h"
#include "app/debug/Tour.h"
#include "ui/controls/Button.h"
#include <QGuiApplication>
#include <QQuickWindow>
#include <QRandomGenerator>

void AutoClicker::OnEnable() {
    timer_ = FrameLoop::Ticker(TimeInterval, [this] { Search(); });
}

// Also finds buttons behind a window; the tap then hits the window, as a player's would.
static void FindButtons(QQuickItem *item, std::vector<Button *> &found) {
    for (QQuickItem *child : item->childItems()) {
        if (!child->isVisible()) continue;
        if (auto *button = qobject_cast<Button *>(child); button && button->isEnabled()) found.push_back(button);
        FindButtons(child, found);
    }
}

void AutoClicker::Search() {
    if (LoadingOverlay && LoadingOverlay->isVisible()) return;
    std::vector<Button *> candidates;
    FindButtons(window()->contentItem(), candidates);
    if (candidates.empty()) return;
    Button *chosen = candidates[QRandomGenerator::global()->bounded(static_cast<int>(candidates.size()))];
    LastObjectClicked = chosen;
    const QPointF place = chosen->mapToScene(chosen->boundingRect().center());
    for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) Tour::Touch(*window(), type, place);
}

#include "moc_AutoClicker.cpp"
