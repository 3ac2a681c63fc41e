#include "commanders/gear/SupplyCraft.h"
#include "commanders/PlayerItems.h"

SupplyCraft SupplyCraft::Plan(const SupplyItem &supply, int level) {
    SupplyCraft plan;
    std::int64_t wanted = 1; // of the target level
    for (int target = level; target > 1 && wanted > 0; --target) {
        const CommanderItemLevel *step = supply.AtLevel(target);
        if (!step) break;
        plan.silver += wanted * step->SilverCost;
        const std::int64_t needed = wanted * step->QuantityRequired;
        int owned = 0;
        for (const CommanderSupplyItem &item : Game::Commanders.CommanderSupplyItems)
            if (item.ItemId == supply.ItemId && item.CurrentLevel == target - 1 && item.CommanderId == 0
                && !item.IsRunning())
                owned = item.ItemsOwned;
        const auto used = std::min<std::int64_t>(owned, needed);
        plan.owned[target - 1] = owned;
        if (used > 0) plan.consumed[target - 1] = static_cast<int>(used);
        wanted = needed - used;
        if (target == 2 && wanted > 0) plan.missing[1] = static_cast<int>(std::min<std::int64_t>(wanted, 1'000'000));
    }
    return plan;
}
