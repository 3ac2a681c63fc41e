#include "commanders/NeedItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "store/Spending.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

void NeedItem(const char *serverCategory, const QString &question, std::function<void(const Item &item)> use) {
    std::optional<Item> onSale;
    for (const auto &[id, data] : Game::m_Items.allItemsDict) {
        if (!data || data->ServerCategory != QLatin1String(serverCategory)) continue;
        if (const int owned = Game::m_Items.GetItemsNoOwned(id)) return use({data, owned});
        const int *price = Game::m_Items.storeItemsDict.Find(id);
        if (price && !onSale) onSale = Item{data, 0, *price};
    }
    if (!onSale)
        return UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::PleaseTryAgainLater(),
                                    "error_icon");
    const QString price = Utils::FormatNumber(onSale->GoldCost) + " " + ScriptLocalization::Gold();
    UIWindowGeneralPopup::ShowGeneral(
        [item = *onSale, use = std::move(use)] {
            if (GameManager::CheckIfEnoughGoldAvailable(item.GoldCost)) use(item);
        },
        [] {}, onSale->GetTitle(), question + "\n" + price);
}
