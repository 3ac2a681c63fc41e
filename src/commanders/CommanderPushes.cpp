// The servers' pushes about the hero and the commanders.
#include "account/AccountEvents.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/screen/UIWindowCommanderDescription.h"
#include "commanders/screen/UIWindowCommandersFullscreen.h"
#include "commanders/skills/UIWindowCommanderSkills.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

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

void OnRefreshCommander(Node data) {
    const std::uint32_t id = ConvertJson::ToUInt32(data["id"]);
    const Commander *commander = Game::CommandersHandler.GetCommander(id);
    const int before = commander ? commander->playerData.Level : 0;
    GameManager::CommanderRefreshed(Game::CommandersHandler.UpdateCommander(data));
    if (!commander || commander->playerData.Level <= before || UIWindowCommandersFullscreen::Shows(id)) return;
    const bool isNew = before < 1, isPromotionDue = !isNew && commander->CanBePromoted();
    QString text = isNew ? ScriptLocalization::CommanderJoins()
                         : ScriptLocalization::CommanderReachesLevel().replace(
                             "{LEVEL}", QString::number(commander->playerData.Level));
    if (isPromotionDue) text += " " + ScriptLocalization::CommanderXPToolTipPromoteCommander();
    const auto open = [=] {
        if (isNew) return UIWindowCommanderDescription::Open(id);
        if (!isPromotionDue) return UIWindowCommanderSkills::Open(id);
        ScreenManager::Instance()->OpenScreen<UIWindowCommandersFullscreen>(
            "Commanders Fullscreen", [id](UIWindowCommandersFullscreen &window) { window.ForceOpenForCommander(id); });
    };
    UINotification::ShowFeat(
        {.title = commander->Name(), .description = text, .iconName = commander->SmallImagePath(), .open = open});
}

const PushHandlers pushes{{"onRefreshStamina", OnRefreshStamina},
                          {"onRefreshHero", OnRefreshHero},
                          {"onRefreshCommander", OnRefreshCommander}};

} // namespace
