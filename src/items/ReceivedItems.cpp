#include "items/ReceivedItems.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UINotification.h"

void TellReceived(const std::vector<ItemModel> &items) {
    if (const auto rewards = ItemRewards::Name(items); !rewards.empty())
        UINotification::ShowWithRewards(ScriptLocalization::Rewards(), rewards, "_empty");
}
