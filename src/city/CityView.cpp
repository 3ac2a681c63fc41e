/*
 * Builds the city once in Awake, from pieces of land, tiles and shops, and from then on only
 * updates it. Refresh brings the tiles in line with the game's state and hands their sprites to
 * the smoke layer. Moves and zooms end in Place, which keeps the city over the whole view and
 * tells pictures and scenery what is in sight. A tap finds its tile through TileAt, makes it the
 * active one and then informs the listeners.
 */
#include "city/CityView.h"
#include "city/CityMap.h"
#include "core/GameManager.h"
#include "core/ServiceLocator.h"
#include "state/Game.h"
#include "state/User.h"
#include <QQmlContext>
#include <cmath>

void CityView::Awake() {
    dontDestroyOnLoad = false;
    if (!BecomeInstance()) return;
    ServiceLocator::Instance().Register(this, false);
    PanAndZoom::Awake();

    // Place treats the position as the scaled city's top left corner, which holds only if scaling
    // leaves that corner where it is.
    _ground->setTransformOrigin(TopLeft);
    _ground->setSize(CityMap::size);
    for (qreal y = 0; y < CityMap::size.height(); y += CityMap::piece)
        for (qreal x = 0; x < CityMap::size.width(); x += CityMap::piece) {
            auto *land = new CityPicture(_ground);
            land->setZ(-2);
            land->setPosition({x, y});
            // The last piece of a row or column gets what remains: with pieces of 1000, a width of
            // 2500 gives 1000, 1000 and 500.
            land->setSize({std::min(CityMap::piece, CityMap::size.width() - x),
                           std::min(CityMap::piece, CityMap::size.height() - y)});
            land->setSprite(QString("land_%1_%2").arg(x / CityMap::piece).arg(y / CityMap::piece));
            _land.push_back(land);
        }
    for (int i = 0; i < CityMap::tiles; ++i) {
        auto *tile = qobject_cast<UICityTileComponent *>(_tile->beginCreate(_tile->creationContext()));
        // The view owns the tile through this parent; the parent item below only decides where it
        // is drawn.
        tile->setParent(this);
        tile->setParentItem(_ground);
        // Before completeCreate, so that the tile already has its number and place when its
        // creation completes.
        tile->SetTileId(i);
        _tile->completeCreate();
        CityTiles[static_cast<std::size_t>(i)] = tile;
        tile->_levelHolder->setParentItem(_plates);
        // Under its new parent the plate would lose the tile's offset, so it is added here, which
        // needs SetTileId to have run.
        tile->_levelHolder->setPosition(tile->_levelHolder->position() + tile->position());
    }
    for (const auto &[sprite, place] :
         {std::pair("black_market", CityMap::Get().blackMarket), std::pair("vip_shop", CityMap::Get().vipShop)}) {
        auto *shop = new CityPicture(_ground);
        shop->setSprite(sprite);
        shop->setPosition(shop->position() + place);
        shop->setZ(place.y());
        _land.push_back(shop);
    }
    // Sorting once is enough, since z comes from the plot and Refresh leaves it alone.
    _nearestFirst.assign(CityTiles.begin(), CityTiles.end());
    std::sort(_nearestFirst.begin(), _nearestFirst.end(), [](const auto *a, const auto *b) { return a->z() > b->z(); });
    WhileAlive(GameManager::OnRefreshCity.Subscribe([this] {
        // A snapshot brings many changes at once.
        if (!_refresh.IsWaiting()) _refresh = FrameLoop::OnNextFrame([this] { Refresh(); });
    }));
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe([this] { Refresh(); }));
    Refresh();
}

void CityView::OnEnable() {
    CenterOnTile(0);
    StartRoutine(ILoadAhead());
}

// What lies out of sight is loaded bit by bit while nothing else happens, so that dragging never waits for a picture.
Routine<> CityView::ILoadAhead() {
    co_await Seconds(1);
    std::vector<CityPicture *> all = _land;
    for (const UICityTileComponent *tile : CityTiles) all.push_back(tile->_buildingImage);
    // A pause follows only where LoadAhead returns true, so the other pictures cost no time. Land
    // comes first, then buildings.
    for (CityPicture *picture : all)
        if (picture->LoadAhead()) co_await Seconds(0.05);
}

