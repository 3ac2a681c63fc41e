#include "items/ItemCommands.h"
#include "city/CityRequests.h"
#include "core/ChangeEvents.h"
#include "core/utils/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace GameManager {

namespace {

Routine<> IUseItem(Item item, ItemUse use, bool isBuyAndUse) {
    co_await EndOfFrame();
    if (item.itemData->ItemCategory == ItemCategory::Speedup) OnUseItem(item);
    const Response response =
        co_await RequestManager::UseItem(item, use.amount, use.timer.get(), isBuyAndUse, use.info, use.extraParams);
    if (!response.IsOk()) co_return;
    UINotification::Show(ScriptLocalization::ConfirmationGetItemTitle(),
                         ScriptLocalization::ItemsMultipleUseMessageConfirmation()
                             .replace("{ITEM_AMOUNT}", Utils::FormatNumber(use.amount))
                             .replace("{ITEM_NAME}", item.GetTitle()),
                         item.GetIconSpriteName());
}

Routine<> IStartInstantComplete(QString timerType, int goldCost) {
    const Response response = co_await RequestManager::UseInstantSpeedup(timerType, goldCost);
    if (response.IsOk())
        ScreenManager::Instance()->HideAll();
    else
        UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::ActionNotCompleted(), "error_icon");
}

// More than ten minutes and a good part of the item would be lost.
bool IsTooLong(const Item &item, const QueueTimer &timer) {
    const std::int64_t left = timer.TimeLeft(), excess = item.Quantity() - left;
    return excess >= 660 && static_cast<double>(left) * 1.2 < item.Quantity();
}

} // namespace

void UseItem(const Item &item, const ItemUse &use) {
    if (item.As<BaseItemSpeedUp>() && use.timer && IsTooLong(item, *use.timer)) {
        const std::int64_t lost = item.Quantity() - use.timer->TimeLeft();
        UIWindowGeneralPopup::ShowGeneral([=] { StartRoutine(IUseItem(item, use, false)); }, [] {},
                                          ScriptLocalization::WarningSpeedUpTitle(),
                                          ScriptLocalization::WarningSpeedUpDescriptionQuantity().replace(
                                              "{AMOUNT}", Utils::FormatTime(lost / 60 * 60)));
        return;
    }
    StartRoutine(IUseItem(item, use, false));
}

void BuyAndUseItem(const Item &item, const ItemUse &use) { StartRoutine(IUseItem(item, use, true)); }

void StartInstantComplete(const QString &timerType, int goldCost) {
    StartRoutine(IStartInstantComplete(timerType, goldCost));
}

} // namespace GameManager
