#include "events/tasks/TaskCommands.h"
#include "account/Links.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "alliances/window/AllianceContent.h"
#include "city/City.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventRequests.h"
#include "items/ItemDoors.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "quests/QuestDoors.h"
#include "quests/QuestGuide.h"
#include "quests/QuestTexts.h"
#include "research/ResearchDoors.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static TasksEventTask *FindTask(int eventId, int taskId) {
    GameEvent *event = Game::FindEvent(eventId);
    if (!event) return nullptr;
    const auto task = std::ranges::find(event->TasksEventTasks, taskId, &TasksEventTask::Id);
    return task == event->TasksEventTasks.end() ? nullptr : &*task;
}

static GameEventExternalTask *FindExternalTask(int eventId, int taskId) {
    GameEvent *event = Game::FindEvent(eventId);
    if (!event || !event->SoloDetails) return nullptr;
    auto &tasks = event->SoloDetails->CrossPromoExternalTasks;
    const auto task = std::ranges::find(tasks, taskId, &GameEventExternalTask::Id);
    return task == tasks.end() ? nullptr : &*task;
}

// ---- Progress

static void OnUpdatedEventTask(Node data) {
    GameEvent *event = Game::FindEvent(ConvertJson::ToInt32(data["eventId"]));
    if (!event || !event->Is(EventType::Tasks)) return;
    ForEach(data, [event](std::string_view key, Node state) {
        TasksEventTask *task =
            key == "eventId" ? nullptr : FindTask(event->Id, static_cast<int>(ConvertJson::KeyToNumber(key)));
        if (!task) return;
        Fields{state}("progress", task->Progress);
        if (task->CurrentStatus >= TasksEventTask::Status::Completed || task->Progress < task->Target()) return;
        task->CurrentStatus = TasksEventTask::Status::Completed;
        UINotification::Show(EventAppearance::TitleOf(*event), // tells it apart from the daily tasks
                             Texts::FiveDayTasksEventCompletedTask() + " "
                                 + EventTaskDescription(task->TaskQuestRequirements),
                             "quest_icon");
    });
    OrderTasksList(event->TasksEventTasks);
    GameManager::UpdateTasksEventTasks();
}
static const PushHandlers pushes{{"onUpdatedEventTask", OnUpdatedEventTask}};

// ---- Where a task is done

template<AllianceWindowType type> static void OpenAlliance() {
    if (Game::m_User->IsInAlliance())
        AllianceDoors::OpenAlliance(type);
    else
        GameManager::LaunchJoinAllianceOrAllianceWindow();
}

static void OpenAllianceResearch() {
    if (Game::m_User->IsInAlliance())
        AllianceDoors::OpenResearch();
    else
        GameManager::LaunchJoinAllianceOrAllianceWindow();
}

namespace GameManager {

void GuideEventTask(const QuestRequirements &task) {
    for (const char *type : {"train", "build", "research", "gather", "useStamina", "destroy"})
        if (task.Type == type) return GuideQuest(task);
    static const std::pair<const char *, void (*)()> ways[] = {
        {"lootCrate", ResearchDoors::OpenTavern},
        {"blackMarket", ItemDoors::OpenBlackMarket},
        {"dailyTask", QuestDoors::OpenDailyTasks},
        {"collect", OpenAlliance<AllianceWindowType::AllianceGifts>},
        {"help", OpenAlliance<AllianceWindowType::HelpRequests>},
        {"donateAllianceResearch", OpenAllianceResearch},
        {"joinAlliance", LaunchJoinAllianceOrAllianceWindow}};
    const QString &name = task.Type == "miscellaneous" ? task.What : task.Type;
    const auto way = std::ranges::find_if(ways, [&name](const auto &entry) { return name == entry.first; });
    if (way != std::end(ways)) return way->second();
    ScreenManager::Instance()->HideAll();
    OpenCityView();
}

// ---- Rewards

static Routine<Response> IClaimTasksEventTask(int eventId, int taskId) {
    const TasksEventTask *wanted = FindTask(eventId, taskId);
    const auto items = wanted ? wanted->Items : std::vector<ItemModel>(); // the event may be gone when the reply comes
    const Response response = co_await RequestManager::ClaimTasksEventTaskReward(eventId, taskId);
    if (!response.IsOk()) co_return response;
    ItemRewards::ShowNotice(items);
    if (TasksEventTask *task = FindTask(eventId, taskId)) {
        task->CurrentStatus = TasksEventTask::Status::Collected;
        OrderTasksList(Game::FindEvent(eventId)->TasksEventTasks);
    }
    OnEventPrizeWon(eventId);
    OnClaimedGameEventRewardsAction();
    co_return response;
}

void ClaimTasksEventTask(int eventId, int taskId, Button *button) {
    Ask(button, IClaimTasksEventTask(eventId, taskId));
}

static Routine<Response> IChangeExternalTask(Routine<Response> command, int eventId, int taskId, bool isClaim) {
    const GameEventExternalTask *wanted = FindExternalTask(eventId, taskId);
    const auto items = wanted ? wanted->Items : std::vector<ItemModel>();
    const Response response = co_await command;
    const QString link = ConvertJson::ToString(response.Message()["oneLink"]);
    if (!response.IsOk()) co_return response;
    if (!isClaim && link.isEmpty()) { // nothing to open
        ShowNotCompleted();
        co_return response;
    }
    if (GameEventExternalTask *task = FindExternalTask(eventId, taskId)) {
        using Status = GameEventExternalTask::TaskStatus;
        task->Status = isClaim ? Status::Collected : Status::Active;
    }
    if (isClaim) ItemRewards::ShowNotice(items);
    UpdateTasksEventTasks();
    if (!isClaim) Utils::OpenURL(link);
    co_return response;
}

void StartExternalTask(int eventId, int taskId, Button *button) {
    Ask(button, IChangeExternalTask(RequestManager::StartExternalQuestEvent(eventId, taskId), eventId, taskId, false));
}

void ClaimExternalTask(int eventId, int taskId, Button *button) {
    Ask(button, IChangeExternalTask(RequestManager::ClaimExternalQuestRewards(eventId, taskId), eventId, taskId, true));
}

} // namespace GameManager
