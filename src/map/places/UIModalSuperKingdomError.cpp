#include "map/places/UIModalSuperKingdomError.h"
#include "city/City.h"
#include "events/EventChangeEvents.h"
#include "events/KingdomEvents.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "marches/MilitaryManager.h"
#include "store/Spending.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Super Kingdom Teleport Error", "Client/Map/UIModalSuperKingdomError.qml");

void MapDoors::ShowSuperKingdomNeeds(GridPosition destination) {
    ScreenManager::Instance()->OpenScreen<UIModalSuperKingdomError>(
        "Super Kingdom Teleport Error",
        [destination](UIModalSuperKingdomError &modal) { modal.destination_ = destination; });
}

void UIModalSuperKingdomError::OnShow() {
    KeepFresh([this] { ShowNeeds(); }, GameManager::OnRefreshPlayerItems, // the store's packs may contain a teleport
              GameManager::UpdateEventPoints, GameManager::OnRefreshCity);
}

void UIModalSuperKingdomError::ShowNeeds() {
    const std::optional<Item> teleport = Game::m_Items.FindTeleport(BaseItemTeleport::Type::Super);
    const bool isOwned = teleport && teleport->ItemKind == ItemKind::MyItem;
    const bool isAllowed = SuperKingdomHelper::IsUserAllowed(), isOpen = SuperWonderGameEvent::IsActiveAndRunning();
    if (isOwned && isAllowed && isOpen) return Close(); // the player can go there now
    _levelStatus->SetName(Localization::WithLevel(BuildingsTypes::names(BuildingsTypes::CASTLE),
                                                  SuperKingdomHelper::RequiredCastleLevel));
    _levelStatus->Set(isAllowed);
    _eventStatus->Set(isOpen);
    _itemStatus->Set(isOwned);
    _item->setVisible(teleport.has_value());
    _button->setVisible(teleport && !isOwned && isAllowed && isOpen);
    if (!teleport) return;
    _item->SetData(*teleport, 0);
    _priceLabel->setText(Utils::FormatNumber(teleport->GoldCost));
    _button->SetButtonActions([item = *teleport, place = destination_] {
        if (!GameManager::CheckIfEnoughGoldAvailable(item.GoldCost)) return;
        const Premise isNeeded = Premise(SuperWonderGameEvent::IsActiveAndRunning, GameManager::UpdateEventPoints)
                                 && GameManager::UntilFirstOrLast(item);
        const auto buy = [=] {
            ScreenManager::Instance()->HideAll();
            MilitaryManager::ConfirmLimitTeleport(place, item, true, isNeeded);
        };
        UIWindowGeneralPopup::Confirm(Texts::BuyAndUse(), Texts::GoldSpendConfirmationPopupText(), buy, isNeeded);
    });
}

#include "moc_UIModalSuperKingdomError.cpp"
