#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/FilledRows.h"
#include "ui/notices/UINotification.h"

namespace ItemRewards {

std::vector<ItemModel> Read(Node items) {
    std::vector<ItemModel> rewards;
    Fields::ReadInto(items, rewards);
    return rewards;
}

void Add(std::vector<ItemModel> &sum, const QString &id, std::uint64_t amount) {
    const auto known = std::ranges::find(sum, id, &ItemModel::Id);
    if (known == sum.end())
        sum.push_back({id, amount, 0});
    else
        known->Amount += amount;
}

void Show(FilledRows &tiles, const std::vector<ItemModel> &rewards) {
    tiles.Fill<UIDisplayAmountItem>(rewards.size(), [rewards](UIDisplayAmountItem &tile, int i) {
        tile.SetData(rewards[static_cast<std::size_t>(i)]);
    });
}

static UIComponentNotification::Rewards Write(const std::vector<ItemModel> &rewards, bool areNamed) {
    UIComponentNotification::Rewards texts;
    for (const ItemModel &reward : rewards) {
        const int id = reward.Id.toInt();
        const auto item = Game::m_Items.GetItem(id); // none if only newer versions know it
        if (item && item->Is("gold")) {
            const std::uint64_t size = reward.Quantity ? reward.Quantity : std::max(item->Quantity(), 1u);
            texts.emplace_back(item->GetIconSpriteName(), Utils::FormatGold(size * reward.Amount));
            continue;
        }
        QStringList text{areNamed ? Game::m_Items.TitleOf(id) : item ? item->GetStoreTypeDisplay() : QString()};
        if (const auto *troop = item ? item->As<BaseItemTroop>() : nullptr; troop && areNamed)
            text.prepend(Utils::FormatNumber(troop->TroopAmount));
        if (reward.Amount > 1 || text[0].isEmpty()) text.prepend(Utils::FormatNumber(reward.Amount));
        text.removeAll(QString());
        texts.emplace_back(Game::m_Items.IconOf(id), text.join(" × "));
    }
    return texts;
}

UIComponentNotification::Rewards Name(const std::vector<ItemModel> &rewards) { return Write(rewards, true); }
UIComponentNotification::Rewards Count(const std::vector<ItemModel> &rewards) { return Write(rewards, false); }

void ShowNotice(const std::vector<ItemModel> &rewards, const QString &title, const QString &icon, bool isFeat) {
    if (const auto texts = Write(rewards, rewards.size() < 2); !texts.empty())
        UINotification::ShowWithRewards(title.isEmpty() ? ScriptLocalization::Rewards() : title, texts, icon, isFeat);
}

} // namespace ItemRewards
