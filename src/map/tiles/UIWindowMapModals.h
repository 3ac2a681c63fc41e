// The window of a tile of the kingdom map. Each kind of tile has its own panel, created on first use and then kept. The
// window closes when the tile becomes one of another kind.
#pragma once
#include "map/TileScreen.h"
#include "map/tiles/TilePanel.h"
#include <map>

class UIWindowMapModals : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _modalHolder)
    Q_PROPERTY(QQuickItem *panel READ Panel NOTIFY panelChanged) // the visible one

  public:
    enum class ModalContentType {
        None = -1,
        Gather,
        Wonder,
        MiniWonder,
        WarZone,
        Terrain,
        Monster,
        Castle,
        Landmark,
        ResourceCenter
    };
    static ModalContentType GetModalType(const WorldTile &tile);
    QQuickItem *Panel() const { return panel_; }

  signals:
    void panelChanged();

  protected:
    void OnTileChanged() override;
    void OnShow() override;
    void OnClosed() override;

  private:
    TilePanel *InstantiateOrEnable();

    ModalContentType _contentType = ModalContentType::None;
    std::map<ModalContentType, TilePanel *> _modalTypes;
    TilePanel *panel_ = nullptr;
};
