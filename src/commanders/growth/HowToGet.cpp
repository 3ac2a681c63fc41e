#include "commanders/growth/HowToGet.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "events/EventDoors.h"
#include "items/ItemDoors.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "quests/QuestDoors.h"
#include "research/ResearchDoors.h"
#include "store/StoreDoors.h"

namespace HowToGet {

using enum ItemOrigin;
const std::vector<ItemOrigin> experience{IAPShop, Tavern, Event, Supplies, Store, BlackMarket},
    rankPoints{IAPShop, Tavern, Event, BlackMarket};

namespace {
struct Way {
    const char *term, *about, *icon;
    void (*door)();
};
} // namespace

static const Way &WayTo(ItemOrigin origin) {
    static const Way ways[] = {
        // by origin
        {"HowToGetMedalsConvertTitle", "HowToGetMedalsConvertDescription", "commander_universal_talent_rare", nullptr},
        {"ShopTabShop", "HowToGetMedalsShopDescription", "gold", StoreDoors::OpenStore},
        {"TavernBuildingName", "HowToGetMedalsTavernDescription", "tavern", ResearchDoors::OpenTavern},
        {"EventsWindowTitle", "HowToGetMedalsEventDescription", "eventWelcomeBack", EventDoors::OpenEvents},
        {"Quests", "HowToGetMedalsSuppliesDescription", "quests_icon", QuestDoors::OpenMissions},
        {"Store", "HowToGetMedalsStoreDescription", "chest", ItemDoors::OpenShop},
        {"BlackMarketTitle", "HowToGetMedalsBlackMarketDescription", "black_market_indicator",
         ItemDoors::OpenBlackMarket},
    };
    return ways[static_cast<std::size_t>(origin)];
}

void Fill(FilledRows &rows, std::vector<ItemOrigin> origins, std::function<void()> convert) {
    if (!convert) std::erase(origins, ConvertItem);
    const std::size_t count = origins.size();
    rows.Fill<UIComponentDynamicValuesRow>(count, [origins, convert](UIComponentDynamicValuesRow &row, int i) {
        const ItemOrigin origin = origins[static_cast<std::size_t>(i)];
        row.SetForUserDisplay(Localization::Text(WayTo(origin).term) + "\n" + Localization::Text(WayTo(origin).about),
                              ScriptLocalization::OpenButton(), WayTo(origin).icon,
                              [origin, convert] { origin == ConvertItem ? convert() : WayTo(origin).door(); });
    });
}

} // namespace HowToGet
