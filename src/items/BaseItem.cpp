#include "items/BaseItem.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "items/BoosterItems.h"
#include "platform/Numbers.h"

namespace {

// Converts a text to the enumeration value with the same position in the list; 0 for an unknown text.
template<class Enum> Enum Named(Node json, std::initializer_list<std::string_view> names) {
    const std::string text = ConvertJson::ToUtf8(json);
    const auto found = std::find(names.begin(), names.end(), text);
    return static_cast<Enum>(found == names.end() ? 0 : found - names.begin());
}

} // namespace

void ReadRarity(Node json, ItemRarity &rarity) {
    const int value = ConvertJson::ToInt32(json);
    if (value >= static_cast<int>(ItemRarity::Common) && value <= static_cast<int>(ItemRarity::Legendary))
        rarity = static_cast<ItemRarity>(value);
}

void BaseItem::ReadHowToObtainData(Node json) {
    for (const json::value &way : json["obtain"].Elements()) {
        const std::string text = ConvertJson::ToUtf8(way);
        if (text == "shop") HowToObtain.push_back(ItemOrigin::IAPShop);
        if (text == "tavern") HowToObtain.push_back(ItemOrigin::Tavern);
        if (text == "events") HowToObtain.push_back(ItemOrigin::Event);
        if (text == "supplies") HowToObtain.push_back(ItemOrigin::Supplies);
        if (text == "black_market") HowToObtain.push_back(ItemOrigin::BlackMarket);
    }
    Fields{json}("convert", ConvertItemID);
    if (ConvertItemID != 0) HowToObtain.push_back(ItemOrigin::ConvertItem);
}

bool BaseItem::IsKeptElsewhere() const {
    using enum ::ItemCategory;
    return ItemCategory == None || ItemCategory == VanityChat || ItemCategory == VanityAvatar
           || ServerCategory == QLatin1String("castleSkin") || ServerCategory == QLatin1String("bookOfWarPack");
}

void BaseItemMarchSpeedUp::Read(Node json) {
    Quantity = Truncate<std::uint32_t>(ConvertJson::ToFloat(json["multiplier"]) * 100);
}

void BaseItemSpeedUp::Read(Node json) {
    SpeedUpType = Named<Type>(json["type"], {"", "train", "research", "upgrade", "healTroops"});
    constexpr int offsets[] = {0, 3, 2, 1, 4};
    OrderIndex = offsets[static_cast<int>(SpeedUpType)];
}

void BaseItemTeleport::Read(Node json) {
    TeleportType = Named<Type>(json["type"], {"", "beginner", "advanced", "random", "super"});
    if (TeleportType == Type::Random) Usage = ItemUsage::OneByOne; // the others need a place on the map
}

void BaseItemInstantResearch::Read(Node json) {
    if (const int type = ConvertJson::ToInt32(json["type"]); type < ResearchTypes::count)
        ResearchType = static_cast<ResearchTypes::Type>(type);
    Fields{json}("level", Level);
}

void BaseItemToken::Read(Node json) {
    const auto read = [json](std::string_view key, auto &value) {
        value = Extensions::ToEnum(Utils::UppercaseFirst(ConvertJson::ToString(json[key])), value);
    };
    read("type", TokenType);
    read("tokenRarity", TokenRarity);
    const QString event = ConvertJson::ToString(json["event"]);
    for (int theme = 0; theme <= static_cast<int>(EventTheme::OregonTrail); ++theme)
        if (!event.isEmpty()
            && !event.compare(Extensions::NameOf(static_cast<::EventTheme>(theme)), Qt::CaseInsensitive))
            EventTheme = static_cast<::EventTheme>(theme);
}

void BaseItemLootCrateKey::Read(Node json) { KeyType = Named<Type>(json["type"], {"SILVER", "GOLD"}); }

void BaseItemRefreshQuests::Read(Node json) { QuestType = Named<Type>(json["type"], {"", "daily", "alliance", "vip"}); }

void BaseItemResource::Read(Node json) {
    Fields{json}("resourceType", Type);
    constexpr int offsets[] = {0, 3, 2, 4, 1, 5}; // food, wood, stone, iron, silver
    OrderIndex = Type < std::size(offsets) ? offsets[Type] : 0;
}

