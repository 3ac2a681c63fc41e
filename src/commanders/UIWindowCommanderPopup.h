// "Commanders Popup": the player picks one of the commanders. CommanderDoors::ChooseCommander opens it, each time as a
// new window.
#pragma once
#include "commanders/Commander.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Rows.h"

class UIWindowCommanderPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollGrid, commandersScrollRect)

  public:
    Event<std::uint32_t> onItemSelected;
    std::uint32_t SelectedCommanderId = 0;

    // Lists the resting commanders, the strongest first.
    void Setup(std::uint32_t selectedCommanderId);

  protected:
    void OnEnable() override;

  private:
    void OnItemSelected(std::uint32_t id);
    std::vector<std::uint32_t> commanders_;
};
