// The drawer that opens for an empty tile and lists what can be built there.
//
//     ScreenManager::Instance()->OpenScreen<UIDrawerBuildMenu>("Drawer - Build Menu",
//                                                              [=](auto &menu) { menu.SetData(tile); });
#pragma once
#include "city/scene/UICityTileComponent.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// One building of the menu: its picture, its name, and a description or the warning that it can't be built yet.
class UIBuildMenuItem : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(BuildMenuItemControl)
    SCENE_REF(Label, _description)
    SCENE_REF(Label, _warning)

  public:
    void Set(int buildingId, int tile);
};

class UIDrawerBuildMenu : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _buildings)

  public:
    static inline int GuidedBuildingId = 0; // gets an arrow when the menu opens next

    static std::vector<int> BuildingsFor(UICityTileComponent::TileType tile);
    void SetData(int tile);
    QQuickItem *EntryOf(int buildingId) const; // null if it is not in sight

  protected:
    void OnShow() override;
    void OnHide() override { second_.Stop(); }

  private:
    Routine<> IPointAtGuided();

    int tile_ = -1;
    std::vector<int> offered_;
    FrameLoop::Ticker second_;
};
