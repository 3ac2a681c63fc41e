#include "map/scene/KingdomGridHandler.h"
#include "ava/UILavaWarningAlert.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/device/PerformanceManager.h"
#include "events/EventChangeEvents.h"
#include "events/KingdomEvents.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapObjects.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "platform/Tween.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/PanAndZoom.h"
#include <QQuickWindow>
#include <cmath>

using GridHelperClass::AllKingdoms, GridHelperClass::ChanceOf, GridHelperClass::GridToWorld,
    GridHelperClass::SpriteSize, GridHelperClass::WorldToGrid;

constexpr QSizeF followed(10, 40); // grid steps to load on each side of the view's middle, enough for any zoom

void KingdomGridHandler::componentComplete() {
    Component::componentComplete();
    const auto load = [this] {
        loading_.StopAll();
        loading_.Start(ILoadAhead());
    };
    load();
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe(load)); // while the game was hidden, it has freed them
}

// Preloads the map's pictures.
Routine<> KingdomGridHandler::ILoadAhead() {
    co_await Seconds(1);
    if (QQuickWindow *canvas = window()) co_await KingdomPictures::ILoadAhead(*canvas);
}

void KingdomGridHandler::Awake() {
    dontDestroyOnLoad = false;
    if (!BecomeInstance()) return;
    setFlag(ItemHasContents);
    setTransformOrigin(TopLeft);
    WhileAlive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) { Refresh(cell); }));
    WhileAlive(GameManager::OnSwitchToKingdom.Subscribe([this] { CenterOnCastle(); }));
    const auto hasMoved = [this] { return Game::m_User && !Game::m_User->OwnCoordinates(castle_); };
    WhileAlive(GameManager::OnRefreshUser.Subscribe([this, hasMoved] {
        if (hasMoved()) CenterOnCastle();
    }));
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe([this, hasMoved] {
        const bool goesOn = !GameManager::inCityView && !hasMoved(); // after a look at another app
        goesOn ? LookAt(currentGridRefferencePoint) : CenterOnCastle();
    }));
    CenterOnCastle();
    WhileAlive(GameManager::inCityView.Subscribe([this](bool) { setScale(usual); }));
}

void KingdomGridHandler::OnEnable() {
    LookAt(currentGridRefferencePoint);
    Redraw();
    const auto redrawIfChanged = [this] {
        const User *user = Game::m_User.get();
        if (!user) return;
        std::vector<int> viewer{KingdomsHandler::GetGridPositionAsInt(user->GridPosition()), user->AllianceId,
                                user->MyOrOriginalRealKingdom(), static_cast<int>(user->PlayerSide),
                                Game::SuperWonderEvent ? 1 + SuperWonderGameEvent::IsActive() : 0,
                                // marks the resource center, whose own news may come first
                                std::ranges::any_of(Game::Marches.Gatherings, &PlayerGathering::IsForAlliance)};
        for (const GameEvent &event : Game::m_GameEvents) // kingdoms are enemies while a war between them runs
            if (event.GameEventScope == GameEvent::EventScope::KVKEvent)
                viewer.insert(viewer.end(), {event.Id, static_cast<int>(event.State())});
        if (viewer == std::exchange(viewer_, viewer)) return;
        Forget();
        LookAt(currentGridRefferencePoint);
    };
    // After a move, a change of alliance or a gathering.
    KeepFresh(redrawIfChanged, GameManager::OnRefreshUser, GameManager::UpdateEventPoints,
              GameManager::UpdateActiveMarchesViews);
    CellSubscriptionManager::FollowView(currentGridRefferencePoint, followed);
    WhileActive(_scenery->stepped.Subscribe([this](int count) {
        if (stepsPerFrame_ > 0 && count % stepsPerFrame_ == 0) update();
    }));
    WhileActive(MarchManager::MarchArrived.Subscribe([this](const MarchManager::MarchRecord &march) {
        const GridPosition place = march->Way.To();
        if (!IsInSight(place)) return;
        HighlightTile(place, 3);
        if (!IsFar()) _scenery->clashes.Begin(*march);
    }));
}

