// One row of the missions: a heading, or a quest or task with its rewards and the button that starts or collects it.
// Drawn by MissionRow.qml.
#pragma once
#include "quests/PlayerQuests.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIComponentMissionReward : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _text)

  public:
    void Set(const MissionReward &reward, bool hasName);
};

class UIComponentExpandableMission : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(Button, _toggleButton)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(RowRepeater, _rewards)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Button, _startButton) // shows the duration
    SCENE_REF(Label, _duration)
    SCENE_REF(Button, _skipButton)
    Q_PROPERTY(bool isHeader MEMBER isHeader_ NOTIFY changed)
    Q_PROPERTY(bool isFoldable MEMBER isFoldable_ NOTIFY changed) // shows the rewards only when expanded
    Q_PROPERTY(bool isExpanded MEMBER isExpanded_ NOTIFY changed)
    Q_PROPERTY(bool isReady MEMBER isReady_ NOTIFY changed) // to be collected
    Q_PROPERTY(bool isRunning MEMBER isRunning_ NOTIFY changed)

  public:
    static constexpr std::size_t maxHorizontalRewards = 6;

    void SetHeader(const QString &text);
    void SetRecommendedQuest(const CityQuest &quest, bool isExpanded, std::function<void()> toggle);
    void SetTownQuest(const CityQuest &quest, bool isExpanded, std::function<void()> toggle);
    void SetDailyTask(const DailyTask &task);
    void SetTimeBased(const TimeBasedQuest &quest, TimeBasedQuestType type);
    bool IsReady() const { return isReady_ && !isHeader_; }

  signals:
    void changed();

  private:
    void WaitFor(const QString &quest);
    void SetActionButton(const QString &text, Button::Kind kind, std::function<void()> action);
    void SetRewards(RewardLines rewards, bool haveNames);

    bool isHeader_ = false, isFoldable_ = false, isExpanded_ = false, isReady_ = false, isRunning_ = false;
};
