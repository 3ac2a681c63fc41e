#include "ava/UILavaWarningAlert.h"
#include "localization/Format.h"

void UILavaWarningAlert::Init(bool status, LavaWarningType warningType) {
    countdown_.Stop();
    alertLabel->setText({});
    setVisible(status && warningType != LavaWarningType::None);
    if (!status || warningType != LavaWarningType::ActiveWarning) return;
    alertLabel->setText(Utils::FormatTime(alertDuration));
    countdown_ = FrameLoop::Ticker(1, [this, end = FrameLoop::Now() + alertDuration] {
        alertDuration = std::max(0, static_cast<int>(std::lround(end - FrameLoop::Now())));
        alertLabel->setText(Utils::FormatTime(alertDuration));
    });
}

#include "moc_UILavaWarningAlert.cpp"