void KingdomGridHandler::OnDisable() {
    highlight_.StopAll();
    _highlight->setOpacity(0);
    if (!GameManager::isShuttingDown) CellSubscriptionManager::LeaveView();
}

// --- The view

QPointF KingdomGridHandler::GridAt(QPointF viewPoint) const {
    return WorldToGrid((viewPoint - position()) / scale()) + QPointF(origin_);
}

bool KingdomGridHandler::IsInSight(GridPosition tile) const {
    return IsActive() && _scenery->inSight.contains(InView(tile)) && !GameManager::IsBehindLargeScreen();
}

bool KingdomGridHandler::ShowsFightsAt(GridPosition tile) const {
    return IsInSight(tile) && !IsFar() && PerformanceManager::CanUseParticles();
}

QRectF KingdomGridHandler::PlaceOf(GridPosition tile) const {
    const qreal side = SpriteSize.width() * 0.7;
    return {InView(tile) - QPointF(side, side) / 2, QSizeF(side, side)};
}

void KingdomGridHandler::CenterGridPosition(QPointF place) {
    if (auto *view = qobject_cast<PanAndZoom *>(parentItem())) {
        view->StopGliding();
        const QPointF way = GridToWorld(place - currentGridRefferencePoint) * scale();
        if (way.manhattanLength() > Taps::finger) view->OnFlight(); // rather than following an army
    }
    LookAt(place);
}

void KingdomGridHandler::CenterOnCastle() {
    if (!Game::m_User) return;
    castle_ = Game::m_User->GridPosition();
    CenterGridPosition(castle_);
}

void KingdomGridHandler::CenterGridPosition(DisplayPosition position, int displayK) {
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(displayK);
    if (kingdom >= 0) CenterGridPosition(Game::m_Kingdoms.GetGridPositionFromRealKingdom(position, kingdom));
}

void KingdomGridHandler::Place(QPointF corner, qreal zoom) {
    setScale(std::clamp(zoom, farthest, closest));
    const QPointF middle(parentItem()->width() / 2, parentItem()->height() / 2);
    LookAt(WorldToGrid((middle - corner) / scale()) + QPointF(origin_));
}

void KingdomGridHandler::LookAt(QPointF grid) {
    grid = {std::clamp<qreal>(grid.x(), AllKingdoms.left(), AllKingdoms.right()),
            std::clamp<qreal>(grid.y(), AllKingdoms.top(), AllKingdoms.bottom())};
    const QPointF way = grid - QPointF(origin_);
    if (std::abs(way.x()) > 256 || std::abs(way.y()) > 512) {
        origin_ = GridPosition::Nearest(grid);
        Forget();
    }
    currentGridRefferencePoint = grid;
    if (const QQuickItem *view = parentItem(); view && isVisible() && !view->size().isEmpty()) {
        setPosition(QPointF(view->width(), view->height()) / 2 - InView(grid) * scale());
        LayOut();
        if (IsActive()) CellSubscriptionManager::FollowView(grid, followed);
    }
    ViewMoved();
}

// --- The tiles in sight

void KingdomGridHandler::Forget() {
    for (auto tile = tiles_.begin(); tile != tiles_.end();) tile = Remove(tile);
    block_ = {};
}

void KingdomGridHandler::LayOut() {
    const QQuickItem &view = *parentItem();
    const QPointF low = GridAt({0, view.height()}), high = GridAt({view.width(), 0});
    // With a margin: objects are taller than their tiles, and flat pictures extend a little beyond them.
    const QRect block(QPoint(static_cast<int>(std::floor(low.x())) - 1, static_cast<int>(std::floor(low.y())) - 3),
                      QPoint(static_cast<int>(std::ceil(high.x())) + 1, static_cast<int>(std::ceil(high.y())) + 1));
    if (platesFor_ != scale()) {
        platesFor_ = scale();
        for (auto &[key, tile] : tiles_)
            if (tile.plate) Fit(tile);
    }
    _scenery->origin = origin_;
    _scenery->inSight = QRectF(-position() / scale(), view.size() / scale());
    if (block == block_) return;
    const QRect before = std::exchange(block_, block);
    for (auto tile = tiles_.begin(); tile != tiles_.end();) {
        const auto [x, y] = tile->second.tile.Coordinates;
        tile = block.contains(x, y) ? std::next(tile) : Remove(tile);
    }
    for (int y = block.top(); y <= block.bottom(); ++y)
        for (int x = block.left() + ((block.left() + y) & 1); x <= block.right(); x += 2)
            if (!before.contains(x, y) && AllKingdoms.contains(x, y)) Add({x, y});
    Redraw();
}

