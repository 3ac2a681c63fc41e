// The panel that events of most scopes share: buttons to the rules and to the competing kingdoms or the super wonder,
// and the alliance's best members. Drawn by UIEventCustomActions.qml.
#pragma once
#include "alliances/AllianceMember.h"
#include "events/EventContent.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/notices/UILoadingNote.h"

class RowRepeater;

class UIEventCustomActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _kvkCustomActions)
    SCENE_REF(Label, _kvkTitle)
    SCENE_REF(Label, _kvkDescription)
    SCENE_REF(RowRepeater, _kvkKingdomsHolder)
    SCENE_REF(Button, _superWonderButton)
    SCENE_REF(Button, _howItWorksButton)
    SCENE_REF(QQuickItem, _allianceCustomActions)
    SCENE_REF(RowRepeater, _members)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _viewAllMembersButton)

  public:
    static constexpr std::size_t best = 3;

    void Set(const GameEvent &event) override;

  protected:
    void Awake() override;
    void OnEnable() override { lastRequest_ = {}; }

  private:
    void SetKingdoms(const GameEvent &event);
    void GetEventsMembers(const GameEvent &event);
    void ShowMembers(std::vector<AllianceMember> members);

    std::pair<int, std::int64_t> lastRequest_; // event ID and alliance points at the last request
};
