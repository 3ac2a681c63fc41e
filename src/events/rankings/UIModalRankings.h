// "Modal - Rankings": the leaders of the kingdom's leaderboards, of players and of alliances, and each full list.
#pragma once
#include "events/rankings/UIRankingsList.h"
#include "events/rankings/UIRankingsTypeButton.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIModalRankings : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(QQuickItem, _leaders)
    SCENE_REF(UIRankingsTypeButton, _power)
    SCENE_REF(UIRankingsTypeButton, _resources)
    SCENE_REF(UIRankingsTypeButton, _troops)
    SCENE_REF(UIRankingsTypeButton, _monsters)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(UIRankingsList, _list)
    SCENE_REF(Button, _backButton)

  public:
    void ShowUsersList(RankingsFilterType filter);
    void HideUsersList();

  protected:
    void Awake() override;
    void OnShow() override;
    void OnClosed() override;

  private:
    void SetTabs();
    void ShowLeaders();
    void AskForLeaders();

    RankingsScopeType scope_ = RankingsScopeType::Players;
    JsonPtr lastLeaders_;
};

// "Modal - Rankings List": a single leaderboard.
class UIModalRankingsList : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UIRankingsList, _list)

  public:
    static void Open(RankingsScopeType scope, RankingsFilterType filter);
    void Set(RankingsScopeType scope, RankingsFilterType filter);
};
