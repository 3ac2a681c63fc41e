// What the next level of a building or research asks for, with the way to get what is missing. The rows follow the
// player's resources; onStatusChanged tells that a requirement is met from now on, or no longer.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/construction/Requirements.h"
#include "ui/controls/ScrollList.h"

class UIUpgradeRequirementsHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _requirements)

  public:
    void SetRequirements(Requirements::RequirementType kind, int type, int level);
    bool AreRequirementsMet() const;

    Event<> onStatusChanged;
    Event<int> onResearchChosen; // one that is needed first

  private:
    using Row = UIComponentDynamicValuesRow;
    using RowType = Row::RequirementRowType;
    // getIt is what a tap on the row does while it is not met.
    void Add(RowType type, bool isMet, const QString &icon, const QString &text, std::function<void()> getIt,
             std::optional<ResourceRowData> live = {});
    void AddUnknown();

    std::vector<std::pair<RowType, std::shared_ptr<UpgradeRequirementRowData>>> _data;
};
