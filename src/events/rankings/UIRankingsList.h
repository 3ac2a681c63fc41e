// The rows of one leaderboard, with the player's own place above them. Drawn by RankingsList.qml.
#pragma once
#include "alliances/AllianceMember.h"
#include "events/rankings/Rankings.h"
#include "platform/Component.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Rows.h"

class UIRankingsList : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(ScrollList, _list)
    SCENE_REF(UILoadingNote, _note)

  public:
    void Load(RankingsScopeType scope, RankingsFilterType filter); // immediately, or as soon as it is visible

  protected:
    void OnEnable() override;

  private:
    void Ask();
    void Set(const std::vector<AllianceMember> &rows);

    RankingsScopeType scope_ = RankingsScopeType::Players;
    QString type_; // the leaderboard's; empty before Load()
    std::vector<AllianceMember> rows_;
};
