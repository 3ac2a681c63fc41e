// The list in which the player selects troops to heal or to free: a slider for each kind, and a button that selects as
// many as fit, or none. Drawn by TroopChooser.qml.
#pragma once
#include "platform/Component.h"
#include "research/troops/TroopPortion.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Slider.h"

class UIHospitalTroopListingRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _troopImage)
    SCENE_REF(Label, _troopName)
    SCENE_REF(Label, _troopCount) // selected/total
    SCENE_REF(Slider, _slider)

  public:
    void Set(const TroopPortion::Entry &entry, std::uint32_t maximum, std::function<void(std::uint32_t)> change);

  protected:
    void Awake() override;

  private:
    std::function<void(std::uint32_t)> change_;
};

class UITroopChooser : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Label, _noTroopsLabel)
    SCENE_REF(Button, _selectAllButton)

  public:
    TroopPortion selection;
    Event<> onChanged;
    Event<> onOffered; // as many as fit are selected: the subscriber may lower that

    // Selects as many as fit. Keeps the player's selection if the troops are the same as before, or if more have come.
    void Load(const TroopsData &troops, std::uint32_t capacity);

  protected:
    void Awake() override;
    void OnDisable() override;

  private:
    void Add();
    void Refresh();

    TroopsData troops_;
    json::object offered_;
    std::uint32_t capacity_ = 0;
};
