// The prizes of the battle, in three tracks: the alliance's, the player's own, and those for participation. Winners get
// more of each. Drawn by BattleRewardsTab.qml.
#pragma once
#include "ava/AvAGameEvent.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

// A prize in a track. Drawn by BattlePrizeRow.qml.
class UIComponentAvAPrize : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _pointsParent)
    SCENE_REF(Label, _points)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(RowRepeater, _participationPrizes)
    SCENE_REF(QQuickItem, _victory)
    SCENE_REF(Button, _victoryMark)
    SCENE_REF(RowRepeater, _victoryPrizes)

  public:
    void Set(const AvAGameEvent &battle, const GameEventPrize &prize, AvARewardType type);

  protected:
    void Awake() override;
};

// A track. Drawn by BattlePrizeTrack.qml.
class UIComponentAvAReward : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _title)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(RowRepeater, _group)

  public:
    void Set(int battleId, AvARewardType type);
};

class UIAvARewardsTabContent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentAvAReward, _alliance)
    SCENE_REF(UIComponentAvAReward, _player)
    SCENE_REF(UIComponentAvAReward, _participation)

  public:
    int battleId = 0; // of the event; the current battle if it is 0 or gone
    void Refresh();

  protected:
    void OnEnable() override;
};
