#include "city/scene/UIBuildingScene.h"
#include "city/scene/CityMap.h"
#include "city/scene/CityView.h"
#include "state/Game.h"
#include "state/User.h"

void UIBuildingScene::OnEnable() {
    constexpr QPointF clearing(CityMap::piece, 0);
    _land->setSprite(CityView::LandSprite(Game::m_User ? Game::m_User->PlayerSide : PlayerSide::None, clearing));
}

#include "moc_UIBuildingScene.cpp"
