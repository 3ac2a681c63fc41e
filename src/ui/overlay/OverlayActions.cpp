#include "ui/overlay/OverlayActions.h"
#include "city/CityGuides.h"
#include "city/CityView.h"
#include "core/GameManager.h"
#include "core/GameViews.h"
#include "core/utils/Format.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "platform/Tween.h"
#include "ui/controls/Button.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace Overlay {

Event<> everySecond;

void LogMetric(const QString &name, json::object parameters) {
    parameters["location"] = GameManager::IsCityViewActive() ? "city" : "map";
    RequestManager::LogMetric(name, std::move(parameters));
}

static Routine<> IOpen(QPointer<Button> door, QString name) {
    door->setLoading(true);
    try {
        co_await ScreenManager::Instance()->LoadAndShowScreen<BaseScreen>(name, false);
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
    }
    if (door) door->setLoading(false);
}

void OpenScreen(Button *door, const QString &name) {
    if (ScreenManager::Instance()->Exists(name)) StartRoutine(IOpen(door, name));
}

void OpenStore(Button *door) {
    ScreenManager::Instance()->HideAll();
    OpenScreen(door, "Window - Store");
}

void OpenBuilding(int buildingType, const QString &missingTitle, const QString &missingText) {
    const auto tile = CityView::Instance()->GetBuildingTileId(buildingType);
    if (!tile && missingTitle.isEmpty()) return GameManager::HighlightBuilding(buildingType, 1);
    if (!tile) return UINotification::Show(missingTitle, missingText, "advisor_circle");
    GameManager::activeTileId = *tile;
    ScreenManager::Instance()->OpenScreen("Building Details");
}

QString TimeOnPlate(double seconds) {
    constexpr int day = 24 * 60 * 60;
    return seconds < day ? Utils::FormatTime(seconds) : Utils::FormatTimeShort(seconds);
}

Routine<> Wiggle(QQuickItem *item) {
    const struct Pose {
        QQuickItem *item;
        ~Pose() {
            item->setScale(1);
            item->setRotation(0);
        }
    } pose{item};
    co_await Tween(0.3, QEasingCurve::InOutQuad, [item](double t) { item->setScale(1 + 0.1 * t); });
    co_await Tween(0.3, QEasingCurve::InOutQuad, [item](double t) { item->setScale(1.1 - 0.1 * t); });
    for (const double to : {-2., 2., -2., 0.}) {
        const double from = item->rotation();
        co_await Tween(0.1, QEasingCurve::InSine,
                       [item, from, to](double t) { item->setRotation(from + (to - from) * t); });
    }
}

} // namespace Overlay
