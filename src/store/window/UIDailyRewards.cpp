#include "store/window/UIDailyRewards.h"
#include "core/ServerClock.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "net/RequestManager.h"
#include "platform/Tween.h"
#include "quests/DailyTasks.h"
#include "quests/PlayerQuests.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/VideoAds.h"
#include <QPointer>

namespace {

int TodaysItem() {
    for (const json::value &element : Node(Game::Quests.m_DailyReward).Elements())
        if (const Node reward(element);
            ConvertJson::ToInt32(reward["day"]) == Game::Quests.m_CurrentRewardIdToBeCollectedForDailyReward)
            return ConvertJson::ToInt32(reward["itemId"]);
    return 0;
}

// The widget may be gone when the video ends.
void Collect(QPointer<UIDailyRewards> view, bool isDoubled) {
    const auto wait = [view](bool waits) {
        if (!view) return;
        for (Button *button : {view->_collectButton, view->_watchAdButton}) button->setLoading(waits);
    };
    wait(true);
    const auto answer = [view, wait, isDoubled](bool isCollected) {
        wait(false);
        if (!isCollected) return;
        RequestManager::LogMetric(isDoubled ? "CollectDailyRewardFromVideoAd" : "CollectDailyReward",
                                  {{"itemId", TodaysItem()}});
        Game::Quests.m_IsDailyBonusAvailable = false;
        GameManager::UpdateStorePacks();
        const int times = isDoubled ? 2 : 1;
        if (Game::Store.IsStoreVisible && view && view->IsActive() && view->_itemDisplay->isVisible())
            view->StartRoutine(view->IHandOver(times));
        else if (TodaysItem()) // the servers may not name it
            ItemRewards::ShowNotice({{QString::number(TodaysItem()), std::uint64_t(times)}});
    };
    GameManager::CollectDailyBonus(answer, isDoubled, false, false);
}

} // namespace

std::vector<Unclaimed> StoreDoors::UnclaimedReward() {
    if (!Game::Quests.m_IsDailyBonusAvailable) return {};
    const auto item = Game::m_Items.GetItem(TodaysItem());
    return {{.id = "reward",
             .title = item ? item->GetTitle() : ScriptLocalization::Rewards(),
             .icon = item ? item->GetIconSpriteName() : "chest_closed",
             .end = Game::NextDay(),
             .open = [] { OpenTab(StoreTab::DailyDeals); }}};
}

void UIDailyRewards::Awake() {
    _collectButton->SetButtonActions([this] { Collect(this, false); });
    _watchAdButton->SetButtonActions(
        [this] { RewardedAdsHandler::ShowDailyRewardAd([view = QPointer(this)] { Collect(view, true); }); });
}

void UIDailyRewards::OnEnable() {
    _handedOver->setVisible(false);
    KeepFresh([this] { UpdateView(); }, GameManager::UpdateStorePacks);
}

void UIDailyRewards::UpdateView() {
    const PlayerQuests &quests = Game::Quests;
    const bool isAvailable = quests.m_IsDailyBonusAvailable;
    const int item = TodaysItem();
    _itemDisplay->setVisible(item != 0); // the servers may not name it
    if (item)
        for (UIDisplayAmountItem *tile : {_itemDisplay, _handedOver}) tile->SetData(ItemModel{QString::number(item)});
    _itemDisplay->setClaimed(!isAvailable);
    const int days = quests.m_CurrentDayInARow;
    const bool isFirst = quests.m_CurrentRewardIdToBeCollectedForDailyReward <= 1 || days <= 1;
    const QString word = Utils::PluralFor(days, ScriptLocalization::Day(), ScriptLocalization::Days());
    _description->setText(
        isFirst ? ScriptLocalization::DailyRewardsInfoText()
                : ScriptLocalization::DailyRewardsDaysInARow().replace("{DAYS}", Utils::WithUnit(days, word)));
    _collectButton->setVisible(isAvailable);
    _watchAdButton->setVisible(isAvailable);
}

// The collected reward moves to the middle, turns and disappears.
Routine<> UIDailyRewards::IHandOver(int times) {
    const qreal start = _itemDisplay->x(), middle = (width() - _handedOver->width()) / 2;
    for (; times > 0; --times) {
        _handedOver->setRotation(0);
        _handedOver->setOpacity(1);
        _handedOver->setVisible(true);
        _glory->Sparkle();
        co_await Tween(0.3, QEasingCurve::OutBack, [this, start, middle](double t) {
            _handedOver->setX(start + (middle - start) * t);
            _handedOver->setScale(1 + 0.2 * t);
        });
        co_await ::Seconds(0.5);
        co_await Tween(0.4, QEasingCurve::InQuad, [this](double t) {
            _handedOver->setRotation(360 * t);
            _handedOver->setScale(1.2 * (1 - t));
            _handedOver->setOpacity(1 - t);
        });
    }
    _handedOver->setVisible(false);
}

#include "moc_UIDailyRewards.cpp"
