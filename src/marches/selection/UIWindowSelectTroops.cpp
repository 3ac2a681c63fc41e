#include "marches/selection/UIWindowSelectTroops.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/Hero.h"
#include "commanders/UIWindowCommanderPopup.h"
#include "core/ChangeEvents.h"
#include "core/utils/Constants.h"
#include "events/GameEvent.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "marches/MarchWay.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/selection/CommanderChoice.h"
#include "marches/selection/MarchPresets.h"
#include "marches/selection/TroopTypeWithSliderComponent.h"
#include "research/PlayerResearch.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/widgets/ResourcesWindow.h"

using March::Type;
namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Window - Select Troops", "Client/Marches/UIWindowSelectTroops.qml");

namespace GameManager {

void OpenWindowSelectTroops(const March::Order &order, std::function<void()> opened) {
    ScreenManager::Instance()->OpenScreen<UIWindowSelectTroops>("Window - Select Troops",
                                                                [order, opened](UIWindowSelectTroops &window) {
                                                                    window.SetSpecificMarchDetails(order);
                                                                    if (opened) opened();
                                                                });
}

void OpenPresetEditor(int slot) {
    ScreenManager::Instance()->OpenScreen<UIWindowSelectTroops>(
        "Window - Select Troops", [slot](UIWindowSelectTroops &window) { window.SetPresetsState(slot); }, false);
}

} // namespace GameManager

namespace {

template<class Record> const Record *As(const std::optional<WorldTile> &tile) {
    return tile ? dynamic_cast<const Record *>(tile->cacheResource.get()) : nullptr;
}

// What it is called in the window's title.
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

} // namespace

// ---- What the army is for

void UIWindowSelectTroops::SetSpecificMarchDetails(const March::Order &order) {
    order_ = order;
    viewState_ = ViewState::Normal;
    isOpening_ = true;
}

void UIWindowSelectTroops::SetPresetsState(int slot) {
    order_ = {};
    slot_ = slot;
    viewState_ = ViewState::EditPreset;
    isOpening_ = true;
}

bool UIWindowSelectTroops::IsRally() const { return type_ == Type::RallyStart || type_ == Type::RallyFortStart; }

bool UIWindowSelectTroops::CostsStamina() const {
    return type_ == Type::AttackMonster || type_ == Type::RallyFortStart
           || (type_ == Type::RallyJoin && order_.IsRallyFort);
}

const Commander *UIWindowSelectTroops::AttachedCommander() const {
    return Game::CommandersHandler.GetCommander(commander_);
}

void UIWindowSelectTroops::DeriveType() {
    type_ = order_.Type;
    if (IsEditing() || type_ != Type::None || !target_) return;
    const int alliance = Game::m_User->AllianceId;
    if (As<MonsterCacheResource>(target_))
        type_ = Type::AttackMonster;
    else if (const auto *building = As<BuildingCacheResource>(target_))
        type_ = building->AllianceID == alliance && alliance > 0 ? Type::Reinforce : Type::Attack;
    else if (const auto *point = As<GatherPointCacheResource>(target_))
        type_ = point->OwnerName.isEmpty() ? Type::Gather : Type::Attack;
    else if (As<GatheringCacheResource>(target_))
        type_ = Type::Attack;
}

int UIWindowSelectTroops::ResourceOfTarget() const {
    return target_ && target_->cacheResource ? target_->cacheResource->MapResourceId : 0;
}

// A tenth more than there is, so that nothing stays behind.
std::int64_t UIWindowSelectTroops::LoadToCarry() const {
    const auto withReserve = [](double amount) { return static_cast<std::int64_t>(amount * 1.1); };
    if (const auto *point = As<GatherPointCacheResource>(target_)) {
        if (point->ResourceQuantity < 0) return order_.MonumentLoadNeeded + 1;
        const std::int64_t load = withReserve(point->ResourceQuantity);
        return ResourceOfTarget() == ResourcesTypes::GOLDKVK ? load * Constants::GOLD_TILE_RESOURCE_MODIFIER : load;
    }
    if (const auto *center = As<ResourceCenterCacheResource>(target_)) return withReserve(center->AmountLeft);
    return 0;
}

QPoint UIWindowSelectTroops::FinishCoordinates() const {
    if (type_ == Type::RallyJoin) {
        const Rally *rally = Game::GetSelectedRally();
        return rally ? rally->Owner.Coordinates.toPoint() : QPoint();
    }
    if (type_ == Type::Reinforce) return order_.Target;
    return target_ ? target_->Coordinates : QPoint();
}

