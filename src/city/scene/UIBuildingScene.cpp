#include "city/scene/UIBuildingScene.h"
#include "city/scene/CityMap.h"
#include "city/scene/CityView.h"
#include "state/Game.h"
#include "state/User.h"

// Buildings without a fixed plot share one in the town or in the fields that has more around it than others.
static int PlotOf(int type) {
    constexpr int besideHouses = 7, betweenTrees = 28;
    switch (type) {
    case BuildingsTypes::CASTLE:
        return CityPlots::castle;
    case BuildingsTypes::WALLS:
        return CityPlots::walls;
    case BuildingsTypes::GOLD_MINE:
        return CityPlots::goldMine;
    default:
        return BuildingsTypes::IsUrban(type) ? besideHouses : betweenTrees;
    }
}

void UIBuildingScene::geometryChange(const QRectF &now, const QRectF &before) {
    Component::geometryChange(now, before);
    LoadVisibleLand();
}

void UIBuildingScene::LoadVisibleLand() {
    if (land_.empty()) return;
    const QRectF sight(-_ground->position() / _ground->scale(), _ground->parentItem()->size() / _ground->scale());
    for (CityPicture *picture : land_) {
        const bool isInSight = sight.intersects({picture->position(), picture->size()});
        picture->SetInSight(isInSight);
        if (isInSight) picture->LoadAhead();
    }
}

void UIBuildingScene::Show(const Building &building) {
    _plot->setPosition(CityMap::Get().plots[static_cast<std::size_t>(PlotOf(building.Type))]);
    _building->setSprite(GameManager::GetBuildingSpriteName(building));
    _building->SetInSight(true);
    _building->LoadAhead();
    _ground->setSize(CityMap::size);
    if (land_.empty()) land_ = CityView::MakeLand(*_ground, 2.5); // it is scaled down
    const PlayerSide side = Game::m_User ? Game::m_User->PlayerSide : PlayerSide::None;
    for (CityPicture *picture : land_) picture->setSprite(CityView::LandSprite(side, picture->position()));
    LoadVisibleLand();
}

#include "moc_UIBuildingScene.cpp"
