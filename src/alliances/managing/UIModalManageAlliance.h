// Recruitment settings of the alliance (officers only), the list of other alliances, and the button to leave.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIModalManageAlliance : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _recruitment) // for officers
    SCENE_REF(RowRepeater, _togglesGroup)
    SCENE_REF(Button, _openApplicants)
    SCENE_REF(UIComponentRedDot, _applicationsRedDot)
    SCENE_REF(Button, _openInvites)
    SCENE_REF(Button, _openOtherAlliances)
    SCENE_REF(Button, _leaveAlliance)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetToggles();
    void Leave();
};
