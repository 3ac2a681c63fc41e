#include "quests/QuestRewards.h"
#include "bonuses/Bonuses.h"
#include "items/ItemTime.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"
#include "ui/notices/UINotification.h"

void QuestRewards::Read(Node json) {
    *this = {};
    Fields{json}("power", Power)("gold", Gold)("alliancePoints", AlliancePoints)("resources", Resources);
    ForEach(json["items"], [this](Node item) { // either {"id": 7, "amount": 3} or {"7": 3}
        int id = ConvertJson::ToInt32(item["id"]), amount = ConvertJson::ToInt32(item["amount"]);
        if (!item["id"] && item.Size() > 0) {
            id = ConvertJson::KeyTo<int>(item.Members().begin()->key());
            amount = ConvertJson::ToInt32(item.Members().begin()->value());
        }
        if (id >= 1) Items[id] += amount;
    });
}

static bool IsTime(const QString &icon) { return icon.startsWith("speedup"); }

QString MissionReward::Text() const {
    return IsTime(Icon) ? FormatItemTime(static_cast<std::uint32_t>(Value)) : Utils::FormatNumberKiloSmall(Value);
}

// The total value of the items, if it can be expressed as a number, or else their count.
static MissionReward RewardOf(const Item &item, int count) {
    const QString icon = item.GetIconSpriteName();
    const std::int64_t worth = std::int64_t{count} * item.Quantity();
    if (IsTime(icon)) return {icon, ScriptLocalization::SpeedUps(), worth};
    if (const auto *resource = item.As<BaseItemResource>())
        return {icon, ResourcesTypes::GetLocalizedResourceName(resource->Type), worth};
    if (item.Is("gold")) return {icon, ScriptLocalization::Gold(), worth};
    if (item.Is("vipPoints")) return {icon, ScriptLocalization::vipPointsDialogTitle(), worth};
    if (item.Is("heroStamina")) return {icon, ScriptLocalization::Stamina(), worth};
    return {icon, item.GetTitle(), count};
}

static void Add(RewardLines &lines, const MissionReward &reward) {
    if (reward.Value < 1) return;
    const auto same = std::ranges::find(lines, reward.Icon, &MissionReward::Icon);
    if (same == lines.end())
        lines.push_back(reward);
    else
        same->Value += reward.Value;
}

RewardLines QuestRewards::Lines() const {
    RewardLines lines, things;
    std::int64_t experience = 0;
    for (const auto &[id, amount] : Items) {
        const auto item = Game::m_Items.GetItem(id);
        if (!item)
            Add(things, {Game::m_Items.IconOf(id), Game::m_Items.TitleOf(id), amount});
        else if (item->Is("lordXp"))
            experience += std::int64_t{amount} * item->Quantity();
        else
            Add(things, RewardOf(*item, amount));
    }
    const double bonus = Game::m_Bonuses.GetBonusValue(Bonuses::CommanderXp, true);
    experience += static_cast<std::int64_t>(static_cast<double>(experience) * bonus / 100);

    Add(lines, {"dailytasks-activity-points", ScriptLocalization::Points(), TaskPoints});
    Add(lines, {"power_s", ScriptLocalization::Power(), Power});
    Add(lines, {"xp_s", ScriptLocalization::XPResource(), experience});
    Add(lines, {"alliance_points", ScriptLocalization::AlliancePoints(), AlliancePoints});
    for (const char *resource : {"food", "stone", "iron", "wood", "silver"})
        Add(lines,
            {QString(resource) + "_s", ResourcesTypes::GetLocalizedResourceName(resource), Resources.Get(resource)});
    AddRewards(lines, things);
    return lines;
}

void AddRewards(RewardLines &sum, const RewardLines &more) {
    for (const MissionReward &reward : more) Add(sum, reward);
}

void ShowRewardNotice(const QString &title, const RewardLines &rewards) {
    if (rewards.empty()) return;
    UINotification::Rewards rows;
    for (const MissionReward &reward : rewards) rows.emplace_back(reward.Icon, reward.Text());
    UINotification::ShowWithRewards(title, rows, "quests_icon");
}
