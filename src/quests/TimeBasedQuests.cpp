#include "quests/TimeBasedQuests.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "quests/CollectQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestRequests.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/VipPrompt.h"
#include "ui/controls/Button.h"

using Status = TimeBasedQuest::Status;

void TimeBasedQuest::Read(Node json) {
    Fields{json}("id", Id)("timeNeeded", TimeNeeded)("typeId", QuestRarity)("rewards", Rewards);
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    QuestStatus = status == "available"   ? Status::Available
                  : status == "started"   ? Status::Started
                  : status == "completed" ? Status::Completed
                                          : Status::None;
}

// Rarities that only newer versions know are shown as the rarest known one.
static TimeBasedQuest::Category ClampRarity(TimeBasedQuest::Category rarity) {
    return std::clamp(rarity, TimeBasedQuest::Category::None, TimeBasedQuest::Category::Legendary);
}

QString TimeBasedQuest::GetTitle() const {
    static constexpr const char *rarities[] = {"", "Basic", "Common", "Uncommon", "Rare", "Epic", "Legendary"};
    const auto rarity = static_cast<std::size_t>(ClampRarity(QuestRarity));
    return rarity ? Localization::Text(QString(rarities[rarity]) + "DailyQuest") : QString();
}

QString TimeBasedQuest::SpriteName() const {
    return QuestRarity == Category::None ? QString()
                                         : QString("bullet_%1").arg(static_cast<int>(ClampRarity(QuestRarity)));
}

bool CanDoQuests(TimeBasedQuestType type) {
    return type == TimeBasedQuestType::Alliance ? Game::m_User && Game::m_User->IsInAlliance()
                                                : type == TimeBasedQuestType::Daily || Game::Store.VipState.IsActive;
}

bool VipCompletesQuests(TimeBasedQuestType type) {
    const VipLevel *level = Game::VIPLevels.Find(Game::Store.VipState.Level);
    return level
           && (type == TimeBasedQuestType::Daily      ? level->AutoCompleteDailyQuests
               : type == TimeBasedQuestType::Alliance ? level->AutoCompleteAllianceQuests
                                                      : level->AutoCompleteVipQuests);
}

bool TimeBasedQuest::CanCollect(TimeBasedQuestType type) const {
    if (QuestStatus != Status::Available) return QuestStatus == Status::Completed;
    return Game::Store.VipState.IsActive && VipCompletesQuests(type);
}

QuestTimer::QuestTimer(Node json, TimeBasedQuestType t) : QueueTimer(json), type(t) {
    Description = type == TimeBasedQuestType::Daily      ? ScriptLocalization::DailyQuest()
                  : type == TimeBasedQuestType::Alliance ? ScriptLocalization::AllianceQuest()
                                                         : ScriptLocalization::VipQuest();
}

QString QuestTimer::GetStringType() const {
    return type == TimeBasedQuestType::Daily      ? "dailyQuest"
           : type == TimeBasedQuestType::Alliance ? "allianceQuest"
                                                  : "vipQuest";
}

QuestsOfType Game::QuestsOf(TimeBasedQuestType type) {
    if (type == TimeBasedQuestType::Daily)
        return {Quests.dailyQuests, Quests.m_DailyQuestTimer, Quests.dateForDailyQuestsRefresh};
    if (type == TimeBasedQuestType::Alliance)
        return {Quests.allianceQuests, Quests.m_AllianceQuestTimer, Quests.dateForAllianceQuestsRefresh};
    return {Quests.vipQuests, Quests.m_VipQuestTimer, Quests.dateForVipQuestsRefresh};
}

namespace GameManager {

namespace {

void NotifyChange() {
    OnUpdateTimeBasedMissions();
    UpdateAllAvailableQuests();
}

Routine<> IStart(int id, TimeBasedQuestType type, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::StartTimeBasedQuest(id, type);
    if (!response.IsOk()) co_return ShowFailure(response);
    auto &quests = Game::QuestsOf(type).quests;
    const auto quest = std::ranges::find(quests, id, &TimeBasedQuest::Id);
    if (quest != quests.end()) quest->QuestStatus = Status::Started;
    NotifyChange();
}

Routine<> ICollect(int id, TimeBasedQuestType type) {
    co_await CollectQuests<TimeBasedQuest>(
        Game::QuestsOf(type).quests, [id](const TimeBasedQuest &quest) { return quest.Id == id; },
        [id, type] { return RequestManager::CollectTimeBasedQuest(id, type); }, NotifyChange);
}

Routine<> ICollectAll(TimeBasedQuestType type) {
    co_await CollectQuests<TimeBasedQuest>(
        Game::QuestsOf(type).quests, [](const TimeBasedQuest &) { return true; },
        [type] { return RequestManager::CollectAllTimeBasedQuest(type); }, NotifyChange);
}

// Sends each request after the reply to the previous one.
Routine<> ICollectEach(TimeBasedQuestType type) {
    TimeBasedQuestList &list = Game::QuestsOf(type).quests;
    const std::vector<TimeBasedQuest> quests = list.Take([](const TimeBasedQuest &) { return true; });
    NotifyChange();
    const Waiting waiting(nullptr);
    std::vector<TimeBasedQuest> collected;
    for (const TimeBasedQuest &quest : quests) {
        const Response response = co_await RequestManager::CollectTimeBasedQuest(quest.Id, type);
        if (response.IsOk()) {
            collected.push_back(quest);
            continue;
        }
        if (response.IsRefused()) list.PutBack({quest});
        ShowFailure(response);
    }
    ShowRewardNotice(ScriptLocalization::Rewards(), SumOfRewards(collected));
    NotifyChange();
}

} // namespace

void SetQuestTimer(Node json, TimeBasedQuestType type) {
    InstallTimer(Game::QuestsOf(type).timer, std::make_shared<QuestTimer>(json, type));
}

void StartTimeBasedQuest(int id, TimeBasedQuestType type, Button *button) { StartRoutine(IStart(id, type, button)); }
void CollectTimeBasedQuest(int id, TimeBasedQuestType type) {
    if (std::ranges::count(Game::QuestsOf(type).quests, id, &TimeBasedQuest::Id)) StartRoutine(ICollect(id, type));
}

void CollectEachTimeBasedQuest(TimeBasedQuestType type) { StartRoutine(ICollectEach(type)); }

void CollectAllTimeBasedQuests(TimeBasedQuestType type) {
    DoForVip(&VipLevel::CompleteAllQuests, [type] { StartRoutine(ICollectAll(type)); });
}

} // namespace GameManager
