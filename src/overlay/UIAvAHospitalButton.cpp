#include "overlay/UIAvAHospitalButton.h"
#include "ava/AvAGameEvent.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/troops/UIWindowHospital.h"
#include "state/Game.h"
#include "ui/framework/OverlayActions.h"

// Opens in the window of the city's hospital, which must exist.
static void OpenFieldHospital() {
    const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::HOSPITAL);
    if (!tile) return GameManager::OpenBuilding(BuildingsTypes::HOSPITAL);
    CityDoors::OpenPanel<UIWindowHospital>(*tile, [](UIWindowHospital &hospital) { hospital.SetAvAHospital(); });
}

void UIAvAHospitalButton::Awake() {
    _button->SetButtonActions([] { OpenFieldHospital(); });
}

void UIAvAHospitalButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { CheckTroops(); }, UpdateInjuredTroops, UpdateHealTroopsTimer, UpdateEventPoints,
              GameLoadingHasFinished, Overlay::everySecond);
}

void UIAvAHospitalButton::CheckTroops() {
    const bool isHealing = Game::Jobs.AvAHealTimer && Game::Jobs.AvAHealTimer->TimeLeft() > 0;
    ShowButton(Game::GameLoaded && Game::AvAEvent && (isHealing || !Game::Army.UserAvAInjuredTroops.troops.empty()));
}

#include "moc_UIAvAHospitalButton.cpp"
