#include "alliances/AllianceDefinitions.h"
#include "bonuses/Bonuses.h"
#include "localization/Localization.h"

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
    const char *name; // text term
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

// Each member is a rank, or a range of ranks that get the same: "4-6".
void ReadPrizes(Node json, OrderedMap<std::uint32_t, std::vector<QString>> &prizes) {
    for (const auto &[key, value] : json.Members()) {
        std::string_view ranks = key;
        while (ranks.starts_with('"')) ranks.remove_prefix(1);
        while (ranks.ends_with('"')) ranks.remove_suffix(1);
        const auto first = ConvertJson::KeyTo<std::uint32_t>(ranks.substr(0, ranks.find('-')));
        const auto last = ConvertJson::KeyTo<std::uint32_t>(ranks.substr(ranks.rfind('-') + 1));
        if (last > first + 100'000) throw std::invalid_argument("Too many ranks: " + std::string(ranks));

        std::vector<QString> items;
        for (const json::value &item : Node(value)["items"].Elements())
            items.push_back(ConvertJson::ToString(Node(item)["id"]));
        for (std::uint32_t rank = first; rank <= last; ++rank) prizes.Add(rank, items);
    }
}

} // namespace

void Donation::Read(Node json) {
    for (const auto &[resource, amount] : json.Members()) {
        ResourceId = ConvertJson::KeyTo<int>(resource);
        Amount = ConvertJson::ToInt32(amount);
    }
}

void AllianceExpertise::ExpertiseActivateData::Read(Node json) {
    Fields{json}("alliancePoints", AlliancePoints)("researchPoints", ResearchPoints)("resources", ResourceRequirements);
}

void AllianceExpertise::Read(Node json) {
    Fields{json}("donate", Donate)("activate", ActivateData)("duration", Duration)("bonus", Bonus)("cooldown",
                                                                                                   Cooldown);
}

void AllianceResearchLevel::Requirements::Read(Node json) {
    Fields{json}("researchPoints", ResearchPointsRequirements)("resources", ResourceRequirements);
}

void AllianceResearchLevel::Read(Node json) {
    Fields{json}("donate", Donate)("timeToComplete", TimeToComplete)("bonus", Bonus)("benefits", Benefit)(
        "totalBonus", TotalBonus)("totalBenefits", TotalBenefit)("bonusId", BonusId)(
        "startResearch", LevelRequirements)("requirements", PrerequisitesRequirements);
    if (json["expertise"]) Expertise.emplace().Read(json["expertise"]);
}

AllianceResearch::AllianceResearch(Node json, int id) {
    Config.Levels.reserve(json.Size());
    for (const auto &[key, level] : json.Members()) Config.Levels.emplace_back().Read(level);
    if (Config.Levels.empty()) throw std::invalid_argument("An alliance research without levels.");
    Config.MaxLevel = static_cast<int>(Config.Levels.size());
    Config.ResearchId = static_cast<std::uint32_t>(id);
    if (id <= static_cast<int>(AllianceResearchType::AllianceShieldExpertise))
        Config.Type = static_cast<AllianceResearchType>(id);

    const AllianceResearchLevel &first = Config.Levels.front();
    Player.SetCurrentLevelBonus(first.TotalBonus, first.Bonus);
    Player.SetCurrentLevelBenefit(first.TotalBenefit, first.Benefit);
}

void AllianceResearchSettings::Read(Node json) {
    Fields{json}("storagePercent", StoragePercent)("maxChancesPerDay", MaxDonateChances)("gold", GoldToDonate)(
        "defaultRewards", AllianceDefaultRewards)("defaultStorageCapacity",
                                                  AllianceDefaultStorageCapacity)("criticalChances", CriticalChances);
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
        for (const auto &[level, value] : json[resource].Members()) {
            ResourceCenterLevel &entry = levels.emplace_back(ResourceCenterLevel{ConvertJson::KeyTo<int>(level)});
            Fields{value}("initialAmount", entry.InitialAmount)("gatheringSpeed", entry.GatheringSpeed);
        }
    };
    readLevels("stone", StoneLevels);
    readLevels("food", FoodLevels);
    readLevels("wood", WoodLevels);
    readLevels("iron", IronLevels);
    readLevels("silver", SilverLevels);
}

