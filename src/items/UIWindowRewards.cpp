#include "items/UIWindowRewards.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "ui/framework/ScreenManager.h"
#include "ui/widgets/Rows.h"

static const ScreenAsset asset("Modal - Rewards", "Client/Items/UIWindowRewards.qml");

void ItemDoors::ShowRewards(const std::vector<ItemModel> &rewards, RewardSource source) {
    if (rewards.empty()) return;
    ScreenManager::Instance()->OpenScreen<UIWindowRewards>("Modal - Rewards", [=](UIWindowRewards &window) {
        window.SetupRewards(rewards, source == RewardSource::Tavern, source == RewardSource::Event);
    });
}

void ItemDoors::ShowGift(const ItemModel &gift, const QString &title, const QString &reason) {
    ScreenManager::Instance()->OpenScreen<UIWindowRewards>("Modal - Rewards", [=](UIWindowRewards &window) {
        if (window.SetupRewards({gift}, false, true)) window.Explain(title, reason);
    });
}

void UIWindowRewards::Awake() {
    // The next page is shown in the same window: one that closes and reopens would miss every second quick tap.
    _okButton->SetButtonActions([this] { _nextUpItems.empty() ? Close() : ShowPage(); });
}

bool UIWindowRewards::SetupRewards(const std::vector<ItemModel> &itemModels, bool isTavern, bool isEvent) {
    _isTavern |= isTavern;
    isChapter_ |= !isTavern && !isEvent;
    _nextUpItems.insert(_nextUpItems.end(), itemModels.begin(), itemModels.end());
    const bool isFirst = !std::exchange(isFilled_, true);
    isFirst ? ShowPage() : ShowWhatIsNext();
    return isFirst;
}

void UIWindowRewards::Explain(const QString &newTitle, const QString &newReason) {
    title = newTitle;
    reason = newReason;
    emit reasonChanged();
}

void UIWindowRewards::ShowPage() {
    Explain({}, {});
    const auto next = _nextUpItems.begin() + static_cast<std::ptrdiff_t>(std::min(PAGE, _nextUpItems.size()));
    const std::vector<ItemModel> page(_nextUpItems.begin(), next);
    _nextUpItems.erase(_nextUpItems.begin(), next);
    _rewards->Fill<UIDisplayAmountItem>(
        page.size(), [page](UIDisplayAmountItem &tile, int i) { tile.SetData(page[static_cast<std::size_t>(i)]); });
    ShowWhatIsNext();
    if (IsShown()) _rewards->FlyIn();
}

void UIWindowRewards::ShowWhatIsNext() {
    _okButton->setText(_nextUpItems.empty() ? ScriptLocalization::Ok()
                                            : ScriptLocalization::More() + QString(" (%1)").arg(_nextUpItems.size()));
}

void UIWindowRewards::OnEnable() {
    if (isTimer) StartRoutine(ICloseAfterAWhile());
}

Routine<> UIWindowRewards::ICloseAfterAWhile() {
    co_await Tween(3, QEasingCurve::Linear, [this](double t) { _rewardProgress->setFillAmount(t); });
    if (ScreenManager::Instance()->Current == this) Close();
}

void UIWindowRewards::OnHide() {
    if (std::ranges::count(screenManager->Breadcrumbs(), this)) return; // it reopens, for more
    _glory->End(); // the window behind is bright again before this one has closed
    isFilled_ = false;
    _nextUpItems.clear();
    if (std::exchange(isChapter_, false)) GameManager::OnHideChapterRewardPopup();
    if (std::exchange(_isTavern, false)) GameManager::OnHideTavernRewards();
}

#include "moc_UIWindowRewards.cpp"
