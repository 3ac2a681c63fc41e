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

static UIComponentNotification::Content NoticeOf(const UITriumph::Content &content) {
    return {.title = content.title,
            .description = content.text,
            .iconName = content.sprite,
            .isFeat = !content.isDefeat,
            .since = 0, // comes first
            .unseen = content.unseen};
}

static QVariantList RowsOf(const std::vector<UITriumph::Person> &people) {
    QVariantList rows;
    for (const auto &[portrait, name, feat] : people)
        rows.append(QVariantMap{{"portrait", portrait}, {"name", name}, {"feat", feat}});
    return rows;
}

void UITriumph::Awake() {
    if (!BecomeInstance()) return;
    WhileAlive(GameManager::OnResetData.Subscribe([this] { End(); }));
}

void UITriumph::Show(Content content) {
    UITriumph *self = Instance();
    if (!self || GameTutorial::IsGameTutorialActive()) return;
    std::deque<Content> &waiting = self->waiting_;
    const auto isSame = [&content](const Content &other) {
        return other.title == content.title && other.text == content.text;
    };
    constexpr double latest = 10; // seconds until the last push about the same success
    if (std::ranges::any_of(waiting, isSame) || (isSame(self->seen_) && FrameLoop::Now() < self->seenAt_ + latest))
        return;
    if (Content *lower = self->FindWaiting(content.series)) {
        UINotification::Withdraw(NoticeOf(*lower));
        *lower = std::move(content);
    } else {
        waiting.push_back(std::move(content));
    }
    if (self->display_.IsIdle()) self->display_.Start(self->IShowAll());
}

UITriumph::Content *UITriumph::FindWaiting(const QString &series) {
    const auto found = std::find_if(waiting_.begin() + plate_.IsVisible(), waiting_.end(),
                                    [&](const Content &next) { return !series.isEmpty() && next.series == series; });
    return found == waiting_.end() ? nullptr : &*found;
}

void UITriumph::End() {
    display_.StopAll();
    waiting_.clear();
    seen_ = Content(); // the next session shows again what this one has cut short
    plate_.SetVisible(false);
    HideArrow(false);
}

Routine<> UITriumph::IShowAll() {
    constexpr double opening = 0.6, seconds = 1.8, closing = 0.25;
    for (; GameManager::Moment::IsAny(); co_await Seconds(0.1)) // such as the harvest after a long absence
        UINotification::HoldBack(0.5);
    const GameManager::Moment moment;
    const auto open = [this](double t) {
        plate_->opened = t;
        emit plate_->openedChanged();
    };
    while (!waiting_.empty()) {
        const Content &content = waiting_.front();
        UINotification::HoldBack(0.5);
        co_await Seconds(0.3); // windows that a command has closed need a moment
        while (GameManager::IsViewCovered()) {
            for (Content &next : waiting_)
                if (!std::exchange(next.isTold, true)) UINotification::Show(NoticeOf(next));
            co_await Seconds(0.3);
        }
        UINotification::HoldBack(opening + seconds + 1); // or until the next one begins
        UINotification::Withdraw(NoticeOf(content));
        plate_->_title->setText(content.title);
        plate_->_text->setText(content.text);
        plate_->_picture->setSprite(content.sprite);
        plate_->middle = content.middle;
        plate_->people = RowsOf(content.people);
        emit plate_->peopleChanged();
        plate_->setOpacity(1);
        plate_->setVisible(true);
        HideArrow(true);
        isOver_ = false;
        plate_->SetButtonActions([this] { isOver_ = true; });
        if (content.isDefeat) {
            SoundManager::PlayNotificationSound();
            plate_->_glory->End();
        } else {
            SoundManager::PlayTriumphSound();
            HapticsManager::SuccessHaptics();
            plate_->_glory->Shine(5);
        }
        co_await Tween(opening, QEasingCurve::Linear, open);
        const bool isUnseen = !isOver_ && GameManager::IsViewCovered(); // a window has opened in front of it
        for (const double end = FrameLoop::Now() + seconds; FrameLoop::Now() < end && !isOver_;) {
            co_await Seconds(0.1);
            isOver_ |= GameManager::IsViewCovered();
        }
        if (isUnseen) UINotification::Show(NoticeOf(content));
        waiting_.front().unseen = nullptr;
        seen_ = isUnseen ? Content() : content;
        seenAt_ = FrameLoop::Now();
        if (waiting_.size() == 1) UINotification::HoldBack(0);
        co_await Tween(closing, QEasingCurve::OutCubic, [this](double t) { plate_->setOpacity(1 - t); });
        plate_->setVisible(false);
        HideArrow(false);
        waiting_.pop_front();
    }
}

#include "moc_UITriumph.cpp"
