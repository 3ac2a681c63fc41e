/*
 * Shows one plot of the city with whatever stands on it. SetTileId comes first, because the tile's
 * area, building priority and place all follow from its number. Refresh then compares the game's
 * state with what was last shown and changes the pictures only if they differ. Hit tests and
 * visibility work in the city's coordinates, while the pictures lie relative to the plot.
 */
#include "city/UICityTileComponent.h"
#include "city/CityMap.h"
#include "platform/Tween.h"
#include <cmath>

constexpr int firstUrban = 3, firstRural = 27, lastPriority = 24;

UICityTileComponent::TileType UICityTileComponent::CityTileType() const {
    if (_tileId == 1) return TileType::Walls;
    // Tile 2 lies among the urban numbers but counts as rural; tile 0 is urban.
    return _tileId == 2 || _tileId >= firstRural ? TileType::Rural : TileType::Urban;
}

int UICityTileComponent::CityTilePriority() const {
    if (_tileId < firstUrban) return Prebuilt;
    // Counts from the start of the tile's own area: 3 and 27 both give 0, 26 gives 23, and 52
    // would give 25 but is limited to 24.
    return std::min(_tileId - (_tileId < firstRural ? firstUrban : firstRural), lastPriority);
}

void UICityTileComponent::SetTileId(int tile) {
    _tileId = tile;
    const QPointF plot = CityMap::Get().plots.at(static_cast<std::size_t>(tile));
    setPosition(plot);
    setZ(plot.y()); // nearer ones hide what is behind them
}

bool UICityTileComponent::Refresh() {
    const auto &building = GameManager::buildingTiles.at(static_cast<std::size_t>(_tileId));
    // Every slot counts: the second builder may work on while the perk that brought it is not known yet.
    const bool isBuilding = std::any_of(Game::m_buildingTimers.begin(), Game::m_buildingTimers.end(),
                                        [this](const auto &job) { return job && job->TileId == _tileId; });
    // _shown lets the first call through even if the plot is empty and so equals the initial
    // values.
    if (_shown && building == _activeBuilding && isBuilding == _isBuilding) return false;
    _shown = true;
    _activeBuilding = building;
    _isBuilding = isBuilding;

    // During a first construction the plot is shown under the scaffold, without a level, even if
    // buildingTiles already has an entry.
    const bool isNew = isBuilding && !Game::GetBuilding(_tileId);
    const bool isBuilt = building && !isNew;
    if (isBuilt)
        _buildingImage->setSprite(GameManager::GetBuildingSpriteName(*building));
    else
        _buildingImage->setSprite(_tileId < firstUrban ? "" : IsUrbanTile() ? "plot_urban" : "plot_rural");
    _buildingScaffold->setVisible(isBuilding && CityTileType() != TileType::Walls);
    _levelHolder->setVisible(isBuilt);
    if (isBuilt) _buildingLevel->setText(QString::number(building->Level));
    return true;
}

void UICityTileComponent::HighlightCityTile(bool scaleBuilding) { StartRoutine(IHighlight(scaleBuilding)); }

Routine<> UICityTileComponent::IHighlight(bool scaleBuilding) {
    _highlightTileHolder->setVisible(true);
    co_await Seconds(0.9);
    if (scaleBuilding && !TileIsEmpty()) {
        // Grows to 1.15, shrinks back and grows again, which is why the scale is reset afterwards.
        for (const bool grow : {true, false, true})
            co_await Tween(0.5, QEasingCurve::InOutQuad,
                           [this, grow](double t) { setScale(1 + 0.15 * (grow ? t : 1 - t)); });
        setScale(1);
    }
    // Both ways take 5 seconds in all: 0.9 + 3 * 0.5 + 2.6 with scaling, 0.9 + 4.1 without.
    co_await Seconds(scaleBuilding && !TileIsEmpty() ? 2.6 : 4.1);
    _highlightTileHolder->setVisible(false);
}

Routine<> UICityTileComponent::IPress() {
    // Half a sine wave: up to 1.07 in the middle and back to 1, so no reset is needed.
    co_await Tween(0.22, QEasingCurve::Linear, [this](double t) { setScale(1 + 0.07 * std::sin(t * M_PI)); });
}

// The plot itself, and the body of the building above it; its shadow doesn't count.
bool UICityTileComponent::IsHitBy(QPointF point) const {
    const QPointF at = point - position();
    const qreal wide = _tileId == 0 ? 2 : 1;
    // An ellipse around the plot, twice as large for tile 0: the point (30, 20) gives about 0.85
    // and is a hit.
    if (std::hypot(at.x() / (50 * wide), at.y() / (33 * wide)) < 1) return true;
    const QPointF corner = _buildingImage->position();
    // The corner is negative, being up and left of the plot. At (-100, -150) the body reaches 70
    // to either side and 135 upwards.
    return !TileIsEmpty() && std::abs(at.x()) < -0.7 * corner.x() && at.y() < 0 && at.y() > 0.9 * corner.y();
}

void UICityTileComponent::SetInSight(const QRectF &sight) {
    // A picture without a sprite counts as out of sight, wherever it lies.
    for (CityPicture *picture : {_buildingImage, _buildingScaffold})
        picture->SetInSight(!picture->sprite().isEmpty()
                            && sight.intersects({position() + picture->position(), picture->size()}));
}

#include "moc_UICityTileComponent.cpp"
