#include "commanders/gear/UIWindowCommanderItems.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/UIModalCommanderItemSetDetails.h"
#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"
#include "ui/theme/Theme.h"

static const ScreenAsset asset("Commander Items", "Client/Commanders/UIWindowCommanderItems.qml",
                               ScreenAsset::WithSubject);

void UICommanderItemListing::Set(const Data &data) {
    _titleLabel->setText(data.title);
    _rarityLabel->setText(data.rarity);
    _equippedStatusLabel->setText(data.status);
    _equippedStatusLabel->setTone(data.isWorn ? Label::Ready : Label::SoftInk);
    _bonuses->setText(data.bonuses);
    _tickImage->setVisible(data.isWorn);
    const auto describe = [this, title = data.title, text = data.description] {
        UITooltip::Show(*_commanderItemAvatar, title, text);
    };
    _commanderItemAvatar->SetButtonActions(data.description.isEmpty() ? std::function<void()>() : describe);
    WaitTogether(data.equipOrder, {_equipButton});
    _equipButton->setVisible(static_cast<bool>(data.equip));
    _equipButton->setText(data.equipText);
    _equipButton->setKind(data.isWorn ? Button::Plain : Button::Green);
    _equipButton->setDimmed(!data.canEquip);
    const auto equip = [this, equip = data.equip] { equip(*_equipButton); };
    _equipButton->SetButtonActions(equip, equip);
    _upgradeButton->setVisible(static_cast<bool>(data.upgrade));
    _upgradeButton->setText(data.upgradeText);
    _upgradeButton->SetButtonActions(data.upgrade);
    _setInfoButton->setVisible(static_cast<bool>(data.openSet));
    _setInfoButton->SetButtonActions(data.openSet);
    _upgradeProgress->Set(data.job);
}

// ---- The window

void UIWindowCommanderItems::Awake() {
    _filterButton->SetButtonActions([this] {
        if (filter_) {
            filter_.reset();
            return Refresh();
        }
        const auto count = [self = QPointer(this)](const CommanderPurpose &purpose) {
            if (!self) return std::size_t{0};
            return self->slot_->IsSupply() ? self->SuppliesFor(&purpose).size() : self->PiecesFor(&purpose).size();
        };
        UIWindowCommanderAutoEquip::OpenForFilter(count,
                                                  [self = QPointer(this)](const CommanderPurpose &purpose, bool) {
                                                      if (!self) return;
                                                      self->filter_ = purpose;
                                                      self->Refresh();
                                                  });
    });
}

static void OpenWindow(std::function<void(UIWindowCommanderItems &)> prepare) {
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderItems>("Commander Items", std::move(prepare));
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
    outfit_ = {commanderId, presetSlot};
    filter_.reset();
    takenOff_ = 0;
    _titleLabel->setText(slot.IsSupply() ? ScriptLocalization::Supplies()
                                         : Localization::Text(QString("EquipmentType_") + slot.SlotType));
    Refresh();
}

void UIWindowCommanderItems::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshEquipmentOrSupply, GameManager::OnUpdateCommanderPreset,
              GameManager::UpdateBonuses, GameManager::CommanderRefreshed);
}

void UIWindowCommanderItems::Refresh() {
    if (!slot_ || !Game::CommandersHandler.GetCommander(outfit_.commanderId)) return;
    if (slot_->IsSupply())
        ListSupplies();
    else
        ListEquipment();
    _noItemsLabel->setVisible(_scroller->RowCount() == 0);
    _filterButton->setVisible(_scroller->RowCount() > 1 || filter_);
    _filterButton->setText(filter_ ? ScriptLocalization::ClearFiltersButton() : ScriptLocalization::FilterButton());
}

std::vector<int> UIWindowCommanderItems::PiecesFor(const CommanderPurpose *purpose) const {
    struct Entry {
        int id;
        int isChosen;
        float weight;
        int rarity;
    };
    std::vector<Entry> entries;
    for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems) {
        const EquipmentItem *definition = piece.GetItemDefinition();
        if (!definition || definition->ItemType != QLatin1String(slot_->SlotType)) continue;
        const int place = outfit_.PlaceOf(piece.ItemId);
        if (place != 0 && place != slot_->SlotID) continue; // worn in the other slot of its type
        const float weight = purpose ? definition->WeightAt(piece.CurrentLevel, *purpose) : 0;
        if (purpose && weight < CommanderPurpose::leastForEquipment) continue;
        const int isChosen = place != 0 ? 2 : piece.ItemId == takenOff_;
        entries.push_back({piece.ItemId, isChosen, weight, static_cast<int>(definition->Rarity)});
    }
    std::ranges::stable_sort(entries, std::greater(),
                             [](const Entry &entry) { return std::tuple(entry.isChosen, entry.weight, entry.rarity); });
    std::vector<int> pieces;
    for (const Entry &entry : entries) pieces.push_back(entry.id);
    return pieces;
}

