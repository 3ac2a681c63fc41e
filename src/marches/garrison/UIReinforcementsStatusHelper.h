// The allies' troops in the player's embassy or in a wonder, and those on their way there, all added up. A part of the
// windows of both; drawn by ReinforcementsStatus.qml.
#pragma once
#include "marches/IncomingMarch.h"
#include "research/UIExpandableTroopsItem.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"

// Whose troops the player looks at.
struct Garrison {
    int WonderId = 0, WonderType = 0; // 0: the player's own embassy
    bool IsProtected = false;         // a wonder that nobody can enter now

    bool IsWonder() const { return WonderId != 0; }
    bool IsHolder() const;                              // the player owns or defends it
    std::vector<IncomingMarch> IncomingMarches() const; // reinforcements only
};

// Troops that are still on their way: when they arrive, and how to hurry them.
void SetMarch(ExpandableListItemData &row, const MarchingArmy &march);

class UIReinforcementsStatusHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _rows)
    SCENE_REF(Label, _emptyScreenText)
    SCENE_REF(Button, _sendReinforcementsHomeButton)
    SCENE_REF(Button, _viewDetailsButton)
    SCENE_REF(Button, _reinforceButton)

  public:
    void LoadView(const Garrison &garrison);

  protected:
    void Awake() override;

  private:
    Garrison garrison_;
    std::vector<ExpandableListItemData> data_;
};
