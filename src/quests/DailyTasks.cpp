#include "quests/DailyTasks.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "quests/CollectQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "quests/QuestTexts.h"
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

std::vector<Unclaimed> QuestDoors::UnclaimedTasks() {
    if (Game::Quests.CollectableDailyTasks() == 0) return {};
    return {{.id = "tasks",
             .title = ScriptLocalization::DailyTasks(),
             .icon = "daily_tasks",
             .end = Game::NextDay(),
             .open = OpenDailyTasks}};
}

namespace GameManager {

namespace {

void NotifyChange() {
    UpdateDailyTasks();
    UpdateAllAvailableQuests();
}

constexpr int all = -1; // instead of a task's id or a chest's points

// Returns false if it failed.
Routine<bool> ICollect(int id) {
    const auto fits = [id](const DailyTask &task) { return id == all ? task.IsCompleted : task.Id == id; };
    if (std::ranges::none_of(Game::Quests.dailyTasks, fits)) co_return true;
    co_return co_await CollectQuests<DailyTask>(
        Game::Quests.dailyTasks, fits, [id] { return RequestManager::CollectDailyTask(id); }, NotifyChange);
}

// A single notice shows what was in all of them.
Routine<> IOpenChests(int threshold) {
    std::vector<DailyTaskThreshold> chests;
    std::ranges::copy_if(Game::Quests.dailyTaskThresholds, std::back_inserter(chests), [=](const auto &chest) {
        return chest.CanBeCollected() && (threshold == all || threshold == chest.Key);
    });
    for (const DailyTaskThreshold &chest : chests) SetChestCollected(chest.Key, true);
    const Waiting waiting(nullptr);
    std::vector<ItemModel> contents;
    bool isLast = false; // the day's work is done
    for (const DailyTaskThreshold &chest : chests) {
        const Response response = co_await RequestManager::CollectThresholdChest(chest.Key);
        if (response.IsRefused()) SetChestCollected(chest.Key, false);
        if (!response.IsOk()) {
            ShowFailure(response);
            continue;
        }
        for (const ItemModel &item : chest.Rewards) ItemRewards::Add(contents, item.Id, item.Amount);
        isLast = chest.Key == DailyTaskThreshold::DailyTasksThresholdValues.back();
    }
    ItemRewards::ShowNotice(contents, ScriptLocalization::DailyTasksRewards(), "quests_icon", isLast);
}

Routine<> ICollectAll() {
    if (co_await ICollect(all)) co_await IOpenChests(all);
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

void CollectDailyTask(int id) { StartRoutine(ICollect(id)); }
void CollectThresholdChest(int threshold) { StartRoutine(IOpenChests(threshold)); }
void CollectAllDailyTasks() { StartRoutine(ICollectAll()); }

void SetChestCollected(int threshold, bool isCollected) {
    auto &chests = Game::Quests.dailyTaskThresholds;
    const auto chest = std::ranges::find(chests, threshold, &DailyTaskThreshold::Key);
    if (chest == chests.end()) return;
    chest->IsCollected = isCollected;
    UpdateDailyTaskThresholds();
    UpdateAllAvailableQuests();
}

void CollectDailyBonus(std::function<void(bool)> answer, bool videoAd, bool facebookLike, bool autoClose) {
    StartRoutine(ICollectBonus(std::move(answer), videoAd, facebookLike, autoClose));
}

} // namespace GameManager
