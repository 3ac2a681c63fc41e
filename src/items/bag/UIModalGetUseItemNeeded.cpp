#include "items/bag/UIModalGetUseItemNeeded.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIModal.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Get Use Item Needed", "Client/Items/UIModalGetUseItemNeeded.qml");

void UIModalGetUseItemNeeded::UseOrGet(const ItemFilter &needed, const QString &statement,
                                       std::function<void(const Item &, bool)> use) {
    const std::optional<Item> item = Game::m_Items.FindItem(needed);
    if (item && item->ItemKind == ItemKind::MyItem) return use(*item, false);
    ShowModalOnTop([=] { use(*item, true); }, statement, item);
}

void UIModalGetUseItemNeeded::ShowModalOnTop(Action okAction, const QString &contentText,
                                             const std::optional<Item> &item) {
    if (!item) return UINotification::Show(ScriptLocalization::ActionNotCompleted(), contentText, "error_icon");
    ScreenManager::Instance()->OpenScreen<UIModalGetUseItemNeeded>(
        "Modal - Get Use Item Needed",
        [=](UIModalGetUseItemNeeded &modal) { modal.SetValues(okAction, contentText, *item); }, false);
}

void UIModalGetUseItemNeeded::ShowModal(Action okAction, const QString &contentText, const std::optional<Item> &item) {
    ScreenManager::Instance()->HideAll();
    UIModal::HideAll();
    ShowModalOnTop(std::move(okAction), contentText, item);
}

void UIModalGetUseItemNeeded::SetValues(const Action &okAction, const QString &statementText, const Item &item) {
    _headerLabel->setText(item.GetTitle());
    _statementLabel->setText(statementText);
    _okButtonIcon->SetData(item, 0);
    _okCostLabel->setText(Utils::FormatNumber(item.GoldCost));
    _okButton->SetButtonActions([=, this] {
        GameManager::Pay(GameManager::Currency::Gold, item.GoldCost, [=, window = QPointer(this)] {
            okAction();
            if (window) ScreenManager::Instance()->Hide(window);
        });
    });
}

#include "moc_UIModalGetUseItemNeeded.cpp"
