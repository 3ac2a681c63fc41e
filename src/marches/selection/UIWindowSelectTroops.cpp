#include "marches/selection/UIWindowSelectTroops.h"
#include "account/AccountEvents.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "core/ChangeEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/Monsters.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MarchRefusal.h"
#include "marches/OwnMarches.h"
#include "marches/selection/CommanderChoice.h"
#include "marches/selection/MarchPresets.h"
#include "marches/selection/TroopTypeWithSliderComponent.h"
#include "platform/Numbers.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

using March::Type;
namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Window - Select Troops", "Client/Marches/UIWindowSelectTroops.qml");

namespace GameManager {

void OpenWindowSelectTroops(const March::Order &order) {
    ScreenManager::Instance()->OpenScreen<UIWindowSelectTroops>(
        "Window - Select Troops", [order](UIWindowSelectTroops &window) { window.SetSpecificMarchDetails(order); });
}

void OpenPresetEditor(int slot) {
    ScreenManager::Instance()->OpenScreen<UIWindowSelectTroops>(
        "Window - Select Troops", [slot](UIWindowSelectTroops &window) { window.SetPresetsState(slot); });
}

} // namespace GameManager

namespace {

// The window's title for a type of march.
QString TitleOf(Type type) {
    switch (type) {
    case Type::Attack:
        return Texts::MarchTypeAttack();
    case Type::Reinforce:
        return Texts::ReinforceWindowTitle();
    case Type::RallyJoin:
    case Type::RallyStart:
    case Type::RallyFortStart:
        return Texts::Rally();
    default:
        return Texts::March();
    }
}

QString DefaultName(int preset) { return Texts::MarchPreset() + " " + QString::number(preset); }

} // namespace

// ---- What the army is for

void UIWindowSelectTroops::SetSpecificMarchDetails(const March::Order &order) {
    plan_.Order = order;
    wasGatheredAt_ = plan_.TargetAs<GatheringCacheResource>();
    viewState_ = ViewState::Normal;
}

void UIWindowSelectTroops::SetPresetsState(int slot) {
    plan_.Order = {};
    slot_ = slot;
    viewState_ = ViewState::EditPreset;
}

// ---- Opening

void UIWindowSelectTroops::Awake() {
    marchButton->SetButtonActions([this] { OnMarchButtonPressed(); }, [this] { OnMarchButtonPressed(); });
    clearButton->SetButtonActions([this] { OnClearButtonPressed(); }, [this] { ShowWhyEmpty(); });
    commanderButton->SetButtonActions([this] { OnTapCommanderButton(); });
    addStaminaButton->SetButtonActions([this] { // offers the missing stamina, then returns here
        ResourcesWindow::Open("heroStamina", plan_.StaminaCost() - Game::HeroHandler.Stamina.Amount());
    });
    editPresetsButton->SetButtonActions([this] { OnEditPresets(); });
    savePresetButton->SetButtonActions([this] { OnSaveMarchPreset(); }, [this] { ShowWhyEmpty(); });
    resetPresetButton->SetButtonActions([this] { OnResetMarchPreset(); });
    connect(inputField, &InputField::textChanged, this, [this] {
        _characterCountLabel->setText(
            QString("%1 / %2").arg(inputField->text().size()).arg(inputField->maximumLength()));
    });
    WhileAlive(GameManager::PlayerChanged.Subscribe([this] { fighter_ = 0; }));
    _uiRallyOptionsSelector->OnTimeChosen = [this](int minutes) {
        plan_.RallyMinutes = minutes;
        plan_.RecommendedTroops = _uiRallyOptionsSelector->RallyRecommendedTroops;
    };
}

