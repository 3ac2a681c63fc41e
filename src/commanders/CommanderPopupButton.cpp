#include "commanders/CommanderPopupButton.h"
#include "commanders/CommanderSlots.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"

void CommanderPopupButton::Show(const Commander &commander, PlayerSide side, Content content) {
    setText(commander.NameWithSide(side));
    setIcon(commander.GetCommanderAvatarPathWithSide(side));
    setKind(UIDisplayAmountItem::KindOf(commander.staticData.CommanderRarity));
    content_ = std::move(content);
    content_.stars = std::clamp(content_.stars, 0, static_cast<int>(commander.staticData.Ranks.size()));
    emit contentChanged();
}

void CommanderPopupButton::Setup(const Commander &commander, bool withBadge) {
    Content content;
    content.specialization = commander.SpecializationIcon();
    content.badge = withBadge ? CountNotifications(commander) : 0;
    if (commander.IsUnlocked()) {
        content.level = commander.playerData.Level;
        content.stars = commander.playerData.Rank;
        content.isNew = !Game::CommandersHandler.IsCommanderSeen(commander.CommanderID);
    } else {
        const CommanderTalent &price = commander.staticData.Talents.front();
        const int owned = Game::m_Items.GetItemsNoOwned(static_cast<int>(price.TalentPartGameItemID)),
                  required = price.Levels.empty() ? 0 : price.Levels.front().PartsRequired;
        content.isLocked = true;
        content.hasParts = owned >= required;
        if (required > 0) content.parts = Utils::FormatNumberKilo(owned) + "/" + Utils::FormatNumberKilo(required);
    }
    Show(commander, PlayerSide::None, content);
}

void CommanderPopupButton::SetupForceEnabled(const Commander &commander, Shown shown) {
    Content content;
    content.specialization = commander.SpecializationIcon();
    content.level = shown.level ? shown.level : commander.playerData.Level;
    if (shown.stars) content.stars = shown.rank >= 1 ? shown.rank : commander.playerData.Rank;
    Show(commander, shown.side, content);
}

void CommanderPopupButton::SetupCommanderAvatar(const Commander &commander, PlayerSide side) {
    Show(commander, side, {});
}

void CommanderPopupButton::SetupAsPrize(const Commander &commander) {
    SetupCommanderAvatar(commander);
    const bool isForEvents = commander.CommanderID == 10; // can't be recruited
    const QString about =
        isForEvents ? ScriptLocalization::CommanderFullName10ShortDescription() : commander.Description();
    SetButtonActions([this, name = commander.Name(), about] { UITooltip::Show(*this, name, about); });
}

void CommanderPopupButton::SetAsSelected(bool selected) {
    if (selected == isChosen_) return;
    isChosen_ = selected;
    emit contentChanged();
}

int CommanderPopupButton::CountNotifications(const Commander &commander) {
    if (!commander.IsUnlocked()) return commander.IsSummonable();
    const auto places = CommanderExtraItemSlot::All();
    return commander.playerData.AvailableSkillPoints + !Game::CommandersHandler.IsCommanderSeen(commander.CommanderID)
           + static_cast<int>(std::ranges::count_if(commander.staticData.Talents, &CommanderTalent::CanUpgrade))
           + static_cast<int>(std::ranges::count_if(
               places, [&](const CommanderExtraItemSlot &slot) { return slot.CountForEmpty(commander) > 0; }));
}

#include "moc_CommanderPopupButton.cpp"
