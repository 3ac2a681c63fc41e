// The city's two shops, which are there without being built: the black market and the shop for VIPs.
#pragma once
#include "city/CityPlace.h"
#include "ui/controls/Label.h"

class UICityShopComponent : public CityPlace {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _buildingName)

  public:
    enum Kind { BlackMarket, VipShop };

    void SetKind(Kind kind, QQuickItem *markLayer); // once, before anything is shown
    void Refresh();
    void OnTileClick() override;

  private:
    Kind kind_ = BlackMarket;
};