// Glowing land is animated as often as smoke and clouds, breathing monsters less often.
void KingdomGridHandler::Redraw() {
    isStale_ = true;
    update();
    stepsPerFrame_ = 0;
    for (const auto &[key, tile] : tiles_) {
        if (!PerformanceManager::CanUseParticles()) break;
        if (tile.tile.LandmarkAreaID || lava_.contains(key))
            stepsPerFrame_ = 1;
        else if (stepsPerFrame_ == 0 && std::ranges::any_of(tile.things, &KingdomDrawing::Piece::moves))
            stepsPerFrame_ = KingdomDrawing::breath;
    }
}

QSGNode *KingdomGridHandler::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    auto *drawing = static_cast<KingdomDrawing *>(old);
    if (!drawing) drawing = new KingdomDrawing;
    drawing->Animate(stepsPerFrame_ > 0);
    if (!old || std::exchange(isStale_, false))
        drawing->Draw(*window(), {origin_, block_, currentGridRefferencePoint, tiles_});
    return drawing;
}

// Size of the object, in tiles.
static qreal SizeOf(const WorldTile &tile) {
    const auto *wonder = dynamic_cast<const WonderCacheResource *>(tile.cacheResource.get());
    return !wonder ? 1 : wonder->IsMainWonder() ? 3.4 : 2.1;
}

// Lava covers burning tiles that have only burning ones around them.
static bool HasLava(GridPosition tile) {
    constexpr QPoint around[] = {{0, 0}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}, {-2, 0}, {2, 0}};
    return std::ranges::all_of(around, [tile](QPoint way) { return WorldTile::IsBurning(tile + way); });
}

// The flag of a city's side. On the battlefield, all are blue for the player's alliance and red for the other one, and
// the buildings have the largest.
static KingdomScenery::Flag FlagOf(const WorldTile &tile) {
    const auto colourFor = [](bool isAllied) { return isAllied ? PlayerSide::North : PlayerSide::South; };
    if (const std::optional<bool> isHeldByAllies = tile.IsHeldByAllies()) {
        const auto *picture = KingdomPictures::Find(tile.SpriteName);
        const QPointF roof(0, picture ? 0.55 * picture->place.top() : 0);
        return {colourFor(*isHeldByAllies), roof, 2.2};
    }
    const User *user = Game::m_User.get();
    const auto *city = tile.As<CastleCacheResource>();
    const bool isOwn = user && user->OwnCoordinates(tile.Coordinates),
               isInBattle = user && (isOwn || city) && GetKingdomType(tile.Coordinates) == KingdomType::AvA;
    const PlayerSide side = isInBattle ? colourFor(isOwn || city->AllianceID == user->AllianceId)
                            : isOwn    ? user->PlayerSide // the tile's data may be older
                                       : tile.PlayerSide;
    return isOwn ? KingdomScenery::Flag{side, {-40, -70}, 1} : KingdomScenery::Flag{side, {-118, -6}};
}

