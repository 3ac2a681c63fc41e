#include "city/construction/UIDemolishBuildingButton.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "city/construction/Requirements.h"
#include "localization/ScriptLocalization.h"
#include "store/Spending.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static void AskToDemolish(int tile) {
    namespace Texts = ScriptLocalization;
    const auto isFree = [tile] {
        const auto job = Game::IsBuildingOnTile(tile);
        return !job || job->TimeLeft() <= 0;
    };
    if (!isFree())
        UIWindowGeneralPopup::ShowGeneral([] {}, {}, Texts::Demolish(), Texts::DemolishDisabledToolTip());
    else if (GameManager::CheckIfEnoughGoldAvailable(1))
        UIWindowGeneralPopup::Confirm(
            Texts::Demolish(), Texts::AreYouSureDemolishPopUp(), [tile] { GameManager::InstantDemolish(tile); },
            Premise([=] { return GameManager::BuildingOn(tile) && isFree(); }, GameManager::OnRefreshCity));
}

void UIDemolishBuildingButton::Awake() {
    const auto ask = [this] { AskToDemolish(tile_); };
    _button->SetButtonActions(ask, ask); // it is gray during an upgrade, and then explains why
}

void UIDemolishBuildingButton::Set(int tile) {
    tile_ = tile;
    const Building *building = GameManager::BuildingOn(tile);
    WaitTogether(QString("building on %1").arg(tile), {_button}); // as the buttons that upgrade it
    setVisible(building && Game::m_Requirements.BuildRequirementsData.CanDemolish(building->Type));
}

#include "moc_UIDemolishBuildingButton.cpp"
