#include "store/Spending.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "store/StoreDoors.h"
#include "store/StorePack.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace GameManager {

bool CheckIfEnoughGoldAvailable(std::int64_t amount) {
    if (Game::m_GoldAmount >= amount) return true;
    UIWindowGeneralPopup::ShowGeneral([] { StoreDoors::OpenSection(StoreSection::GoldPacks); }, [] {},
                                      ScriptLocalization::NotEnoughGold(),
                                      ScriptLocalization::NotEnoughGoldGoToStoreToPurchase());
    return false;
}

void AskToSpendGold(std::function<void()> spend) {
    UIWindowGeneralPopup::ShowGeneral(
        std::move(spend), [] {}, ScriptLocalization::Notice(), ScriptLocalization::GoldSpendConfirmationPopupText());
}

} // namespace GameManager
