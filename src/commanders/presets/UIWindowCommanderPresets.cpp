#include "commanders/presets/UIWindowCommanderPresets.h"
#include "city/CityDoors.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/gear/Outfit.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/gear/UIWindowCommanderItems.h"
#include "commanders/presets/PresetDraft.h"
#include "commanders/skills/UIWindowCommanderSkills.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Commander Presets", "Client/Commanders/UIWindowCommanderPresets.qml");

// ---- One slot

void UICommanderPresetListing::Awake() {
    _cover->SetButtonActions([] {
        UINotification::ShowFailure(ScriptLocalization::EquipmentPresetInProgressErrorTitle(),
                                    ScriptLocalization::EquipmentPresetInProgressErrorText());
    });
    connect(_nameField, &InputField::textChanged, this, [this] {
        Commander *commander = Owner();
        if (!commander || isFilling_ || IsNameless()) return;
        const bool isDraft = commander->Draft && commander->Draft->Slot == slot_;
        if (!isDraft && _nameField->text() == PresetDraft::DefaultName(slot_)) return;
        PresetDraft::Edit(*commander, slot_).Name = _nameField->text();
        if (!isDraft) GameManager::OnUpdateCommanderPreset(slot_); // naming it has started a draft
    });
    connect(_nameField, &InputField::activeFocusChanged, this, [this](bool isEdited) {
        if (isEdited) nameBefore_ = _nameField->text();
    });
    connect(_nameField, &InputField::editingFinished, this, [this] {
        Commander *commander = Owner();
        if (!commander) return;
        if (IsNameless()) _nameField->setText(nameBefore_);
        PresetDraft::DropIfEmpty(*commander);
        GameManager::OnUpdateCommanderPreset(slot_);
    });
}

void UICommanderPresetListing::Set(std::uint32_t commanderId, int slot, bool isUnlocked) {
    commanderId_ = commanderId;
    slot_ = slot;
    GameManager::WaitForSkills(commanderId, {_mainButton, _secondButton, _clearButton});
    const Commander *commander = Owner();
    if (!commander) return;
    const Commander::Preset *preset = commander->GetPresetBySlot(slot);
    const bool isDraft = commander->Draft && commander->Draft->Slot == slot, isSaved = commander->GetSavedPreset(slot);
    _name->setText(preset ? preset->Name : PresetDraft::DefaultName(slot));
    const bool canBeNamed = isUnlocked && !isSaved && (isDraft || !commander->Draft);
    const QString name = isDraft ? preset->Name : PresetDraft::DefaultName(slot);
    _name->setVisible(!canBeNamed);
    isFilling_ = true;
    if (canBeNamed && !_nameField->hasActiveFocus()) _nameField->setText(name);
    isFilling_ = false;
    _nameField->setVisible(canBeNamed);
    _applied->setVisible(!isDraft && Game::CommandersHandler.GetCommanderPresetIndex(commanderId) == slot);
    const bool isBlocked = commander->Draft && !isDraft; // only the draft can be edited
    setOpacity(isBlocked ? 0.5 : 1);
    _cover->setVisible(isBlocked);

    _avatars->Fill<UICommanderItemAvatar>(isUnlocked ? 7 : 0, [this](UICommanderItemAvatar &tile, int i) {
        const CommanderExtraItemSlot &place = CommanderExtraItemSlot::All()[static_cast<std::size_t>(i)];
        const Commander *owner = Owner();
        tile.SetAsPresetSlot(place, owner ? owner->GetPresetBySlot(slot_) : nullptr);
        tile.SetButtonActions([this, &place] {
            const Commander *editor = Owner();
            if (!editor) return;
            if (PresetDraft::IsFixed(*editor, slot_, place)) return PresetDraft::ShowFixedNotice();
            if (!place.IsUnlocked())
                return UINotification::ShowFailure(ScriptLocalization::Notice(), place.GetLockedText());
            UIWindowCommanderItems::OpenForPreset(place, commanderId_, slot_);
        });
    });
    if (!isUnlocked)
        ShowLocked();
    else if (preset && !isDraft)
        ShowSaved(*commander, *preset);
    else
        ShowDraft(*commander, preset);
}

static void Show(Button *button, const QString &text, const std::function<void()> &action, bool isEnabled = true) {
    button->setVisible(static_cast<bool>(action));
    button->setText(text);
    button->setIcon({});
    button->setDimmed(false);
    button->setEnabled(isEnabled);
    button->SetButtonActions(action, action);
}