double UIWindowSelectTroops::MarchSeconds() const {
    const double slowest = selection_.SlowestSpeed();
    if (slowest <= 0) return 0;
    const QPoint to = FinishCoordinates();
    const QPointF shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(to);
    const bool isToWonder = std::ranges::any_of(
        Game::WonderTiles, [shown](const WonderTile &wonder) { return QPointF(wonder.X, wonder.Y) == shown; });
    const float speed =
        Game::m_Bonuses.GetCommanderMarchRealSpeed(static_cast<float>(slowest), AttachedCommander(), type_, isToWonder);
    const double seconds =
        March::GetMarchTotalTimePreview({double(Game::m_User->X), double(Game::m_User->Y)}, to, speed);
    return GameTutorial::IsGameTutorialActive() ? seconds / 3 : seconds;
}

int UIWindowSelectTroops::StaminaCost() const {
    using Kingdom = KingdomsHandler::MonsterKingdomType;
    if (type_ == Type::AttackMonster) {
        const bool isSuper = Game::m_Kingdoms.GetRealKingdomId(FinishCoordinates()) == Game::SuperKingdom.RealKingdomID;
        int cost = Game::Monsters.Of(isSuper ? Kingdom::Super : Kingdom::Normal).StaminaCost;
        for (const GameEvent &event : Game::m_GameEvents)
            if (event.IsRunning() && Game::ServerNow() <= event.ClaimByDate) cost += event.GetMonsterExtraStaminaCost();
        return cost;
    }
    int type = 1, level = 1;
    const Rally *rally = type_ == Type::RallyJoin ? Game::GetSelectedRally() : nullptr;
    if (rally && rally->Target.Type == ReportTargetType::Fort)
        type = rally->Target.TargetSpecificType, level = rally->Target.TargetLevel;
    else if (const auto *fort = As<MonsterFortCacheResource>(target_); fort && !rally)
        type = static_cast<int>(fort->Type), level = fort->Level;
    return Game::Forts.GetFortLevelDetails(type, level).StaminaCost;
}

// ---- Opening

void UIWindowSelectTroops::Awake() {
    marchButton->SetButtonActions([this] { OnMarchButtonPressed(); }, [this] { OnMarchButtonPressed(); });
    clearButton->SetButtonActions([this] { OnClearButtonPressed(); });
    commanderButton->SetButtonActions([this] { OnTapCommanderButton(); });
    addStaminaButton->SetButtonActions([] { ResourcesWindow::Open("heroStamina", 0); });
    editPresetsButton->SetButtonActions([this] { OnEditPresets(); });
    savePresetButton->SetButtonActions([this] { OnSaveMarchPreset(); });
    resetPresetButton->SetButtonActions([this] { OnResetMarchPreset(); });
    connect(inputField, &InputField::textChanged, this, [this] {
        _characterCountLabel->setText(QString("%1/%2").arg(inputField->text().size()).arg(inputField->maximumLength()));
    });
    _uiRallyOptionsSelector->OnTimeChosen = [this](int minutes) {
        rallyMinutes_ = minutes;
        Setup();
    };
}

void UIWindowSelectTroops::OnShow() {
    WhileActive(GameManager::OnRefreshPlayerStamina.Subscribe([this] { SetMarchDetails(); }));
    WhileActive(GameManager::OnUpdateMarchPresets.Subscribe([this] {
        if (!IsEditing()) return ShowPresets();
        isSaved_ ? Setup() : Close();
    }));
    isLeaving_ = false;
    // Back from behind another screen, where the player has bought stamina, say: the army is still as it was chosen.
    if (!std::exchange(isOpening_, false) && !isSaved_) return SetMarchDetails();
    target_ = GameManager::activeKingdomTile;
    appliedPreset_ = 0;
    Setup();
    if (IsRally()) {
        const auto *fort = As<MonsterFortCacheResource>(target_);
        _uiRallyOptionsSelector->Ask(fort && fort->HasExpireTimer() ? fort->GetRemainingTime() : 0,
                                     AttachedCommander());
    } else {
        _uiRallyOptionsSelector->setVisible(false);
    }
}

void UIWindowSelectTroops::Setup() {
    DeriveType();
    ChooseCommander();
    _title->setText(IsEditing() ? Texts::MarchPreset() : TitleOf(type_));
    _marchPart->setVisible(!IsEditing());
    _presetPart->setVisible(IsEditing());
    selection_.SetTroops(Game::UserTroops.Value(), type_ == Type::Gather);
    UpdateCapacity();
    SetInitialValues();
    const MarchPreset *saved = IsEditing() ? MarchPresets::Find(slot_) : nullptr;
    isSaved_ = saved != nullptr;
    inputField->setText(saved ? saved->PresetName : Texts::MarchPreset() + " " + QString::number(slot_));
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
    if (!commander && type_ == Type::Gather) commander = FindCommanderByGatheringBonuses(ResourceOfTarget());
    if (!commander && !IsEditing() && type_ != Type::Gather) {
        commander = AttachedCommander(); // as the last time
        if (commander && !IsFree(*commander)) commander = nullptr;
    }
    if (!commander) commander = FindFreeCommander();
    commander_ = commander ? commander->CommanderID : 0;
}

