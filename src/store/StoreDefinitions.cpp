#include "store/StoreDefinitions.h"

namespace Game {

std::vector<GameStorePack> GameStorePacks;
OrderedMap<QString, IAPStoreProductAssetBundle> AllStorePacks;
std::vector<StorePackInfo> m_storePacksInfo;
OrderedMap<StoreTab, int> StoreTabsOrder;
bool AreCouponsHidden = false;
std::vector<ConversionPathStep> ConversionPathSteps;
OrderedMap<std::uint32_t, VipLevel> VIPLevels;
QString GrowthFundPackId, MonsterGrowthFundPackId;
OrderedMap<std::uint32_t, std::uint32_t> GrowthFundLevelDefinition, MonsterGrowthFundLevelDefinition;
TimeSpan VideoAdsInterval{0};
float VideoAdsSpeedupPercent = 0;
int VideoAdsMinTimer = 0, VideoAdsMaxTimer = 0;

} // namespace Game

std::optional<StoreTab> ParseStoreTab(std::string_view name) {
    constexpr const char *names[] = {"Featured",           "Promos",         "ChainPromo",    "Event",
                                     "ConversionPath",     "DailyDeals",     "Subscriptions", "PermanentEvents",
                                     "ResourcesGoldPacks", "MidweekMadness", "VIP",           "BeginnerPacks",
                                     "WelcomeBackPacks"};
    const QString text = ConvertJson::KeyTo<QString>(name);
    for (std::size_t tab = 0; tab < std::size(names); ++tab)
        if (text.compare(names[tab], Qt::CaseInsensitive) == 0) return static_cast<StoreTab>(tab);
    return {};
}

void ConversionPathStep::Read(Node json) {
    const std::string type = ConvertJson::ToUtf8(json["type"]);
    if (type == "purchase" || type == "Purchase") StepType = ConversionPathStepType::Purchase;
    if (type == "buyGold" || type == "BuyGold") StepType = ConversionPathStepType::BuyGold;
    Fields{json}("goldValue", GoldValue)("amount", Amount)("rewards", Rewards);
}

void VipLevel::Read(Node json) {
    Fields{json}("freeChest", DailyChestItems)("pointsNeeded", PointsNedeed)("storePackId", StorePackId);
    const Node chest = json["storePackContent"], benefits = json["benefits"];
    Fields{chest}("items", VipChestItems);
    if (chest["gold"])
        VipChestItems.insert(VipChestItems.begin(), ItemModel::Gold(ConvertJson::ToUInt64(chest["gold"])));

    Fields{benefits}("bonuses", Bonuses)("freeSpeedUp", FreeSpeedUp)("dailyQuestsBonus", DailyQuestsBonus)(
        "allianceQuestsBonus", AllianceQuestsBonus)("vipQuestsBonus", VipQuestsBonus)(
        "silverChestsBonus", SilverChestsBonus)("maxStaminaBonus", MaxStaminaBonus)(
        "goldChestTimeReductionBonus", GoldChestTimeReductionBonus)("marchSlot", MarchSlot);
    // The servers send only the privileges that a level has, so the value doesn't matter.
    AutoCompleteDailyQuests = static_cast<bool>(benefits["autoCompleteDailyQuests"]);
    AutoCompleteAllianceQuests = static_cast<bool>(benefits["autoCompleteAllianceQuests"]);
    AutoCompleteVipQuests = static_cast<bool>(benefits["autoCompleteVipQuests"]);
    CompleteAllQuests = static_cast<bool>(benefits["collectAll"]);
    CollectAllGifts = static_cast<bool>(benefits["collectAllAllianceGifts"]);
}