void UIWindowSelectTroops::OnShow() {
    WhileActive(GameManager::OnRefreshPlayerStamina.Subscribe([this] { SetMarchDetails(); }));
    WhileActive(GameManager::OnUpdateMarchPresets.Subscribe([this] {
        if (IsEditing()) return isSaved_ ? Setup() : Close();
        appliedPreset_ = 0; // the slot may contain another preset now
        ShowPresets();
    }));
    WhileActive(GameManager::UpdateResearchTree.Subscribe([this] { // unlocks presets
        if (!IsEditing()) ShowPresets();
    }));
    // When this window is in front again, the player can tap the button again, and purchases and research take effect.
    WhileActive(ScreenManager::Instance()->onScreenShow.Subscribe([this](const BaseScreen *screen) {
        if (screen != this) return;
        if (departure_ == Asking) departure_ = Staying;
        SetMarchDetails();
        if (!IsEditing()) ShowPresets();
    }));
    departure_ = Staying;
    // Until the last army has left, the servers would refuse the same commander and troops.
    WaitTogether("departure of an army", {marchButton});
    appliedPreset_ = 0;
    Setup();
    if (plan_.IsRally()) {
        const auto &target = plan_.Order.Target;
        _uiRallyOptionsSelector->Ask(target ? March::SecondsLeftToRally(*target) : 0, plan_.Leader());
    } else {
        _uiRallyOptionsSelector->setVisible(false);
    }
    const auto update = [this] {
        if (isSaved_ || departure_ == Leaving) return; // a saved preset is read-only
        if (!CheckTarget()) return;
        if (const Commander *leader = plan_.Leader(); !leader || !IsFree(*leader)) { // one has left or returned
            if (std::exchange(appliedPreset_, 0)) ShowPresets();                     // it names the one who has left
            ChooseCommander();
        }
        ShowCommander();
        const std::int64_t chosen = plan_.Troops.Size();
        plan_.Troops.SetCapacity(plan_.Capacity());
        plan_.Troops.UpdateTroops(Game::UserTroops.Value());
        if (isProposed_ && departure_ == Staying && plan_.Troops.Size() < chosen) SetInitialValues(); // some are gone
        ShowTroops();
    };
    // The city may have moved, and the rally have left.
    KeepFresh(update, Game::UserTroops, GameManager::CommanderRefreshed, GameManager::UpdateBonuses,
              GameManager::OnRefreshCity, GameManager::OnRefreshUser, GameManager::UpdateRally);
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this, update](QPoint cell) {
        if (plan_.Order.Target && plan_.Order.Target->UpdateFrom(cell)) update();
    }));
    if (plan_.CostsStamina()) second_ = FrameLoop::Ticker(1, [this] { SetMarchDetails(); }); // it recovers all the time
}

void UIWindowSelectTroops::Setup() {
    plan_.DeriveType();
    ChooseCommander();
    _title->setText(IsEditing() ? Texts::MarchPreset() : TitleOf(plan_.Type));
    _marchPart->setVisible(!IsEditing());
    _presetPart->setVisible(IsEditing());
    const MarchPreset *saved = IsEditing() ? MarchPresets::Find(slot_) : nullptr; // also shows troops that are away
    plan_.Troops.SetTroops(saved ? saved->Troops : Game::UserTroops.Value(), plan_.Type == Type::Gather);
    plan_.Troops.SetCapacity(plan_.Capacity());
    SetInitialValues();
    isSaved_ = saved != nullptr;
    inputField->setText(saved ? saved->PresetName : DefaultName(slot_));
    inputField->setEnabled(!isSaved_);
    commanderButton->setEnabled(!isSaved_);
    savePresetButton->setVisible(IsEditing() && !isSaved_);
    resetPresetButton->setVisible(isSaved_);
    clearButton->setVisible(!isSaved_);
    if (!IsEditing()) ShowPresets();
    ShowCommander();
    ShowTroops();
    _troops->positionViewAtBeginning();
}

void UIWindowSelectTroops::ChooseCommander() {
    const MarchPreset *preset = MarchPresets::Find(IsEditing() ? slot_ : appliedPreset_);
    const Commander *commander = preset ? Game::CommandersHandler.GetCommander(preset->CommanderId) : nullptr;
    if (!commander && plan_.Type == Type::Gather) commander = FindCommanderByGatheringBonuses(plan_.ResourceOfTarget());
    if (!commander && plan_.IsFight()) {
        commander = Game::CommandersHandler.GetCommander(fighter_);
        if (commander && !IsFree(*commander)) commander = nullptr;
    }
    if (!commander) commander = FindFreeCommander();
    plan_.CommanderId = commander ? commander->CommanderID : 0;
}

void UIWindowSelectTroops::SetInitialValues() {
    isProposed_ = true;
    if (const MarchPreset *preset = MarchPresets::Find(IsEditing() ? slot_ : appliedPreset_))
        plan_.Troops.Take(preset->Troops, !IsEditing());
    else if (plan_.Type == Type::Gather)
        plan_.Troops.FillToCarry(plan_.LoadToCarry(), Game::m_Bonuses.GetBonusTroopLoad(plan_.Leader()));
    else {
        // A rally on a fort doesn't march without allies: leave them room. It has none until the Hall is built.
        if (const int room = March::RallySize(); room > 0 && plan_.Type == Type::RallyFortStart)
            plan_.Troops.SetCapacity(std::min(plan_.Capacity(), Unsigned(room * 3 / 4)));
        plan_.Troops.Fill();
        plan_.Troops.SetCapacity(plan_.Capacity());
    }
}

