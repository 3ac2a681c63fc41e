#include "city/construction/UIDemolishBuildingButton.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "localization/ScriptLocalization.h"
#include "store/Spending.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static void AskToDemolish() {
    namespace Texts = ScriptLocalization;
    const auto job = Game::IsBuildingOnTile(GameManager::activeTileId);
    if (job && job->TimeLeft() > 0)
        UIWindowGeneralPopup::ShowGeneral([] {}, {}, Texts::Demolish(), Texts::DemolishDisabledToolTip());
    else if (GameManager::CheckIfEnoughGoldAvailable(1))
        UIWindowGeneralPopup::ShowGeneral(
            GameManager::InstantDemolish, [] {}, Texts::Demolish(), Texts::AreYouSureDemolishPopUp());
}

void UIDemolishBuildingButton::Awake() { _button->SetButtonActions(AskToDemolish); }

#include "moc_UIDemolishBuildingButton.cpp"
