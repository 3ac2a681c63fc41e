#include "items/bag/UIModalGetUseItemNeeded.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Get Use Item Needed", "Client/Items/UIModalGetUseItemNeeded.qml");

static void Offer(std::function<void()> buy, const QString &statement, const std::optional<Item> &item) {
    if (!item) return UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(), statement);
    ScreenManager::Instance()->OpenScreen<UIModalGetUseItemNeeded>(
        "Modal - Get Use Item Needed", [=](UIModalGetUseItemNeeded &modal) { modal.SetValues(buy, statement, *item); });
}

void ItemDoors::UseOrGet(const ItemFilter &needed, const QString &statement,
                         std::function<void(const Item &, bool)> use) {
    const std::optional<Item> item = Game::m_Items.FindItem(needed);
    if (item && item->ItemKind == ItemKind::MyItem) return use(*item, false);
    Offer([=] { use(*item, true); }, statement, item);
}

void ItemDoors::OfferItem(std::function<void()> buy, const QString &statement, const std::optional<Item> &item) {
    Offer(std::move(buy), statement, item);
}

// A pack from the store, to which it leads without gold, may contain the item: nobody has to buy another one.
void UIModalGetUseItemNeeded::OnEnable() {
    WhileActive(GameManager::OnRefreshPlayerItems.Subscribe([this] {
        if (Game::m_Items.GetItemsNoOwned(itemId_) > 0) Close();
    }));
}

void UIModalGetUseItemNeeded::SetValues(const std::function<void()> &buy, const QString &statementText,
                                        const Item &item) {
    itemId_ = item.IntegerId();
    _headerLabel->setText(item.GetTitle());
    _statementLabel->setText(statementText);
    _okButtonIcon->SetData(item, 0);
    _okCostLabel->setText(Utils::FormatNumber(item.GoldCost));
    _okButton->SetButtonActions([=, this] {
        GameManager::Pay(GameManager::Currency::Gold, item.GoldCost, [=, window = QPointer(this)] {
            buy();
            if (window) ScreenManager::Instance()->Hide(window);
        });
    });
}

#include "moc_UIModalGetUseItemNeeded.cpp"
