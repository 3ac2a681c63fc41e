// A commander as a report tells of one: portrait, name, level and rank, and the talents where there is room for them.
// Drawn by ReportCommander.qml.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

class UIReportComponentCommander : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CommanderPopupButton, _commanderButton)
    SCENE_REF(Label, _commanderNameLabel)
    SCENE_REF(RowRepeater, _talentSlots)

  public:
    void Set(const std::optional<ScoutReportCommander> &commander);
};