void KingdomGridHandler::Add(GridPosition position) {
    Tile &shown =
        tiles_.insert_or_assign({-position.y, position.x}, Tile{WorldTile(position), ++version_, {}, {}}).first->second;
    const WorldTile &tile = shown.tile;
    const QPointF middle = InView(position);
    const int chance = ChanceOf(position);
    // Grass and other scenery is shifted off the middle of its tile, so that tiles look different.
    const QPointF stray(chance % 61 - 30, chance / 61 % 37 - 18);
    const KingdomPictures::Picture *picture = KingdomPictures::Find(tile.SpriteName);
    if (HasLava(position)) shown.ground.push_back({KingdomPictures::Lava(position), middle});
    if (tile.cacheResource) {
        const auto *moving =
            PerformanceManager::CanUseParticles() ? KingdomPictures::FindMoving(tile.SpriteName) : nullptr;
        if (picture) shown.things.push_back({moving ? moving : picture, middle, 1, moving != nullptr});
        const auto *shield = tile.HasShield ? KingdomPictures::Find("map_shield") : nullptr;
        const qreal fits = picture && shield ? picture->place.top() / shield->place.top() : 1; // over tall towers
        if (shield) shown.things.push_back({shield, middle, std::max(SizeOf(tile), fits)});
    } else if (tile.SpriteName.startsWith("map_grass")) {
        shown.ground.push_back({picture, middle + stray});
        for (int i = 0; i < chance % 4 - 1; ++i) {
            const int other = ChanceOf(position + QPoint(i + 1, 7));
            shown.things.push_back({KingdomPictures::Find(QString("map_copse_00%1").arg(1 + other % 4)),
                                    middle + QPointF(other / 4 % 240 - 120, other / 960 % 90 - 45)});
        }
    } else if (tile.SpriteName.startsWith("map_lava")) {
        // The shore also covers the outer tiles of the lava, whose edge is angular.
        constexpr QPoint next[] = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
        const bool isAmidLava = std::ranges::all_of(next, [&](QPoint way) { return HasLava(position + way); });
        if (!isAmidLava) shown.things.push_back({picture, middle + stray * 0.7});
    } else if (picture) {
        const bool isRoad = tile.SpriteName.startsWith("map_road");
        const bool meetsNext = isRoad || tile.SpriteName.startsWith("map_wonderpath");
        (isRoad || tile.SpriteName.startsWith("map_pond") ? shown.ground : shown.things)
            .push_back({picture, meetsNext ? middle : middle + stray * 0.7});
    }
    const auto lava = lava_.find({-position.y, position.x});
    const auto state = lava == lava_.end() ? LavaWarningType::None : lava->second;
    const bool burns = state == LavaWarningType::OccupiedByLava && chance % 2;
    shown.isThreatened = state == LavaWarningType::ActiveWarning;
    _scenery->SetCity(position, {FlagOf(tile), tile.HasFire || burns, tile.HasSmoke, tile.HasFireworks});
    if (tile.DescriptiveLabel.isEmpty() && !tile.Level && tile.Gatherer == WorldTile::GathererSide::None) return;
    if (sparePlates_.empty()) {
        auto *plate = qobject_cast<KingdomPlate *>(_plate->beginCreate(_plate->creationContext()));
        plate->setParent(this);
        plate->setParentItem(_plates);
        _plate->completeCreate();
        sparePlates_.push_back(plate);
    }
    shown.plate = sparePlates_.back();
    sparePlates_.pop_back();
    shown.plate->Set(tile);
    const bool isCity = tile.TileType == WorldTile::TileType::Castle;
    shown.plate->setPosition(middle + QPointF(0, SpriteSize.height() * (isCity ? 0.1 : 0.55 * SizeOf(tile) - 0.25)));
    shown.plate->setZ(-position.y); // the nearest in front
    Fit(shown);
    shown.plate->setVisible(true);
}

// The plates scale less than the map. Zoomed out, they only show the levels of cities, and gatherers except enemies.
void KingdomGridHandler::Fit(const Tile &tile) const {
    const bool isFar = IsFar();
    tile.plate->setScale(std::clamp(scale() / usual, 0.75, 1.2) / scale());
    tile.plate->_nameHolder->setOpacity(isFar ? 0 : 1);
    tile.plate->_gatherer->setOpacity(isFar && tile.tile.Gatherer == WorldTile::GathererSide::Enemy ? 0 : 1);
    tile.plate->_levelHolder->setOpacity(isFar && tile.tile.TileType != WorldTile::TileType::Castle ? 0 : 1);
}

std::map<KingdomGridHandler::Key, KingdomGridHandler::Tile>::iterator
KingdomGridHandler::Remove(std::map<Key, Tile>::iterator tile) {
    _scenery->SetCity(tile->second.tile.Coordinates, {});
    if (KingdomPlate *plate = tile->second.plate) {
        plate->setVisible(false);
        sparePlates_.push_back(plate);
    }
    return tiles_.erase(tile);
}

