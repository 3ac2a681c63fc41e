#include "ui/notices/UINotification.h"
#include "core/ChangeEvents.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Tween.h"
#include "state/GameTutorial.h"

void UINotification::Awake() {
    if (!BecomeInstance()) return;
    WhileAlive(GameManager::OnResetData.Subscribe([this] { // they belong to the last session
        groups_.clear();
        StopShowingNotifications();
    }));
    WhileAlive(GameManager::PlayerChanged.Subscribe([this] { inNextSession.End(); }));
}

void UINotification::Show(UIComponentNotification::Content notice) {
    if (GameTutorial::IsGameTutorialActive() || !Instance()) return;
    if (notice.isFeat || notice.iconName.contains("advisor")) HapticsManager::SuccessHaptics();
    QueueOnce(std::move(notice));
}

void UINotification::Show(const QString &title, const QString &textContent, const QString &iconName, bool isFeat) {
    if (iconName.contains("error")) return ShowFailure(title, textContent);
    Show({.title = title, .description = textContent, .iconName = iconName, .isFeat = isFeat});
}

void UINotification::ShowTogether(UIComponentNotification::Content notice) {
    if (!Instance()) return;
    Group &group = Instance()->groups_[notice.iconName];
    group.latest = std::move(notice);
    ++group.allies;
    if (group.notices.IsIdle()) group.notices.Start(IShowGroup(group));
}

Routine<> UINotification::IShowGroup(Group &group) {
    constexpr double pause = 30;
    for (; group.allies > 0; co_await Seconds(pause)) {
        UIComponentNotification::Content notice = group.latest;
        if (const int allies = std::exchange(group.allies, 0); allies > 1)
            notice.name.isEmpty() ? notice.title += " × " + QString::number(allies)
                                  : notice.name = Utils::Isolated(notice.name) + " +" + QString::number(allies - 1);
        Show(std::move(notice));
    }
}

void UINotification::ShowFeat(UIComponentNotification::Content notice) {
    notice.isFeat = true;
    Show(std::move(notice));
}

void UINotification::ShowFailure(const QString &title, const QString &text) {
    FailureShown();
    if (!Instance()) return NativeDialog::Show({title, text, ScriptLocalization::Ok(), {}});
    HapticsManager::ErrorHaptics();
    QueueOnce({.title = title, .description = text, .iconName = "error_icon", .isFailure = true});
}

void UINotification::ShowWithRewards(const QString &title, const Rewards &rewards, const QString &iconName,
                                     bool isFeat) {
    UINotification *self = Instance();
    if (!self) return;
    // Players who claim one prize after the other see each at once. The last one gives way.
    auto &queue = self->_notificationsQueue;
    if (self->isFirstShown_ && !queue.front().rewards.empty() && queue.front().title == title
        && FrameLoop::Now() > self->shownAt_ + ANIMATION_DURATION) {
        queue.pop_front();
        self->PutBack();
    }
    Queue({title, {}, iconName, rewards, false, isFeat});
}

void UINotification::ShowFight(UIComponentNotification::Content notice) {
    if (GameTutorial::IsGameTutorialActive()) notice.open = nullptr; // which leads the player elsewhere
    if (Instance()) Queue(std::move(notice));
}

void UINotification::QueueOnce(UIComponentNotification::Content content) {
    UINotification *self = Instance();
    auto &waiting = self->_notificationsQueue;
    auto known = waiting.end();
    if (content.isFailure)
        known = std::ranges::find(waiting, content);
    else if (!waiting.empty() && waiting.back() == content)
        --known;
    if (known == waiting.end()) {
        // News that repeat, such as a rally that is started and called off again and again, wait only once.
        const auto next = waiting.begin() + (self->isFirstShown_ ? 1 : 0);
        waiting.erase(std::remove(next, waiting.end(), content), waiting.end());
        return Queue(std::move(content));
    }
    // The same answer to another attempt appears anew, as it would otherwise look like none.
    if (self->isFirstShown_ && known == waiting.begin() && FrameLoop::Now() > self->shownAt_ + ANIMATION_DURATION) {
        *known = std::move(content); // perhaps from another ally
        self->display_.StopAll();
        self->display_.Start(self->QueueNotificationRoutine());
    }
}

// The most urgent notices are shown first: failures, as the player should know at once what they are about, then
// warnings of attacks on the player, then on allies, then what the player has just won, and then great successes. What
// another player sends is only news.
enum class Urgency { News, Feat, Prize, AllysWarning, Warning, Failure };
static Urgency UrgencyOf(const UIComponentNotification::Content &notice) {
    using enum Urgency;
    return notice.isFailure                                   ? Failure
           : notice.iconName == "watchtower_ally_rally_icon"  ? AllysWarning
           : notice.iconName.startsWith("watchtower_")        ? Warning
           : !notice.rewards.empty() && notice.name.isEmpty() ? Prize
           : notice.isFeat                                    ? Feat
                                                              : News;
}