std::vector<CommanderSupplyItem> UIWindowCommanderItems::SuppliesFor(const CommanderPurpose *purpose) const {
    std::vector<CommanderSupplyItem> supplies = Game::GetSortedSupplyItems();
    if (!purpose) return supplies;
    const auto weight = [purpose](const CommanderSupplyItem &supply) {
        return std::pair(supply.GetItemDefinition()->WeightAt(supply.CurrentLevel, *purpose), supply.ItemId);
    };
    std::erase_if(supplies,
                  [&](const auto &supply) { return weight(supply).first < CommanderPurpose::leastForSupplies; });
    std::ranges::stable_sort(supplies, std::greater(), weight);
    return supplies;
}

void UIWindowCommanderItems::ListEquipment() {
    pieces_ = PiecesFor(filter_ ? &*filter_ : nullptr);
    _scroller->Fill<UICommanderItemListing>(pieces_.size(), [this](UICommanderItemListing &row, int i) {
        const auto place = static_cast<std::size_t>(i);
        if (place >= pieces_.size()) return;
        if (const auto *piece = Game::GetEquipmentItemState(pieces_[place])) ShowPiece(row, *piece);
    });
}

void UIWindowCommanderItems::ListSupplies() {
    Game::ClearExpiredSupplies();
    supplies_ = SuppliesFor(filter_ ? &*filter_ : nullptr);
    if (const CommanderSupplyItem *worn = slot_->Supply(outfit_.commanderId))
        supplies_.insert(supplies_.begin(), *worn);
    _scroller->Fill<UICommanderItemListing>(supplies_.size(), [this](UICommanderItemListing &row, int i) {
        if (const auto place = static_cast<std::size_t>(i); place < supplies_.size()) ShowSupply(row, supplies_[place]);
    });
}

// What sets give more or less if one piece replaces another; 0 stands for an empty slot.
static OrderedMap<int, float> ChangesOfSets(const Commander &commander, int lost, int gained) {
    const OrderedMap<int, int> now = commander.GetWornSets();
    OrderedMap<int, int> then; // in the same order, as the last of several sets with the same bonus counts
    for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems)
        if (piece.ItemId == gained || (piece.ItemId != lost && piece.IsEquippedOnCommander(commander.CommanderID)))
            if (const EquipmentItem *definition = piece.GetItemDefinition()) ++then[definition->Set];
    OrderedMap<int, float> changes;
    for (const CommanderSetBonuses &set : Game::CommanderSetsBonuses)
        for (const CommanderSetItemsBonuses &tier : set.BonusesPerItemsCount)
            for (const auto &[type, value] : tier.Bonuses)
                if (const float change = Commander::SetBonusOf(then, type) - Commander::SetBonusOf(now, type))
                    changes[type] = change;
    return changes;
}

// Each bonus with the difference from the item now in the slot, to which the changes of sets are added.
static QString BonusText(const CommanderItemLevel *level, const CommanderItemLevel *worn,
                         OrderedMap<int, float> changes = {}) {
    if (worn)
        for (const auto &[type, value] : worn->BonusesList) changes[type] -= value;
    QStringList lines;
    const auto difference = [](int type, float value) {
        if (value == 0) return QString();
        return " (" + QString("<color=%1>").arg((value > 0 ? Theme::ready : Theme::missing).name())
               + Bonuses::GetBonusValueText(type, value) + "</color>)";
    };
    if (level)
        for (const auto &[type, value] : level->BonusesList) {
            const bool isCompared = worn || changes.Contains(type);
            lines.append(Bonuses::GetBonusLocalizedName(type) + " " + Bonuses::GetBonusValueText(type, value)
                         + difference(type, isCompared ? changes.Get(type) + value : 0));
        }
    for (const auto &[type, value] : changes)
        if (value != 0 && (!level || !level->BonusesList.Contains(type)))
            lines.append(Bonuses::GetBonusLocalizedName(type) + difference(type, value));
    return Label::Marked(lines.join("\n"));
}

