// How many troops to train, or to raise to a higher tier, with what it takes and the buttons that begin it: in the
// barracks' queue, or at once for gold. Drawn by TroopOrder.qml.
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
    Q_PROPERTY(bool tellsEnd MEMBER tellsEnd_) // that what was paid for in gold is done

  public:
    void Setup(const Troop &troop);                        // new ones
    void SetupUpgrade(const Troop &from, const Troop &to); // which pay only for what the higher tier takes more

    Event<> onStarted; // the servers have taken the order for the troops in sight

    static int MaxTrainCapacity(); // of one order

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Setup(const Troop &troop, const Troop *from);
    ResourceNeeds::Amounts Costs(std::int64_t count) const;
    int Seconds(std::int64_t count) const;
    int Most() const;
    void Refresh();
    void Train();
    void TrainNow();
    void Started(int choice);

    Troop _troop, _from;
    int choice_ = 0; // grows with each
    bool isUpgrade_ = false, tellsEnd_ = true;
    std::optional<int> goldCost_; // none when nothing can be finished for gold
};
