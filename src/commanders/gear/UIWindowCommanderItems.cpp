#include "commanders/gear/UIWindowCommanderItems.h"
#include "bonuses/Bonuses.h"
#include "commanders/CommanderCommands.h"
#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/presets/PresetDraft.h"
#include "core/ChangeEvents.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/theme/Theme.h"

static const ScreenAsset asset("Commander Items", "Client/Commanders/UIWindowCommanderItems.qml");

void UICommanderItemListing::Set(const Data &data) {
    _titleLabel->setText(data.title);
    _equippedStatusLabel->setText(data.status);
    _equippedStatusLabel->setTone(data.isWorn ? Label::Ready : Label::SoftInk);
    _bonuses->setText(data.bonuses);
    _tickImage->setVisible(data.isWorn);
    _equipButton->setVisible(static_cast<bool>(data.equip));
    _equipButton->setText(data.equipText);
    _equipButton->setKind(data.isWorn ? Button::Plain : Button::Green);
    _equipButton->SetButtonActions([this, equip = data.equip] { equip(*_equipButton); });
    _upgradeButton->setVisible(static_cast<bool>(data.upgrade));
    _upgradeButton->setText(data.upgradeText);
    _upgradeButton->SetButtonActions(data.upgrade);
    _setInfoButton->setVisible(static_cast<bool>(data.openSet));
    _setInfoButton->SetButtonActions(data.openSet);
}

// ---- The window

void UIWindowCommanderItems::Awake() {
    SimpleTweenScreen::Awake();
    _filterButton->SetButtonActions([this] {
        if (filter_) {
            filter_.reset();
            return Refresh();
        }
        UIWindowCommanderAutoEquip::OpenForFilter([self = QPointer(this)](const CommanderPurpose &purpose, bool) {
            if (!self) return;
            self->filter_ = purpose;
            self->Refresh();
        });
    });
}

static void OpenWindow(std::function<void(UIWindowCommanderItems &)> prepare) {
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderItems>("Commander Items", std::move(prepare), false);
}

void UIWindowCommanderItems::Open(const CommanderExtraItemSlot &slot, std::uint32_t commanderId) {
    OpenWindow([&slot, commanderId](UIWindowCommanderItems &window) { window.Setup(slot, commanderId, 0); });
}

void UIWindowCommanderItems::OpenForPreset(const CommanderExtraItemSlot &slot, std::uint32_t commanderId,
                                           int presetSlot) {
    OpenWindow([=, &slot](UIWindowCommanderItems &window) { window.Setup(slot, commanderId, presetSlot); });
}

void UIWindowCommanderItems::Setup(const CommanderExtraItemSlot &slot, std::uint32_t commanderId, int presetSlot) {
    slot_ = &slot;
    commanderId_ = commanderId;
    presetSlot_ = presetSlot;
    filter_.reset();
    _titleLabel->setText(slot.IsSupply() ? ScriptLocalization::Supplies()
                                         : Localization::Text(QString("EquipmentType_") + slot.SlotType));
    Refresh();
}

void UIWindowCommanderItems::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshEquipmentOrSupply, GameManager::OnUpdateCommanderPreset);
}

void UIWindowCommanderItems::OnHide() {
    if (slot_ && presetSlot_ == 0) GameManager::CommitEquipment(std::move(before_));
    before_ = {};
}

void UIWindowCommanderItems::Refresh() {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!slot_ || !commander) return;
    if (slot_->IsSupply())
        ListSupplies();
    else
        ListEquipment(*commander);
    _noItemsLabel->setVisible(_scroller->RowCount() == 0);
    _filterButton->setVisible(_scroller->RowCount() > 1 || filter_);
    _filterButton->setText(filter_ ? ScriptLocalization::ClearFiltersButton() : ScriptLocalization::FilterButton());
}

