#include "quests/chapters/ChapterBook.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemRewards.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "quests/QuestTexts.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Button.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"

ChapterBookTask::TaskType ReadQuestCategory(Node name) {
    constexpr std::string_view categories[] = {"none", "completed", "train", "build", "research", "miscellaneous"};
    const auto found = std::ranges::find(categories, ConvertJson::ToString(name).toLower().toStdString());
    return found == std::end(categories) ? ChapterBookTask::TaskType::None
                                         : static_cast<ChapterBookTask::TaskType>(found - std::begin(categories));
}

void ChapterBookTask::Read(Node json) {
    ChapterBookTaskRequirements.Read(json);
    Fields{json}("id", ID)("counter", TaskCounterId);
    ChapterBookTaskRequirements.OwnerId = ID;

    ChapterBookTaskType = ReadQuestCategory(json["category"]);
    Fields{json["rewards"]}("items", ChapterBookTaskRewardItems)("resources", ChapterBookTaskRewardResources);
}

QString ChapterBookTask::GetShortDescription() const {
    return QuestShortDescription(QuestTextOf(ChapterBookTaskType, ChapterBookTaskRequirements),
                                 ChapterBookTaskRequirements);
}

void ChapterBookReward::Read(Node json) {
    Fields{json}("gold", Gold)("items", ChapterBookRewardItems);
    if (Gold != 0) ChapterBookRewardItems.insert(ChapterBookRewardItems.begin(), ItemModel::Gold(Gold));
}

bool ChapterBook::HasCollectableTasks() const {
    return std::ranges::any_of(ChapterBookTasks, &ChapterBookTask::TaskIsCompleted)
           || (!IsChapterCompletedAndClaimed && IsChapterCompleted());
}

QString ChapterBook::GetChapterBookNumber() const {
    return ScriptLocalization::ChapterBookChapterNumber().replace("{CHAPTER_NUMBER}", QString::number(ID));
}
QString ChapterBook::GetChapterBookTitle() const {
    return Localization::Text(QString("ChapterBookChapterName%1").arg(ID));
}

namespace Game {

OrderedMap<int, ChapterBook> ChapterBookDefinitions;

ChapterBook *CurrentChapter() { return ChapterBookDefinitions.Find(Quests.CurrentChapterBookIndex); }

bool IsChapterBookActive() {
    return CurrentChapter() && !std::prev(ChapterBookDefinitions.end())->second.IsChapterCompletedAndClaimed;
}

// By its place in the chapter, counted from 1.
static ChapterBookTask *FindTask(int chapterId, int place) {
    ChapterBook *chapter = ChapterBookDefinitions.Find(chapterId);
    return chapter && place >= 1 && place <= std::ssize(chapter->ChapterBookTasks)
               ? &chapter->ChapterBookTasks[static_cast<std::size_t>(place - 1)]
               : nullptr;
}

void UpdateChapterBookTasks(int chapterId, Node taskStates) {
    bool isOver = false; // a null ends the list
    ForEach(taskStates, [&](std::string_view position, Node state) {
        isOver |= state->is_null();
        ChapterBookTask *task = isOver ? nullptr : FindTask(chapterId, ConvertJson::KeyTo<int>(position));
        if (!task) return;
        if (const Node status = state["status"]) {
            task->TaskIsCompleted = ConvertJson::ToInt32(status) == 0;
            task->TaskIsClaimed = ConvertJson::ToInt32(status) == 1;
        }
        task->TaskCounterValue = Quests.ChapterBookTaskCounters.Get(task->TaskCounterId, task->TaskCounterValue);
        Fields{state}("counter", task->TaskCounterValue);
    });
}

void UpdateChapters() {
    // After the last chapter, the current index is past the book's end, so that the last chest counts as claimed.
    for (auto &[id, chapter] : ChapterBookDefinitions)
        if (id <= Quests.CurrentChapterBookIndex)
            chapter.IsChapterCompletedAndClaimed = id < Quests.CurrentChapterBookIndex && chapter.IsChapterCompleted();
}

void UpdateCurrentChapterAllTasksCounters() {
    ChapterBook *chapter = CurrentChapter();
    if (!chapter) return;
    for (ChapterBookTask &task : chapter->ChapterBookTasks)
        task.TaskCounterValue = Quests.ChapterBookTaskCounters.Get(task.TaskCounterId, task.TaskCounterValue);
}

} // namespace Game

namespace GameManager {

namespace {

RewardLines RewardsOf(const ChapterBookTask &task) {
    QuestRewards rewards;
    rewards.Resources = task.ChapterBookTaskRewardResources;
    for (const ItemModel &item : task.ChapterBookTaskRewardItems)
        rewards.Items[item.Id.toInt()] += static_cast<int>(item.Amount);
    return rewards.Lines();
}

Routine<> IClaimTask(int chapterId, int taskId, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::ChapterBookCollectTask(chapterId, taskId);
    if (!response.IsOk()) co_return ShowFailure(response);
    if (ChapterBookTask *task = Game::FindTask(chapterId, taskId)) {
        task->TaskIsCompleted = false;
        task->TaskIsClaimed = true;
        ShowRewardNotice(ScriptLocalization::Rewards(), RewardsOf(*task));
    }
    UpdateChapterBookData();
}

// After the last one, closes the book and the screens behind it.
void GoToNextChapter(int chapterId, const OpenScreens &own) {
    if (chapterId != Game::Quests.CurrentChapterBookIndex) return;
    if (Game::ChapterBookDefinitions.Contains(chapterId + 1)) {
        ++Game::Quests.CurrentChapterBookIndex;
    } else {
        own.Close();
        UITriumph::Show({ScriptLocalization::ChapterBookFinishedTitle(), ScriptLocalization::ChapterBookFinishedText(),
                         "war_scrolls"});
    }
    Game::UpdateCurrentChapterAllTasksCounters();
    UpdateChapterBookData();
}

Routine<> IClaimChest(int chapterId, QPointer<Button> button) {
    const OpenScreens own;
    std::optional<Waiting> waiting(button);
    const Response response = co_await RequestManager::ChapterBookCollectChapter(chapterId);
    waiting.reset();
    if (!response.IsOk()) co_return ShowFailure(response);
    ChapterBook *chapter = Game::ChapterBookDefinitions.Find(chapterId);
    if (!chapter) co_return;
    chapter->IsChapterCompletedAndClaimed = true;
    UpdateChapterBookData();
    const std::vector<ItemModel> rewards = chapter->ChapterBookRewards.ChapterBookRewardItems;
    if (rewards.empty() || !button || !IsInFront(*button)) {
        ItemRewards::ShowNotice(rewards);
        co_return GoToNextChapter(chapterId, own);
    }
    ItemDoors::ShowRewards(rewards, ItemDoors::RewardSource::Game);
    co_await UntilRaised(OnHideChapterRewardPopup);
    GoToNextChapter(chapterId, own);
}

} // namespace

void ChapterBookClaimTask(int chapterId, int taskId, Button *button) {
    StartRoutine(IClaimTask(chapterId, taskId, button));
}
void ChapterBookClaimChestReward(int chapterId, Button *button) { StartRoutine(IClaimChest(chapterId, button)); }

} // namespace GameManager
