#include "map/tiles/UIWindowMapModals.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/MapObjects.h"
#include "platform/SceneItems.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Map Modals", "Client/Map/UIWindowMapModals.qml");

void MapDoors::OpenTile(const WorldTile &tile) { TileScreen::Open(tile.ScreenName(), tile); }

using Content = UIWindowMapModals::ModalContentType;

Content UIWindowMapModals::GetModalType(const WorldTile &tile) {
    using Type = decltype(tile.TileType);
    using enum Type;
    switch (tile.TileType) {
    case Terrain:
        return Content::Terrain;
    case Castle:
        return Content::Castle;
    case Resource:
        return Content::Gather;
    case Monster:
        return Content::Monster;
    case Wonder: // mini wonders and battlefield buildings have a separate screen
        if (const auto *wonder = tile.As<WonderCacheResource>(); wonder && wonder->IsMainWonder())
            return Content::Wonder;
        return Content::None;
    case WonderForest:
        return Content::WarZone;
    case Landmark:
        return Content::Landmark;
    case ResourceCenter:
        return Content::ResourceCenter;
    default:
        return Content::None;
    }
}

static const char *FileOf(Content type) {
    switch (type) {
    case Content::Terrain:
    case Content::Landmark:
        return "UIModalTerrain";
    case Content::Castle:
        return "UIModalCastle";
    case Content::Gather:
    case Content::ResourceCenter:
        return "UIModalGather";
    case Content::Monster:
        return "UIModalMonster";
    case Content::Wonder:
        return "UIModalWonder";
    case Content::WarZone:
        return "UIModalWarZone";
    default:
        return nullptr;
    }
}

void UIWindowMapModals::OnTileChanged() {
    if (GetModalType(*tile_) != _contentType) return Close(); // also while behind another screen
    if (panel_) panel_->SetTile(*tile_);
}

void UIWindowMapModals::OnShow() {
    _contentType = tile_ ? GetModalType(*tile_) : Content::None;
    panel_ = InstantiateOrEnable();
    emit panelChanged();
    if (panel_) {
        panel_->SetTile(*tile_);
        return panel_->setVisible(true);
    }
    Close();
    UINotification::ShowFailure(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater());
}

// Only now, so that the panel stays visible while the window closes.
void UIWindowMapModals::OnClosed() {
    if (panel_) panel_->setVisible(false);
}

TilePanel *UIWindowMapModals::InstantiateOrEnable() {
    const auto kept = _modalTypes.find(_contentType);
    if (kept != _modalTypes.end()) return kept->second;
    const char *file = FileOf(_contentType);
    if (!file) return nullptr;
    QQuickItem *content =
        SceneItems::Make(QString("Client/Map/%1.qml").arg(file), *_modalHolder, [this](QQuickItem &panel) {
            panel.setVisible(false);
            const auto fit = [this, &panel] { panel.setWidth(_modalHolder->width()); };
            connect(_modalHolder, &QQuickItem::widthChanged, &panel, fit);
            fit();
        });
    return _modalTypes[_contentType] = &dynamic_cast<TilePanel &>(*content);
}

#include "moc_UIWindowMapModals.cpp"
