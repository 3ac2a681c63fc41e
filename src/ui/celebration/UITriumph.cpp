#include "ui/celebration/UITriumph.h"
#include "core/ChangeEvents.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "platform/Tween.h"
#include "state/GameTutorial.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/UINotification.h"

// The arrow that guides beginners would lie over the scene. It continues afterwards.
static void HideArrow(bool isHidden) {
    if (UIManager *arrow = UIManager::Instance()) arrow->setOpacity(isHidden ? 0 : 1);
}

void UITriumph::Awake() {
    if (!BecomeInstance()) return;
    WhileAlive(GameManager::OnResetData.Subscribe([this] { End(); }));
}

void UITriumph::Show(Content content) {
    UITriumph *self = Instance();
    if (!self || GameTutorial::IsGameTutorialActive()) return;
    if (std::ranges::count(self->waiting_, content)) return;
    self->waiting_.push_back(std::move(content));
    if (self->display_.IsIdle()) self->display_.Start(self->IShowAll());
}

void UITriumph::End() {
    display_.StopAll();
    waiting_.clear();
    plate_.SetVisible(false);
    HideArrow(false);
}

Routine<> UITriumph::IShowAll() {
    constexpr double opening = 0.6, seconds = 1.8, closing = 0.25;
    const auto open = [this](double t) {
        plate_->opened = t;
        emit plate_->openedChanged();
    };
    const auto noticeOf = [](const Content &content) {
        return UIComponentNotification::Content{
            .title = content.title, .description = content.text, .iconName = content.sprite, .since = 0}; // comes first
    };
    std::size_t told = 0; // how many of those that wait have had a notice
    while (!waiting_.empty()) {
        const Content &content = waiting_.front();
        UINotification::HoldBack(0.5);
        co_await Seconds(0.3); // windows that a command has closed need a moment
        while (GameManager::IsViewCovered()) {
            for (; told < waiting_.size(); ++told) UINotification::ShowFeat(noticeOf(waiting_[told]));
            co_await Seconds(0.3);
        }
        UINotification::HoldBack(opening + seconds + 1); // or until the next one begins
        UINotification::Withdraw(noticeOf(content));
        plate_->_title->setText(content.title);
        plate_->_text->setText(content.text);
        plate_->_picture->setSprite(content.sprite);
        plate_->middle = content.middle;
        plate_->setOpacity(1);
        plate_->setVisible(true);
        HideArrow(true);
        isOver_ = false;
        plate_->SetButtonActions([this] { isOver_ = true; });
        SoundManager::PlayTriumphSound();
        HapticsManager::SuccessHaptics();
        plate_->_glory->Shine(5);
        co_await Tween(opening, QEasingCurve::Linear, open);
        const bool isUnseen = !isOver_ && GameManager::IsViewCovered(); // a window has opened in front of it
        for (const double end = FrameLoop::Now() + seconds; FrameLoop::Now() < end && !isOver_;) {
            co_await Seconds(0.1);
            isOver_ |= GameManager::IsViewCovered();
        }
        if (isUnseen) UINotification::ShowFeat(noticeOf(content));
        if (waiting_.size() == 1) UINotification::HoldBack(0);
        co_await Tween(closing, QEasingCurve::OutCubic, [this](double t) { plate_->setOpacity(1 - t); });
        plate_->setVisible(false);
        HideArrow(false);
        waiting_.pop_front();
        if (told > 0) --told;
    }
}

#include "moc_UITriumph.cpp"
