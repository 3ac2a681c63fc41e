// "Event - Rankings": who leads a timed event, and the way to its top prizes. One that is played in stages has rankings
// of the whole and of each stage.
//
//     EventDoors::OpenRankings(event);
#pragma once
#include "alliances/UIComponentUserDisplay.h"
#include "alliances/membership/Alliance.h"
#include "events/GameEvent.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/TabsControl.h"

class UIModalEventRankings : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(TabsControl, _stageTabs)
    SCENE_REF(ScrollList, _list)
    SCENE_REF(QQuickItem, _pinned)
    SCENE_REF(UIComponentUserDisplay, _pinnedRow)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _rewardsButton)
    SCENE_REF(QQuickItem, _redDot)

  public:
    void SetActiveEvent(const GameEvent &event);

  protected:
    void Awake() override;
    void OnShow() override;

  private:
    GameEvent *SelectedEvent() const; // the whole or a stage; none that is not listed any more
    void Load();
    void DisplayRankings();
    void DisplayAvARankings();
    void AddPlayers(const std::vector<AllianceMember> &players, std::int64_t (*points)(const AllianceMember &));
    void SetOwnPosition();
    void AddAlliances(const QString &title, const std::vector<Alliance> &alliances);
    void ShowRows();
    void PinOwnRow();
    void RefreshRedDot();

    std::vector<int> _events{0}; // the ids of the whole and of its stages
    std::vector<UserDisplayData> _rows;
    std::optional<UserDisplayData> _ownPosition; // the player's; none where no players are ranked
    int _ownRow = -1;                            // where that stands among the rows
    uint _userPosition = 0, _alliancePosition = 0;
};
