#include "items/speedups/UISpeedUpItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "store/StoreDefinitions.h"
#include "store/VideoAds.h"

void UISpeedUpItem::SetItem(const Item &item, int multipleUseCount, Action use) {
    const bool isOwned = item.ItemKind == ItemKind::MyItem, isMarch = item.As<BaseItemMarchSpeedUp>();
    Show(item.GetIconSpriteName(), isMarch ? item.GetStoreTypeDisplay() : Utils::FormatTimeFriendly(item.Quantity()),
         isOwned ? ScriptLocalization::OwnItems() + ": " + Utils::FormatNumber(item.Amount) : item.GetDescription());
    _itemDisplay->SetTooltip(item.GetTitle(), item.GetTooltipDescription());
    for (Button *button : {_button, _multipleUseButton}) // others save the same time, but for all kinds of jobs
        button->setSpends(item.GetTitle());
    setObjectName(QString("Speed Up %1").arg(item.Quantity()));
    // In the tutorial there is only one button, which says that an owned item is free.
    const bool isBeginner = GameTutorial::IsGameTutorialActive();
    _multipleUseButton->setVisible(multipleUseCount > 1 && !isBeginner);
    _multipleUseButton->setText("× " + Utils::FormatNumber(multipleUseCount));
    _multipleUseButton->SetButtonActions([=, this] { use(multipleUseCount, _multipleUseButton); });
    if (isOwned)
        SetButton(isBeginner ? ScriptLocalization::Free() : ScriptLocalization::Use(), Button::Green, {}, use);
    else
        SetButton(Utils::FormatNumber(item.GoldCost), Button::Gold, "gold", use);
}

void UISpeedUpItem::SetFreeSpeedup(int secondsToWait, Action use) {
    Show("speedup_l", ScriptLocalization::FreeSpeedUp(),
         secondsToWait > 0
             ? ScriptLocalization::FreeSpeedUpAvailableSpeedUpWindow() + " " + Utils::FormatTime(secondsToWait)
             : ScriptLocalization::UseFREESpeedUpWindow());
    if (secondsToWait <= 0) setObjectName("Speed Up"); // named like the items below
    SetButton(ScriptLocalization::Free(), Button::Green, {}, std::move(use));
    _button->setEnabled(secondsToWait <= 0);
}

void UISpeedUpItem::SetInstantComplete(int goldCost, Action use) {
    Show("gold", ScriptLocalization::InstantSpeeduTitle(), ScriptLocalization::InstantSpeedupDescription());
    SetButton(Utils::FormatNumber(goldCost), Button::Gold, "gold", std::move(use));
    _button->setEnabled(Game::Wallet.m_GoldAmount >= static_cast<std::uint32_t>(goldCost));
}

void UISpeedUpItem::SetVideoAd(int timeLeft, Action watch) {
    const bool endsAll = timeLeft < Game::VideoAdsMinTimer;
    if (endsAll) {
        Show("video", ScriptLocalization::WatchAdFreeTitle(), ScriptLocalization::WatchAdFreeDescription());
    } else {
        const int saved = std::min(timeLeft, VideoAdHandler::SecondsSaved(timeLeft));
        Show("video", ScriptLocalization::WatchAdTitle(),
             ScriptLocalization::WatchAdDescription().replace("{TIME}", Utils::FormatTime(saved)));
    }
    SetButton(ScriptLocalization::WatchAdButton(), Button::Purple, {}, std::move(watch));
}

void UISpeedUpItem::Show(const QString &icon, const QString &title, const QString &description) {
    for (Button *button : {_button, _multipleUseButton}) button->setSpends(title);
    setObjectName({});
    _itemDisplay->setIcon(icon);
    _itemDisplay->SetTooltip(title, description);
    _title->setText(title);
    _description->setText(description);
    _multipleUseButton->setVisible(false);
}

void UISpeedUpItem::SetButton(const QString &text, Button::Kind kind, const QString &icon, Action action) {
    _button->setText(text);
    _button->setKind(kind);
    _button->setIcon(icon);
    _button->setEnabled(true);
    _button->SetButtonActions([this, action = std::move(action)] { action(1, _button); });
}

#include "moc_UISpeedUpItem.cpp"
