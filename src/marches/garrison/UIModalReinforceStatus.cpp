#include "marches/garrison/UIModalReinforceStatus.h"
#include "city/Embassy.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRequests.h"
#include "marches/MilitaryManager.h"
#include "marches/Reinforcements.h"
#include "state/Kingdoms.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Reinforce Status", "Client/Marches/UIModalReinforceStatus.qml");

void MarchDoors::Reinforce(GridPosition city, const QString &ally) {
    ScreenManager::Instance()->OpenScreen<UIModalReinforceStatus>(
        "Modal - Reinforce Status", [city, ally](UIModalReinforceStatus &modal) { modal.Set(city, ally); });
}

void UIModalReinforceStatus::Set(GridPosition city, const QString &ally) {
    _coordinates = city;
    _ally->setText(ally);
}

void UIModalReinforceStatus::Awake() {
    _cancel->SetButtonActions([this] { Close(); });
    _reinforce->SetButtonActions([this] {
        Close();
        MilitaryManager::ShowReinforceWindow(_coordinates, _targetCapacity);
    });
}

void UIModalReinforceStatus::OnShow() {
    _reinforce->setDimmed(true);
    _reinforce->setEnabled(false);
    const bool isReinforced = Game::IsReinforcing(_coordinates);
    _errorMessage->setText(isReinforced ? Texts::ReinforceModalReinforcementsTargetWarning() : QString());
    _note->SetEmpty(!isReinforced);
    if (isReinforced) return;
    _note->Ask(
        [city = _coordinates] {
            return RequestManager::CheckTargetEmbassy(static_cast<uint>(city.x), static_cast<uint>(city.y));
        },
        [this, asked = _coordinates](Node embassy) {
            if (asked == _coordinates) ShowEmbassy(embassy); // unless the window is about another ally by now
            return true;
        });
}

// Doesn't read into Game::EmbassyDetails, which is the player's own embassy.
void UIModalReinforceStatus::ShowEmbassy(Node embassy) {
    const int level = ConvertJson::ToInt32(embassy["level"]);
    std::uint32_t capacity = EmbassyBuildingDetails().AtLevel(level).TroopCapacity, received = 0;
    Fields{embassy}("troopCapacity", capacity); // only if it differs from that of the level, which wonders may lack
    if (level == 0 && capacity == 0) return _errorMessage->setText(Texts::EmbassyNoBuildingMessage());
    Fields{embassy["totalReinforcements"]}("received", received);
    _targetCapacity = capacity > received ? capacity - received : 0;
    _slider->setFillAmount(capacity > 0 ? static_cast<double>(received) / capacity : 0);
    _slider->setText(Utils::FormatOutOf(received, capacity));
    _reinforce->setDimmed(_targetCapacity == 0);
    _reinforce->setEnabled(_targetCapacity > 0);
}

#include "moc_UIModalReinforceStatus.cpp"
