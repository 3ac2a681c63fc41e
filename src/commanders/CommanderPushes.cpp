// What the servers tell of the hero.
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "net/PushHandlers.h"

namespace {

void OnRefreshStamina(Node data) {
    Game::HeroHandler.Stamina = HeroStamina(data);
    GameManager::OnRefreshPlayerStamina();
}

void OnRefreshHero(Node data) {
    Game::HeroHandler.Hero.Read(data);
    GameManager::UpdateHeroSkillPoints();
}

const PushHandlers pushes{{"onRefreshStamina", OnRefreshStamina}, {"onRefreshHero", OnRefreshHero}};

} // namespace