// A further line below the bonuses if some of them need the mayor; else empty.
static QString NoteOnOffice(const Commander *commander, const CommanderItemLevel *level) {
    const bool isIdle = commander && level && commander->LacksOfficeForAny(level->BonusesList);
    return isIdle ? "<br>" + ScriptLocalization::CityBonusesOfMayor() : QString();
}

void UIWindowCommanderItems::ShowPiece(UICommanderItemListing &row, const CommanderEquipmentItem &piece) {
    using namespace ScriptLocalization;
    const EquipmentItem *definition = piece.GetItemDefinition();
    if (!definition) return;
    const bool isPreset = outfit_.presetSlot != 0;

    UICommanderItemListing::Data data;
    data.title = definition->GetName();
    data.description = definition->GetDescription();
    data.rarity = definition->RarityName();
    data.isWorn = outfit_.Wears(piece.ItemId);
    data.status = outfit_.StatusOf(piece.ItemId);
    const CommanderItemLevel *level = definition->AtLevel(piece.CurrentLevel);
    const Commander *commander = Game::CommandersHandler.GetCommander(outfit_.commanderId);
    if (isPreset || data.isWorn || !commander) {
        data.bonuses = BonusText(level, nullptr);
    } else {
        const CommanderEquipmentItem *worn = slot_->Equipment(outfit_.commanderId);
        const EquipmentItem *replaced = worn ? worn->GetItemDefinition() : nullptr;
        data.bonuses = BonusText(level, replaced ? replaced->AtLevel(worn->CurrentLevel) : nullptr,
                                 ChangesOfSets(*commander, worn ? worn->ItemId : 0, piece.ItemId));
    }
    data.bonuses += NoteOnOffice(commander, level);
    data.equipText = data.isWorn ? Localization::Text("commander-take-off") : AutoequipButton();
    data.canEquip = outfit_.CanChange(piece.ItemId, slot_->SlotID);
    data.equip = [this, id = piece.ItemId, isWorn = data.isWorn](Button &) {
        if (!isWorn) return outfit_.PutOn(id, slot_->SlotID, [this] { Close(); });
        takenOff_ = id;
        outfit_.TakeOff(id);
    };
    const auto &timer = Game::Commanders.UpgradeEquipmentTimer;
    if (!isPreset && timer && timer->EquipmentId == piece.ItemId && timer->TimeLeft() > 0) {
        data.job = timer;
    } else if (!isPreset && definition->AtLevel(piece.CurrentLevel + 1)) {
        data.upgradeText = Upgrade();
        data.upgrade = [id = piece.ItemId] { UIModalCommanderItemUpgrade::OpenForEquipment(id); };
    }
    if (definition->Set != 0)
        data.openSet = [this, set = definition->Set] { UIModalCommanderItemSetDetails::Open(set, outfit_); };
    isPreset ? row._commanderItemAvatar->SetToWear(piece) : row._commanderItemAvatar->Set(piece);
    row.Set(data);
}

