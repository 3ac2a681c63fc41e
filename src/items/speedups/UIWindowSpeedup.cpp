#include "items/speedups/UIWindowSpeedup.h"
#include "city/City.h"
#include "city/JobCommands.h"
#include "city/construction/Requirements.h"
#include "commanders/PlayerItems.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "items/ItemCommands.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchTimers.h"
#include "platform/Tween.h"
#include "research/ResearchJobs.h"
#include "state/GameTutorial.h"
#include "store/PlayerStore.h"
#include "store/VideoAds.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("SpeedUps", "Client/Items/UIWindowSpeedup.qml");

using Kind = UISpeedUpItem::Kind;

namespace {

template<class... Jobs> bool IsOneOf(const QueueTimer &timer) { return (dynamic_cast<const Jobs *>(&timer) || ...); }

bool IsConstruction(const QueueTimer &timer) { return IsOneOf<UpgradeBuildingTimer>(timer); }

// In gold; none if gold can't finish the job.
std::optional<int> PriceOfTheRest(const QueueTimer &timer) {
    if (!IsOneOf<UpgradeBuildingTimer, TrainTroopsTimer, ResearchTimer, HealTroopsTimer, UpgradeHeroEquipmentTimer>(
            timer))
        return {};
    return Game::m_InstantBuildCosts.ToFinish(timer.TimeLeft());
}

bool IsFreeNow(const QueueTimer &timer) {
    return IsConstruction(timer) && timer.TimeLeft() <= Game::Store.VipState.FreeSpeedUpSeconds();
}

// Until the job ends, or the rest of it becomes free.
Premise UntilFreeOrDone(const std::shared_ptr<QueueTimer> &timer) {
    return Premise(
        [timer, wasFree = IsFreeNow(*timer)] { return timer->TimeLeft() > 0 && IsFreeNow(*timer) == wasFree; },
        GameManager::UpdateSpeedupWindow, GameManager::OnRefreshCity);
}

bool IsVideoOffered(const QueueTimer &timer) {
    return !timer.GetVideoAdStringType().isEmpty() && VideoAdHandler::CanShowVideoAd();
}

} // namespace

void ItemDoors::OpenSpeedups(std::shared_ptr<QueueTimer> timer, bool isReinforcement) {
    if (!timer) return; // no such job is running
    ScreenManager::Instance()->OpenScreen<UIWindowSpeedup>(
        "SpeedUps", [=](UIWindowSpeedup &window) { window.Set(timer, isReinforcement); });
}

void ItemDoors::OfferSpeedup(const QString &title, const QString &question,
                             std::function<std::shared_ptr<QueueTimer>()> jobInTheWay) {
    if (!jobInTheWay()) return UINotification::ShowFailure(ScriptLocalization::Notice(), title); // about to begin
    const Premise isInTheWay([jobInTheWay] { return jobInTheWay() != nullptr; }, GameManager::UpdateSpeedupWindow,
                             GameManager::OnRefreshCity);
    UIWindowGeneralPopup::Confirm(
        title, question, [jobInTheWay] { OpenSpeedups(jobInTheWay()); }, isInTheWay, ScriptLocalization::SpeedUp(),
        ScriptLocalization::Wait());
}

void UIWindowSpeedup::Set(std::shared_ptr<QueueTimer> timer, bool isReinforcement) {
    timer_ = std::move(timer);
    isReinforcement_ = isReinforcement;
    if (IsActive()) ShowJob();
}

void UIWindowSpeedup::ShowJob() {
    _timerDisplay->DisplayTimer(*timer_);
    _lastUsedItem = 0;
    SetItems();
    toFree_.Cancel();
    _uiSpeedUpItemsHelper->positionViewAtBeginning();
}

