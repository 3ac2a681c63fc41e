// One kind of troop in the selection: its picture, how many go and how many stay. Drawn by TroopRow.qml.
#pragma once
#include "marches/selection/TroopSelection.h"
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/widgets/AmountControl.h"

class TroopTypeWithSliderComponent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, troopIcon)
    SCENE_REF(Label, troopNameLabel)
    SCENE_REF(Label, troopTypeLabel) // a rally's leader may ask for one type
    SCENE_REF(Label, troopsIdleLabel)
    SCENE_REF(AmountControl, troopSlider)

  public:
    std::function<void(int count)> OnUserChangedTroopCount;
    std::function<void()> OnMoreWanted; // than possible

    void Show(const TroopSelection::Row &row, int maximum);

  protected:
    void Awake() override;

  private:
    bool isShowing_ = false; // Show() is moving the slider: OnUserChangedTroopCount isn't called
};
