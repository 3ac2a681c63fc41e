// A screen about one tile of the kingdom map. Its door hands the tile over, and news of what stands there reach it.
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

    // What stands there now; none when it is something else.
    template<class T> const T *Record() const { return tile_ ? tile_->As<T>() : nullptr; }

    std::optional<WorldTile> tile_;
};
