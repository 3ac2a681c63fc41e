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

// A tile has no room for seconds beside days.
static QString TimeLeft(int seconds) {
    constexpr int day = 24 * 3600;
    return seconds < day ? Utils::FormatTime(seconds) : Utils::FormatTimeShort(seconds);
}

void UICommanderItemAvatar::Show(Content content) {
    setIcon(content.icon);
    setKind(UIDisplayAmountItem::KindOf(content.rarity));
    if (timer_) {
        timer_->setVisible(content.finishAt > 0);
        if (content.finishAt > 0)
            timer_->CountTo(
                Utils::FromUnixTime(content.finishAt),
                [] {
                    Game::ClearExpiredSupplies();
                    GameManager::OnRefreshEquipmentOrSupply();
                },
                TimeLeft);
        else
            timer_->Stop();
    }
    const bool isUpgraded =
        isVisible() && content.piece != 0 && content.piece == content_.piece && content.level > content_.level;
    content_ = std::move(content);
    emit contentChanged();
    if (isUpgraded) emit upgraded();
}

UICommanderItemAvatar::Content UICommanderItemAvatar::Of(const CommanderEquipmentItem &piece) {
    const EquipmentItem *definition = piece.GetItemDefinition();
    if (!definition) return {};
    Content content{definition->GetIconSpriteName(), definition->Rarity, LevelText(piece.CurrentLevel)};
    content.piece = piece.ItemId;
    content.level = piece.CurrentLevel;
    return content;
}

void UICommanderItemAvatar::SetToWear(const CommanderEquipmentItem &piece) { Show(Of(piece)); }

void UICommanderItemAvatar::Set(const CommanderEquipmentItem &piece) {
    Content content = Of(piece);
    content.canUpgrade = piece.IsUpgradeAvailable();
    content.count = Utils::FormatNumberKilo(piece.ItemsOwned);
    if (const int needed = piece.CopiesForNextLevel(); needed > 0)
        content.count += "/" + Utils::FormatNumberKilo(needed);
    Show(content);
}

void UICommanderItemAvatar::Set(const CommanderSupplyItem &supply, bool isInSlot) {
    const SupplyItem *definition = supply.GetItemDefinition();
    if (!definition) return Show({});
    Content content{definition->GetIconSpriteName(), definition->Rarity, LevelText(supply.CurrentLevel)};
    if (supply.IsRunning())
        content.finishAt = supply.FinishAt;
    else
        content.count = Utils::FormatNumberKilo(supply.ItemsOwned);
    const int needed = definition->GetRequiredQuantity(supply.CurrentLevel);
    content.canUpgrade = !supply.IsRunning() && needed > 0 && supply.ItemsOwned >= needed;
    content.isSupplySlot = isInSlot;
    Show(content);
}

void UICommanderItemAvatar::SetDefinition(const EquipmentItem &item) {
    Content content{item.GetIconSpriteName(), item.Rarity};
    content.isEmpty = true;
    Show(content);
}

void UICommanderItemAvatar::SetDefinition(const SupplyItem &item, int level) {
    Show({item.GetIconSpriteName(), item.Rarity, LevelText(level)});
}

UICommanderItemAvatar::Content UICommanderItemAvatar::OfEmpty(const CommanderExtraItemSlot &place) {
    Content content{QString(place.IsSupply() ? "commander_supplies_" : "commander_equipment_") + place.SlotType};
    content.isEmpty = true;
    content.isLocked = !place.IsUnlocked();
    content.isSupplySlot = place.IsSupply();
    return content;
}

void UICommanderItemAvatar::SetAsEquipmentSlot(const CommanderExtraItemSlot &place, const Commander &commander) {
    if (const CommanderEquipmentItem *piece = place.Equipment(commander.CommanderID)) {
        Content content = Of(*piece);
        content.canUpgrade = piece->IsUpgradeAvailable();
        content.isOfSet = commander.GetWornSets().Get(piece->GetItemDefinition()->Set) > 1;
        return Show(content);
    }
    if (const CommanderSupplyItem *supply = place.Supply(commander.CommanderID)) return Set(*supply, true);
    Content content = OfEmpty(place);
    if (commander.IsUnlocked()) content.badge = place.CountForEmpty(commander);
    Show(content);
}

void UICommanderItemAvatar::SetAsPresetSlot(const CommanderExtraItemSlot &place, const Commander::Preset *preset) {
    if (preset)
        for (const auto &[id, slot] : preset->Equipments) {
            const CommanderEquipmentItem *piece = Game::GetEquipmentItemState(id);
            const EquipmentItem *definition = piece ? piece->GetItemDefinition() : nullptr;
            if (slot == place.SlotID && definition && definition->ItemType == QLatin1String(place.SlotType))
                return SetToWear(*piece);
        }
    Show(OfEmpty(place));
}

void UICommanderItemAvatar::ExplainOnTap(const CommanderTalent &talent, int level, const Commander &commander,
                                         PlayerSide side) {
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    const CommanderTalent::Level *data = talent.GetLevelData(std::max(level, 1));
    if (!part || !data) return;
    QString title = part->GetTitle(); // may contain the commander's name, which depends on the side
    if (const QString name = commander.Name(); !name.isEmpty()) title.replace(name, commander.NameWithSide(side));
    SetButtonActions([this, title, text = DescribeTalent(*data)] { UITooltip::Show(*this, title, text); });
}

// Null if the commander has fewer talents.
static const CommanderTalent *FindTalent(const Commander &commander, int slotIndex) {
    const auto &talents = commander.staticData.Talents;
    if (slotIndex < 0 || slotIndex >= std::ssize(talents)) return nullptr;
    const CommanderTalent &talent = talents[static_cast<std::size_t>(slotIndex)];
    return talent.TalentPartGameItemID != 0 ? &talent : nullptr;
}

void UICommanderItemAvatar::SetAsTalent(const Commander &commander, int slotIndex, bool withArrow) {
    SetButtonActions({});
    const CommanderTalent *found = FindTalent(commander, slotIndex);
    setVisible(found);
    if (!found) return;
    const CommanderTalent &talent = *found;
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    Content content{part ? part->GetIconSpriteName() : QString(), commander.staticData.CommanderRarity,
                    talent.CurrentLevel > 0 ? QString::number(talent.CurrentLevel) : QString()};
    content.isEmpty = talent.CurrentLevel < 1;
    content.isLocked = content.isEmpty;
    content.canUpgrade = withArrow && talent.CanUpgrade();
    content.medal = commander.TalentImagePath();
    Show(content);
    ExplainOnTap(talent, talent.CurrentLevel, commander, PlayerSide::None);
}

void UICommanderItemAvatar::SetAsSeenTalent(const Commander &commander, PlayerSide side, int slotIndex,
                                            const OrderedMap<int, int> &levels) {
    SetButtonActions({});
    const CommanderTalent *found = FindTalent(commander, slotIndex);
    setVisible(found);
    if (!found) return;
    const CommanderTalent &talent = *found;
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    const int level = levels.Get(slotIndex + 1);
    Content content{part ? part->GetIconSpriteName() : QString(), commander.staticData.CommanderRarity,
                    level > 0 ? QString::number(level) : QString()};
    content.isEmpty = level < 1 && !levels.empty();
    content.medal = commander.TalentImagePath(side);
    Show(content);
    if (!levels.empty()) ExplainOnTap(talent, level, commander, side);
}

#include "moc_UICommanderItemAvatar.cpp"
