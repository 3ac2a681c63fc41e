// Base of the screens about one tile of the kingdom map. Open() passes the tile; OnTileChanged() reports its changes.
#pragma once
#include "map/KingdomTile.h"
#include "ui/framework/BaseScreen.h"

class TileScreen : public SimpleTweenScreen {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    static void Open(const QString &name, const WorldTile &tile);
    void SetTile(const WorldTile &tile) { tile_ = tile; }

  protected:
    void OnEnable() override;
    virtual void OnTileChanged() {}

    // The current object on the tile if it is a T, otherwise null.
    template<class T> const T *Record() const { return tile_ ? tile_->As<T>() : nullptr; }

    std::optional<WorldTile> tile_;
};
