// The city's two shops, which don't have to be built: the black market and the VIP shop.
#pragma once
#include "city/scene/CityPlace.h"

class UICityShopComponent : public CityPlace {
    Q_OBJECT
    QML_ELEMENT
  public:
    enum Kind { BlackMarket, VipShop };

    void SetKind(Kind kind, QQuickItem *markLayer); // once, before anything is shown
    void Refresh();
    void OnTileClick() override;

  protected:
    QString Name() const override;

  private:
    Kind kind_ = BlackMarket;
};
