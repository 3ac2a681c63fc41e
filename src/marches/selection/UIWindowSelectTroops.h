// The window in which the player selects the troops of an army or of a march preset. Opened by SelectTroops.h.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "marches/selection/MarchPlan.h"
#include "marches/selection/UIRallyOptionsSelector.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowSelectTroops : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(CommanderPopupButton, commanderButton)
    SCENE_REF(Label, selectedCommandersNameLabel)
    SCENE_REF(Label, selectedCommanderPower)
    SCENE_REF(RowRepeater, _talents) // the commander's
    SCENE_REF(Label, selectedUnitsCount)
    SCENE_REF(Label, selectedTroopPower)
    SCENE_REF(Label, selectedTroopLoad)
    SCENE_REF(Label, marchTime)
    SCENE_REF(Label, monsterMarchDificulty)
    SCENE_REF(Image, _monster)         // against which the army marches
    SCENE_REF(QQuickItem, _marchPart)  // what only an army needs
    SCENE_REF(QQuickItem, _presetPart) // what only a preset needs
    SCENE_REF(RowRepeater, presetsHolder)
    SCENE_REF(Button, editPresetsButton)
    SCENE_REF(ScrollList, _troops)
    SCENE_REF(QQuickItem, _noTroops)
    SCENE_REF(Button, addStaminaButton)
    SCENE_REF(Button, clearButton)
    SCENE_REF(Button, marchButton)
    SCENE_REF(InputField, inputField)
    SCENE_REF(Label, _characterCountLabel)
    SCENE_REF(Button, savePresetButton)
    SCENE_REF(Button, resetPresetButton)
    SCENE_REF(UIRallyOptionsSelector, _uiRallyOptionsSelector)

  public:
    void SetSpecificMarchDetails(const March::Order &order);
    void SetPresetsState(int slot); // edits the preset instead
    bool IsUninterrupted() const override { return true; }

  protected:
    void Awake() override;
    void OnShow() override;
    void OnDisable() override { second_.Stop(); }

  private:
    enum class ViewState { Normal, EditPreset };

    bool IsEditing() const { return viewState_ == ViewState::EditPreset; }

    void Setup();
    void ChooseCommander();
    void SetInitialValues();
    void ShowPresets();
    void OnPresetTapped(Toggle &button, int slot);
    void OnEditPresets();
    void ShowCommander();
    void ShowTroops();
    void SetMarchDetails();
    void ShowDifficulty();
    void OnUserChangedTroopCount(std::size_t row, int count);
    void OnClearButtonPressed();
    void ShowWhyEmpty() const;
    void ShowCapacity(const Button &more) const; // if the army is full
    void OnTapCommanderButton();
    void OnCommanderSelected(std::uint32_t id);
    void OnSaveMarchPreset();
    void OnResetMarchPreset();

    // From the tap to the departure: Departure.cpp.
    void OnMarchButtonPressed();
    bool CheckTarget(); // if the army can't go there any more, tells the player and closes the window
    void ConfirmStartMarch();
    void CheckMonument();
    void CheckRallyStart();
    void Send();
    Routine<> ISend();
    std::pair<std::uint32_t, std::int64_t> Chosen() const { return {plan_.CommanderId, plan_.Troops.Size()}; }

    March::Plan plan_;
    std::uint32_t fighter_ = 0; // whom the player has chosen last for a fight: also leads the next ones
    ViewState viewState_ = ViewState::Normal;
    bool wasGatheredAt_ = false; // somebody gathered at the target when the player chose it
    int slot_ = 0;               // of the edited preset
    int appliedPreset_ = 0;      // its slot, or 0
    bool isSaved_ = false;       // the edited preset is saved, and read-only until it is reset
    bool isProposed_ = false;    // the player hasn't set the number of any troops
    // After the tap on the button the player may be asked. An army that leaves is no longer at home.
    enum { Staying, Asking, Leaving } departure_ = Staying;
    std::pair<std::uint32_t, std::int64_t> agreed_; // the commander and the number of troops at the tap
    FrameLoop::Ticker second_;
};
