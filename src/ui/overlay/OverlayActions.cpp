#include "ui/overlay/OverlayActions.h"
#include "city/CityView.h"
#include "core/GameManager.h"
#include "core/GameViews.h"
#include "net/RequestManager.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace Overlay {

Event<> everySecond;

void LogMetric(const QString &name, json::object parameters) {
    parameters["location"] = GameManager::IsCityViewActive() ? "city" : "map";
    StartRoutine(RequestManager::LogMetric(name, std::move(parameters)));
}

void OpenBuilding(int buildingType, const QString &missingTitle, const QString &missingText) {
    const auto tile = CityView::Instance()->GetBuildingTileId(buildingType);
    if (!tile) return UINotification::Show(missingTitle, missingText, "advisor_circle");
    GameManager::activeTileId = *tile;
    ScreenManager::Instance()->OpenScreen("Building Details");
}

} // namespace Overlay