void UINotification::Queue(UIComponentNotification::Content content) {
    UINotification *self = Instance();
    auto &queue = self->_notificationsQueue;
    if (self->isFirstShown_ && UrgencyOf(content) == Urgency::Prize && UrgencyOf(queue.front()) < Urgency::Prize)
        self->PutBack();
    const auto waiting = [&] { return queue.begin() + (self->isFirstShown_ ? 1 : 0); };
    const auto comesLater = [own = std::pair(UrgencyOf(content), -content.since)](const auto &notice) {
        return std::pair(UrgencyOf(notice), -notice.since) < own;
    };
    queue.insert(std::find_if(waiting(), queue.end(), comesLater), std::move(content));
    if (std::ssize(queue) > mostWaiting) {
        // The oldest of the least urgent gives way. If several are alike, the oldest of these does, so that a flood of
        // them removes no other warning. Rallies against the player and those against allies differ in their icon.
        const auto isOneOfMany = [first = waiting(), end = queue.end()](const auto &notice) {
            const auto isAlike = [&notice](const auto &other) {
                return other.title == notice.title && other.iconName == notice.iconName;
            };
            return !notice.isFailure && std::count_if(first, end, isAlike) > 1;
        };
        const auto flood = std::find_if(waiting(), queue.end(), isOneOfMany);
        queue.erase(flood != queue.end() ? flood : std::ranges::min_element(waiting(), queue.end(), {}, UrgencyOf));
    }
    if (self->display_.IsIdle()) self->display_.Start(self->QueueNotificationRoutine());
}

void UINotification::PutBack() {
    isFirstShown_ = false;
    display_.StopAll();
    _notification.SetVisible(false);
    std::ranges::stable_sort(_notificationsQueue, std::ranges::greater(), UrgencyOf); // more urgent ones may wait
}

void UINotification::HoldBack(double seconds) {
    constexpr double together = 0.5; // seconds; players have noticed whatever is older, and it may stay
    UINotification *self = Instance();
    if (!self) return;
    self->heldBackUntil_ = FrameLoop::Now() + seconds;
    if (!self->isFirstShown_ || seconds == 0) return;
    const auto &shown = self->_notificationsQueue.front();
    if (UrgencyOf(shown) >= Urgency::AllysWarning || FrameLoop::Now() > shown.since + together) return;
    self->PutBack();
    self->display_.Start(self->QueueNotificationRoutine());
}

void UINotification::Withdraw(const UIComponentNotification::Content &notice) {
    UINotification *self = Instance();
    if (!self) return;
    std::erase_if(self->groups_, [&notice](const auto &group) { return group.second.latest == notice; });
    auto &queue = self->_notificationsQueue;
    if (self->isFirstShown_ && queue.front() == notice) self->PutBack();
    std::erase(queue, notice);
    if (self->display_.IsIdle()) self->display_.Start(self->QueueNotificationRoutine());
}

Routine<> UINotification::QueueNotificationRoutine() {
    const auto fade = [this](double from, double to) {
        return Tween(ANIMATION_DURATION, QEasingCurve::OutCubic,
                     [this, from, to](double t) { _notification->setOpacity(from + (to - from) * t); });
    };
    // A tap dismisses all notices, except for failures and warnings that the player hasn't seen yet.
    const auto dismiss = [this](bool opens) {
        auto unseen = _notificationsQueue;
        if (isFirstShown_) unseen.pop_front();
        StopShowingNotifications();
        if (opens) _notification->Open();
        for (const auto &notice : unseen)
            if (UrgencyOf(notice) >= Urgency::AllysWarning) Queue(notice);
    };
    _notification->SetButtonActions([dismiss] { dismiss(false); });
    _notification->_door->SetButtonActions([dismiss] { dismiss(true); });
    for (;;) {
        const double latest = FrameLoop::Now() + 6; // even if one fight follows the other
        co_await Until([this, latest] {
            return _notificationsQueue.empty() || isFirstShown_
                   || UrgencyOf(_notificationsQueue.front()) >= Urgency::AllysWarning
                   || FrameLoop::Now() >= std::min(heldBackUntil_, latest);
        });
        if (_notificationsQueue.empty()) co_return;
        const double begin = shownAt_ = FrameLoop::Now();
        _notification->Set(_notificationsQueue.front());
        isFirstShown_ = true;
        _notification->setOpacity(0);
        _notification->setVisible(true);
        SoundManager::PlayNotificationSound();
        _notification->IsFeat() ? _notification->_glory->Shine() : _notification->_glory->End();
        co_await fade(0, 1);
        co_await Seconds(begin + 1 - FrameLoop::Now()); // players need so long to notice it
        _notificationsQueue.front().unseen = nullptr;
        co_await Seconds(begin + 0.8 * DISPLAY_DURATION - FrameLoop::Now());
        _notificationsQueue.pop_front();
        isFirstShown_ = false;
        co_await fade(1, 0);
        co_await Seconds(0.2); // it still takes the taps of those who have just reached for it
        _notification->setVisible(false);
        co_await Seconds(begin + DISPLAY_DURATION - FrameLoop::Now());
    }
}

void UINotification::StopShowingNotifications() {
    UINotification *self = Instance();
    if (!self) return;
    self->display_.StopAll();
    self->_notificationsQueue.clear();
    self->isFirstShown_ = false;
    self->_notification.SetVisible(false);
}

void GameManager::ShowComingSoonNotification() {
    UINotification::Show(ScriptLocalization::FeatureUnavailable(), ScriptLocalization::ComingSoon(),
                         "construction_icon");
}

#include "moc_UINotification.cpp"