void UIWindowCommanderItems::ListEquipment(const Commander &commander) {
    const Commander::Preset *preset = presetSlot_ ? commander.GetPresetBySlot(presetSlot_) : nullptr;
    struct Entry {
        int id;
        bool isChosen;
        float weight;
        int rarity;
    };
    std::vector<Entry> entries;
    for (const CommanderEquipmentItem &piece : Game::CommanderEquipmentItems) {
        const EquipmentItem *definition = piece.GetItemDefinition();
        if (!definition || definition->ItemType != QLatin1String(slot_->SlotType)) continue;
        const int place = presetSlot_ == 0 ? (piece.CommanderId == commanderId_ ? piece.SlotId : 0)
                          : preset         ? preset->Equipments.Get(piece.ItemId)
                                           : 0;
        if (place != 0 && place != slot_->SlotID) continue; // in the other place of its kind
        const float weight = filter_ ? definition->WeightAt(piece.CurrentLevel, *filter_) : 0;
        if (filter_ && weight <= 0) continue;
        entries.push_back({piece.ItemId, place != 0, weight, static_cast<int>(definition->Rarity)});
    }
    std::ranges::stable_sort(entries, std::greater(),
                             [](const Entry &entry) { return std::tuple(entry.isChosen, entry.weight, entry.rarity); });
    pieces_.clear();
    for (const Entry &entry : entries) pieces_.push_back(entry.id);
    _scroller->Fill<UICommanderItemListing>(pieces_.size(), [this](UICommanderItemListing &row, int i) {
        const auto place = static_cast<std::size_t>(i);
        if (place >= pieces_.size()) return;
        if (const auto *piece = Game::GetEquipmentItemState(pieces_[place])) ShowPiece(row, *piece);
    });
}

void UIWindowCommanderItems::ListSupplies() {
    Game::ClearExpiredSupplies();
    supplies_.clear();
    if (const CommanderSupplyItem *worn = slot_->Supply(commanderId_)) supplies_.push_back(*worn);
    for (const CommanderSupplyItem &supply : Game::GetSortedSupplyItems())
        if (!filter_ || supply.GetItemDefinition()->WeightAt(supply.CurrentLevel, *filter_) > 0)
            supplies_.push_back(supply);
    _scroller->Fill<UICommanderItemListing>(supplies_.size(), [this](UICommanderItemListing &row, int i) {
        if (const auto place = static_cast<std::size_t>(i); place < supplies_.size()) ShowSupply(row, supplies_[place]);
    });
}

// Each bonus with the difference to what is there now.
static QString BonusText(const CommanderItemLevel *level, const CommanderItemLevel *worn) {
    QStringList lines;
    const auto percent = [](float value) { return QString::number(value, 'g', 4) + "%"; };
    const auto difference = [&](float value) {
        if (value == 0) return QString();
        return " (" + QString("<color=%1>").arg((value > 0 ? Theme::ready : Theme::missing).name())
               + (value > 0 ? "+" : "") + percent(value) + "</color>)";
    };
    if (level)
        for (const auto &[type, value] : level->BonusesList)
            lines.append(Bonuses::GetBonusLocalizedName(type) + " +" + percent(value)
                         + difference(worn ? value - worn->BonusesList.Get(type) : 0));
    if (worn)
        for (const auto &[type, value] : worn->BonusesList)
            if (!level || !level->BonusesList.Contains(type))
                lines.append(Bonuses::GetBonusLocalizedName(type) + difference(-value));
    return Label::Marked(lines.join("\n"));
}

static QString WearerStatus(std::uint32_t wearer) {
    const Commander *commander = Game::CommandersHandler.GetCommander(wearer);
    return commander ? ScriptLocalization::EquipmentEquippedBy() + " " + commander->Name()
                     : ScriptLocalization::EquipmentNotEquipped();
}

