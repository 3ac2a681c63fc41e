// The player's city: a picture larger than the screen, to be dragged and pinched, with the buildings on it.
#pragma once
#include "city/scene/CityFeast.h"
#include "city/scene/CityHerald.h"
#include "city/scene/CityScenery.h"
#include "city/scene/SnowFX.h"
#include "city/scene/UICityShopComponent.h"
#include "city/scene/UICityTileComponent.h"
#include "core/Singleton.h"
#include "state/PlayerSide.h"
#include "ui/framework/PanAndZoom.h"
#include <QQmlComponent>

class CityView : public PanAndZoom, public Qorn::Singleton<CityView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _ground) // the dragged picture with everything on it
    SCENE_REF(QQmlComponent, _tile)
    SCENE_REF(QQmlComponent, _shop)
    SCENE_REF(CityScenery, _traffic)
    SCENE_REF(SnowFX, _snow)
    SCENE_REF(CityHerald, _herald)
    SCENE_REF(QQuickItem, _plates) // levels and badges, drawn above all buildings

  public:
    std::array<UICityTileComponent *, CityPlots::count> CityTiles{};
    UICityShopComponent *UrbanShopBuilding = nullptr, *VipShopBuilding = nullptr;

    UICityTileComponent *GetCityTileScript(int tileNo) const { return CityTiles.at(static_cast<std::size_t>(tileNo)); }
    int GetEmptyTileNo(int buildingType) const; // -1 when the town or the fields are full

    // Its pieces, still without sprites. They overlap, so that the background doesn't show through the seams.
    static std::vector<CityPicture *> MakeLand(QQuickItem &ground, qreal overlap);
    static QString LandSprite(PlayerSide side, QPointF place); // for the piece of land there
    void SetCityEnvironment(PlayerSide side);                  // the land, and the colours of the city
    void CenterOnTile(int tileNo, double seconds = 0);
    // Closes open windows, shows the city and scrolls to the tile.
    void HighlightTile(int tileNo, bool scaleBuilding, bool pointsAtIt = false);
    void FindEmptyTile(int buildingType); // highlights one where it can be built
    // Shows what the player has finished there, unless it's in sight or they have gone on to something else.
    void GlideToFinished(int tileNo);
    const std::vector<QRectF> &Covered() const { return covered_; } // by the overlay, in view coordinates
    bool IsSeen(int tileNo) const; // the building there: it's in the view, and the overlay doesn't cover it

    qreal Zoom() const override { return _ground->scale(); }
    QPointF Corner() const override { return _ground->position(); }
    CityPlace *PlaceAt(QPointF point) const; // in view coordinates; null if there is nothing to tap

  protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnDisable() override { steps_.Stop(); }
    void geometryChange(const QRectF &now, const QRectF &before) override;
    void Place(QPointF corner, qreal zoom) override;
    qreal ClampZoom(qreal zoom) const override;
    void OnTap(QPointF point) override;

  private:
    template<class T, class Which>
    T *Add(QQmlComponent &component, void (T::*identify)(Which, QQuickItem *), Which which);
    void Refresh();
    void FindCovered();
    void ShowMarks(); // unless the overlay covers them
    void Step();      // animates what is in sight
    Routine<> IHighlightTile(int tileNo, bool scaleBuilding, bool pointsAtIt);
    Routine<> IGlideToFinished(int tileNo);
    Routine<> ILoadAhead();

    std::vector<CityPicture *> land_;
    std::vector<CityPlace *> places_;            // the nearest first
    CityFeast *feast_ = nullptr;                 // created in the first season that has one
    std::vector<QRectF> covered_;                // see Covered()
    bool isNear_ = false;                        // zoomed in enough to show names
    UICityTileComponent *highlighted_ = nullptr; // the latest one
    int owner_ = -1;                             // the player whose city was shown last
    double burnsUntil_ = 0;                      // by FrameLoop::Now(), after a lost battle
    routine::Owner highlighting_;                // continues while the city view opens
    FrameLoop::Pending refresh_;
    FrameLoop::Ticker steps_;
    int step_ = 0;
};
