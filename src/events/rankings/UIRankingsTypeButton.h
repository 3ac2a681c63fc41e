// A button that opens a leaderboard. It shows the leaderboard's name, and its leader or a player's place. Drawn by
// RankingTypeButton.qml; RankingTypes.qml has all of them.
#pragma once
#include "events/rankings/Rankings.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIRankingsTypeButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    Q_PROPERTY(int filter MEMBER filter_) // a RankingsFilterType

  public:
    void SetButtonAction(std::function<void(RankingsFilterType)> action);
    void Set(Node leaders, RankingsScopeType scope, bool isPlayerProfile);

  protected:
    void OnEnable() override;

  private:
    RankingsFilterType Filter() const { return static_cast<RankingsFilterType>(filter_); }

    int filter_ = 0;
};