void UIWindowCommanderItems::ShowPiece(UICommanderItemListing &row, const CommanderEquipmentItem &piece) {
    using namespace ScriptLocalization;
    const EquipmentItem *definition = piece.GetItemDefinition();
    if (!definition) return;
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    const Commander::Preset *preset = presetSlot_ && commander ? commander->GetPresetBySlot(presetSlot_) : nullptr;
    const CommanderEquipmentItem *worn = presetSlot_ ? nullptr : slot_->Equipment(commanderId_);

    UICommanderItemListing::Data data;
    data.title = definition->GetName();
    data.isWorn = presetSlot_ ? preset && preset->Equipments.Contains(piece.ItemId) : piece.CommanderId == commanderId_;
    data.status = data.isWorn   ? EquipmentEquipped()
                  : presetSlot_ ? EquipmentNotEquipped()
                                : WearerStatus(piece.CommanderId);
    data.bonuses = BonusText(definition->AtLevel(piece.CurrentLevel),
                             worn && !data.isWorn ? worn->GetItemDefinition()->AtLevel(worn->CurrentLevel) : nullptr);
    data.equipText = data.isWorn ? Localization::Text("commander-take-off") : AutoequipButton();
    data.equip = [this, id = piece.ItemId, isWorn = data.isWorn](Button &) {
        if (presetSlot_) return ChangePreset(id, !isWorn);
        const auto *chosen = Game::GetEquipmentItemState(id);
        if (!chosen || !IsAtHome()) return;
        if (!isWorn) return Equip(*chosen);
        Game::UnEquipEquipmentItem(id);
        GameManager::OnRefreshEquipmentOrSupply();
    };
    const auto &timer = Game::UpgradeEquipmentTimer;
    if (!presetSlot_ && timer && timer->EquipmentId == piece.ItemId && timer->TimeLeft() > 0) {
        data.status = EquipmentUpgradingText().replace("{LEVEL}", QString::number(timer->Level));
        data.upgradeText = SpeedUp();
        data.upgrade = [timer] { UIWindowSpeedup::Open(timer); };
    } else if (!presetSlot_ && definition->AtLevel(piece.CurrentLevel + 1)) {
        data.upgradeText = Upgrade();
        data.upgrade = [id = piece.ItemId] { UIModalCommanderItemUpgrade::OpenForEquipment(id); };
    }
    if (definition->Set != 0)
        data.openSet = [this, set = definition->Set] {
            UIModalCommanderItemSetDetails::Open(set, commanderId_, presetSlot_);
        };
    row._commanderItemAvatar->Set(piece);
    row.Set(data);
}

void UIWindowCommanderItems::ShowSupply(UICommanderItemListing &row, const CommanderSupplyItem &supply) {
    using namespace ScriptLocalization;
    const SupplyItem *definition = supply.GetItemDefinition();
    if (!definition) return;
    const CommanderSupplyItem *worn = slot_->Supply(commanderId_);
    UICommanderItemListing::Data data;
    data.title = definition->GetName();
    data.isWorn = supply.CommanderId == commanderId_;
    data.status = data.isWorn ? EquipmentEquipped()
                  : supply.IsRunning()
                      ? EquipmentNotEquipped()
                      : SuppliesActiveTime() + ": "
                            + Utils::FormatTimeFriendly(definition->GetRealTimeForLevel(supply.CurrentLevel));
    const SupplyItem *wornDefinition = worn ? worn->GetItemDefinition() : nullptr;
    data.bonuses = BonusText(definition->AtLevel(supply.CurrentLevel),
                             wornDefinition && !data.isWorn ? wornDefinition->AtLevel(worn->CurrentLevel) : nullptr);
    data.equipText = data.isWorn ? Localization::Text("commander-take-off") : Use();
    data.equip = [this, supply, isWorn = data.isWorn](Button &button) {
        if (!IsAtHome()) return;
        if (isWorn)
            Ask(this, &button, GameManager::UnEquipSupply(supply));
        else
            EquipSupply(button, supply);
    };
    if (!supply.IsRunning() && definition->AtLevel(supply.CurrentLevel + 1)) {
        data.upgradeText = Upgrade();
        data.upgrade = [id = supply.ItemId, level = supply.CurrentLevel] {
            UIModalCommanderItemUpgrade::OpenForSupply(id, level + 1);
        };
    }
    row._commanderItemAvatar->Set(supply);
    row.Set(data);
}