void UIWindowSpeedup::OnEnable() {
    if (!timer_) return;
    ShowJob();
    WhileActive(GameManager::UpdateSpeedupWindow.Subscribe([this] {
        _timerDisplay->DisplayName(*timer_); // an army may have turned round
        SetupMultipleUse();
        SetItems();
        CheckTimeLeft();
    }));
    WhileActive(GameManager::OnRefreshPlayerItems.Subscribe([this] { SetItems(); }));
    WhileActive(GameManager::OnRefreshCity.Subscribe([this] { CheckTimeLeft(); })); // a construction may have ended
    WhileActive(
        GameTutorial::IsActive.Subscribe([this](bool leads) { _uiSpeedUpItemsHelper->setInteractive(!leads); }));
    WhileActive(GameManager::OnUseItem.Subscribe([this](const Item &item) { FlyAway(item); }));
    ticker_ = FrameLoop::Ticker(1, [this] { CheckTimeLeft(); });
}

void UIWindowSpeedup::CheckTimeLeft() {
    if (timer_->TimeLeft() < 1) return ScreenManager::Instance()->Hide(this);
    _timerDisplay->UpdateTimer(*timer_);
    if (multipleUseCount_ > 0) SetupMultipleUse(); // fewer are needed as time passes
    const bool hasVideo = std::ranges::count(_data, Kind::VideoAd, &Row::kind) > 0;
    if (IsFreeNow(*timer_) != isFree_ || IsVideoOffered(*timer_) != hasVideo) return SetItems();
    _uiSpeedUpItemsHelper->Refresh(); // prices and waiting times depend on the time left
}

void UIWindowSpeedup::SetItems() {
    const QueueTimer &timer = *timer_;
    const bool wasFree = std::exchange(isFree_, IsFreeNow(timer));
    const auto isLastUsed = [this](const Row &row) {
        return row.kind == Kind::SpeedUp && row.item.IntegerId() == _lastUsedItem;
    };
    const auto place = std::ranges::find_if(_data, isLastUsed) - _data.begin();
    _data.clear();
    if (IsConstruction(timer)) _data.push_back({Kind::FreeSpeedup, {}});
    if (PriceOfTheRest(timer) && !isFree_ && !GameTutorial::IsGameTutorialActive())
        _data.push_back({Kind::InstantComplete, {}});
    if (IsVideoOffered(timer)) _data.push_back({Kind::VideoAd, {}});
    for (Item &item : Game::m_Items.GetSpeedUpByTimerPressedItems(timer))
        _data.push_back({Kind::SpeedUp, std::move(item)});
    // Items that the player owns come first, so that nobody pays gold before seeing them.
    const auto rank = [](const Row &row) {
        return row.kind != Kind::SpeedUp ? 0 : row.item.ItemKind == ItemKind::MyItem ? 1 : 2;
    };
    std::ranges::stable_sort(_data, {}, rank);
    // The item that was used last keeps its place, even if it has run out, or if the price above it disappears because
    // the rest is free. Otherwise a player who keeps tapping would use the next item.
    if (const auto now = std::ranges::find_if(_data, isLastUsed); now != _data.end()) {
        const auto then = _data.begin() + std::min(place, std::ssize(_data) - 1);
        now < then ? std::rotate(now, now + 1, then + 1) : std::rotate(then, now, now + 1);
    }
    _uiSpeedUpItemsHelper->Fill<UISpeedUpItem>(
        _data.size(), [this](UISpeedUpItem &view, int i) { ShowRow(view, _data[static_cast<std::size_t>(i)]); });
    _nothing->setVisible(_data.empty());
    if (isFree_ && (!wasFree || toFree_.IsWaiting())) LeadToFreeButton();
}

// Waits until the player pauses, so that nothing moves below a finger that taps or scrolls.
void UIWindowSpeedup::LeadToFreeButton() {
    toFree_ = FrameLoop::After(2, [this] {
        if (Button::IsAnyHeld || _uiSpeedUpItemsHelper->isMoving()) return LeadToFreeButton();
        _uiSpeedUpItemsHelper->positionViewAtBeginning();
    });
}

