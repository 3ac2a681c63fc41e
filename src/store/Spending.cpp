#include "store/Spending.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"
#include "store/StoreDoors.h"
#include "store/StorePack.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace GameManager {

static std::int64_t underWay = 0; // gold

Routine<Response> ForGold(std::int64_t price, Routine<Response> command) {
    underWay += price;
    const Subscription end([price] { underWay -= price; }); // called at the end, even if the command fails
    co_return co_await command;
}

bool CheckIfEnoughGoldAvailable(std::int64_t amount) {
    if (Game::Wallet.m_GoldAmount >= amount + underWay) return true;
    if (Game::Wallet.m_GoldAmount >= amount) { // it may be gone already, or come back if the servers refuse
        UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::LastPurchaseStillRuns());
        return false;
    }
    UIWindowGeneralPopup::Confirm(ScriptLocalization::NotEnoughGold(),
                                  ScriptLocalization::NotEnoughGoldGoToStoreToPurchase(),
                                  [] { StoreDoors::OpenSection(StoreSection::GoldPacks); })
        ->okButton->setKind(Button::Gold); // also if a red button led here: nothing is lost in the store
    return false;
}

void AskToSpendGold(std::function<void()> spend, const Premise &premise) {
    UIWindowGeneralPopup::Confirm(ScriptLocalization::Notice(), ScriptLocalization::GoldSpendConfirmationPopupText(),
                                  std::move(spend), premise);
}

} // namespace GameManager
