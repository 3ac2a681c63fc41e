#include "city/UIDrawerBuildMenu.h"
#include "tutorial/GameTutorial.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"

using namespace BuildingsTypes;

static const ScreenAsset asset("Drawer - Build Menu", "Client/City/UIDrawerBuildMenu.qml");

void UIBuildMenuItem::Set(int buildingId) {
    setIcon(GameManager::GetBuildingSpriteName({buildingId, 1, 0}));
    setText(names(buildingId));
    const bool canBuild = Game::areConstructionRequirementsMet(buildingId, 1);
    _description->setText(shortDescriptions(buildingId));
    _description->setVisible(canBuild);
    _warning->setVisible(!canBuild);
    SetButtonActions([buildingId] {
        UIDrawerBuildMenu::SelectedBuildingId = buildingId;
        ScreenManager::Instance()->OpenScreen("Upgrade Requirements");
    });
}

void UIDrawerBuildMenu::Awake() {
    for (Button *button : {_closeButton, _barrierButton})
        connect(button, &Button::clicked, this, &UIDrawerBuildMenu::CloseView);
}

void UIDrawerBuildMenu::SetData(UICityTileComponent::TileType tile) {
    constexpr int urban[] = {BARRACKS,   HOSPITAL,    HOUSE,   UNIVERSITY, STOREHOUSE,
                             WATCHTOWER, MARKETPLACE, EMBASSY, HALL_OF_WAR};
    constexpr int rural[] = {FARM, LUMBER_CAMP, QUARRY, IRON_MINE};
    offered_.clear();
    if (tile == UICityTileComponent::TileType::Rural) offered_.assign(std::begin(rural), std::end(rural));
    if (tile == UICityTileComponent::TileType::Urban)
        std::copy_if(std::begin(urban), std::end(urban), std::back_inserter(offered_), Game::CanBuildAnother);
    _buildings->Fill<UIBuildMenuItem>(
        offered_.size(), [this](UIBuildMenuItem &row, int i) { row.Set(offered_[static_cast<std::size_t>(i)]); });
    StartRoutine(IPointAtGuided());
}

Routine<> UIDrawerBuildMenu::IPointAtGuided() {
    const auto guided = std::find(offered_.begin(), offered_.end(), std::exchange(GuidedBuildingId, 0));
    if (guided == offered_.end()) co_return;
    const int row = static_cast<int>(guided - offered_.begin());
    co_await Seconds(0.3); // the rows are there by then
    _buildings->CenterOnItem(row, 0);
    UIManager::AddGuideArrow(_buildings->itemAtIndex(row));
}

void UIDrawerBuildMenu::OnShow() {
    _buildings->setInteractive(!GameTutorial::IsActive);
    second_ = FrameLoop::Timer(1, [this] { _buildings->Refresh(); }); // resources come in all the time
}

void UIDrawerBuildMenu::CloseView() {
    if (!GameTutorial::IsActive) ScreenManager::Instance()->Hide(this);
}

#include "moc_UIDrawerBuildMenu.cpp"