void UIWindowSelectTroops::UpdateCapacity() {
    const std::uint32_t capacity = Game::m_Bonuses.GetRealMarchSize(Game::City.m_MarchSize, AttachedCommander());
    selection_.SetCapacity(order_.MaxTroops == 0 ? capacity : std::min(capacity, order_.MaxTroops));
}

void UIWindowSelectTroops::SetInitialValues() {
    if (const MarchPreset *preset = MarchPresets::Find(IsEditing() ? slot_ : appliedPreset_))
        selection_.Take(preset->Troops, !IsEditing());
    else if (type_ == Type::Gather)
        selection_.FillToCarry(LoadToCarry(), Game::m_Bonuses.GetBonusTroopLoad(AttachedCommander()));
    else
        selection_.Fill();
}

// ---- Presets

void UIWindowSelectTroops::ShowPresets() {
    presetsHolder->Fill<Toggle>(MarchPresets::Slots, [this](Toggle &button, int i) {
        const int slot = i + 1;
        button.setText(QString::number(slot));
        button.setIsOn(slot == appliedPreset_);
        button.setIcon(slot > MarchPresets::Unlocked() ? "locked_building_indicator" : "");
        button.setDimmed(!MarchPresets::Find(slot));
        const auto tap = [this, &button, slot] { OnPresetTapped(button, slot); };
        button.SetButtonActions(tap, tap);
    });
}

void UIWindowSelectTroops::OnPresetTapped(QQuickItem &button, int slot) {
    const MarchPreset *preset = MarchPresets::Find(slot);
    if (slot > MarchPresets::Unlocked())
        return UITooltip::Show(button, Texts::MarchPreset(), Texts::MarchPresetLockedToolTip());
    if (!preset) return UITooltip::Show(button, {}, Texts::MarchPresetUnlockedToolTip());
    if (slot == appliedPreset_) return;
    const Commander *commander = Game::CommandersHandler.GetCommander(preset->CommanderId);
    if (!commander || !IsFree(*commander))
        return UINotification::Show(Texts::ActionNotCompleted(),
                                    Texts::MarchPresetWarningCommanderNotInCity().replace(
                                        "{COMMANDER}", commander ? commander->Name() : QString()),
                                    "_empty");
    appliedPreset_ = slot;
    Setup();
}

// Who has changed them goes on with the same army.
void UIWindowSelectTroops::OnEditPresets() {
    ScreenManager::Instance()->OpenScreen<BaseScreen>(Constants::MODAL_MARCH_PRESETS, [order = order_](BaseScreen &) {
        ScreenManager::Instance()->ExecuteAfterHideAll([order] { GameManager::OpenWindowSelectTroops(order); });
    });
}

void UIWindowSelectTroops::OnSaveMarchPreset() {
    if (!AttachedCommander()) return;
    GameManager::SaveMarchPreset(slot_, inputField->text(), selection_.ToJson(), commander_);
}

void UIWindowSelectTroops::OnResetMarchPreset() { GameManager::AskToResetMarchPreset(slot_); }

// ---- What the player sees

void UIWindowSelectTroops::ShowCommander() {
    const Commander *commander = AttachedCommander();
    if (commander) {
        commanderButton->SetItem({}, commander->playerData.Level, commander->SmallImagePath(),
                                 UIDisplayAmountItem::KindOf(commander->staticData.CommanderRarity));
    } else {
        commanderButton->SetItem({}, 0, "march");
        commanderButton->setAmount({});
    }
    selectedCommandersNameLabel->setText(commander ? commander->Name() : Texts::NoCommanderAvailableErrorText());
    const auto power = [commander] {
        const auto &levels = commander->staticData.LevelsDefinition;
        const auto level = static_cast<std::size_t>(commander->playerData.Level);
        return level >= 1 && level <= levels.size() ? levels[level - 1].totalPower : 0;
    };
    selectedCommanderPower->setText(commander ? Texts::CommanderPowerKey() + ": " + Utils::FormatNumber(power())
                                              : QString());
}