void KingdomGridHandler::Refresh(QPoint cell) {
    using namespace CellSubscriptionManager;
    const QRect changed = QRect(cell.x() * CellWidth, cell.y() * CellHeight, CellWidth, CellHeight) & block_;
    for (int y = changed.top(); y <= changed.bottom(); ++y)
        for (int x = changed.left() + ((changed.left() + y) & 1); x <= changed.right(); x += 2) {
            const auto tile = tiles_.find({-y, x});
            if (tile == tiles_.end() || tile->second.tile.cacheResource == GetMapCachedResourceForGridPosition({x, y}))
                continue;
            const WorldTile before = tile->second.tile;
            Remove(tile);
            Add({x, y});
            Redraw();
            if (!IsFar()) _scenery->clashes.OnChange(before);
        }
}

// Whether an object's picture covers a place, which is given in grid steps from the middle of its tile. The outline is
// simplified: it becomes narrower towards the top, and leaves out the shadow on the right.
static bool Covers(const WorldTile &object, QPointF place) {
    const auto *picture = KingdomPictures::Find(object.SpriteName);
    const QRectF outline = picture ? picture->place : QRectF();
    const QPointF topLeft = WorldToGrid(outline.topLeft()), bottomLeft = WorldToGrid(outline.bottomLeft());
    const double halfWidth = std::max(0.62, -0.9 * topLeft.x()), top = std::max(1.25, 0.85 * topLeft.y()),
                 bottom = std::min(-0.8, 0.85 * bottomLeft.y());
    return place.y() > bottom && place.y() < top
           && std::abs(place.x()) < halfWidth * (1 - 0.6 * std::max(0.0, place.y() / top));
}

std::optional<WorldTile> KingdomGridHandler::TileAt(QPointF viewPoint) const {
    const QPointF at = GridAt(viewPoint);
    const auto nearest = [this](const auto &isThere) {
        const auto found = std::find_if(tiles_.rbegin(), tiles_.rend(), isThere);
        return found == tiles_.rend() ? nullptr : &found->second.tile;
    };
    // A building covers the land behind it, and a wonder the tiles around it. Cities bear their names themselves; those
    // of what else stands behind a building lie on its upper part.
    const WorldTile *object = nearest([&](const auto &tile) {
        const WorldTile &what = tile.second.tile;
        return what.cacheResource && Covers(what, at - QPointF(what.Coordinates));
    });
    const bool isLow = object && at.y() - object->Coordinates.y < 0.6;
    const WorldTile *named = nearest([&](const auto &tile) {
        return tile.second.plate && (!isLow || tile.second.tile.TileType == WorldTile::TileType::Castle)
               && tile.second.plate->IsAt(viewPoint, *parentItem());
    });
    if (named || object) return named ? *named : *object;
    const GridPosition position = GridHelperClass::TileAt(at);
    const auto tile = tiles_.find({-position.y, position.x});
    return tile != tiles_.end() && tile->second.tile.IsClickable ? std::optional(tile->second.tile) : std::nullopt;
}

void KingdomGridHandler::SetLava(GridPosition position, LavaWarningType state) {
    const Key key{-position.y, position.x};
    lava_[key] = state;
    if (state == LavaWarningType::None) lava_.erase(key);
    if (const auto tile = tiles_.find(key); tile != tiles_.end()) {
        Remove(tile);
        Add(position);
    }
    Redraw();
}

void KingdomGridHandler::HighlightTile(GridPosition tile, int nrOfTimes) {
    highlight_.StopAll();
    highlight_.Start(IHighlight(tile, nrOfTimes));
}

Routine<> KingdomGridHandler::IHighlight(GridPosition tile, int nrOfTimes) {
    _highlight->setPosition(InView(tile));
    _highlight->setScale(SizeOf(WorldTile(tile)));
    for (int i = 0; i < 2 * nrOfTimes; ++i)
        co_await Tween(
            0.3, QEasingCurve::InOutSine, [this, i](double t) { _highlight->setOpacity(i % 2 ? 1 - t : t); },
            KingdomScenery::period / 2);
}

#include "moc_KingdomGridHandler.cpp"
