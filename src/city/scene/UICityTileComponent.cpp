#include "city/scene/UICityTileComponent.h"
#include "city/CityDoors.h"
#include "city/scene/CityMap.h"
#include "core/GameSwitcher.h"
#include "marches/IncomingMarch.h"
#include "marches/OwnMarches.h"
#include "platform/Tween.h"
#include "research/ResearchJobs.h"
#include <QMetaEnum>
#include <cmath>

using namespace BuildingsTypes;

constexpr int lastPriority = 24;

UICityTileComponent::TileType UICityTileComponent::TypeOf(int tile) {
    if (tile == CityPlots::walls) return TileType::Walls;
    return tile == CityPlots::goldMine || tile >= CityPlots::firstRural ? TileType::Rural : TileType::Urban;
}

QPointF UICityTileComponent::PlotBehind() const {
    QPointF nearest;
    for (const QPointF &plot : CityMap::Get().plots) {
        const QPointF way = plot - position();
        if (std::abs(way.x()) < 40 && way.y() < -60 && way.y() > -125 && (nearest.isNull() || way.y() > nearest.y()))
            nearest = way;
    }
    return nearest;
}

int UICityTileComponent::CityTilePriority() const {
    if (_tileId < CityPlots::firstUrban) return Prebuilt;
    return std::min(_tileId - (_tileId < CityPlots::firstRural ? CityPlots::firstUrban : CityPlots::firstRural),
                    lastPriority);
}

void UICityTileComponent::SetTileId(int tile, QQuickItem *markLayer) {
    _tileId = tile;
    if (tile == CityPlots::castle) _buildingAnimator->breadth = 2;
    PutOn(CityMap::Get().plots.at(static_cast<std::size_t>(tile)), markLayer);
}

// In one of the sibling games, skins with fireworks have no picture of their own, only the fireworks.
QString UICityTileComponent::PictureOf(const Building &building) {
    const bool isOwnLook =
        building.Type != CASTLE || (GameSwitcherSettings::IsOrlu() && Game::ActiveSkin.IsFourthOfJuly());
    const QString skin = isOwnLook ? QString() : Game::ActiveSkin.SpriteName();
    return skin.isEmpty() ? GameManager::GetBuildingSpriteName(building) : skin;
}

// In one of the three games, all buildings are animated. In the other two, only the castle's flag and the watchtower
// during an attack, and in one of these also buildings that train, research or heal.
static bool IsMoving(int type) {
    using namespace GameManager;
    if (GameSwitcherSettings::IsZeph() || type == CASTLE || (type == WATCHTOWER && IsUnderAttack())) return true;
    return GameSwitcherSettings::IsPelv()
           && ((type == BARRACKS && isTrainingTroopsInProgress()) || (type == UNIVERSITY && isResearchInProgress())
               || (type == HOSPITAL && isHealingTroopsInProgress()));
}

bool UICityTileComponent::Refresh(bool isOtherCity) {
    _activeBuilding = GameManager::buildingTiles.at(static_cast<std::size_t>(_tileId));
    const bool isBuilding = Game::IsBuildingOnTile(_tileId) != nullptr;
    const bool isBuilt = _activeBuilding && (!isBuilding || Game::GetBuilding(_tileId)); // at least its first level
    const QString before = _buildingImage->sprite();
    _buildingImage->setSprite(isBuilt                           ? PictureOf(*_activeBuilding)
                              : _tileId < CityPlots::firstUrban ? ""
                              : IsUrbanTile()                   ? "plot_urban"
                                                                : "plot_rural");
    const bool hasScaffold = isBuilding && CityTileType() != TileType::Walls;
    const bool changed = _buildingImage->sprite() != before || _buildingScaffold.IsVisible() != hasScaffold;
    const Building *built = Game::GetBuilding(_tileId);
    const int level = built ? built->Level : 0;
    const bool wasRaised = level > std::exchange(builtLevel_, level);
    if (isOtherCity)
        _buildingAnimator->Finish(false);
    else if (isBuilt && !isBuilding && (wasRaised || _buildingScaffold.IsVisible()))
        _buildingAnimator->Finish();
    _buildingScaffold.SetVisible(hasScaffold);
    QStringList moving;
    if (!isBuilt || IsMoving(_activeBuilding->Type)) moving << _buildingImage->sprite();
    if (hasScaffold) moving << _buildingScaffold->sprite();
    _buildingAnimator->SetPictures(moving);

    _buildingAnimator->isAlarmed =
        _activeBuilding && _activeBuilding->Type == WATCHTOWER && GameManager::IsUnderAttack();
    _buildingAnimator->hasFireworks = _tileId == CityPlots::castle && Game::ActiveSkin.IsFourthOfJuly();

    _buildHolder.SetVisible(TileIsEmpty() && _tileId >= CityPlots::firstUrban && Game::GetFreeBuilder() != 0);
    _marks->setZ(TileIsEmpty() ? -2 * CityMap::size.height() : -y()); // a free plot's sign must not cover a badge
    SetNotification(isBuilt ? BuildingsTypes::Notification(_activeBuilding->Type) : "");
    ShowLevel(isBuilt ? QString::number(_activeBuilding->Level) : "", isBuilt && Game::CanUpgrade(*_activeBuilding));
    return changed;
}

