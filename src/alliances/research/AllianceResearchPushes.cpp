#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "bonuses/BonusEvents.h"
#include "net/PushHandlers.h"

namespace {

void OnStartUnlockAllianceResearch(Node data) {
    if (data["allianceResearchTimer"]) {
        Game::SetAllianceResearchData(data);
        GameManager::UpdateAllianceResearchCurrentResearch();
    }
    GameManager::OnRefreshAllianceResearch();
}

// Also refreshes the research, because the alliance may now be able to pay for it.
void OnRefreshAllianceStorage(Node data) {
    if (const Node resources = data["allianceResources"]) Game::SetAllianceStorageResources(resources);
    GameManager::OnRefreshAllianceResearch();
}

void OnRefreshAllianceResearch(Node data) {
    Game::SetAllianceResearchInfo(data);
    GameManager::OnRefreshAllianceResearch();
}

void OnRefreshAllianceExpertise(Node data) {
    Game::SetAllianceExpertiseInfo(data);
    GameManager::OnRefreshAllianceResearch();
}

void OnResetAllianceResearch(Node data) {
    Game::SetAllianceResearchData(data);
    GameManager::OnRefreshAllianceResearch();
}

void OnRefreshAllianceResearchDonations(Node data) {
    if (const Node chances = data["chances"]) Game::OwnAlliance.AllianceResearchDonated.DonateChances.Read(chances);
    GameManager::UpdateAllianceResearchDonations();
}

void OnRefreshAllianceBonuses(Node data) {
    const Node bonuses = data["allianceBonuses"];
    if (!bonuses || bonuses->is_null()) return;
    Game::SetAllianceBonuses(bonuses);
    GameManager::UpdateBonuses();
}

const PushHandlers pushes{{"onStartUnlockAllianceResearch", OnStartUnlockAllianceResearch},
                          {"onRefreshAllianceStorage", OnRefreshAllianceStorage},
                          {"onRefreshAllianceResearch", OnRefreshAllianceResearch},
                          {"onRefreshAllianceExpertise", OnRefreshAllianceExpertise},
                          {"onResetAllianceResearch", OnResetAllianceResearch},
                          {"onRefreshAllianceResearchDonations", OnRefreshAllianceResearchDonations},
                          {"onRefreshAllianceBonuses", OnRefreshAllianceBonuses},
                          {"onResetAllianceExpertises", OnRefreshAllianceExpertise}};

} // namespace
