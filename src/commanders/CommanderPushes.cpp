// The servers' pushes about the hero and the commanders.
#include "account/AccountEvents.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "net/PushHandlers.h"

namespace {

void OnRefreshStamina(Node data) {
    Game::HeroHandler.Stamina.Read(data);
    GameManager::OnRefreshPlayerStamina();
}

void OnRefreshHero(Node data) {
    Game::HeroHandler.Hero.Read(data);
    GameManager::UpdateHeroSkillPoints();
    if (Game::HeroHandler.Hero.Level > 2) GameManager::UnlockAchievement("ExperiencedHero");
}

void OnRefreshCommander(Node data) { GameManager::CommanderRefreshed(Game::CommandersHandler.UpdateCommander(data)); }

const PushHandlers pushes{{"onRefreshStamina", OnRefreshStamina},
                          {"onRefreshHero", OnRefreshHero},
                          {"onRefreshCommander", OnRefreshCommander}};

} // namespace
