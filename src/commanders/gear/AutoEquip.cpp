#include "commanders/gear/AutoEquip.h"
#include "bonuses/Bonuses.h"
#include "commanders/CommanderSlots.h"
#include "commanders/HeroSkillTypes.h"
#include "commanders/PlayerItems.h"
#include "localization/Localization.h"

namespace AutoEquip {

OrderedMap<int, int> ChooseEquipment(const Commander &commander, const CommanderPurpose &purpose, bool fromOthers) {
    const auto isToBeHad = [&](const CommanderEquipmentItem &piece, float weight) {
        if (piece.CommanderId == 0 || piece.CommanderId == commander.CommanderID) return true;
        const Commander *wearer = Game::CommandersHandler.GetCommander(piece.CommanderId);
        return fromOthers && weight > 0 && wearer && wearer->IsHome();
    };
    struct Candidate {
        const CommanderEquipmentItem *piece;
        const EquipmentItem *definition;
        float weight;
    };
    std::vector<Candidate> candidates;
    for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems) {
        const EquipmentItem *definition = piece.GetItemDefinition();
        const float weight = definition ? definition->WeightAt(piece.CurrentLevel, purpose) : 0;
        if (definition && isToBeHad(piece, weight)) candidates.push_back({&piece, definition, weight});
    }
    // Nothing that the commander wears is replaced by a piece that is no better for the purpose: it may be far better
    // otherwise, or belong to a set. Then prefers those that nobody wears.
    std::ranges::stable_sort(candidates, std::greater(), [&commander](const Candidate &one) {
        const std::uint32_t wearer = one.piece->CommanderId;
        return std::tuple(one.weight, wearer == commander.CommanderID, wearer == 0, one.piece->ItemId);
    });

    OrderedMap<int, int> chosen;
    for (const CommanderExtraItemSlot &slot : CommanderExtraItemSlot::All()) {
        if (slot.IsSupply() || !slot.IsUnlocked()) continue;
        const auto best = std::ranges::find_if(candidates, [&](const Candidate &one) {
            return one.definition->ItemType == QLatin1String(slot.SlotType) && !chosen.Contains(one.piece->ItemId);
        });
        if (best != candidates.end()) chosen[best->piece->ItemId] = slot.SlotID;
    }
    return chosen;
}

Commander::Levels ChooseSkills(const Commander &commander, const CommanderPurpose &purpose,
                               const Commander::Levels &levels, int points) {
    Commander::Levels raised;
    for (const AutoSkillPoint &wish : purpose.AutoSkillPoints) {
        const int now = std::max(levels.Get(wish.Id), raised.Get(wish.Id));
        const int target = std::min({now + wish.Points, commander.GetSkillMaxLevel(wish.Id), now + points});
        if (now >= wish.Points || target <= now) continue;
        raised[wish.Id] = target;
        points -= target - now;
    }
    return raised;
}

QString NameOf(const CommanderPurpose &purpose) {
    const QString name = Localization::Text("AutoequipPurpose" + purpose.NameId);
    if (!name.isEmpty()) return name;
    if (!purpose.AutoEquipBonuses.empty())
        return Bonuses::GetBonusLocalizedName(
            std::ranges::max_element(purpose.AutoEquipBonuses, {}, [](const auto &bonus) {
                return bonus.second;
            })->first);
    const auto skills = HeroSkillTypes::HeroSkillDetails();
    const int first = purpose.AutoSkillPoints.empty() ? 0 : purpose.AutoSkillPoints.front().Id;
    return first < 1 || first > std::ssize(skills)
               ? purpose.NameId
               : Localization::Text(skills[static_cast<std::size_t>(first - 1)].Name);
}

} // namespace AutoEquip
