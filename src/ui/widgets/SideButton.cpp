#include "ui/widgets/SideButton.h"
#include "ui/framework/OverlayActions.h"

// Takes as much room as its button, and none while that is hidden.
void SideButton::componentComplete() {
    setImplicitWidth(_button->implicitWidth());
    connect(_button, &QQuickItem::implicitHeightChanged, this, [this] { ShowButton(isShown_); });
    ShowButton(true);
    Component::componentComplete();
}

void SideButton::ShowButton(bool shown) {
    isShown_ = shown;
    _button->setVisible(shown);
    setImplicitHeight(shown ? _button->implicitHeight() : 0);
}

void SideButton::OnClick(const char *metric, std::function<void()> open) {
    _button->SetButtonActions([metric, open = std::move(open)] {
        if (metric) Overlay::LogMetric(metric);
        open();
    });
}

#include "moc_SideButton.cpp"