// ---- Presets

void UIWindowSelectTroops::ShowPresets() {
    const int count = MarchPresets::Unlocked() > 0 ? MarchPresets::Slots : 0; // else there is nothing to choose yet
    presetsHolder->Fill<Toggle>(count, [this](Toggle &button, int i) {
        const int slot = i + 1;
        button.setText(QString::number(slot));
        button.setIsOn(slot == appliedPreset_);
        button.setIcon(slot > MarchPresets::Unlocked() ? "locked_building_indicator" : "");
        button.setDimmed(!MarchPresets::Find(slot));
        const auto tap = [this, &button, slot] { OnPresetTapped(button, slot); };
        button.SetButtonActions(tap, tap);
    });
}

void UIWindowSelectTroops::OnPresetTapped(Toggle &button, int slot) {
    button.setIsOn(slot == appliedPreset_); // only the applied preset looks selected
    const MarchPreset *preset = MarchPresets::Find(slot);
    if (slot > MarchPresets::Unlocked())
        return UITooltip::Show(button, Texts::MarchPreset(), Texts::MarchPresetLockedToolTip());
    if (!preset) return UITooltip::Show(button, {}, Texts::MarchPresetUnlockedToolTip());
    if (slot == appliedPreset_) return;
    const Commander *commander = Game::CommandersHandler.GetCommander(preset->CommanderId);
    if (commander && !IsFree(*commander)) // presets without one can be led by anybody
        return UINotification::ShowFailure(
            Texts::ActionNotCompleted(),
            Texts::MarchPresetWarningCommanderNotInCity().replace("{COMMANDER}", commander->Name()));
    appliedPreset_ = slot;
    Setup();
}

void UIWindowSelectTroops::OnEditPresets() { MarchDoors::OpenPresets(); }

void UIWindowSelectTroops::OnSaveMarchPreset() {
    if (!plan_.Leader()) return;
    const QString name = inputField->text().trimmed(); // the list shows nothing else of a preset
    GameManager::SaveMarchPreset(slot_, name.isEmpty() ? DefaultName(slot_) : name, plan_.Troops.ToJson(),
                                 plan_.CommanderId);
}

void UIWindowSelectTroops::OnResetMarchPreset() { GameManager::AskToResetMarchPreset(slot_); }

// ---- What the player sees

void UIWindowSelectTroops::ShowCommander() {
    const Commander *commander = plan_.Leader();
    commanderButton->setVisible(commander);
    if (commander) commanderButton->Setup(*commander);
    selectedCommandersNameLabel->setText(commander ? commander->Name() : Texts::NoCommanderAvailableErrorText());
    const auto power = [commander] {
        const auto &levels = *commander->staticData.LevelsDefinition;
        const auto level = static_cast<std::size_t>(commander->playerData.Level);
        return level >= 1 && level <= levels.size() ? levels[level - 1].totalPower : 0;
    };
    selectedCommanderPower->setText(commander ? Texts::CommanderPowerKey() + ": " + Utils::FormatNumber(power())
                                              : QString());
    _talents->Fill<UICommanderItemAvatar>(commander ? Commander::MAX_TALENT_SLOTS : 0,
                                          [this](UICommanderItemAvatar &tile, int i) {
                                              if (const Commander *leader = plan_.Leader())
                                                  tile.SetAsTalent(*leader, i, false);
                                          });
}

void UIWindowSelectTroops::ShowTroops() {
    _noTroops->setVisible(plan_.Troops.Rows().empty());
    const auto kindOf = [](const TroopSelection::Row &row) { return std::pair(row.troop.Tier, row.troop.Type); };
    _troops->Fill<TroopTypeWithSliderComponent>(
        KeysOf(plan_.Troops.Rows(), kindOf), [this](TroopTypeWithSliderComponent &view, int i) {
            const auto row = static_cast<std::size_t>(i);
            view.OnUserChangedTroopCount = [this, row](int count) { OnUserChangedTroopCount(row, count); };
            view.OnMoreWanted = [this, &view] { ShowCapacity(*view.troopSlider->addButton); };
            view.setEnabled(!isSaved_);
            view.Show(plan_.Troops.Rows()[row], plan_.Troops.Maximum(plan_.Troops.Rows()[row]));
        });
    SetMarchDetails();
}

