#include "alliances/research/AllianceResearchCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "core/ServerClock.h"

namespace GameManager {

// The level to donate for or to start.
static int NextLevelOf(AllianceResearchType type) {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(static_cast<int>(type));
    return research ? std::min(research->Player.CurrentLevel + 1, research->Config.MaxLevel) : 1;
}

std::vector<int> DonationMultipliers(Node reply) {
    std::vector<int> chances;
    for (const json::value &chance : reply["criticalChances"].Elements())
        chances.push_back(ConvertJson::ToInt32(chance));
    return chances;
}

Routine<Response> DonateToAlliance(AllianceResearchType type, bool isExpertise, DonationKind kind) {
    const bool isGold = kind == DonationKind::Gold, isAll = kind == DonationKind::AllChances;
    const int id = static_cast<int>(type);
    Response response = isExpertise ? co_await RequestManager::DonateToExpertise(id, isGold, isAll)
                                    : co_await RequestManager::DonateToAlliance(id, NextLevelOf(type), isGold, isAll);
    if (response.IsOk()) {
        const Node message = response.Message();
        AllianceResearchDonated &donated = Game::OwnAlliance.AllianceResearchDonated;
        if (const Node chance = message["chance"]) {
            donated.DonateChances.ServerUpdatedAt = Game::ServerNow();
            donated.DonateChances.Read(chance);
        }
        Fields{message}("goldAmount", donated.GoldAmount);
        donated.UpdateDonatedPoints(DonationMultipliers(message));
    }
    UpdateAllianceResearchDonations();
    OnRefreshAllianceResearch();
    co_return response;
}

static Routine<Response> Refreshing(Routine<Response> request) {
    Response response = co_await std::move(request);
    OnRefreshAllianceResearch();
    co_return response;
}

Routine<Response> StartResearch(AllianceResearchType type) {
    return Refreshing(RequestManager::StartResearch(static_cast<int>(type), NextLevelOf(type)));
}

Routine<Response> RecommendAllianceResearch(AllianceResearchType type, bool isExpertise) {
    return Refreshing(RequestManager::RecommendAllianceResearch(static_cast<int>(type), isExpertise));
}

Routine<Response> ActivateExpertise(AllianceResearchType type, int resourceId) {
    return Refreshing(RequestManager::ActivateExpertise(static_cast<int>(type), resourceId));
}

} // namespace GameManager
