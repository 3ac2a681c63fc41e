// The city's two shops, which are there without being built: the black market and the shop for VIPs.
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
