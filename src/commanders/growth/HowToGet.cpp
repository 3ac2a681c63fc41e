#include "commanders/growth/HowToGet.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "items/BlackMarket.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

namespace HowToGet {

using enum ItemOrigin;
const std::vector<ItemOrigin> experience{IAPShop, Tavern, Event, Supplies, Store, BlackMarket},
    rankPoints{IAPShop, Tavern, Event, BlackMarket};

namespace {
struct Way {
    const char *term, *about, *icon, *screen;
};
} // namespace

static const Way &WayTo(ItemOrigin origin) {
    static const Way ways[] = {
        // by origin
        {"HowToGetMedalsConvertTitle", "HowToGetMedalsConvertDescription", "commander_universal_talent_rare", ""},
        {"ShopTabShop", "HowToGetMedalsShopDescription", "gold", "Window - Store"},
        {"TavernBuildingName", "HowToGetMedalsTavernDescription", "tavern", "Tavern Window"},
        {"EventsWindowTitle", "HowToGetMedalsEventDescription", "eventWelcomeBack", "Events"},
        {"Quests", "HowToGetMedalsSuppliesDescription", "quests_icon", "Window - Missions"},
        {"Store", "HowToGetMedalsStoreDescription", "chest", "Inventory"},
        {"BlackMarketTitle", "HowToGetMedalsBlackMarketDescription", "black_market_indicator", "Black Market Items"},
    };
    return ways[static_cast<std::size_t>(origin)];
}

static void Go(ItemOrigin origin) {
    if (origin == BlackMarket) return GameManager::ShowBlackMarket();
    ScreenManager *screens = ScreenManager::Instance();
    if (!screens->Exists(WayTo(origin).screen)) return; // which the player is told
    screens->HideAll();
    screens->OpenScreen(WayTo(origin).screen);
}

void Fill(FilledRows &rows, std::vector<ItemOrigin> origins, std::function<void()> convert) {
    if (!convert) std::erase(origins, ConvertItem);
    const std::size_t count = origins.size();
    rows.Fill<UIComponentDynamicValuesRow>(count, [origins, convert](UIComponentDynamicValuesRow &row, int i) {
        const ItemOrigin origin = origins[static_cast<std::size_t>(i)];
        row.SetForUserDisplay(Localization::Text(WayTo(origin).term) + "\n" + Localization::Text(WayTo(origin).about),
                              ScriptLocalization::OpenButton(), WayTo(origin).icon,
                              [origin, convert] { origin == ConvertItem ? convert() : Go(origin); });
    });
}

} // namespace HowToGet