void UICommanderPresetListing::ShowSaved(const Commander &commander, const Commander::Preset &preset) {
    using namespace ScriptLocalization;
    const bool isApplied = Game::CommandersHandler.GetCommanderPresetIndex(commanderId_) == slot_;
    Show(
        _mainButton, isApplied ? EquipmentEquipped() : AutoequipButton(),
        [this] { UIWindowCommanderPresets::Equip(commanderId_, slot_, _mainButton); }, !isApplied);
    _mainButton->setDimmed(!isApplied && (preset.IsEmpty() || !commander.IsHome())); // a tap explains it
    const auto edit = [this] {
        if (Commander *owner = Owner()) PresetDraft::Edit(*owner, slot_);
        GameManager::OnUpdateCommanderPreset(slot_);
    };
    // A complete preset can only be cleared.
    Show(_secondButton, Localization::Text("preset-edit"),
         PresetDraft::IsComplete(preset, commander) ? std::function<void()>() : edit);
    Show(_clearButton, ClearButton(), [this] { Clear(); });
    Show(_bonusesButton, Localization::Text("Bonuses"), [this] { CityDoors::OpenCommanderStats(commanderId_, slot_); });
    Show(_skillsButton, {}, {});
    Show(_autoEquipButton, {}, {});
}

void UICommanderPresetListing::ShowDraft(const Commander &commander, const Commander::Preset *preset) {
    using namespace ScriptLocalization;
    Show(
        _mainButton, Localization::Text("preset-save"), [this] { Save(); },
        preset && PresetDraft::IsWorthSaving(*preset));
    const auto discard = [this] {
        if (Commander *owner = Owner()) owner->Draft.reset();
        GameManager::OnUpdateCommanderPreset(slot_);
    };
    Show(_secondButton, Cancel(), preset ? discard : std::function<void()>());
    Show(_clearButton, {}, {});
    const int points = preset ? PresetDraft::AvailableSkillPoints(*preset, commander) : commander.GetAllSkillPoints();
    Show(_skillsButton, SkillsText() + " (" + QString::number(points) + ")",
         [this] { UIWindowCommanderSkills::Open(commanderId_, slot_); });
    Show(_bonusesButton, {}, {});
    const auto autoEquip = [this] {
        UIWindowCommanderAutoEquip::OpenForPreset(
            commanderId_, [id = commanderId_, slot = slot_](const CommanderPurpose &purpose, bool) {
                Commander *owner = Game::CommandersHandler.GetCommander(id);
                if (!owner) return;
                OrderedMap<int, int> chosen = AutoEquip::ChooseEquipment(*owner, purpose, false);
                if (chosen.empty()) return UIWindowCommanderAutoEquip::ShowNothingBetter();
                PresetDraft::Edit(*owner, slot).Equipments = std::move(chosen);
                GameManager::OnUpdateCommanderPreset(slot);
            });
    };
    // Not for a saved preset: replacing its pieces costs an item.
    Show(_autoEquipButton, AutoequipMenuTitle(), commander.GetSavedPreset(slot_) ? std::function<void()>() : autoEquip);
}

void UICommanderPresetListing::ShowLocked() {
    const QString research =
        Localization::Text(ResearchTypes::entries[ResearchTypes::Combat_EquipmentSkillPreset].name);
    Show(_mainButton, research, UIWindowCommanderPresets::OpenResearch);
    _mainButton->setIcon("locked_building_indicator");
    for (Button *button : {_secondButton, _clearButton, _skillsButton, _autoEquipButton, _bonusesButton})
        Show(button, {}, {});
}

void UICommanderPresetListing::Save() {
    const Commander *commander = Owner();
    if (!commander || !commander->Draft) return;
    const auto save = [self = QPointer(this), id = commanderId_, name = commander->Draft->Name] {
        Ask(ScreenManager::Instance(), self ? self->_mainButton : nullptr, GameManager::SaveCommanderPreset(id),
            [name](Node) {
                UINotification::Show(ScriptLocalization::HeroPreset(),
                                     ScriptLocalization::SaveHeroPresetSuccess().replace("{PRESET_NAME}", name),
                                     "commanders");
            });
    };
    if (PresetDraft::IsComplete(*commander->Draft, *commander)) return save();
    UIWindowGeneralPopup::Confirm(ScriptLocalization::HeroPreset(),
                                  ScriptLocalization::EquipmentOrSkillsMissingNotification(), save);
}

void UICommanderPresetListing::Clear() {
    const Premise isSaved(
        [id = commanderId_, slot = slot_] {
            const Commander *commander = Game::CommandersHandler.GetCommander(id);
            return commander && commander->GetSavedPreset(slot);
        },
        GameManager::OnUpdateCommanderPreset, GameManager::CommanderRefreshed);
    UIWindowGeneralPopup::Confirm(
        ScriptLocalization::HeroPreset(), ScriptLocalization::ResetHeroPresetConfirmationDescription(),
        [=, self = QPointer(this), id = commanderId_, slot = slot_] {
            const auto reset = [=](const Item &item, bool) {
                Ask(ScreenManager::Instance(), self ? self->_clearButton : nullptr,
                    GameManager::ResetHeroPreset(id, slot, item));
            };
            ItemDoors::UseOrGet("resetHeroPreset", ScriptLocalization::NoResetHeroPresetItem(), reset, isSaved);
        },
        isSaved);
}

// ---- The window

