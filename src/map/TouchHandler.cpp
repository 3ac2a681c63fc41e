#include "map/TouchHandler.h"
#include "core/GameManager.h"
#include "core/GameViews.h"
#include "core/device/SoundManager.h"
#include "localization/ScriptLocalization.h"
#include "map/Kingdoms.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIModal.h"
#include "ui/framework/UIWindow.h"

qreal TouchHandler::Within(qreal zoom) const {
    return std::clamp(zoom, KingdomGridHandler::farthest, KingdomGridHandler::closest);
}

void TouchHandler::OnFingerDown(QPointF) { UIModal::HideAll(); }

void TouchHandler::OnTap(QPointF point) {
    if (ScreenManager::Instance()->GetActiveWindows() != 0) return;
    if (const auto march = _grid->_scenery->MarchAt(ToWorld(point))) {
        SoundManager::PlayTapSound();
        GameManager::lastSelectedMarch = march;
        ScreenManager::Instance()->OpenScreen("March Modal");
    } else if (const auto tile = _grid->TileAt(point)) {
        SoundManager::PlayTapSound();
        GameManager::activeKingdomTile = tile;
        _grid->HighlightTile(tile->Coordinates, 1);
        ScreenManager::Instance()->OpenScreen(tile->ScreenName());
    }
}

void TouchHandler::geometryChange(const QRectF &now, const QRectF &before) {
    PanAndZoom::geometryChange(now, before);
    if (_grid && _grid->parentItem()) _grid->CenterGridPosition(_grid->currentGridRefferencePoint);
}

namespace GameManager {

MarchManager::MarchRecord lastSelectedMarch;

static Routine<> IGoToMapCoordinates(int displayX, int displayY, int displayK) {
    co_await EndOfFrame();
    if (inCityView)
        OpenKingdomView();
    else
        UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    co_await Until([] { return !inCityView && KingdomGridHandler::IfAny(); });
    KingdomGridHandler::Instance()->CenterGridPosition(displayX, displayY, displayK);
}

void GoToMapCoordinates(int displayX, int displayY, int displayK) {
    if (Game::m_Kingdoms.GetRealKingdomId(displayK) < 0)
        ShowGeneralModal(ScriptLocalization::KvkGoToKingdomButton().remove("{KINGDOM_NUMBER}"),
                         ScriptLocalization::TeleportToNonExistentKingdomErrorMessage());
    else
        StartRoutine(IGoToMapCoordinates(displayX, displayY, displayK));
}

} // namespace GameManager

#include "moc_TouchHandler.cpp"
