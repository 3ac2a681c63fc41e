// "Commander Presets": sets of equipment and skills for different occasions, which are applied in one step.
#pragma once
#include "commanders/Commander.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// One slot. Drawn by CommanderPresetRow.qml.
class UICommanderPresetListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(InputField, _nameField)
    SCENE_REF(QQuickItem, _applied)
    SCENE_REF(RowRepeater, _avatars)
    SCENE_REF(Button, _skillsButton)
    SCENE_REF(Button, _autoEquipButton)
    SCENE_REF(Button, _bonusesButton)
    SCENE_REF(Button, _mainButton)   // applies it, saves it, or leads to the research that unlocks it
    SCENE_REF(Button, _secondButton) // edits it, or discards the draft
    SCENE_REF(Button, _clearButton)
    SCENE_REF(Button, _cover) // takes all taps while another preset is edited

  public:
    void Set(std::uint32_t commanderId, int slot, bool isUnlocked);

  protected:
    void Awake() override;

  private:
    Commander *Owner() const { return Game::CommandersHandler.GetCommander(commanderId_); }
    bool IsNameless() const { return _nameField->text().trimmed().isEmpty(); }
    void ShowSaved(const Commander &commander, const Commander::Preset &preset);
    void ShowDraft(const Commander &commander, const Commander::Preset *preset);
    void ShowLocked();
    void Save();
    void Clear();

    std::uint32_t commanderId_ = 0;
    int slot_ = 0;
    bool isFilling_ = false; // the name was not typed
    QString nameBefore_;     // before the player edited it
};

class UIWindowCommanderPresets : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Button, _backButton)

  public:
    static constexpr int mostPresets = 10;
    static void Open(std::uint32_t commanderId, int slot = 1); // at that one, or at the draft: only it can be edited
    static int CountUnlocked();
    static std::size_t CountShown(); // also the locked one that the next level of the research unlocks
    // Applies a saved one, once the player has confirmed. The tapped button shows that it is being applied.
    static void Equip(std::uint32_t commanderId, int slot, Button *tapped);
    static void OpenResearch(); // the one that unlocks more

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();
    bool IsSaving(const Commander::Preset &draft) const; // the reply is still missing

    std::uint32_t commanderId_ = 0;
};
