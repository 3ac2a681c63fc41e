#include "app/VideoStandIn.h"
#include "platform/Build.h"
#include "platform/RewardedVideo.h"
#include "platform/Tween.h"

void VideoStandIn::Awake() {
    if constexpr (!isDevelopmentBuild) return;
    RewardedVideo::isAvailable.Set(true);
    WhileAlive(RewardedVideo::ShowRequested.Subscribe([this](const QString &) { StartRoutine(IPlay()); }));
}

Routine<> VideoStandIn::IPlay() {
    film_->setVisible(true);
    co_await Tween(3, QEasingCurve::Linear, [this](double t) { film_->_progress->setFillAmount(t); });
    film_->setVisible(false);
    RewardedVideo::Rewarded();
}

#include "moc_VideoStandIn.cpp"
