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
    while (!waiting_.empty()) {
        const Content &content = waiting_.front();
        UINotification::HoldBack(0.5);
        co_await Seconds(0.3); // windows that a command has closed need a moment
        if (GameManager::IsViewCovered()) UINotification::ShowFeat({content.title, content.text, content.sprite});
        while (GameManager::IsViewCovered()) co_await Seconds(0.3);
        UINotification::HoldBack(opening + seconds);
        UINotification::Withdraw(content.title);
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
        for (const double end = FrameLoop::Now() + seconds; FrameLoop::Now() < end && !isOver_;) {
            co_await Seconds(0.1);
            isOver_ |= GameManager::IsViewCovered();
        }
        UINotification::HoldBack(0);
        co_await Tween(closing, QEasingCurve::OutCubic, [this](double t) { plate_->setOpacity(1 - t); });
        plate_->setVisible(false);
        HideArrow(false);
        waiting_.pop_front();
    }
}

#include "moc_UITriumph.cpp"