// Offers as many more of the same item as the job still needs.
void UIWindowSpeedup::SetupMultipleUse() {
    const auto item = Game::m_Items.GetItem(_lastUsedItem);
    if (!item || !item->As<BaseItemSpeedUp>() || !item->Quantity()) return;
    const int free = IsConstruction(*timer_) ? Game::Store.VipState.FreeSpeedUpSeconds() : 0;
    multipleUseCount_ = (timer_->TimeLeft() - free) / static_cast<int>(item->Quantity());
}

void UIWindowSpeedup::ShowRow(UISpeedUpItem &view, const Row &row) {
    const QueueTimer &timer = *timer_;
    // What an item or the rest of the job is worth depends on the one that is being used.
    GameManager::SetJob({view._button, view._multipleUseButton}, &timer);
    switch (row.kind) {
    case Kind::FreeSpeedup:
        return view.SetFreeSpeedup(timer.TimeLeft() - Game::Store.VipState.FreeSpeedUpSeconds(),
                                   [this](int, Button *) { GameManager::UseFreeSpeedUp(timer_); });
    case Kind::InstantComplete:
        return view.SetInstantComplete(PriceOfTheRest(timer).value_or(0), [this](int, Button *tapped) {
            const auto price = [timer = timer_] { return PriceOfTheRest(*timer).value_or(0); };
            const auto complete = [timer = timer_, button = QPointer(tapped)](std::int64_t cost) {
                GameManager::StartInstantComplete(timer->GetStringType(), static_cast<int>(cost), button);
            };
            GameManager::PayGold(price, complete, UntilFreeOrDone(timer_));
        });
    case Kind::VideoAd:
        return view.SetVideoAd(timer.TimeLeft(), [this](int, Button *) { RewardedAdsHandler::ShowSpeedUpAd(timer_); });
    case Kind::SpeedUp:
        const bool isOffered = row.item.IntegerId() == _lastUsedItem;
        return view.SetItem(row.item, isOffered ? std::min(multipleUseCount_, row.item.Amount) : 0,
                            [this, item = row.item](int count, Button *tapped) { UseItem(item, count, tapped); });
    }
}

// The button takes the next tap only after the reply, since the value of the next item depends on it.
void UIWindowSpeedup::UseItem(const Item &item, int count, Button *tapped) {
    GameManager::ItemUse use{
        .amount = static_cast<uint>(count), .timer = timer_, .button = tapped, .premise = UntilFreeOrDone(timer_)};
    if (isReinforcement_) use.extraParams["isAllianceMarch"] = true;
    if (item.ItemKind == ItemKind::MyItem) {
        _lastUsedItem = item.IntegerId();
        multipleUseCount_ = 0; // until the job has become shorter
    }
    GameManager::UseOrBuyItem(item, use);
}

void UIWindowSpeedup::FlyAway(const Item &item) {
    SoundManager::PlaySpeedupSound();
    for (std::size_t i = 0; i < _data.size(); ++i) {
        if (_data[i].kind != Kind::SpeedUp || _data[i].item.IntegerId() != item.IntegerId()) continue;
        if (const QQuickItem *row = _uiSpeedUpItemsHelper->itemAtIndex(static_cast<int>(i)))
            StartRoutine(IFlyAway(item.GetIconSpriteName(), mapFromItem(row, {16, 16})));
    }
}

Routine<> UIWindowSpeedup::IFlyAway(QString icon, QPointF from) {
    const std::unique_ptr<Image> effect(new Image(this));
    effect->setSprite(icon);
    effect->setSize({56, 56});
    const QPointF to = mapFromItem(_timerDisplay, {4, 4}); // where the job's own icon is
    co_await Tween(1, QEasingCurve::InOutBack, [&](double t) { effect->setPosition(from + (to - from) * t); });
}

#include "moc_UIWindowSpeedup.cpp"