bool UIWindowCommanderItems::IsAtHome() const {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (commander && commander->IsHome()) return true;
    UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::CommanderEquipNotInCityError(), "error_icon");
    return false;
}

void UIWindowCommanderItems::Equip(const CommanderEquipmentItem &piece) {
    const auto equip = [self = QPointer(this), id = piece.ItemId] {
        if (!self) return;
        Game::EquipEquipmentItem(id, self->slot_->SlotID, self->commanderId_);
        GameManager::OnRefreshEquipmentOrSupply();
    };
    const Commander *wearer = Game::CommandersHandler.GetCommander(piece.CommanderId);
    if (!wearer) return equip();
    if (!wearer->IsHome())
        return UINotification::Show(ScriptLocalization::Error(), ScriptLocalization::CommanderEquipNotInCityError(),
                                    "error_icon");
    UIWindowGeneralPopup::ShowGeneral(
        equip, [] {}, ScriptLocalization::Warning(),
        ScriptLocalization::CommanderItemAlreadyEquippedConfirmation().replace("{NAME}", wearer->Name()));
}

void UIWindowCommanderItems::ChangePreset(int itemId, bool putsOn) {
    Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!commander) return;
    Commander::Preset &draft = PresetDraft::Edit(*commander, presetSlot_);
    if (putsOn)
        PresetDraft::Equip(draft, itemId, slot_->SlotID);
    else
        draft.Equipments.Remove(itemId);
    GameManager::OnUpdateCommanderPreset(presetSlot_);
}

// What runs there already is not lost, but the player is to know what becomes of it.
void UIWindowCommanderItems::EquipSupply(Button &button, const CommanderSupplyItem &supply) {
    using namespace ScriptLocalization;
    const SupplyItem *definition = supply.GetItemDefinition();
    const CommanderSupplyItem *worn = slot_->Supply(commanderId_);
    if (!definition) return;
    const int lasts = supply.IsRunning() ? Utils::GetRemainingTime(supply.FinishAt)
                                         : definition->GetRealTimeForLevel(supply.CurrentLevel),
              left = worn ? std::max(0, Utils::GetRemainingTime(worn->FinishAt)) : 0;
    QString text;
    if (!worn)
        text = EquipSupplyPopupNormalText1().replace("{REAL_TIME}", Utils::FormatTime(lasts)) + "\n"
               + EquipSupplyPopupNormalText2();
    else if (worn->ItemId == supply.ItemId && worn->CurrentLevel == supply.CurrentLevel)
        text = EquipSupplyPopupIdenticalText1() + "\n"
               + EquipSupplyPopupIdenticalText2().replace("{SUM_REAL_TIME}", Utils::FormatTime(lasts + left));
    else
        text = EquipSupplyPopupOtherItemText1()
                   .replace("{ITEM_NAME}", worn->GetItemDefinition() ? worn->GetItemDefinition()->GetName() : "")
                   .replace("{ITEM_LEVEL}", QString::number(worn->CurrentLevel))
                   .replace("{REMAINING_TIME}", Utils::FormatTime(left))
               + "\n" + EquipSupplyPopupOtherItemText2().replace("{REAL_TIME}", Utils::FormatTime(lasts));
    UIWindowGeneralPopup::ShowGeneral(
        [self = QPointer(this), tapped = QPointer(&button), supply, slot = slot_->SlotID, commander = commanderId_] {
            if (self) Ask(self, tapped, GameManager::EquipSupply(supply, slot, commander));
        },
        [] {}, definition->GetName(), text);
}

#include "moc_UIWindowCommanderItems.cpp"
