#include "store/window/UIDailyRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/DailyTasks.h"
#include "quests/PlayerQuests.h"
#include "store/StoreNews.h"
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

// The widget may be gone by the time that a video is over.
void Collect(QPointer<Button> button, bool isDoubled) {
    if (button) button->setLoading(true);
    const auto answer = [button, isDoubled](bool isCollected) {
        if (button) button->setLoading(false);
        if (!isCollected) return;
        RequestManager::LogMetric(isDoubled ? "CollectDailyRewardFromVideoAd" : "CollectDailyReward",
                                  {{"itemId", TodaysItem()}});
        Game::Quests.m_IsDailyBonusAvailable = false;
        GameManager::UpdateStorePacks();
    };
    GameManager::CollectDailyBonus(answer, isDoubled, false, false);
}

} // namespace

void UIDailyRewards::Awake() {
    _collectButton->SetButtonActions([this] { Collect(_collectButton, false); });
    _watchAdButton->SetButtonActions([this] {
        RewardedAdsHandler::ShowDailyRewardAd([button = QPointer<Button>(_watchAdButton)] { Collect(button, true); });
    });
}

void UIDailyRewards::OnEnable() {
    KeepFresh([this] { UpdateView(); }, GameManager::UpdateStorePacks);
}

void UIDailyRewards::UpdateView() {
    const PlayerQuests &quests = Game::Quests;
    const bool isAvailable = quests.m_IsDailyBonusAvailable;
    if (const auto item = Game::m_Items.GetItem(TodaysItem())) _itemDisplay->SetData(*item, 0);
    _itemDisplay->setClaimed(!isAvailable);
    const bool isFirst = quests.m_CurrentRewardIdToBeCollectedForDailyReward <= 1;
    _description->setText(
        isFirst ? ScriptLocalization::DailyRewardsInfoText()
                : ScriptLocalization::DailyRewardsDaysInARow().replace(
                    "{DAYS}", QString::number(quests.m_CurrentDayInARow) + " " + ScriptLocalization::Days()));
    _collectButton->setVisible(isAvailable);
    _watchAdButton->setVisible(isAvailable);
}

#include "moc_UIDailyRewards.cpp"
