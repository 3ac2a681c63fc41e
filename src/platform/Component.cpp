#include "platform/Component.h"
#include "platform/QtInternals.h"

namespace {
std::vector<Component *> &Living() {
    static auto *living = new std::vector<Component *>;
    return *living;
}
} // namespace

const std::vector<Component *> &Component::All() { return Living(); }

Component::Component(QQuickItem *parent) : QQuickItem(parent) { Living().push_back(this); }

Component::~Component() { std::erase(Living(), this); }

void Component::componentComplete() {
    QQuickItem::componentComplete();
    UpdateActive();
}

void Component::itemChange(ItemChange change, const ItemChangeData &data) {
    QQuickItem::itemChange(change, data);
    if (change == ItemVisibleHasChanged || change == ItemSceneChange) UpdateActive();
}

// true if the item's visual parent has released it, as a parent does with all children when it is deleted. Qt reports
// such an item as visible, even if the parent was hidden.
bool Component::IsDetached() const {
    const QQuickItem *item = this;
    while (item->parentItem()) item = item->parentItem();
    return qobject_cast<QQuickItem *>(item->parent());
}

void Component::UpdateActive() {
    const bool active = isComponentComplete() && QtInternals::IsShown(*this) && !destroyed_;
    if (active == enabled_ || (active && IsDetached())) return;
    enabled_ = active;
    if (!active) {
        start_.Cancel();
        CrashLog::Guarded([this] { OnDisable(); });
        whileActive_.clear();
        routines_.StopAll();
        return;
    }
    if (!std::exchange(awake_, true)) CrashLog::Guarded([this] { Awake(); });
    if (!enabled_) return; // Awake has hidden or destroyed it
    CrashLog::Guarded([this] { OnEnable(); });
    if (enabled_ && !started_)
        start_ = FrameLoop::OnNextFrame([this] {
            started_ = true;
            Start();
        });
}

void Component::DestroyAtEndOfFrame() {
    if (std::exchange(destroyed_, true)) return;
    setVisible(false);
    std::erase(Living(), this);
    deleteLater();
}

#include "moc_Component.cpp"