void UIWindowSelectTroops::ShowTroops() {
    _noTroops->setVisible(selection_.Rows().empty());
    _troops->Fill<TroopTypeWithSliderComponent>(
        selection_.Rows().size(), [this](TroopTypeWithSliderComponent &view, int i) {
            const auto row = static_cast<std::size_t>(i);
            view.OnUserChangedTroopCount = [this, row](int count) { OnUserChangedTroopCount(row, count); };
            view.setEnabled(!isSaved_);
            view.Show(selection_.Rows()[row], selection_.Maximum(selection_.Rows()[row]));
        });
    SetMarchDetails();
}

void UIWindowSelectTroops::SetMarchDetails() {
    const bool isEmpty = selection_.IsEmpty();
    selectedUnitsCount->setText(Utils::FormatNumber(selection_.Size()) + " / "
                                + Utils::FormatNumber(selection_.Capacity()));
    selectedTroopPower->setText(Utils::FormatNumber(selection_.Power()));
    marchTime->setText(IsEditing() ? QString() : Utils::FormatTimeHours(MarchSeconds()));
    clearButton->setText(isEmpty ? Texts::MaxButton() : Texts::ClearButton());

    const bool costsStamina = CostsStamina();
    const int cost = costsStamina ? StaminaCost() : 0;
    const bool isTired = Game::HeroHandler.Stamina.Amount() < cost;
    if (costsStamina) {
        selectedTroopLoad->setText(Texts::StaminaCost() + ": " + Utils::FormatNumber(cost));
    } else {
        std::int64_t load =
            static_cast<std::int64_t>(static_cast<double>(selection_.Load())
                                      * (100 + Game::m_Bonuses.GetBonusTroopLoad(AttachedCommander())) / 100);
        if (type_ == Type::Gather && ResourceOfTarget() == ResourcesTypes::GOLDKVK)
            load /= Constants::GOLD_TILE_RESOURCE_MODIFIER;
        selectedTroopLoad->setText(Texts::TroopLoadKey() + ": " + Utils::FormatNumber(load));
    }
    selectedTroopLoad->setTone(isTired ? Label::Missing : Label::Ink);
    addStaminaButton->setVisible(isTired);
    marchButton->setDimmed(isEmpty || isTired || !AttachedCommander());
    savePresetButton->setDimmed(isEmpty || !AttachedCommander());
    ShowDifficulty();
}

void UIWindowSelectTroops::ShowDifficulty() {
    const auto *monster = As<MonsterCacheResource>(target_);
    const bool isSuper = Game::m_Kingdoms.GetRealKingdomId(FinishCoordinates()) == Game::SuperKingdom.RealKingdomID;
    const TroopsData *troops =
        monster && !isSuper && !IsEditing() ? Game::Monsters.DefaultMonsters.GetMonsterTroops(monster->Level) : nullptr;
    monsterMarchDificulty->setVisible(troops);
    if (!troops) return;
    const double part = selection_.Strength() / std::max(1., TroopSelection::StrengthOf(*troops));
    const auto &[text, tone] = part <= 0.25   ? std::pair(Texts::MonsterFightDificultyImpossible(), Label::Missing)
                               : part <= 0.75 ? std::pair(Texts::MonsterFightDificultyHard(), Label::Missing)
                               : part <= 1.5  ? std::pair(Texts::MonsterFightDificultyMedium(), Label::Ink)
                                              : std::pair(Texts::MonsterFightDificultyEasy(), Label::Ready);
    monsterMarchDificulty->setText(text);
    monsterMarchDificulty->setTone(tone);
}

// ---- What the player changes

void UIWindowSelectTroops::OnUserChangedTroopCount(std::size_t row, int count) {
    selection_.SetCount(row, count);
    if (std::exchange(appliedPreset_, 0)) ShowPresets();
    _troops->Refresh();
    SetMarchDetails();
}

void UIWindowSelectTroops::OnClearButtonPressed() {
    selection_.IsEmpty() ? selection_.Fill() : selection_.Clear();
    _troops->Refresh();
    SetMarchDetails();
}

void UIWindowSelectTroops::OnTapCommanderButton() {
    auto *picker = ScreenManager::Instance()->ShowPopup<UIWindowCommanderPopup>("Commanders Popup");
    if (!picker) return;
    picker->Setup(true, commander_);
    picker->WhileAlive(picker->onItemSelected.Subscribe([this, picker](std::uint32_t id) {
        OnCommanderSelected(id);
        picker->Close();
    }));
}

void UIWindowSelectTroops::OnCommanderSelected(std::uint32_t id) {
    if (id == commander_) return;
    commander_ = id;
    if (std::exchange(appliedPreset_, 0)) ShowPresets();
    UpdateCapacity();
    SetInitialValues();
    ShowCommander();
    ShowTroops();
}

#include "moc_UIWindowSelectTroops.cpp"
