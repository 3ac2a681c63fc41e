#include "city/construction/UIDrawerBuildMenu.h"
#include "city/CityDoors.h"
#include "state/GameTutorial.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"

using namespace BuildingsTypes;

static const ScreenAsset asset("Drawer - Build Menu", "Client/City/UIDrawerBuildMenu.qml");

void CityDoors::OpenBuildMenu(int tile) {
    ScreenManager::Instance()->OpenScreen<UIDrawerBuildMenu>("Drawer - Build Menu",
                                                             [tile](UIDrawerBuildMenu &menu) { menu.SetData(tile); });
}

void UIBuildMenuItem::Set(int buildingId, int tile) {
    setIcon(GameManager::GetBuildingSpriteName({buildingId, 1, 0}));
    setText(names(buildingId));
    const bool canBuild = Game::areConstructionRequirementsMet(buildingId, 1);
    _description->setText(shortDescriptions(buildingId));
    _description->setVisible(canBuild);
    _warning->setVisible(!canBuild);
    SetButtonActions([=] { CityDoors::OpenConstruction(tile, buildingId); });
}

std::vector<int> UIDrawerBuildMenu::BuildingsFor(UICityTileComponent::TileType tile) {
    using enum UICityTileComponent::TileType;
    if (tile == Walls) return {};
    std::vector<int> buildings = BuildingsTypes::OnOffer(tile == Urban);
    std::erase_if(buildings, [](int type) { return !Game::CanBuildAnother(type); });
    return buildings;
}

void UIDrawerBuildMenu::SetData(int tile) {
    tile_ = tile;
    offered_ = BuildingsFor(UICityTileComponent::TypeOf(tile));
    _buildings->Fill<UIBuildMenuItem>(offered_.size(), [this, tile](UIBuildMenuItem &row, int i) {
        row.Set(offered_[static_cast<std::size_t>(i)], tile);
    });
    StartRoutine(IPointAtGuided());
}

Routine<> UIDrawerBuildMenu::IPointAtGuided() {
    const auto guided = std::find(offered_.begin(), offered_.end(), std::exchange(GuidedBuildingId, 0));
    if (guided == offered_.end()) co_return;
    const int row = static_cast<int>(guided - offered_.begin());
    co_await Seconds(0.3); // until the rows exist
    _buildings->CenterOnItem(row, 0);
    UIManager::AddGuideArrow(_buildings->itemAtIndex(row));
}

QQuickItem *UIDrawerBuildMenu::EntryOf(int buildingId) const {
    const auto entry = std::find(offered_.begin(), offered_.end(), buildingId);
    return entry == offered_.end() ? nullptr : _buildings->itemAtIndex(static_cast<int>(entry - offered_.begin()));
}

void UIDrawerBuildMenu::OnShow() {
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool leads) { _buildings->setInteractive(!leads); }));
    WhileActive(GameManager::OnRefreshCity.Subscribe([this] {
        if (GameManager::BuildingOn(tile_)) ScreenManager::Instance()->Hide(this); // begun after a slow reply
    }));
    second_ = FrameLoop::Ticker(1, [this] { _buildings->Refresh(); }); // resources grow all the time
}

#include "moc_UIDrawerBuildMenu.cpp"
