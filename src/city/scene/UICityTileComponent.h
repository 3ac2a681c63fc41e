// One tile of the city: the building on it with its level, its scaffold, or the empty plot.
#pragma once
#include "city/City.h"
#include "city/scene/BuildingAnimator.h"
#include "city/scene/CityPlace.h"
#include "ui/controls/Label.h"

class UICityTileComponent : public CityPlace {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_LAZY(CityPicture, _buildingScaffold)
    SCENE_REF(BuildingAnimator, _buildingAnimator)
    SCENE_REF_LAZY(QQuickItem, _levelHolder)
    SCENE_REF_LAZY(QQuickItem, _upgradeLevelBg)
    SCENE_REF_LAZY(QQuickItem, _buildHolder) // plus sign: a builder is free for this empty plot
    SCENE_REF_LAZY(QQuickItem, _highlightTileHolder)
    Q_PROPERTY(QString level MEMBER level_ NOTIFY levelChanged)
    Q_PROPERTY(bool canUpgrade MEMBER canUpgrade_ NOTIFY levelChanged) // the next level can be started now
    Q_PROPERTY(QPointF plotBehind READ PlotBehind CONSTANT)

  public:
    enum class TileType { Urban, Rural, Walls };
    Q_ENUM(TileType)
    static constexpr int Prebuilt = -1; // the priority of a tile that is never offered for a new building

    void SetTileId(int tile, QQuickItem *markLayer); // once, before anything is shown

    int TileId() const { return _tileId; }
    static TileType TypeOf(int tile);
    // Its sprite, also with those skins of the castle that GetBuildingSpriteName leaves out as they have fireworks.
    static QString PictureOf(const Building &building);
    TileType CityTileType() const { return TypeOf(_tileId); }
    bool IsUrbanTile() const { return CityTileType() != TileType::Rural; }
    QPointF PlotBehind() const;   // the way to the plot whose level this tile's badge might reach, or (0, 0)
    int CityTilePriority() const; // among empty tiles the lowest is offered first
    bool TileIsEmpty() const { return !_activeBuilding; }
    const std::optional<Building> &ActiveBuilding() const { return _activeBuilding; }

    // Updates the tile from the game state. Returns true if its picture has changed. After a switch to another player's
    // city, no building is shown as just finished.
    bool Refresh(bool isOtherCity);

    void HighlightCityTile(bool scaleBuilding); // for five seconds
    QRectF Ground() const;                      // the place that is highlighted

    void OnTileClick() override;
    bool IsHitBy(QPointF point) const override;
    void SetInSight(const QRectF &sight) override;

  signals:
    void levelChanged();

  protected:
    void OnDisable() override;
    void UpdateMarks() override;
    QString Name() const override { return _activeBuilding ? BuildingsTypes::names(_activeBuilding->Type) : ""; }

  private:
    void OpenBuildMenu();
    void OnClickOnBuilding();
    Routine<> IHighlight(bool scaleBuilding);
    void EndHighlight();

    void ShowLevel(const QString &level, bool canUpgrade);

    routine::Owner highlight_;
    int _tileId = -1;
    QString level_; // empty without a building
    bool canUpgrade_ = false;
    std::optional<Building> _activeBuilding;
    int builtLevel_ = 0; // confirmed by the servers
};
