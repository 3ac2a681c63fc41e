// What the next level of a building or research brings: its improved values and its one-time rewards.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/construction/Requirements.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIUpgradeStatsHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _currentLevelLabel)
    SCENE_REF(Label, _nextLevelLabel)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(RowRepeater, _stats)

  public:
    void SetStats(Requirements::RequirementType kind, int type, int level, int tile);

    static std::vector<UpgradeStatRowData> Collect(Requirements::RequirementType kind, int type, int level);

  private:
    std::vector<UpgradeStatRowData> _data;
};

class UIUpgradeRewardsHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _rewards)

  public:
    void SetRewards(Requirements::RequirementType kind, int type, int level);
};
