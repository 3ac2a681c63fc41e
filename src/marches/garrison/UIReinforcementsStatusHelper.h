// The total of allies' troops in the player's embassy or in a wonder, and of those on their way there. Used in the
// windows of both; drawn by ReinforcementsStatus.qml.
#pragma once
#include "marches/IncomingMarch.h"
#include "marches/Reinforcements.h"
#include "research/UIExpandableTroopsItem.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"

// The place whose reinforcements are shown.
struct Garrison {
    int WonderId = 0, WonderType = 0; // 0: the player's own embassy
    bool IsProtected = false;         // a wonder that can't be entered at the moment

    bool IsWonder() const { return WonderId != 0; }
    bool IsHolder() const;                              // the player owns or defends it
    const std::vector<Reinforcements> &Groups() const;  // that have arrived
    std::vector<IncomingMarch> IncomingMarches() const; // reinforcements only
};

// For troops on their way: fills in the arrival and the button to speed them up.
void SetMarch(ExpandableListItemData &row, const MarchingArmy &march);

// For troops that have arrived: returns what the button does that sends them home, which begins with a question. It is
// open only as long as they can be sent home.
std::function<void()> AskToSendHome(int playerId, const QString &name, std::function<bool()> isPossible,
                                    std::function<void()> send);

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
