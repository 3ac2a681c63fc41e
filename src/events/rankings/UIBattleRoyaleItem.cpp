#include "events/rankings/UIBattleRoyaleItem.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"

void UIBattleRoyaleItem::SetInfo(const Item &item, bool showProgress, int lootProgress, bool isSuperWonder) {
    SetInfo(item.GetTitle(), item.GetIconSpriteName());
    const int weight = item.itemData->Weight, taken = std::min(lootProgress, weight);
    for (QQuickItem *part : {static_cast<QQuickItem *>(_lootCapacity), _lootCapacityTitle})
        part->setVisible(!isSuperWonder);
    _lootCapacity->setText(Utils::FormatNumber(weight));
    _progressBar->setVisible(showProgress && !isSuperWonder);
    _progressBar->setText(Utils::FormatNumber(taken));
    _progressBar->setFillAmount(weight > 0 ? static_cast<double>(taken) / weight : 0);
}

void UIBattleRoyaleItem::SetInfo(const QString &text, const QString &spriteName) {
    _title->setText(text);
    _icon->setSprite(spriteName);
}

#include "moc_UIBattleRoyaleItem.cpp"
