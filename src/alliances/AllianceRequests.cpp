#include "alliances/AllianceRequests.h"
#include "alliances/AllianceHelp.h"

namespace RequestManager {

Routine<Response> SetCountryCode(const QString &countryCode, bool isAlliance) {
    return Command(isAlliance ? "city.allianceHandler.setCountryCode" : "city.cityHandler.setCountryCode",
                   {{"code", ToWire(countryCode)}});
}

Routine<Response> HelpAll() { return HelpUsers(GameManager::ToJson(Game::AllianceHelpRequests)); }

Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint, bool spendGold) {
    return DonateToAlliance(researchId, researchLevel, spendGold, false);
}

Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint allianceResearchPoints,
                                         int resourcesDonationCount, int currencyDonationCount) {
    return Command("city.allianceHandler.donateToResearch",
                   {{"type", std::to_string(researchId)},
                    {"level", std::to_string(researchLevel)},
                    {"allianceResearchPoints", std::to_string(allianceResearchPoints)},
                    {"goldCount", std::to_string(currencyDonationCount)},
                    {"resourceCount", std::to_string(resourcesDonationCount)}});
}

Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint allianceResearchPoints,
                                         int donationAmount, DonationType donationType) {
    return Command("city.allianceHandler.donateToResearch",
                   {{"type", researchId},
                    {"level", researchLevel},
                    {donationType == DonationType::Resources ? "resourceCount" : "goldCount", donationAmount},
                    {"allianceResearchPoints", std::to_string(allianceResearchPoints)}});
}

} // namespace RequestManager
