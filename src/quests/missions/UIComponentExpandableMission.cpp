#include "quests/missions/UIComponentExpandableMission.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "quests/QuestGuide.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

void UIComponentMissionReward::Set(const MissionReward &reward, bool hasName) {
    _icon->setSprite(reward.Icon);
    _text->setText(hasName ? reward.Name + ": " + reward.Text() : reward.Text());
}

void UIComponentExpandableMission::SetHeader(const QString &text) {
    _header->Set(text);
    isHeader_ = true;
    for (Button *button : {_actionButton, _startButton, _skipButton}) button->setVisible(false);
    emit changed();
}

void UIComponentExpandableMission::SetTownQuest(const CityQuest &quest, bool isExpanded, std::function<void()> toggle) {
    const bool isDone = quest.QuestCategory == CityQuest::Category::Completed;
    isHeader_ = isRunning_ = false;
    isFoldable_ = true;
    isExpanded_ = isExpanded;
    isReady_ = isDone;
    WaitFor(QString("town quest %1").arg(quest.ID));
    _icon->setSprite({});
    _title->setText(quest.GetShortDescription());
    _description->setText(quest.GetLongDescription());
    _toggleButton->SetButtonActions(std::move(toggle));
    SetRewards(isExpanded ? quest.Rewards.Lines() : RewardLines(), true);
    if (isDone)
        SetActionButton(Texts::Collect(), Button::Green, [id = quest.ID] { GameManager::CollectCityQuest(id); });
    else
        SetActionButton(Texts::GuideMeQuests(), Button::Gold, [requirements = quest.Requirements] {
            RequestManager::LogMetric("tapRecommendedQuest",
                                      {{"questId", requirements.OwnerId}, {"from", "questsMenu"}});
            GameManager::GuideQuest(requirements);
        });
    _skipButton->setVisible(isExpanded && quest.Skippable && !isDone);
    _skipButton->SetButtonActions([this, id = quest.ID] { GameManager::DismissCityQuest(id, _skipButton); });
    emit changed();
}

void UIComponentExpandableMission::SetRecommendedQuest(const CityQuest &quest, bool isExpanded,
                                                       std::function<void()> toggle) {
    SetTownQuest(quest, isExpanded, [id = quest.ID, toggle = std::move(toggle)] {
        RequestManager::LogMetric("tapAdviserAvatar", {{"questId", id}});
        toggle();
    });
    _icon->setSprite(Game::m_User->GetAdvisorSprite());
}

void UIComponentExpandableMission::SetDailyTask(const DailyTask &task) {
    isHeader_ = isFoldable_ = isExpanded_ = isRunning_ = false;
    isReady_ = task.IsCompleted;
    WaitFor(QString("daily task %1").arg(task.Id));
    _icon->setSprite(task.GetSpriteName());
    _title->setText(QString("%1 (%2/%3)")
                        .arg(task.GetTitle(), Utils::FormatNumberKilo(task.Progress),
                             Utils::FormatNumberKilo(task.Requirements.HowMany)));
    SetRewards(task.Rewards.Lines(), false);
    SetActionButton(Texts::Collect(), task.IsCompleted ? Button::Green : Button::Plain,
                    [id = task.Id] { GameManager::CollectDailyTask(id); });
    _actionButton->setEnabled(task.IsCompleted);
    emit changed();
}

void UIComponentExpandableMission::SetTimeBased(const TimeBasedQuest &quest, TimeBasedQuestType type) {
    // The timer comes after the quest has started, and ends before the servers report that it is completed.
    constexpr auto started = TimeBasedQuest::Status::Started;
    const QuestsOfType known = Game::QuestsOf(type);
    const bool isBusy = GameManager::IsRunning(known.timer)
                        || std::ranges::count(known.quests, started, &TimeBasedQuest::QuestStatus) > 0;
    isHeader_ = isFoldable_ = isExpanded_ = false;
    isReady_ = quest.CanCollect(type);
    isRunning_ = quest.QuestStatus == started;
    // Only one quest of a type can run: while it starts, the others wait.
    WaitFor(QString("quest %1 of type %2").arg(isReady_ ? quest.Id : 0).arg(static_cast<int>(type)));
    _icon->setSprite(quest.SpriteName());
    _title->setText(quest.GetTitle());
    SetRewards(quest.Rewards.Lines(), false);
    if (isReady_)
        SetActionButton(Texts::Collect(), Button::Green,
                        [id = quest.Id, type] { GameManager::CollectTimeBasedQuest(id, type); });
    else
        SetActionButton(Texts::DailyQuestStartButton(), Button::Plain, {});
    _actionButton->setEnabled(isReady_);
    _actionButton->setVisible(isReady_ || isBusy);
    _startButton->setVisible(!isReady_ && !isBusy);
    _startButton->SetButtonActions(
        [this, id = quest.Id, type] { GameManager::StartTimeBasedQuest(id, type, _startButton); });
    _duration->setText(Utils::FormatTime(quest.TimeNeeded));
    emit changed();
}

// The row may show another quest when the reply comes.
void UIComponentExpandableMission::WaitFor(const QString &quest) {
    WaitTogether(quest, {_actionButton, _startButton, _skipButton});
}

void UIComponentExpandableMission::SetActionButton(const QString &text, Button::Kind kind,
                                                   std::function<void()> action) {
    _startButton->setVisible(false);
    _skipButton->setVisible(false);
    _actionButton->setVisible(true);
    _actionButton->setEnabled(true);
    _actionButton->setText(text);
    _actionButton->setKind(kind);
    _actionButton->SetButtonActions(std::move(action));
}

void UIComponentExpandableMission::SetRewards(RewardLines rewards, bool haveNames) {
    const std::size_t count = haveNames ? rewards.size() : std::min(rewards.size(), maxHorizontalRewards);
    _rewards->Fill<UIComponentMissionReward>(
        count, [rewards = std::move(rewards), haveNames](UIComponentMissionReward &cell, int i) {
            cell.Set(rewards[static_cast<std::size_t>(i)], haveNames);
        });
}

#include "moc_UIComponentExpandableMission.cpp"
