// The panel of the alliance window with its buildings on the kingdom map: the resources and time left there, and
// whether the player's troops are there.
#pragma once
#include "alliances/centre/AllianceBuilding.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/UIComponentModalInfo.h"

// Drawn by AllianceBuildingItem.qml.
class UIAllianceBuildingListItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description) // how the alliance gets one
    SCENE_REF(Image, _icon)
    SCENE_REF(Button, _location)
    SCENE_REF(QQuickItem, _activeState)
    SCENE_REF(UIComponentModalInfo, _reserves)
    SCENE_REF(Countdown, _timer)
    SCENE_REF(Label, _status)
    SCENE_REF(Button, _actionButton)

  public:
    void Set(const AllianceBuilding &building);
};

class UIModalAllianceBuildings : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _buildings)
    SCENE_REF(UILoadingNote, _note)

  protected:
    void OnEnable() override;

  private:
    void Show(std::vector<AllianceBuilding> buildings);

    std::vector<AllianceBuilding> buildings_;
};
