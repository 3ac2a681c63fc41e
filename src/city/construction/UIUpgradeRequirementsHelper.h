// The requirements of a building's or research's next level. A tap on an unmet one leads to what is missing. The rows
// follow the player's resources; onStatusChanged is raised when a requirement becomes met or unmet.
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
    void PointOutMissing(); // they blink

    Event<> onStatusChanged;
    Event<int> onResearchChosen; // a required research was tapped

  private:
    using Row = UIComponentDynamicValuesRow;
    using RowType = Row::RequirementRowType;
    // getIt is called by a tap on the row while the requirement is not met.
    void Add(RowType type, bool isMet, const QString &icon, const QString &text, std::function<void()> getIt,
             std::optional<ResourceRowData> live = {});
    void AddUnknown();
    Routine<> IBlink();

    std::vector<std::pair<RowType, std::shared_ptr<UpgradeRequirementRowData>>> _data;
    routine::Owner blinking_;
};
