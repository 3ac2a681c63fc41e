#include "commanders/CommanderPopupButton.h"
#include "commanders/CommanderSlots.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"

void CommanderPopupButton::Show(const Commander &commander, PlayerSide side, Look look) {
    setText(commander.NameWithSide(side));
    setIcon(commander.GetCommanderAvatarPathWithSide(side));
    setKind(UIDisplayAmountItem::KindOf(commander.staticData.CommanderRarity));
    look_ = std::move(look);
    look_.stars = std::clamp(look_.stars, 0, static_cast<int>(commander.staticData.Ranks.size()));
    emit lookChanged();
}

static QString SpecializationIcon(const Commander &commander) {
    return "specialization-" + commander.staticData.Specialization.toLower();
}

void CommanderPopupButton::Setup(const Commander &commander, bool withBadge) {
    Look look;
    look.specialization = SpecializationIcon(commander);
    look.badge = withBadge ? CountNotifications(commander) : 0;
    if (commander.IsUnlocked()) {
        look.level = commander.playerData.Level;
        look.stars = commander.playerData.Rank;
        look.isNew = !Game::CommandersHandler.IsCommanderSeen(commander.CommanderID);
    } else {
        const CommanderTalent &price = commander.staticData.Talents.front();
        const int owned = Game::m_Items.GetItemsNoOwned(static_cast<int>(price.TalentPartGameItemID)),
                  required = price.Levels.empty() ? 0 : price.Levels.front().PartsRequired;
        look.isLocked = true;
        look.hasParts = owned >= required;
        look.parts = Utils::FormatNumber(owned) + "/" + Utils::FormatNumber(required);
    }
    Show(commander, PlayerSide::None, look);
}

void CommanderPopupButton::SetupForceEnabled(const Commander &commander, Shown shown) {
    Look look;
    look.specialization = SpecializationIcon(commander);
    look.level = shown.level ? shown.level : commander.playerData.Level;
    if (shown.stars) look.stars = shown.rank >= 1 ? shown.rank : commander.playerData.Rank;
    Show(commander, shown.side, look);
}

void CommanderPopupButton::SetupCommanderAvatar(const Commander &commander) { Show(commander, PlayerSide::None, {}); }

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
    emit lookChanged();
}

int CommanderPopupButton::CountNotifications(const Commander &commander) {
    if (!commander.IsUnlocked()) return commander.IsSummonable();
    const auto places = CommanderExtraItemSlot::All();
    return commander.playerData.AvailableSkillPoints + !Game::CommandersHandler.IsCommanderSeen(commander.CommanderID)
           + static_cast<int>(std::ranges::count_if(commander.staticData.Talents, &CommanderTalent::CanUpgrade))
           + static_cast<int>(std::ranges::count_if(places, [&](const CommanderExtraItemSlot &slot) {
                 return slot.CountForEmpty(commander.CommanderID) > 0;
             }));
}

#include "moc_CommanderPopupButton.cpp"
