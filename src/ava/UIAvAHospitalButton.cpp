#include "ava/UIAvAHospitalButton.h"
#include "ava/AvAGameEvent.h"
#include "city/BuildingsTypes.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "research/PlayerResearch.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "ui/framework/OverlayActions.h"

void UIAvAHospitalButton::Awake() {
    connect(_button, &Button::clicked, this, [] { GameManager::OpenBuilding(BuildingsTypes::HOSPITAL); });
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
