#include "core/scene/SceneUtils.h"
#include "core/GameManager.h"
#include "core/GameSwitcher.h"
#include "core/utils/TransformEx.h"
#include "platform/Component.h"
#include "platform/Tween.h"
#include <QPointer>
#include <private/qquicktranslate_p.h>
#include <ranges>

QQuickItem *TransformExtensions::Clear(QQuickItem *item) {
    const QList<QQuickItem *> children = item->childItems();
    for (QQuickItem *child : children | std::views::reverse) {
        if (auto *component = qobject_cast<Component *>(child))
            component->DestroyAtEndOfFrame();
        else
            child->deleteLater();
    }
    return item;
}

void Utils::ClearChildren(QQuickItem *parent) {
    if (!GameManager::isShuttingDown) TransformEx::Clear(parent);
}

// Scales around the middle.
static void SetWidthScale(QQuickItem &item, double scale) {
    auto *width = item.findChild<QQuickScale *>("width", Qt::FindDirectChildrenOnly);
    if (!width) {
        width = new QQuickScale(&item);
        width->setObjectName("width");
        width->appendToItem(&item);
    }
    width->setOrigin({static_cast<float>(item.width() / 2), 0, 0});
    width->setXScale(scale);
}

static Routine<> IScaleTarget(QPointer<QQuickItem> target) {
    constexpr double seconds = 0.1, narrow = 0.05;
    const auto shrink = [target](double t) {
        if (target) SetWidthScale(*target, 1 - narrow * t);
    };
    const auto spring = [shrink](double t) { shrink(1 - t); };
    co_await Tween(seconds, QEasingCurve::OutQuad, shrink);
    co_await Tween(seconds, QEasingCurve::OutQuad, spring);
}

void Utils::ScaleTarget(QQuickItem *target) { StartRoutine(IScaleTarget(target)); }

int Utils::GetBuildingLevelIcon(int realLevel, int type) {
    if (realLevel <= 20) return std::max(realLevel, 0) / 5 + 1;
    if (!GameSwitcherSettings::IsOrlu() || realLevel == 21) return 6;
    if (realLevel == 25 && type == 1) return 8;
    return realLevel <= 25 ? 7 : 1;
}
