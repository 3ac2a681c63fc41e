// The number of troops to train or to upgrade, the costs, and the buttons to begin: in the barracks' queue, or at once
// for gold. Drawn by TroopOrder.qml.
#pragma once
#include "research/Troop.h"
#include "research/troops/ResourceNeeds.h"
#include "ui/widgets/AmountControl.h"

class UITroopOrder : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(AmountControl, _slider)
    SCENE_REF(ResourceNeeds, _resources)
    SCENE_REF(Button, _trainButton)
    SCENE_REF(Label, _trainTime)
    SCENE_REF(Button, _instantTrainButton)
    SCENE_REF(Label, _instantTrainCost)

  public:
    void Setup(const Troop &troop);                        // for new troops
    void SetupUpgrade(const Troop &from, const Troop &to); // costs only the difference between the tiers

    Event<> onStarted; // the servers have accepted the order for the shown troops

    static int MaxTrainCapacity(); // of one order

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Setup(const Troop &troop, const Troop *from);
    ResourceNeeds::Amounts Costs(std::int64_t count) const;
    int Maximum() const;
    void Refresh();
    void Train();
    void TrainNow();
    void Started(int choice);

    Troop troop_, from_;
    int choice_ = 0; // serial number of the shown troops
    bool isUpgrade_ = false;
    std::optional<int> goldCost_; // none when nothing can be finished for gold
};
