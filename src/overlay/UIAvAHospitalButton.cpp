#include "overlay/UIAvAHospitalButton.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "research/PlayerTroops.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "ui/framework/OverlayActions.h"

void UIAvAHospitalButton::Awake() {
    _button->SetButtonActions([] { ResearchDoors::OpenHospital(true); });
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
