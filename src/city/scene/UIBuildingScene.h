// A picture of a building with the land around its plot, as in the city of the player's side. Zooms in as far as the
// building fits.
#pragma once
#include "city/City.h"
#include "city/scene/CityPicture.h"
#include "platform/Component.h"

class UIBuildingScene : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _ground)
    SCENE_REF(QQuickItem, _plot)
    SCENE_REF(CityPicture, _building)

  public:
    void Show(const Building &building);

  protected:
    void geometryChange(const QRectF &now, const QRectF &before) override;

  private:
    void LoadVisibleLand();

    std::vector<CityPicture *> land_;
};
