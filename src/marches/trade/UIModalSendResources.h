// "Modal - Send Resources": sends resources to a member of the alliance.
#pragma once
#include "alliances/AllianceMember.h"
#include "marches/trade/TradeLoad.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"

// One resource. Drawn by ResourceSlider.qml.
class UIComponentResourceSlider : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _owned)
    SCENE_REF(AmountControl, _slider)

  public:
    void Show(int resourceType, std::int64_t owned, int amount, int maximum, std::function<void(int amount)> onChanged);

  protected:
    void Awake() override;

  private:
    std::function<void(int)> onChanged_;
    bool isShowing_ = false; // Show() is moving the slider: onChanged_ isn't called
};

class UIModalSendResources : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _receiver)
    SCENE_REF(Label, _taxRate)
    SCENE_REF(Label, _duration)
    SCENE_REF(Label, _resourcesLoad)
    SCENE_REF(RowRepeater, _resourceSliders)
    SCENE_REF(Button, _actionButton)

  public:
    void Set(const AllianceMember &member);
    bool IsUninterrupted() const override { return true; }

  protected:
    void Awake() override;
    void OnShow() override;

  private:
    void ShowTerms();
    void ShowLoad();
    void StartMarch();
    Routine<> ISend(json::object resources);

    AllianceMember _allianceMember;
    GridPosition _finishCoordinates;
    double _marchDuration = 0;
    TradeLoad load_;
};