// The names that texts are built from, and the bonus that each adds to.
static constexpr std::pair<const char *, Bonuses::Type> researches[] = {
    {"None", Bonuses::None}, {"AllianceHelp", Bonuses::AllianceHelp}, {"GreaterAlliance", Bonuses::GreaterAlliance},
    {"Construction", Bonuses::Construction}, {"Research", Bonuses::Research}, {"MonsterAttack", Bonuses::MonsterAttack},
    {"CommanderXp", Bonuses::CommanderXp}, {"MonsterMarchSpeed", Bonuses::MonsterMarchSpeed},
    {"FoodGathering", Bonuses::FoodGathering}, {"WoodGathering", Bonuses::WoodGathering},
    {"StoneGathering", Bonuses::StoneGathering}, {"IronGathering", Bonuses::IronGathering},
    {"SilverGathering", Bonuses::SilverGathering}, {"TroopLoad", Bonuses::TroopLoad},
    {"GatheringMarchSpeed", Bonuses::GatheringMarchSpeed}, {"MonsterAttack2", Bonuses::MonsterAttack},
    {"MonsterMarchSpeed2", Bonuses::MonsterMarchSpeed}, {"TroopHealing", Bonuses::TroopHealing},
    {"FoodGathering2", Bonuses::FoodGathering}, {"WoodGathering2", Bonuses::WoodGathering},
    {"StoneGathering2", Bonuses::StoneGathering}, {"IronGathering2", Bonuses::IronGathering},
    {"SilverGathering2", Bonuses::SilverGathering}, {"GreaterAlliance2", Bonuses::GreaterAlliance},
    {"InfantryAttack", Bonuses::InfantryAttack}, {"RangedAttack", Bonuses::RangedAttack},
    {"CavalryAttack", Bonuses::CavalryAttack}, {"SiegeAttack", Bonuses::SiegeAttack},
    {"MonsterMarchSpeed3", Bonuses::MonsterMarchSpeed}, {"InfantryDefense", Bonuses::InfantryDefense},
    {"RangedDefense", Bonuses::RangedDefense}, {"CavalryDefense", Bonuses::CavalryDefense},
    {"SiegeDefense", Bonuses::SiegeDefense}, {"RallyMarchSpeed", Bonuses::RallyMarchSpeed},
    {"InfantryHealth", Bonuses::InfantryHealth}, {"RangedHealth", Bonuses::RangedHealth},
    {"CavalryHealth", Bonuses::CavalryHealth}, {"SiegeHealth", Bonuses::SiegeHealth},
    {"RallyMarchSpeed2", Bonuses::RallyMarchSpeed}, {"InfantryHealthDebuff", Bonuses::InfantryHealthDebuff},
    {"RangedHealthDebuff", Bonuses::RangedHealthDebuff}, {"CavalryHealthDebuff", Bonuses::CavalryHealthDebuff},
    {"SiegeHealthDebuff", Bonuses::SiegeHealthDebuff}, {"AllRallyCapacity", Bonuses::None},
    {"FasterRallyPreparation", Bonuses::FasterRallyPreparation}, {"TroopAttackExpertise", Bonuses::None},
    {"MonsterMarchSpeedExpertise", Bonuses::None}, {"HospitalCapacityExpertise", Bonuses::None},
    {"TroopDefenseExpertise", Bonuses::None}, {"MoreLordXpExpertise", Bonuses::None},
    {"GatheringSpeedExpertise", Bonuses::None}, {"ResourcePointExpertise", Bonuses::None},
    {"AllianceShieldExpertise", Bonuses::None}};

static QString TextOf(AllianceResearchType type, const char *what) {
    const auto index = static_cast<std::size_t>(type);
    if (index >= std::size(researches)) return {};
    return Localization::Text(QString("AllianceResearch%1%2").arg(researches[index].first, what));
}

QString AllianceResearch::GetResearchTitle(AllianceResearchType type) { return TextOf(type, "Title"); }
QString AllianceResearch::GetResearchDescription(AllianceResearchType type) { return TextOf(type, "Description"); }

QString AllianceResearch::GetBonusEquivalent() const {
    const auto index = static_cast<std::size_t>(Config.Type);
    return Bonuses::GetBonusLocalizedName(index < std::size(researches) ? researches[index].second : Bonuses::None);
}