void UIWindowSelectTroops::SetMarchDetails() {
    const bool isEmpty = plan_.Troops.IsEmpty();
    selectedUnitsCount->setText(Utils::FormatOutOf(plan_.Troops.Size(), plan_.Troops.Capacity()));
    selectedTroopPower->setText(Utils::FormatNumber(plan_.Troops.Power()));
    marchTime->setText(IsEditing() ? QString() : Utils::FormatTimeHours(plan_.Seconds()));
    clearButton->setText(isEmpty ? Texts::MaxButton() : Texts::ClearButton());
    clearButton->setDimmed(plan_.Troops.Rows().empty());

    const bool isTired = !plan_.CanPayStamina();
    const std::int64_t load = plan_.Load() / March::WeightOf(plan_.ResourceOfTarget());
    selectedTroopLoad->setText(plan_.CostsStamina()
                                   ? Texts::StaminaCost() + ": "
                                         + Utils::FormatOutOf(plan_.StaminaCost(), Game::HeroHandler.Stamina.Amount())
                                   : Texts::TroopLoadKey() + ": " + Utils::FormatNumber(load));
    selectedTroopLoad->setTone(isTired ? Label::Missing : Label::Ink);
    addStaminaButton->setVisible(isTired);
    marchButton->setDimmed(isEmpty || isTired || !plan_.Leader());
    savePresetButton->setDimmed(isEmpty || !plan_.Leader());
    ShowDifficulty();
}

void UIWindowSelectTroops::ShowDifficulty() {
    const double part = IsEditing() ? -1 : plan_.Odds();
    monsterMarchDificulty->setVisible(part >= 0);
    const auto *monster = IsEditing() ? nullptr : plan_.TargetAs<MonsterCacheResource>();
    _monster->setSprite(monster ? Game::Monsters.FigureOf(*monster) : QString());
    if (part < 0) return;
    const auto &[text, tone] = part <= 0.25   ? std::pair(Texts::MonsterFightDificultyImpossible(), Label::Missing)
                               : part <= 0.75 ? std::pair(Texts::MonsterFightDificultyHard(), Label::Missing)
                               : part <= 1.5  ? std::pair(Texts::MonsterFightDificultyMedium(), Label::Ink)
                                              : std::pair(Texts::MonsterFightDificultyEasy(), Label::Ready);
    monsterMarchDificulty->setText(text);
    monsterMarchDificulty->setTone(tone);
}

// ---- What the player changes

void UIWindowSelectTroops::OnUserChangedTroopCount(std::size_t row, int count) {
    isProposed_ = false;
    plan_.Troops.SetCount(row, count);
    if (std::exchange(appliedPreset_, 0)) ShowPresets();
    _troops->Refresh();
    SetMarchDetails();
}

void UIWindowSelectTroops::ShowCapacity(const Button &more) const {
    if (plan_.Troops.Size() >= plan_.Troops.Capacity())
        UITooltip::Show(more, Texts::Capacity(), Utils::FormatNumber(plan_.Troops.Capacity()));
}

void UIWindowSelectTroops::OnClearButtonPressed() {
    plan_.Troops.IsEmpty() ? plan_.Troops.Fill() : plan_.Troops.Clear();
    if (std::exchange(appliedPreset_, 0)) ShowPresets();
    _troops->Refresh();
    SetMarchDetails();
}

void UIWindowSelectTroops::ShowWhyEmpty() const {
    if (!plan_.Troops.IsEmpty()) return; // the window already says that there is no commander
    UINotification::ShowFailure(Texts::Error(),
                                plan_.Troops.Rows().empty() ? Texts::NoTroopsAtHome() : Texts::ChooseTroopsFirst());
}

void UIWindowSelectTroops::OnTapCommanderButton() {
    CommanderDoors::ChooseCommander(plan_.CommanderId, [this](std::uint32_t id) { OnCommanderSelected(id); });
}

void UIWindowSelectTroops::OnCommanderSelected(std::uint32_t id) {
    if (id == plan_.CommanderId) return;
    plan_.CommanderId = id;
    if (plan_.IsFight()) fighter_ = id;
    if (std::exchange(appliedPreset_, 0)) ShowPresets();
    plan_.Troops.SetCapacity(plan_.Capacity());
    SetInitialValues();
    ShowCommander();
    ShowTroops();
}

#include "moc_UIWindowSelectTroops.cpp"
