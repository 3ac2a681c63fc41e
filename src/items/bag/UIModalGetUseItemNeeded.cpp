#include "items/bag/UIModalGetUseItemNeeded.h"
#include "items/ItemCommands.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/Taps.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Get Use Item Needed", "Client/Items/UIModalGetUseItemNeeded.qml");

void ItemDoors::UseOrGet(const ItemFilter &needed, const QString &statement,
                         std::function<void(const Item &, bool)> use, const Premise &premise) {
    const std::optional<Item> item = Game::m_Items.FindItem(needed);
    if (item && item->ItemKind == ItemKind::MyItem) return use(*item, false);
    OfferItem([=] { use(*item, true); }, statement, item, premise);
}

void ItemDoors::OfferItem(std::function<void()> buy, const QString &statement, const std::optional<Item> &item,
                          const Premise &premise) {
    if (!item)
        return UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(),
                                           ScriptLocalization::ItemNotForSale());
    ScreenManager::Instance()->OpenScreen<UIModalGetUseItemNeeded>(
        "Modal - Get Use Item Needed",
        [=](UIModalGetUseItemNeeded &modal) { modal.SetValues(buy, statement, *item, premise); });
}

// A pack from the store, to which it leads without gold, may contain the item: nobody has to buy another one.
void UIModalGetUseItemNeeded::OnEnable() {
    WhileActive(GameManager::OnRefreshPlayerItems.Subscribe([this] {
        if (Game::m_Items.GetItemsNoOwned(itemId_) > 0) Close();
    }));
}

void UIModalGetUseItemNeeded::SetValues(const std::function<void()> &buy, const QString &statementText,
                                        const Item &item, const Premise &premise) {
    premiseEnds_ = premise.Watch([this] { Close(); });
    itemId_ = item.IntegerId();
    _headerLabel->setText(item.GetTitle());
    _statementLabel->setText(statementText);
    _okButtonIcon->SetData(item, 0);
    _okCostLabel->setText(Utils::FormatNumber(item.GoldCost));
    const auto proceed = [buy = Taps::Continued(premise.Guard(buy)), window = QPointer(this)] {
        if (window) window->premiseEnds_.End();
        buy();
        if (window) window->Close();
    };
    _okButton->SetButtonActions([=] {
        GameManager::Pay(GameManager::Currency::Gold, item.GoldCost, proceed,
                         premise && GameManager::UntilFirstOrLast(item));
    });
}

#include "moc_UIModalGetUseItemNeeded.cpp"
