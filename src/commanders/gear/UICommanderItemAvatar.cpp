#include "commanders/gear/UICommanderItemAvatar.h"
#include "commanders/CommanderEvents.h"
#include "commanders/growth/TalentBonuses.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"

static QString LevelText(int level) {
    return level > 0 ? ScriptLocalization::LevelShort() + " " + QString::number(level) : QString();
}

void UICommanderItemAvatar::Show(Look look) {
    setIcon(look.icon);
    setKind(UIDisplayAmountItem::KindOf(look.rarity));
    if (timer_) {
        timer_->setVisible(look.finishAt > 0);
        if (look.finishAt > 0)
            timer_->CountTo(Utils::FromUnixTime(look.finishAt), [] {
                Game::ClearExpiredSupplies();
                GameManager::OnRefreshEquipmentOrSupply();
            });
        else
            timer_->Stop();
    }
    look_ = std::move(look);
    emit lookChanged();
}

void UICommanderItemAvatar::Set(const CommanderEquipmentItem &piece, bool withCount, bool isOfSet) {
    const EquipmentItem *definition = piece.GetItemDefinition();
    if (!definition) return Show({});
    Look look{definition->GetIconSpriteName(), definition->Rarity, LevelText(piece.CurrentLevel)};
    const int needed = definition->GetRequiredQuantity(piece.CurrentLevel);
    look.canUpgrade = piece.IsUpgradeAvailable();
    look.isOfSet = isOfSet;
    if (withCount)
        look.count =
            needed > 0 ? QString("%1/%2").arg(piece.ItemsOwned).arg(needed) : Utils::FormatNumber(piece.ItemsOwned);
    Show(look);
}

void UICommanderItemAvatar::Set(const CommanderSupplyItem &supply) {
    const SupplyItem *definition = supply.GetItemDefinition();
    if (!definition) return Show({});
    Look look{definition->GetIconSpriteName(), definition->Rarity, LevelText(supply.CurrentLevel)};
    if (supply.IsRunning())
        look.finishAt = supply.FinishAt;
    else
        look.count = Utils::FormatNumber(supply.ItemsOwned);
    Show(look);
}

void UICommanderItemAvatar::SetDefinition(const EquipmentItem &item) {
    Look look{item.GetIconSpriteName(), item.Rarity};
    look.isEmpty = true;
    Show(look);
}

void UICommanderItemAvatar::SetDefinition(const SupplyItem &item, int level) {
    Show({item.GetIconSpriteName(), item.Rarity, LevelText(level)});
}

UICommanderItemAvatar::Look UICommanderItemAvatar::OfEmpty(const CommanderExtraItemSlot &place) {
    Look look{QString(place.IsSupply() ? "commander_supplies_" : "commander_equipment_") + place.SlotType};
    look.isEmpty = true;
    look.isLocked = !place.IsUnlocked();
    return look;
}

void UICommanderItemAvatar::SetAsEquipmentSlot(const CommanderExtraItemSlot &place, const Commander &commander) {
    if (const CommanderEquipmentItem *piece = place.Equipment(commander.CommanderID))
        return Set(*piece, false, commander.GetWornSets().Get(piece->GetItemDefinition()->Set) > 1);
    if (const CommanderSupplyItem *supply = place.Supply(commander.CommanderID)) return Set(*supply);
    Look look = OfEmpty(place);
    if (commander.IsUnlocked()) look.badge = place.CountForEmpty(commander.CommanderID);
    Show(look);
}

void UICommanderItemAvatar::SetAsPresetSlot(const CommanderExtraItemSlot &place, const Commander::Preset *preset) {
    if (preset)
        for (const auto &[id, slot] : preset->Equipments) {
            const CommanderEquipmentItem *piece = Game::GetEquipmentItemState(id);
            const EquipmentItem *definition = piece ? piece->GetItemDefinition() : nullptr;
            if (slot == place.SlotID && definition && definition->ItemType == QLatin1String(place.SlotType))
                return Set(*piece, false);
        }
    Show(OfEmpty(place));
}

void UICommanderItemAvatar::ExplainOnTap(const CommanderTalent &talent, int level) {
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    const CommanderTalent::Level *data = talent.GetLevelData(std::max(level, 1));
    if (!part || !data) return;
    SetButtonActions(
        [this, title = part->GetTitle(), text = DescribeTalent(*data)] { UITooltip::Show(*this, title, text); });
}

void UICommanderItemAvatar::SetAsTalent(const Commander &commander, int slotIndex, bool withArrow) {
    SetButtonActions({});
    const auto &talents = commander.staticData.Talents;
    if (slotIndex < 0 || slotIndex >= std::ssize(talents)) return Show({});
    const CommanderTalent &talent = talents[static_cast<std::size_t>(slotIndex)];
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    Look look{part ? part->GetIconSpriteName() : QString(), commander.staticData.CommanderRarity,
              talent.CurrentLevel > 0 ? QString::number(talent.CurrentLevel) : QString()};
    look.isEmpty = talent.CurrentLevel < 1;
    look.isLocked = look.isEmpty;
    look.canUpgrade = withArrow && talent.CanUpgrade();
    look.medal = commander.TalentImagePath();
    Show(look);
    ExplainOnTap(talent, talent.CurrentLevel);
}

void UICommanderItemAvatar::SetAsSeenTalent(const Commander &commander, PlayerSide side, int slotIndex,
                                            const OrderedMap<int, int> &levels) {
    SetButtonActions({});
    const auto &talents = commander.staticData.Talents;
    if (slotIndex < 0 || slotIndex >= std::ssize(talents)) return Show({});
    const CommanderTalent &talent = talents[static_cast<std::size_t>(slotIndex)];
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    const int level = levels.Get(slotIndex + 1);
    Look look{part ? part->GetIconSpriteName() : QString(), commander.staticData.CommanderRarity,
              level > 0 ? QString::number(level) : QString()};
    look.isEmpty = level < 1 && !levels.empty();
    look.medal = commander.TalentImagePath(side);
    Show(look);
    if (!levels.empty()) ExplainOnTap(talent, level);
}

#include "moc_UICommanderItemAvatar.cpp"