void UICityTileComponent::ShowLevel(const QString &level, bool canUpgrade) {
    if (level == level_ && canUpgrade == canUpgrade_) return;
    level_ = level;
    canUpgrade_ = canUpgrade;
    emit levelChanged();
    if (IsInSight()) UpdateMarks();
}

void UICityTileComponent::UpdateMarks() {
    CityPlace::UpdateMarks();
    _levelHolder.SetVisible(!level_.isEmpty());
    _upgradeLevelBg.SetVisible(canUpgrade_);
}

QRectF UICityTileComponent::Ground() const {
    const QQuickItem *ground = _highlightTileHolder.Get();
    return mapRectFromItem(ground, ground->boundingRect());
}

void UICityTileComponent::HighlightCityTile(bool scaleBuilding) {
    EndHighlight();
    highlight_.Start(IHighlight(scaleBuilding));
}

void UICityTileComponent::EndHighlight() {
    highlight_.StopAll();
    setScale(1);
    _highlightTileHolder.SetVisible(false);
}

Routine<> UICityTileComponent::IHighlight(bool scaleBuilding) {
    _highlightTileHolder.SetVisible(true);
    co_await Seconds(0.9);
    if (scaleBuilding && !TileIsEmpty()) {
        for (const bool grow : {true, false, true})
            co_await Tween(0.5, QEasingCurve::InOutQuad,
                           [this, grow](double t) { setScale(1 + 0.15 * (grow ? t : 1 - t)); });
        setScale(1);
    }
    co_await Seconds(scaleBuilding && !TileIsEmpty() ? 2.6 : 4.1);
    _highlightTileHolder.SetVisible(false);
}

void UICityTileComponent::OnDisable() {
    CityPlace::OnDisable();
    EndHighlight();
}

void UICityTileComponent::OnTileClick() {
    EndHighlight();
    _buildingAnimator->Touch();
    if (_activeBuilding)
        LogOnClick(_activeBuilding->Type);
    else
        LogOnClick(QMetaEnum::fromType<TileType>().valueToKey(int(CityTileType())));
    TileIsEmpty() ? OpenBuildMenu() : OnClickOnBuilding();
}

void UICityTileComponent::OpenBuildMenu() { CityDoors::OpenBuildMenu(_tileId); }
void UICityTileComponent::OnClickOnBuilding() { CityDoors::OpenBuilding(_tileId); }

// A tap on the plot itself counts, too.
bool UICityTileComponent::IsHitBy(QPointF point) const {
    const QPointF at = point - position();
    const qreal wide = _tileId == CityPlots::castle ? 2 : 1;
    return std::hypot(at.x() / (50 * wide), at.y() / (33 * wide)) < 1 || (!TileIsEmpty() && CityPlace::IsHitBy(point));
}

void UICityTileComponent::SetInSight(const QRectF &sight) {
    CityPlace::SetInSight(sight);
    if (CityPicture *scaffold = _buildingScaffold.IfCreated())
        scaffold->SetInSight(sight.intersects({position() + scaffold->position(), scaffold->size()}));
}

#include "moc_UICityTileComponent.cpp"