void CityView::Refresh() {
    bool changed = false;
    for (UICityTileComponent *tile : CityTiles)
        if (tile->Refresh()) {
            // Read after the tile's own Refresh, which chooses the sprite.
            _smoke->SetBuilding(tile->TileId(), tile->_buildingImage->sprite());
            changed = true;
        }
    if (Game::m_User) _smoke->SetFlag(Game::m_User->PlayerSide == PlayerSide::North ? "flag_north" : "flag_south");
    // The corner and zoom stay, but a tile with a new sprite needs its visibility worked out
    // again.
    if (changed) Place(_ground->position(), Zoom());
}

std::optional<int> CityView::GetBuildingTileId(int buildingType) const {
    const Building *highest = nullptr;
    for (const auto &building : GameManager::buildingTiles)
        if (building && building->Type == buildingType && (!highest || building->Level > highest->Level))
            highest = &*building;
    return highest ? std::optional(highest->Tile) : std::nullopt;
}

// Takes the lowest priority among empty tiles of the right area, leaving out the prebuilt ones. If
// tiles 9 and 5 are free, with priorities 6 and 2, the result is 5. On a tie the lower tile number
// stays.
int CityView::GetEmptyTileNo(int buildingType) const {
    const UICityTileComponent *first = nullptr;
    for (const UICityTileComponent *tile : CityTiles)
        if (tile->TileIsEmpty() && tile->IsUrbanTile() == BuildingsTypes::IsUrban(buildingType)
            && tile->CityTilePriority() != UICityTileComponent::Prebuilt
            && (!first || tile->CityTilePriority() < first->CityTilePriority()))
            first = tile;
    return first ? first->TileId() : -1;
}

void CityView::CenterOnTile(int tileNo) {
    HoldStill();
    // Solves corner + position * zoom = middle. In a view 1000 wide, a tile at 800 with zoom 0.5
    // gives a corner of 100, which Place limits to 0, so tiles near an edge end up off the middle.
    Place(QPointF(width(), height()) / 2 - GetCityTileScript(tileNo)->position() * Zoom(), Zoom());
}

void CityView::Place(QPointF corner, qreal zoom) {
    if (size().isEmpty()) return;
    const QSizeF city = CityMap::size;
    // Must come before the clamping below: Within makes the city at least as large as the view, so
    // the lower bounds don't exceed 0. A city 2000 wide after scaling, in a view of 1000, may lie
    // between -1000 and 0.
    zoom = Within(zoom);
    _ground->setScale(zoom);
    _ground->setPosition({std::clamp(corner.x(), width() - city.width() * zoom, 0.),
                          std::clamp(corner.y(), height() - city.height() * zoom, 0.)});
    // Worked out after the ground has moved, so that it describes the new position.
    const QRectF sight(ToWorld({0, 0}), size() / zoom);
    for (CityPicture *land : _land) land->SetInSight(sight.intersects({land->position(), land->size()}));
    for (UICityTileComponent *tile : CityTiles) tile->SetInSight(sight);
    _traffic->inSight = _smoke->inSight = sight;
}

qreal CityView::Within(qreal zoom) const {
    // The larger ratio fills both directions: a view of 1000 x 600 on a city of 4000 x 3000 gives
    // 0.25 and 0.2, hence 0.25.
    const qreal least = std::max(width() / CityMap::size.width(), height() / CityMap::size.height());
    return std::clamp(zoom, least, CityPicture::closest);
}

void CityView::geometryChange(const QRectF &now, const QRectF &before) {
    Component::geometryChange(now, before);
    // The size can change before Awake has made the tiles.
    if (!_ground || !CityTiles[0]) return;
    // The middle stays in the middle.
    const QPointF middle = (QPointF(before.width(), before.height()) / 2 - _ground->position()) / Zoom();
    if (before.size().isEmpty())
        CenterOnTile(0);
    else
        Place(QPointF(now.width(), now.height()) / 2 - middle * Zoom(), Zoom());
}

UICityTileComponent *CityView::TileAt(QPointF point) const {
    const auto found = std::find_if(_nearestFirst.begin(), _nearestFirst.end(),
                                    [at = ToWorld(point)](const auto *tile) { return tile->IsHitBy(at); });
    return found == _nearestFirst.end() ? nullptr : *found;
}

void CityView::OnTap(QPointF point) {
    UICityTileComponent *tile = TileAt(point);
    if (!tile) return;
    // Set before the event, so that listeners asking for the active building get this one.
    GameManager::activeTileId = tile->TileId();
    tile->Press();
    onTileClick(*tile);
}

#include "moc_CityView.cpp"
