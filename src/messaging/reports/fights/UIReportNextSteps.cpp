#include "messaging/reports/fights/UIReportNextSteps.h"
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/ServerClock.h"
#include "research/PlayerTroops.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"

void UIReportNextSteps::Awake() {
    _healButton->SetButtonActions([this] { ResearchDoors::OpenHospital(isOnBattlefield_); });
    _freeButton->SetButtonActions([] { GameManager::OpenBuilding(BuildingsTypes::PRISON_CAMP); });
}

void UIReportNextSteps::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Offer(); }, UpdateInjuredTroops, UpdateImprisonedTroops, OnRefreshCity);
}

void UIReportNextSteps::Set(const ReportFight &report) {
    const FightLosses &losses = report.OwnLosses();
    const bool isRecent = Game::ServerNow() - report.UpdatedAt < std::chrono::days(7);
    hadWounded_ = isRecent && losses.Wounded > 0;
    hadPrisoners_ = isRecent && losses.Imprisoned > 0;
    isOnBattlefield_ = IsBattlefieldKingdom(Game::m_Kingdoms.GetRealKingdomId(report.PlaceOfFight()));
    Offer();
}

void UIReportNextSteps::Offer() {
    const PlayerArmy &army = Game::Army;
    const TroopsData &wounded = isOnBattlefield_ ? army.UserAvAInjuredTroops : army.m_UserInjuredTroops;
    _healButton->setVisible(hadWounded_ && wounded.totalTroopsCount > 0
                            && Game::HasBuildingBuilt(BuildingsTypes::HOSPITAL));
    _freeButton->setVisible(hadPrisoners_ && army.UserImprisonedTroops.totalTroopsCount > 0
                            && Game::HasBuildingBuilt(BuildingsTypes::PRISON_CAMP));
}

#include "moc_UIReportNextSteps.cpp"
