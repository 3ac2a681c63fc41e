// Commands that this world takes without a change that anybody would see.
#include "practice/Routes.h"

namespace practice {

static json::object Accept(Server &, Node) { return Success(); }

const std::vector<Route> plainRoutes = [] {
    std::vector<Route> routes;
    for (const char *name : {
             "city.allianceHandler.eventMembers",
             "city.allianceHandler.getEventsHistory",
             "city.allianceHandler.superWonderEventMembers",
             "city.arenaHandler.unlockPreset",
             "city.cityHandler.collectSecretGift",
             "city.cityHandler.getEventsHistory",
             "city.cityHandler.getKingdomEventsHistory",
             "city.cityHandler.getRoyaleEventHistory",
             "city.cityHandler.getSuperWonderEventHistory",
             "city.cityHandler.useHeroSkillPoints",
             "city.commanderHandler.create",
             "city.commanderHandler.upgradeTalent",
             "city.commanderHandler.useHeroSkillPoints",
             "city.eventHandler.claimQuest",
             "city.eventHandler.leaveArena",
             "city.eventHandler.leaveQueue",
             "city.eventHandler.startQuest",
             "city.eventHandler.videoAdsReward",
             "city.facebookHandler.logInviteRequest",
             "city.googleQuestsHandler.collect",
             "city.googleQuestsHandler.start",
             "city.heroHandler.autoEquip",
             "city.heroHandler.equip",
             "city.heroHandler.equipSupply",
             "city.heroHandler.instantUpgradeEquipment",
             "city.heroHandler.unequip",
             "city.heroHandler.unequipAll",
             "city.heroHandler.unequipSupply",
             "city.heroHandler.upgradeEquipment",
             "city.heroHandler.upgradeSupply",
         })
        routes.push_back({name, Accept});
    return routes;
}();

} // namespace practice
