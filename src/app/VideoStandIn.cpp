#include "app/VideoStandIn.h"
#include "platform/Build.h"
#include "platform/RewardedVideo.h"
#include "platform/Tween.h"

void VideoStandIn::Awake() {
    if constexpr (!isDevelopmentBuild) return;
    RewardedVideo::isAvailable = true;
    WhileAlive(RewardedVideo::ShowRequested.Subscribe([this](const QString &) { StartRoutine(IPlay()); }));
}

Routine<> VideoStandIn::IPlay() {
    _film->setVisible(true);
    co_await Tween(3, QEasingCurve::Linear, [this](double t) { _film->_progress->setFillAmount(t); });
    _film->setVisible(false);
    RewardedVideo::Rewarded();
}

#include "moc_VideoStandIn.cpp"
