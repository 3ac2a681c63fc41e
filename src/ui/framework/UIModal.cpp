#include "ui/framework/UIModal.h"
#include "platform/Tween.h"
#include "ui/framework/ScreenManager.h"

namespace UIModal {

Observable<bool> IsModalOpen(false);

static std::vector<QPointer<QQuickItem>> modals; // the open ones, the last in front
static int timesHidden = 0;

static void Close(QPointer<QQuickItem> modal) {
    if (modal) modal->setVisible(false);
    std::erase_if(modals, [modal](const auto &open) { return !open || open == modal; });
    IsModalOpen.Set(!modals.empty());
}

static Routine<> IShow(QPointer<QQuickItem> modal, double delay) {
    const int before = timesHidden;
    co_await EndOfFrame();
    if (delay > 0) co_await Seconds(delay);
    if (!modal || before != timesHidden) co_return;
    std::erase(modals, modal);
    modals.push_back(modal);
    modal->setVisible(true);
    IsModalOpen.Set(true);
    const auto grow = [modal](double t) {
        if (!modal) return;
        modal->setScale(0.8 + 0.2 * t);
        modal->setOpacity(t);
    };
    co_await Tween(0.2, QEasingCurve::InQuad, grow);
}

static Routine<> IHide(QPointer<QQuickItem> modal, double delay) {
    if (delay > 0) co_await Seconds(delay);
    co_await EndOfFrame();
    Close(modal);
    if (IsModalOpen) co_return;
    if (const auto action = ScreenManager::Instance()->TakeQueuedAction()) action();
}

void Show(QQuickItem *modal, double delay) { StartRoutine(IShow(modal, delay)); }
void Hide(QQuickItem *modal, double delay) { StartRoutine(IHide(modal, delay)); }

void HideLast() {
    if (!modals.empty()) Close(modals.back());
}

void HideAll() {
    ++timesHidden;
    while (!modals.empty()) HideLast();
    if (ScreenManager *screens = ScreenManager::IfAny()) screens->TakeQueuedAction();
}

} // namespace UIModal
