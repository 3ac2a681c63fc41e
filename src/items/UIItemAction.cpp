#include "items/UIItemAction.h"
#include "items/ItemCommands.h"
#include "localization/Format.h"
#include "ui/notices/WaitTogether.h"

void UIItemAction::Set(const ItemFilter &needed, const QString &hintWithItem, const QString &hintWithout) {
    needed_ = Game::m_Items.FindItem(needed);
    const bool isOwned = needed_ && needed_->ItemKind == ItemKind::MyItem;
    _item->setVisible(needed_.has_value());
    if (needed_) {
        _item->SetData(*needed_);
        // The last one may be gone before the reply comes. Then the other button would buy one more.
        WaitTogether("action with " + needed_->GetTitle(), {_useButton, _getAndUseButton});
    }
    _hint->setText(isOwned ? hintWithItem : hintWithout);
    _hint->setTone(isOwned ? Label::SoftInk : Label::Missing);
    _useButton->setVisible(isOwned);
    _getAndUseButton->setVisible(needed_ && !isOwned); // the store may not have one
    _getAndUseLabel->setText(needed_ ? Utils::FormatNumber(needed_->GoldCost) : QString());
}

void UIItemAction::SetActions(std::function<void()> use, std::function<void()> refuse) {
    for (Button *button : {_useButton, _getAndUseButton}) button->SetButtonActions(use, refuse);
}

void UIItemAction::SetDimmed(bool dimmed) {
    for (Button *button : {_useButton, _getAndUseButton}) button->setDimmed(dimmed);
}

void UIItemAction::Use(const QString &info) {
    if (!needed_) return;
    const bool isOwned = needed_->ItemKind == ItemKind::MyItem;
    GameManager::UseOrBuyItem(*needed_, {.info = info, .button = isOwned ? _useButton : _getAndUseButton});
}

#include "moc_UIItemAction.cpp"
