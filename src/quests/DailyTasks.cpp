#include "quests/DailyTasks.h"
#include "core/utils/Text.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "quests/CollectQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "quests/QuestTexts.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"

void DailyTask::Read(Node json) {
    Fields{json}("id", Id)("progress", Progress)("requirement", Requirements)("rewards", Rewards);
    Fields{json}("points", Rewards.TaskPoints);
    IsCompleted = ConvertJson::ToUtf8(json["status"]) == "completed";
}

QString DailyTask::GetTitle() const {
    const auto &[type, what, level, howMany, times, owner] = Requirements;
    return TextOrNumber(CountText("DailyTasks" + Utils::UppercaseFirst(type) + Utils::UppercaseFirst(what), howMany),
                        Id);
}

QString DailyTask::GetSpriteName() const {
    static const OrderedMap<QString, QString> sprites{{"monster", "monsterAttack"},
                                                      {"troops", "train_icon"},
                                                      {"food", "food_l"},
                                                      {"lordXp", "lordXpItem"},
                                                      {"wood", "wood_l"},
                                                      {"blackMarket", "black_market_indicator"},
                                                      {"stone", "stone_l"},
                                                      {"dailyQuest", "daily_quests"},
                                                      {"iron", "iron_l"},
                                                      {"allianceQuest", "alliance_quests"},
                                                      {"silver", "silver_l"},
                                                      {"vipQuest", "vip_quests"},
                                                      {"heal", "heal_icon"},
                                                      {"allianceGift", "alliance_gift"},
                                                      {"help", "allianceHelp"},
                                                      {"silverChest", "crateSilver_tavern"},
                                                      {"upgrade", "construction_icon"},
                                                      {"goldChest", "crateGold_tavern"},
                                                      {"research", "research_icon"},
                                                      {"vipChest", "GenericShopLootChestRareItem"},
                                                      {"secretGift", "chest_closed"},
                                                      {"vipPoints", "vipPoints1"},
                                                      {"resources", "resource_pack_l"}};
    if (Requirements.What.endsWith("Booster")) return Requirements.What;
    return sprites.Get(Requirements.What, "daily_tasks");
}

void DailyTaskThreshold::Read(Node json) {
    IsCollected = ConvertJson::ToUtf8(json["status"]) == "collected";
    Fields{json}("rewards", Rewards);
}

bool DailyTaskThreshold::CanBeCollected() const {
    return !IsCollected && std::cmp_greater_equal(Game::Quests.m_dailyTasksPoints, Key);
}

namespace GameManager {

namespace {

void NotifyChange() {
    UpdateDailyTasks();
    UpdateAllAvailableQuests();
}

Routine<> ICollect(std::function<bool(const DailyTask &)> fits, int id) {
    co_await CollectQuests<DailyTask>(
        Game::Quests.dailyTasks, std::move(fits), [id] { return RequestManager::CollectDailyTask(id); }, NotifyChange);
}

Routine<> ICollectChest(DailyTaskThreshold chest, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::CollectThresholdChest(chest.Key);
    if (!response.IsOk()) co_return ShowFailure(response);
    const bool isLast = chest.Key == DailyTaskThreshold::DailyTasksThresholdValues.back(); // the day's work is done
    ItemRewards::ShowNotice(chest.Rewards, ScriptLocalization::DailyTasksRewards(), "quests_icon", isLast);
}

Routine<> ICollectBonus(std::function<void(bool)> answer, bool videoAd, bool facebookLike, bool autoClose) {
    const Waiting waiting(nullptr); // the window lets its buttons wait
    const Response response = co_await RequestManager::CollectDailyReward(videoAd, facebookLike, autoClose);
    if (!response.IsOk())
        ShowFailure(response, [] {
            ShowGeneralModal(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater());
        });
    answer(response.IsOk());
}

} // namespace

void CollectDailyTask(int id) {
    if (std::ranges::count(Game::Quests.dailyTasks, id, &DailyTask::Id))
        StartRoutine(ICollect([id](const DailyTask &task) { return task.Id == id; }, id));
}

void CollectAllDailyTasks() {
    constexpr int all = -1;
    StartRoutine(ICollect([](const DailyTask &task) { return task.IsCompleted; }, all));
}

void CollectThresholdChest(int threshold, Button *button) {
    const auto &chests = Game::Quests.dailyTaskThresholds;
    const auto chest = std::ranges::find(chests, threshold, &DailyTaskThreshold::Key);
    if (chest != chests.end()) StartRoutine(ICollectChest(*chest, button));
}

void CollectDailyBonus(std::function<void(bool)> answer, bool videoAd, bool facebookLike, bool autoClose) {
    StartRoutine(ICollectBonus(std::move(answer), videoAd, facebookLike, autoClose));
}

} // namespace GameManager
