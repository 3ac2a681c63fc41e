// "Rally Details": one rally, its commander, and its members with their troops.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "marches/MarchDoors.h"
#include "marches/rallies/UIRallyListItem.h"
#include "research/UIExpandableTroopsItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowRallyDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIRallyListItem, _rallyDetailsHeader)
    SCENE_REF(QQuickItem, _rallyCommander)
    SCENE_REF(CommanderPopupButton, _commanderPopupButton)
    SCENE_REF(Label, _rallyLeaderlayerName)
    SCENE_REF(Label, _rallyCommanderName)
    SCENE_REF(Label, _recommendedTroops)
    SCENE_REF(RowRepeater, _members)
    SCENE_REF(Label, _noMembers)

  protected:
    void OnShow() override;

  private:
    friend void MarchDoors::OpenRally(std::uint64_t id);
    void SetUI();
    void ShowCommander(const Rally &rally);
    std::uint64_t rally_ = 0;
    std::vector<ExpandableListItemData> members_;
};
