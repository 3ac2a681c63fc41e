// The window of the chosen tile of the kingdom map. What it shows depends on what stands there: each kind has a panel
// of its own, which is made on first use and then kept. When the tile becomes another kind of thing the window closes.
#pragma once
#include "map/tiles/TilePanel.h"
#include "ui/framework/BaseScreen.h"
#include <map>

class UIWindowMapModals : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _modalHolder)
    Q_PROPERTY(QQuickItem *panel MEMBER panel_ NOTIFY panelChanged) // the one that is shown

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

  signals:
    void panelChanged();

  protected:
    void OnEnable() override;
    void OnShow() override;
    void OnClosed() override;

  private:
    QQuickItem *InstantiateOrEnable();

    ModalContentType _contentType = ModalContentType::None;
    std::map<ModalContentType, QQuickItem *> _modalTypes;
    QQuickItem *panel_ = nullptr;
};
