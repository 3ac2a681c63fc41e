#include "map/TileScreen.h"
#include "map/CellSubscriptionManager.h"
#include "ui/framework/ScreenManager.h"

void TileScreen::Open(const QString &name, const WorldTile &tile) {
    ScreenManager::Instance()->OpenScreen<TileScreen>(name, [tile](TileScreen &screen) { screen.SetTile(tile); });
}

void TileScreen::OnEnable() {
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) {
        if (tile_ && tile_->TakeNews(cell)) OnTileChanged();
    }));
}

#include "moc_TileScreen.cpp"
