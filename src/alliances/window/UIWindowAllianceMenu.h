// The first panel of the alliance window: the alliance's figures, and buttons to everything that members do together,
// with counts of what is waiting there. A new button is a line of the table in the .cpp file.
#pragma once
#include "alliances/membership/Alliance.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

class UIWindowAllianceMenu : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(Label, _nameLabel)
    SCENE_REF(Label, _powerLabel)
    SCENE_REF(Label, _leaderLabel)
    SCENE_REF(Label, _membersLabel)
    SCENE_REF(Label, _giftsLevelLabel)
    SCENE_REF(Button, _allianceFlagButton)
    SCENE_REF(RowRepeater, _doors)
    SCENE_REF(UILoadingNote, _note) // shown instead of the alliance's figures

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetAlliance();
};