void UIWindowCommanderPresets::Open(std::uint32_t commanderId, int slot) {
    const auto prepare = [=](UIWindowCommanderPresets &window) {
        window.commanderId_ = commanderId;
        window.Refresh();
        const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
        const bool hasDraft = commander && commander->Draft;
        window._scroller->CenterOnItem((hasDraft ? commander->Draft->Slot : slot) - 1, 0);
    };
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderPresets>("Commander Presets", prepare);
}

void UIWindowCommanderPresets::Awake() {
    // Closing the window discards an unsaved draft, after asking the player.
    _backButton->SetButtonActions([this] { // the back key, too
        Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
        if (commander && std::ranges::count(commander->Presets, commander->Draft))
            commander->Draft.reset(); // unchanged
        if (!commander || !commander->Draft || IsSaving(*commander->Draft)) return Close();
        const auto discard = [self = QPointer(this), id = commanderId_] {
            if (Commander *owner = Game::CommandersHandler.GetCommander(id)) owner->Draft.reset();
            if (self) self->Close();
        };
        using namespace ScriptLocalization;
        auto *question = UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
            [] {}, discard, EquipmentPresetNotSavedErrorTitle(), EquipmentPresetNotSavedErrorText(),
            EquipmentPresetNotSavedErrorBackButton(), EquipmentPresetNotSavedErrorDismissButton());
        question->cancelSelection = question->okButton; // the back key doesn't discard the draft
    });
}

bool UIWindowCommanderPresets::IsSaving(const Commander::Preset &draft) const {
    const auto *row = dynamic_cast<const UICommanderPresetListing *>(_scroller->itemAtIndex(draft.Slot - 1));
    return row && row->_mainButton->loading();
}

void UIWindowCommanderPresets::Equip(std::uint32_t commanderId, int slot, Button *tapped) {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    const Commander::Preset *preset = commander ? commander->GetSavedPreset(slot) : nullptr;
    if (!preset) return;
    if (preset->IsEmpty())
        return UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::PresetIsEmpty());
    if (!Outfit{commanderId}.IsAtHome()) return;
    if (GameManager::WearsPreset(*commander, *preset)) // needs no item
        return Game::CommandersHandler.SetCommanderPresetIndex(commanderId, slot);
    QString question =
        ScriptLocalization::EquipHeroPresetConfirmationDescription().replace("{PRESET_NUMBER}", preset->Name);
    const int free = commander->playerData.AvailableSkillPoints,
              freed = PresetDraft::AvailableSkillPoints(*preset, *commander) - free;
    if (freed > 0)
        question += "\n" + ScriptLocalization::PresetForgetsSkills().replace("{AMOUNT}", QString::number(freed));
    const QStringList taken = Outfit{commanderId}.TakenFromOthers(preset->Equipments);
    if (!taken.isEmpty())
        question += "\n" + ScriptLocalization::PresetEquipmentInUseErrorText() + "\n"
                    + taken.join(ScriptLocalization::ListSeparator());
    const Premise canTake = Outfit{commanderId}.CanTake(preset->Equipments);
    const auto equip = [=, button = QPointer(tapped)](const Item &item, bool) {
        Ask(ScreenManager::Instance(), button, GameManager::EquipHeroPreset(commanderId, slot, item));
    };
    const auto proceed = [=] {
        ItemDoors::UseOrGet("equipHeroPreset", ScriptLocalization::NoEquipHeroPresetItem(), equip, canTake);
    };
    UIWindowGeneralPopup::Confirm(ScriptLocalization::HeroPreset(), question, proceed, canTake);
}

void UIWindowCommanderPresets::OpenResearch() {
    ResearchDoors::OpenUniversity(ResearchTypes::Combat_EquipmentSkillPreset);
}

int UIWindowCommanderPresets::CountUnlocked() {
    return std::clamp(Game::m_Requirements.ResearchRequirementsData.GetUnlockedHeroPresets(), 0, mostPresets);
}

std::size_t UIWindowCommanderPresets::CountShown() {
    constexpr int research = ResearchTypes::Combat_EquipmentSkillPreset;
    const bool canUnlock = Game::m_Requirements.ResearchRequirementsData.HasResearchOfLevel(
        research, Game::GetResearchLevel(research) + 1);
    return static_cast<std::size_t>(std::min(CountUnlocked() + canUnlock, mostPresets));
}

void UIWindowCommanderPresets::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnUpdateCommanderPreset, GameManager::OnUpdateCommanderPresetSlot,
              GameManager::CommanderRefreshed, GameManager::OnRefreshEquipmentOrSupply,
              GameManager::UpdateResearchTree);
}

void UIWindowCommanderPresets::Refresh() {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!commander) return;
    _title->setText(commander->Name() + ": " + ScriptLocalization::PresetsButton());
    _scroller->Fill<UICommanderPresetListing>(CountShown(),
                                              [this, unlocked = CountUnlocked()](UICommanderPresetListing &row, int i) {
                                                  row.Set(commanderId_, i + 1, i < unlocked);
                                              });
}

#include "moc_UIWindowCommanderPresets.cpp"
