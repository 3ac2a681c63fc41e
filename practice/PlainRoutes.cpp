// Commands that the practice world accepts without any visible effect.
#include "practice/Routes.h"

namespace practice {

static json::object Accept(Server &, Node) { return Success(); }

static const Routes routes({"city.allianceHandler.getEventsHistory", "city.allianceHandler.superWonderEventMembers",
                            "city.arenaHandler.unlockPreset", "city.cityHandler.collectSecretGift",
                            "city.cityHandler.getEventsHistory", "city.cityHandler.getKingdomEventsHistory",
                            "city.cityHandler.getRoyaleEventHistory", "city.cityHandler.getSuperWonderEventHistory",
                            "city.cityHandler.useHeroSkillPoints", "city.eventHandler.claimQuest",
                            "city.eventHandler.leaveArena", "city.eventHandler.leaveQueue",
                            "city.eventHandler.startQuest", "city.facebookHandler.logInviteRequest",
                            "city.googleQuestsHandler.collect", "city.googleQuestsHandler.start"},
                           Accept);

} // namespace practice
