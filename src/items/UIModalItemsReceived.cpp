#include "items/UIModalItemsReceived.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Item Received", "Client/Items/UIModalItemsReceived.qml");

static void Open(std::function<void(UIModalItemsReceived &)> fill) {
    ScreenManager::Instance()->OpenScreen<UIModalItemsReceived>("Modal - Item Received", std::move(fill));
}

void UIModalItemsReceived::ShowEquipment(std::vector<Item> pieces) {
    if (pieces.empty()) return;
    Open([pieces = std::move(pieces)](UIModalItemsReceived &modal) {
        modal.Show(ScriptLocalization::EquipmentItemReceived(), ScriptLocalization::EquipmentItemReceivedInfo(),
                   pieces);
    });
}

void UIModalItemsReceived::ShowSupplies(std::vector<Item> pieces) {
    if (pieces.empty()) return;
    Open([pieces = std::move(pieces)](UIModalItemsReceived &modal) {
        modal.Show(ScriptLocalization::SuppliesItemReceived(), ScriptLocalization::SuppliesItemReceivedInfo(), pieces);
    });
}

void UIModalItemsReceived::Show(const QString &title, const QString &description, const std::vector<Item> &pieces) {
    titleLabel->setText(title);
    descriptionLabel->setText(description);
    pieces_.insert(pieces_.end(), pieces.begin(), pieces.end());
    itemsGrid->Fill<UIDisplayAmountItem>(pieces_.size(), [all = pieces_](UIDisplayAmountItem &tile, int i) {
        const Item &piece = all[static_cast<std::size_t>(i)];
        tile.SetData(piece);
        tile.setText(piece.GetTitle());
    });
    itemsGrid->positionViewAtBeginning();
}

void UIModalItemsReceived::OnShow() {
    itemsGrid->forceLayout();
    _glory->Present(*itemsGrid);
}

#include "moc_UIModalItemsReceived.cpp"
