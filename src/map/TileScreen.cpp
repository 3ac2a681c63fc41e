#include "map/TileScreen.h"
#include "ava/AvAEvents.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "items/ItemEvents.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapEvents.h"
#include "marches/MarchEvents.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

void TileScreen::Open(const QString &name, const WorldTile &tile) {
    ScreenManager::Instance()->OpenScreen<TileScreen>(name, [tile](TileScreen &screen) { screen.SetTile(tile); });
}

void TileScreen::OnEnable() {
    WhileActive(GameManager::OnRefreshUser.Subscribe([this, kingdom = Game::m_User->KingdomId] {
        if (Game::m_User->KingdomId != kingdom) Close(); // the map has followed the player's city to another kingdom
    }));
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) {
        if (tile_ && tile_->UpdateFrom(cell)) OnTileChanged();
    }));
    const auto update = [this] {
        if (!tile_) return;
        WorldTile now(tile_->Coordinates);
        if (now.cacheResource != tile_->cacheResource) return;
        tile_ = std::move(now);
        OnTileChanged();
    };
    // What the player can do and win there depends on alliances, ranks, boosts, free armies, events, a battle and the
    // monsters defeated so far.
    WhileActive(update, GameManager::OnRefreshUser, GameManager::UpdateBonuses, GameManager::OnRefreshActiveBoosts,
                GameManager::UpdateMarchMenu, GameManager::UpdateEventPoints, GameManager::OnUpdateAvABattlefieldButton,
                GameManager::OnRefreshLastKilledMonsterLevel);
}

#include "moc_TileScreen.cpp"
