// "Event - Rankings": the rankings of a timed event, and a button to its top prizes. Events played in stages also have
// rankings for each stage.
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
    GameEvent *SelectedEvent() const; // the event or one of its stages; null once it is gone
    void NameTabs();
    void Load();
    void DisplayRankings();
    void DisplayAvARankings();
    void AddPlayers(const std::vector<AllianceMember> &players, std::int64_t (*points)(const AllianceMember &));
    void TellEvent(std::optional<GameEventComponent> GameEvent::*share, std::int64_t rank, std::int64_t points = 0);
    void SetOwnPosition();
    void AddAlliances(const QString &title, const std::vector<Alliance> &alliances);
    void ShowRows();
    void PinOwnRow();
    void RefreshRedDot();

    std::vector<int> events_{0}; // IDs of the event and of its stages
    std::vector<UserDisplayData> rows_;
    std::optional<UserDisplayData> ownPosition_; // the player's row; none if players aren't ranked
    int ownRow_ = -1;                            // its index in rows_; -1 if it isn't there
    std::int64_t points_ = 0; // that the player and the alliance had in the event when the rankings were loaded
    bool hasPrize_ = false;   // there was a prize to claim then
};
