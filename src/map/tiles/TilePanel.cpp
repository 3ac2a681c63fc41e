#include "map/tiles/TilePanel.h"
#include "core/utils/Enums.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapEvents.h"
#include "map/places/UIModalBookmarks.h"
#include "state/Kingdoms.h"
#include "ui/notices/UINotification.h"

void UITileHead::Awake() {
    _copyCoordinates->SetButtonActions([this] { GameManager::CopyCoordinates(place_); });
    _bookmark->SetButtonActions([this] { keep_(); });
}

void UITileHead::OnEnable() {
    KeepFresh([this] { ShowBookmark(); }, GameManager::OnSavedBookmarks, GameManager::OnUpdateSavedBookmarks);
}

void UITileHead::Set(const WorldTile &tile, const QString &title, const QString &portrait) {
    place_ = tile.Coordinates;
    keep_ = nullptr;
    SetOwner(nullptr);
    _picture->setSprite(tile.PictureName());
    _portrait->setSprite(portrait);
    const bool hasSide = tile.PlayerSide != PlayerSide::None;
    _side->setSprite(hasSide ? Extensions::NameOf(tile.PlayerSide).toUpper() : QString());
    _title->setText(title);
    _coordinates->setText(ScriptLocalization::KingdomCoord() + "\n"
                          + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place_));
    ShowBookmark();
}

void UITileHead::SetOwner(std::function<void()> open) {
    _owner->setEnabled(open != nullptr);
    _owner->SetButtonActions(std::move(open));
}

void UITileHead::SetFigure(const QString &sprite) { _picture->setSprite(sprite); }

void UITileHead::SetBookmark(const QString &name, Bookmark::AvatarType label, bool offersSlots) {
    keep_ = [=, this] { UIModalBookmarks::OpenFor(place_, name, label, offersSlots); };
    ShowBookmark();
}

void UITileHead::ShowBookmark() { _bookmark->setVisible(keep_ && !Game::FindBookmark(place_)); }

void TilePanel::SetTile(const WorldTile &tile) {
    tile_ = tile;
    if (IsActive()) Show(*tile_);
}

void TilePanel::ShowWrongKingdom() {
    UINotification::ShowFailure(ScriptLocalization::Warning(), ScriptLocalization::SendMarchNotSameKingdom());
}

void TilePanel::OnEnable() {
    if (tile_) Show(*tile_);
}

#include "moc_TilePanel.cpp"
