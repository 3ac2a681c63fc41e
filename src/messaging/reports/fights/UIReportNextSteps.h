// What players can do after a fight: heal the wounded and free the prisoners, as long as there are any. Nothing is
// offered after a week, when those in the hospital and the prison camp hardly come from this fight. Drawn by
// ReportNextSteps.qml.
#pragma once
#include "messaging/reports/fights/FightReports.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"

class UIReportNextSteps : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _healButton)
    SCENE_REF(Button, _freeButton)

  public:
    void Set(const ReportFight &report);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Offer();

    bool hadWounded_ = false, hadPrisoners_ = false;
    bool isOnBattlefield_ = false; // of the alliances, which has a hospital of its own
};
