// The possible times of the battle. Players mark those at which they can fight, which helps the alliance's leaders to
// choose one. Drawn by AvailabilityPicker.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"

// "UTC 05 Mar 18:00-19:00", for a battle that begins then.
QString DescribeTimeSlot(DateTime start);

// A row for one time, for players and for leaders. Drawn by TimeSlotRow.qml.
class UIAvATimeSlot : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _dateAvailable)
    SCENE_REF(Label, _countInfo)
    SCENE_REF(Toggle, _toggle)

  public:
    // The tap's action calls Set again with the new state, or the old one if it can't be changed.
    void Set(DateTime start, const QString &info, bool isOn, bool isEnabled, std::function<void()> onTap);
};

class UIAvAUserAvailabilitySelector : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(RowRepeater, _selectorHolder)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show();
    Routine<> IToggle(std::uint32_t slot, bool isSelected, QPointer<Button> toggle);
};
