// A commander in a report: portrait, name, level, rank and, if there is room, talents. Drawn by ReportCommander.qml.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "messaging/reports/fights/ScoutReport.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

class UIReportComponentCommander : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(CommanderPopupButton, _commanderButton)
    SCENE_REF(Label, _commanderNameLabel)
    SCENE_REF(RowRepeater, _talentSlots)
    Q_PROPERTY(bool withTalents MEMBER withTalents_ NOTIFY withTalentsChanged)

  public:
    void Set(const std::optional<ScoutReportCommander> &commander);

  signals:
    void withTalentsChanged();

  private:
    bool withTalents_ = true;
};
