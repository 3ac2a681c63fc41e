#include "marches/garrison/UIExpandableTroopsItem.h"
#include "items/UIDisplayAmountItem.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/Troop.h"
#include "state/Game.h"

void UIExpandableTroopsItem::Awake() {
    _toggleButton->SetButtonActions([this] { Expand(!isExpanded_); });
    _speedUpButton->SetButtonActions([this] {
        if (!data_.March || !data_.March->MarchTimer) return;
        UIWindowSpeedup::SetAsReinforcement();
        UIWindowSpeedup::Open(data_.March->MarchTimer);
    });
}

void UIExpandableTroopsItem::SetData(const ExpandableListItemData &data) {
    const bool isAnother = data.Title != data_.Title;
    data_ = data;
    // The strongest first.
    std::ranges::stable_sort(data_.Troops, {}, [](const TroopsData::TroopData &troop) {
        return std::pair(-static_cast<int>(troop.tier), troop.type);
    });
    _title->setText(data.Title);
    _troopsAmount->setText(Utils::FormatNumberKilo(data.TroopAmount) + " " + ScriptLocalization::Troops());
    const bool isMarching = data.March && data.March->TimeLeft() > 0;
    _timer->setVisible(isMarching);
    if (isMarching) _timer->CountTo(Game::ServerNow() + std::chrono::seconds(data.March->TimeLeft()));
    _ralliedIndicator->setVisible(data.IsInRally && !isMarching);
    _speedUpButton->setVisible(isMarching && data.March->MarchTimer);
    _sendHomeButton->setVisible(static_cast<bool>(data.SendHome));
    _sendHomeButton->setText(data.SendHomeText);
    _sendHomeButton->SetButtonActions(data.SendHome);
    Expand(isAnother ? data.OpenExpanded : isExpanded_);
}

void UIExpandableTroopsItem::Expand(bool isExpanded) {
    isExpanded_ = isExpanded;
    _troops->Fill<UIDisplayAmountItem>(isExpanded ? data_.Troops.size() : 0, [this](UIDisplayAmountItem &tile, int i) {
        const TroopsData::TroopData &entry = data_.Troops[static_cast<std::size_t>(i)];
        const Troop *troop = GameManager::FindTroop(entry.tier, entry.type);
        tile.SetItem(troop ? troop->Name() : QString(), entry.count, troop ? troop->Sprite() : QString());
    });
    emit expandedChanged();
}

#include "moc_UIExpandableTroopsItem.cpp"