void UIWindowCommanderItems::ShowSupply(UICommanderItemListing &row, const CommanderSupplyItem &supply) {
    using namespace ScriptLocalization;
    const SupplyItem *definition = supply.GetItemDefinition();
    if (!definition) return;
    const CommanderSupplyItem *worn = slot_->Supply(outfit_.commanderId);
    const CommanderItemLevel *level = definition->AtLevel(supply.CurrentLevel);
    UICommanderItemListing::Data data;
    data.title = definition->GetName();
    data.rarity = definition->RarityName();
    data.isWorn = supply.CommanderId == outfit_.commanderId;
    data.status = data.isWorn ? EquipmentEquipped() : EquipmentNotEquipped();
    const SupplyItem *wornDefinition = worn ? worn->GetItemDefinition() : nullptr;
    data.bonuses =
        BonusText(level, wornDefinition && !data.isWorn ? wornDefinition->AtLevel(worn->CurrentLevel) : nullptr);
    if (!data.isWorn && !supply.IsRunning()) {
        data.status = OriginalTime() + ": " + Utils::FormatTime(level ? level->Duration : 0);
        data.bonuses.prepend(RealTime() + ": " + Utils::FormatTime(definition->GetRealTimeForLevel(supply.CurrentLevel))
                             + "<br>");
    }
    data.equipText = data.isWorn ? Localization::Text("commander-take-off") : Use();
    const Commander *commander = Game::CommandersHandler.GetCommander(outfit_.commanderId);
    data.bonuses += NoteOnOffice(commander, level);
    data.canEquip = commander && commander->IsHome();
    data.equipOrder = QString("supply for place %1 of commander %2").arg(slot_->SlotID).arg(outfit_.commanderId);
    data.equip = [this, supply, isWorn = data.isWorn](Button &button) {
        if (!outfit_.IsAtHome()) return;
        if (isWorn)
            Ask(this, &button, GameManager::UnEquipSupply(supply),
                [this, own = OpenScreens()](Node) { own.Close(*this); });
        else
            EquipSupply(button, supply);
    };
    if (!supply.IsRunning() && definition->AtLevel(supply.CurrentLevel + 1)) {
        data.upgradeText = Upgrade();
        data.upgrade = [id = supply.ItemId, level = supply.CurrentLevel] {
            UIModalCommanderItemUpgrade::OpenForSupply(id, level);
        };
    }
    row._commanderItemAvatar->Set(supply);
    row.Set(data);
}

// A supply that is already running there is not lost, but the player is first told what happens to it.
void UIWindowCommanderItems::EquipSupply(Button &button, const CommanderSupplyItem &supply) {
    using namespace ScriptLocalization;
    const SupplyItem *definition = supply.GetItemDefinition();
    const CommanderSupplyItem *worn = slot_->Supply(outfit_.commanderId);
    if (!definition) return;
    const auto equip = [self = QPointer(this), tapped = QPointer(&button), supply, slot = slot_->SlotID,
                        commander = outfit_.commanderId] {
        if (self)
            Ask(self, tapped, GameManager::EquipSupply(supply, slot, commander),
                [self, own = OpenScreens()](Node) { own.Close(*self); });
    };
    if (Game::FindRunningSupply(supply.ItemId, supply.CurrentLevel)) return equip(); // it is only put back
    const auto now = [slot = slot_, id = outfit_.commanderId] {
        const Commander *commander = Game::CommandersHandler.GetCommander(id);
        const CommanderSupplyItem *running = slot->Supply(id);
        return std::tuple(commander && commander->IsHome(), running ? running->ItemId : 0,
                          running ? running->CurrentLevel : 0);
    };
    const Premise isUnchanged =
        Premise::Unchanged(now, GameManager::CommanderRefreshed, GameManager::OnRefreshEquipmentOrSupply);
    const int lasts = definition->GetRealTimeForLevel(supply.CurrentLevel),
              left = worn ? std::max(0, Utils::GetRemainingTime(worn->FinishAt)) : 0;
    if (!worn) {
        auto *question = UIWindowGeneralPopup::Confirm(definition->GetName(), {}, equip, isUnchanged);
        question->content->setMarkup(true);
        return question->content->setText(
            Label::Marked(EquipSupplyPopupNormalText1() + "\n" + EquipSupplyPopupNormalText2(),
                          {{"{REAL_TIME}", Utils::FormatTime(lasts), "color=" + Theme::ready.name()}}));
    }
    QString text;
    if (worn->ItemId == supply.ItemId && worn->CurrentLevel == supply.CurrentLevel)
        text = EquipSupplyPopupIdenticalText1() + "\n"
               + EquipSupplyPopupIdenticalText2().replace("{SUM_REAL_TIME}", Utils::FormatTime(lasts + left));
    else
        text = EquipSupplyPopupOtherItemText1()
                   .replace("{ITEM_NAME}", worn->GetItemDefinition() ? worn->GetItemDefinition()->GetName() : "")
                   .replace("{ITEM_LEVEL}", QString::number(worn->CurrentLevel))
                   .replace("{REMAINING_TIME}", Utils::FormatTime(left))
               + "\n" + EquipSupplyPopupOtherItemText2().replace("{REAL_TIME}", Utils::FormatTime(lasts));
    UIWindowGeneralPopup::Confirm(definition->GetName(), text, equip, isUnchanged);
}

#include "moc_UIWindowCommanderItems.cpp"