void BaseItemCommanderTalentPart::Read(Node json) {
    Fields{json}("icon", TalentIconID);
    ReadHowToObtainData(json);
    HowToObtain.push_back(ItemOrigin::BlackMarket);
}

void BaseItemBoost::Read(Node json) {
    Fields{json}("category", BoostName)("bonusValue", BonusValue);
    constexpr std::string_view war[] = {
        "troopAttackBooster",        "troopDefenseBooster",      "troopHealthBooster", "troopAttackDebuffBooster",
        "troopDefenseDebuffBooster", "troopHealthDebuffBooster", "antiscoutBooster",   "peaceShield",
        "marchSizeBooster",          "marchSpeedBooster"};
    const bool isWar = std::find(std::begin(war), std::end(war), BoostName.toStdString()) != std::end(war);
    ItemCategory = isWar ? ::ItemCategory::War : ::ItemCategory::Special;
    for (const BoosterItemData &entry : BoosterItemsData) {
        if (entry.Name == BoostName) return;
        ++OrderIndex;
    }
}

void BaseItemCastleSkin::Read(Node json) {
    Fields{json}("type", SkinType)("bonusValue", BonusValue)("bonusType", BonusType)("counterBonusType",
                                                                                     CounterBonusType);
    IsPermanent = !json["seconds"];
    ItemCategory = IsPermanent ? ::ItemCategory::None : ::ItemCategory::Special;
}

void BaseItemChatBubble::Read(Node json) {
    if (ConvertJson::ToUtf8(json["id"]) == "623") VanityType = Vanity::StPatrick;
}

void BaseItemVanityAvatar::Read(Node json) {
    Fields{json}("side", Side);
    const int id = ConvertJson::ToInt32(json["id"]);
    if (id < 624 || id > 627) return;
    VanityType = Vanity::StPatrick;
    No = id % 2 == 0 ? 1 : 2;
    AvatartId = No + 7;
}

void BaseItemResourcePack::Read(Node json) {
    const auto readItems = [json](std::string_view key, OrderedMap<int, int> &items, bool counted) {
        ForEach(json[key], [&](Node item) {
            const Node id = item["id"], amount = item["amount"];
            if (id && (amount || !counted))
                items[ConvertJson::ToInt32(id)] = counted ? ConvertJson::ToInt32(amount) : 1;
        });
    };
    readItems("gameItems", m_Items, true);
    readItems("equipmentItems", m_EquipmentItems, true);
    readItems("supplies", m_SuppliesItems, false);

    if (!json["type"]) return;
    Fields{json}("type", serverChestType);
    const auto containsOneOf = [this](std::initializer_list<const char *> texts) {
        return std::any_of(texts.begin(), texts.end(),
                           [this](const char *text) { return serverChestType.contains(text); });
    };
    ChestType =
        Named<Type>(json["type"], {"", "resourcesPack", "holidayPack", "easterChest", "resourcesPack1",
                                   "resourcesPack2", "resourcesPack3", "speedUpPack1", "speedUpPack2", "speedUpPack3"});
    if (ChestType == Type::None) {
        if (containsOneOf({"equipment", "xmasGear", "chinese", "easter", "genericshopGear", "halloweenGearChest",
                           "superWonderGearChest", "blackFridayGearChest", "rallyGearChest"}))
            ChestType = Type::HeroEquipment;
        else if (containsOneOf({"supplies", "fourthofjuly", "genericshopSupplies", "halloween", "super", "christmas"}))
            ChestType = Type::HeroSupplies;
        else if (containsOneOf({"commanderPartsChest"}))
            ChestType = Type::CommanderPartsChest;
    }
    OrderIndex = ChestType == Type::None ? 0 : static_cast<int>(ChestType) - 1;
    if (ChestType == Type::HeroEquipment || ChestType == Type::CommanderPartsChest)
        Fields{json}("amount", chestItemsAmount);
    if (ChestType == Type::HeroSupplies) Fields{json}("amount", chestsuppliesAmount);
    if (ChestType == Type::CommanderPartsChest) ItemCategory = ::ItemCategory::Commander;
}
