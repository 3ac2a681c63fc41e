#include "map/TileScreen.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "map/CellSubscriptionManager.h"
#include "marches/MarchEvents.h"
#include "ui/framework/ScreenManager.h"

void TileScreen::Open(const QString &name, const WorldTile &tile) {
    ScreenManager::Instance()->OpenScreen<TileScreen>(name, [tile](TileScreen &screen) { screen.SetTile(tile); });
}

void TileScreen::OnEnable() {
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) {
        if (tile_ && tile_->UpdateFrom(cell)) OnTileChanged();
    }));
    const auto update = [this](bool onlyPicture) {
        if (!tile_) return;
        WorldTile now(tile_->Coordinates);
        if (now.cacheResource != tile_->cacheResource || (onlyPicture && now.SpriteName == tile_->SpriteName)) return;
        tile_ = std::move(now);
        OnTileChanged();
    };
    // What the player can do there depends on alliances, ranks, bonuses and free armies.
    for (Event<> *news : {&GameManager::OnRefreshUser, &GameManager::UpdateBonuses, &GameManager::UpdateMarchMenu})
        WhileActive(news->Subscribe([update] { update(false); }));
    // A city has another picture once its kingdom is an enemy.
    WhileActive(GameManager::UpdateEventPoints.Subscribe([update] { update(true); }));
}

#include "moc_TileScreen.cpp"
