#include "alliances/AllianceDefinitions.h"
#include "bonuses/SentBonuses.h"
#include "localization/Localization.h"
#include "platform/Numbers.h"

namespace Game {

OrderedMap<int, AllianceResearch> AllianceResearchDefinitions;
::AllianceResearchSettings AllianceResearchSettings;
DonationPrizes DonationPrizesConfig;
OrderedMap<int, AllianceGiftItem> AllianceGifts;
AllianceBuildingResources ResourceCenterResources;

} // namespace Game

namespace {

struct GiftKind {
    int type;
    const char *name; // localization term
    const char *icon;
    ItemRarity rarity;
};

constexpr GiftKind giftKinds[] = {
    {1, "IronPack", "iron_gift", ItemRarity::Common},
    {2, "BronzePack", "bronze_gift", ItemRarity::Common},
    {3, "SilverPack", "silver_gift", ItemRarity::Rare},
    {4, "GoldPack", "gold_gift", ItemRarity::Epic},
    {5, "PlatinumPack", "platinum_gift", ItemRarity::Legendary},
    {6, "StarterPack", "starter_pack_gift", ItemRarity::Rare},
    {7, "SpecialPack1", "special_pack_1_gift", ItemRarity::Common},
    {8, "SpecialPack2", "special_pack_2_gift", ItemRarity::Rare},
    {9, "SpecialPack3Gift", "special_pack_3_gift", ItemRarity::Epic},
    {10, "EasterGift", "gift_easter", ItemRarity::Rare},
    {11, "SpecialPack5", "special_pack_2_gift", ItemRarity::Legendary},
    {12, "SpecialPack6", "special_pack_2_gift", ItemRarity::Legendary},
    {13, "SpecialPack7", "special_pack_2_gift", ItemRarity::Legendary},
    {14, "SpecialPack8", "alliance_gift_type_14", ItemRarity::Legendary},
    {15, "SpecialPack9", "alliance_gift_type_15", ItemRarity::Legendary},
    {16, "SpecialPack10", "alliance_gift_type_16", ItemRarity::Legendary},
    {100, "GoldGiftAllianceEventPrize", "gold_coins", ItemRarity::Rare},
};

// Each key is a rank, or a range of ranks that get the same prizes: "4-6".
void ReadPrizes(Node json, OrderedMap<std::uint32_t, std::vector<QString>> &prizes) {
    ForEach(json, [&prizes](std::string_view ranks, Node value) {
        while (ranks.starts_with('"')) ranks.remove_prefix(1);
        while (ranks.ends_with('"')) ranks.remove_suffix(1);
        const auto first = ConvertJson::KeyTo<std::uint32_t>(ranks.substr(0, ranks.find('-')));
        const auto last = ConvertJson::KeyTo<std::uint32_t>(ranks.substr(ranks.rfind('-') + 1));
        if (last > first + 100'000) throw std::invalid_argument("Too many ranks: " + std::string(ranks));

        std::vector<QString> items;
        for (const json::value &item : value["items"].Elements())
            items.push_back(ConvertJson::ToString(Node(item)["id"]));
        for (std::uint32_t rank = first; rank <= last; ++rank) prizes.Add(rank, items);
    });
}

} // namespace

void AllianceResearchSettings::Read(Node json) {
    Fields{json}("storagePercent", StoragePercent)("maxChancesPerDay", MaxDonateChances)("gold", GoldToDonate)(
        "defaultRewards", AllianceDefaultRewards)("defaultStorageCapacity",
                                                  AllianceDefaultStorageCapacity)("criticalChances", CriticalChances);
}

int AllianceResearchSettings::GetMaxDonateChances() const {
    return MaxDonateChances + Truncate<int>(Game::SentBonuses.GetAllianceDonationsCapacityBonus());
}

void DonationPrizes::Read(Node json) {
    ReadPrizes(json["daily"], DailyPrizes);
    ReadPrizes(json["weekly"], WeeklyPrizes);
}

AllianceGiftItem::AllianceGiftItem(Node json, int type) : Type(type) {
    Fields{json}("points", Points)("level", Level)("name", name_);
    const auto kind =
        std::find_if(std::begin(giftKinds), std::end(giftKinds), [type](auto &k) { return k.type == type; });
    if (kind == std::end(giftKinds)) return;
    name_ = kind->name;
    Icon = kind->icon;
    Rarity = kind->rarity;
}

QString AllianceGiftItem::GetName() const { return Rarity == ItemRarity::Unset ? name_ : Localization::Text(name_); }

void AllianceBuildingResources::Read(Node json) {
    const auto readLevels = [json](std::string_view resource, std::vector<ResourceCenterLevel> &levels) {
        if (!json[resource]) return;
        levels.clear();
        ForEach(json[resource], [&levels](std::string_view level, Node value) {
            ResourceCenterLevel &entry = levels.emplace_back(ResourceCenterLevel{ConvertJson::KeyTo<int>(level)});
            Fields{value}("initialAmount", entry.InitialAmount)("gatheringSpeed", entry.GatheringSpeed);
        });
    };
    readLevels("stone", StoneLevels);
    readLevels("food", FoodLevels);
    readLevels("wood", WoodLevels);
    readLevels("iron", IronLevels);
    readLevels("silver", SilverLevels);
}
