// The names and pictures of all kinds of items.
#include "bonuses/Bonuses.h"
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"
#include "core/GameSwitcher.h"
#include "core/utils/Enums.h"
#include "items/ItemTime.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/Troop.h"
#include "state/Resource.h"
#include <map>

using Extensions::NameOf;
using Localization::Text;

namespace {

// The name of a sprite or the key of a text; or a function that returns the sprite's name or the text itself.
class Name {
  public:
    Name(const char *fixed) : fixed_(fixed) {}
    template<class Make> Name(Make make) : make_(make) {}

    QString Sprite(const BaseItem &item) const { return make_ ? make_(item) : QString(fixed_); }
    QString Translated(const BaseItem &item) const { return make_ ? make_(item) : Text(fixed_); }

  private:
    const char *fixed_ = "";
    QString (*make_)(const BaseItem &) = nullptr;
};

// The unit in which an item's tile shows what one item gives: "3 H", "50K", "20%", "Lvl. 5".
enum class Unit { None, Time, Amount, Percent, Level };

struct Appearance {
    const char *category;
    Name icon, title, description;
    Unit unit = Unit::None;
};

template<class Record> const Record &As(const BaseItem &item) { return static_cast<const Record &>(item); }

// The name of an enumeration value, for names of sprites and keys of texts.
template<class Value, std::size_t size> QString Pick(Value value, const char *const (&names)[size]) {
    const auto index = static_cast<std::size_t>(value);
    return index < size ? names[index] : "";
}

// ---- Parts of a talent: they belong to one commander

QString OfCommander(const BaseItem &item, QString text) {
    const QString rarity = NameOf(item.Rarity);
    for (const char *gender : {"F", "M", "N"})
        text.replace(QString("{RARITY%1}").arg(gender), Text(rarity + "_" + gender));
    const Commander *owner = Game::CommandersHandler.FindTalent(item.IntegerId).first; // null if not released yet
    return text.replace("{COMMANDER_NAME}", owner ? owner->Name() : ScriptLocalization::CommanderToCome());
}

// ---- Speed-ups: those for one kind of job are named after it

QString JobName(const BaseItem &item) {
    const auto type = As<BaseItemSpeedUp>(item).SpeedUpType;
    return type == BaseItemSpeedUp::Type::Normal ? QString() : NameOf(type);
}
QString SpeedUpIcon(const BaseItem &item) {
    constexpr std::uint32_t hour = 3600;
    const bool isSpecial = item.Quantity == 6 * hour || item.Quantity == 10 * hour || item.Quantity == 12 * hour;
    return Pick(As<BaseItemSpeedUp>(item).SpeedUpType, {isSpecial ? "speedup_special" : "speedup_l", "speedup_train",
                                                        "speedup_research", "speedup_construction", "speedup_heal"});
}
QString SpeedUpTitle(const BaseItem &item) {
    const QString job = JobName(item);
    return job.isEmpty() ? ScriptLocalization::SpeedUpTitleMin()
                         : ScriptLocalization::SpeedUpTitleOfJob().replace("{ITEM_NAME}", Text(job + "SpeedUpTitle"));
}
QString SpeedUpDescription(const BaseItem &item) {
    const QString job = JobName(item);
    return Text(job + (job.isEmpty() ? "SpeedUpDescriptionMin" : "SpeedUpDescription"));
}

// ---- The map and the city

QString TeleportIcon(const BaseItem &item) {
    return Pick(As<BaseItemTeleport>(item).TeleportType,
                {"", "teleport_beginner", "teleport_advanced", "teleport_random", "teleport_super"});
}
QString TeleportTitle(const BaseItem &item) {
    return Text(Pick(As<BaseItemTeleport>(item).TeleportType,
                     {"", "BeginnerTeleport", "AdvancedTeleport", "RandomTeleportTitle", "SuperWonderTeleport"}));
}
QString TeleportDescription(const BaseItem &item) {
    return Text(
        Pick(As<BaseItemTeleport>(item).TeleportType, {"", "BeginnerTeleportDescription", "AdvancedTeleportDescription",
                                                       "RandomTeleportDescription", "SuperWonderTeleportDescription"}));
}

QString FortName(const BaseItem &item) {
    const auto &fort = As<BaseItemSummonMapFort>(item);
    const bool isHalloween = fort.Type == FortDetails::Type::FortsAssaultHalloween;
    return (isHalloween ? "Halloween" : "Generic") + QString::number(fort.FortLevel);
}

const ResearchTypes::Entry &ResearchOf(const BaseItem &item) {
    return ResearchTypes::entries[As<BaseItemInstantResearch>(item).ResearchType];
}

// The level that an item brings; 0 for a research that has only one.
int LevelOf(const BaseItem &item) {
    if (const auto *fort = dynamic_cast<const BaseItemSummonMapFort *>(&item)) return static_cast<int>(fort->FortLevel);
    const auto *research = dynamic_cast<const BaseItemInstantResearch *>(&item);
    return research && Game::m_Researches[research->ResearchType].MaxLevel < 2 ? 0 : item.Level;
}

QString ResearchTitle(const BaseItem &item) {
    const QString title = Text(item.ServerCategory + ResearchOf(item).stringId + "Title");
    return LevelOf(item) ? Localization::WithLevel(title, item.Level) : title;
}

// ---- The player and the commanders

QString VipIcon(const BaseItem &item) {
    constexpr std::uint32_t day = 86400;
    const bool isTime = item.ServerCategory == "vipTime";
    const std::uint32_t small = isTime ? day : 1000, medium = isTime ? 7 * day : 50000;
    return item.ServerCategory + (item.Quantity <= small ? "1" : item.Quantity <= medium ? "2" : "3");
}

QString QuestName(const BaseItem &item) { return NameOf(As<BaseItemRefreshQuests>(item).QuestType); }

QString TroopName(const BaseItem &item, const QString &name) {
    const auto &troop = As<BaseItemTroop>(item);
    return name.arg(troop.Tier).arg(troop.Type);
}

// One line for each bonus: Infantry attack +5%
template<class Values> QStringList BonusLines(const Values &bonuses) {
    QStringList lines;
    for (const auto &[type, value] : bonuses)
        lines.push_back(Bonuses::GetBonusLocalizedName(type) + " " + Bonuses::GetBonusValueText(type, value));
    return lines;
}

template<class Definition> const Definition *FindPiece(const std::vector<Definition> &definitions, int id) {
    const auto found = std::ranges::find(definitions, id, &Definition::ItemId);
    return found == definitions.end() || found->Levels.empty() ? nullptr : &*found;
}

QString EquipmentIcon(const BaseItem &item) {
    const auto *piece = FindPiece(Game::EquipmentItemsDefinitions, As<BaseItemEquipmentSupply>(item).TypeId);
    return piece ? piece->GetIconSpriteName() : "commander_equipment_";
}

QStringList EquipmentBonuses(int id) {
    const EquipmentItem *piece = FindPiece(Game::EquipmentItemsDefinitions, id);
    return piece ? BonusLines(piece->Levels.front().BonusesList) : QStringList();
}

QStringList SupplyBonuses(int id) {
    const SupplyItem *supply = FindPiece(Game::SupplyItemsDefinitions, id);
    return supply ? BonusLines(supply->Levels.front().BonusesList) : QStringList();
}

// The additional bonuses for wearing several pieces of the same set.
QStringList SetBonuses(int id) {
    const EquipmentItem *piece = FindPiece(Game::EquipmentItemsDefinitions, id);
    const auto set = piece && piece->Set
                         ? std::ranges::find(Game::CommanderSetsBonuses, piece->Set, &CommanderSetBonuses::SetId)
                         : Game::CommanderSetsBonuses.end();
    if (set == Game::CommanderSetsBonuses.end()) return {};
    QStringList lines{"", ScriptLocalization::EquipmentSetMenuBonuses()};
    for (const CommanderSetItemsBonuses &step : set->BonusesPerItemsCount)
        lines.push_back(
            ScriptLocalization::EquiupmentSetItemsCounter().replace("{NUMBER}", QString::number(step.ItemsCount)) + " "
            + BonusLines(step.Bonuses).join(ScriptLocalization::ListSeparator()));
    return lines;
}

// ---- Chests and tokens

QString LootChestName(const BaseItem &item) {
    static const std::map<QString, const char *> names{
        {"easterLootChest", "EasterLootChest"},
        {"stPatrickLootChest", "stPatrickLootChest"},
        {"superWonderEventCommandersLootChest", "superWonderEventCommandersLootChest"},
        {"gettysburgLootChest", "GettysburgLootChest"},
        {"thanksgivingLootChest", "ThanksGivingLootChest"},
        {"fortsAssaultGeneric", "FortsAssaultGenericLootChest"},
        {"halloween", "HalloweenLootChest"}};
    const QString &type = As<BaseItemLootChest>(item).Type;
    if (const auto name = names.find(type); name != names.end()) return name->second;
    return "GenericShopLootChest" + (type == "genericshopLootChest" ? NameOf(item.Rarity) : QString());
}

// The parts of a token's name without its season, beginning with "Token".
QStringList TokenNames(const BaseItem &item) {
    const auto &token = As<BaseItemToken>(item);
    QStringList names{"Token"};
    if (token.TokenType != TokenType::None) names.push_back(NameOf(token.TokenType));
    if (token.TokenRarity != TokenRarity::None) names.push_back(NameOf(token.TokenRarity));
    return names;
}
// Kinds without texts of their own are called like the common tokens of event shops.
QString TokenText(const BaseItem &item, const char *part) {
    const EventTheme theme = As<BaseItemToken>(item).EventTheme;
    const QString own = SeasonText(TokenNames(item).join(""), theme, part);
    return own.isEmpty() ? SeasonText("TokenShopCommon", theme, part) : own;
}

// The name for the first part that the type contains.
using Types = std::initializer_list<std::pair<const char *, const char *>>;
QString FindType(const QString &type, Types types, const char *other) {
    for (const auto &[part, name] : types)
        if (type.contains(part)) return name;
    return other;
}

using Pack = BaseItemResourcePack::Type;

QString PackIcon(const BaseItem &item) {
    const auto &pack = As<BaseItemResourcePack>(item);
    switch (pack.ChestType) {
    case Pack::None:
        return "resource_pack_l";
    case Pack::HolidayChest:
        return "resource_pack_special";
    case Pack::EasterChest:
        return "chest_easter";
    case Pack::SpeedUpPack1:
    case Pack::SpeedUpPack2:
    case Pack::SpeedUpPack3:
        return "wagon-speedups";
    case Pack::HeroEquipment:
        return FindType(
            pack.serverChestType,
            {{"equipmentChestSmall", "equipmentChest1"},
             {"equipmentChestMedium", "equipmentChest2"},
             {"equipmentChestConstruction", "item_construction_chest"},
             {"xmasGear", "equipmentChestXmasEquipment"},
             {"chinese", GameSwitcherSettings::IsZeph() ? "shop_event_chest_chinese" : "equipmentChestXmasEquipment"},
             {"easter", "shop_event_chest_easter"},
             {"superWonderGearChest", "super_wonder_chest"},
             {"blackFridayGearChest", "black_friday_gear_chest"},
             {"rallyGearChest", "rallyGearChest"}},
            "equipmentChest3");
    case Pack::HeroSupplies:
        return FindType(pack.serverChestType,
                        {{"suppliesChestSmall", "supplies_small_chest"},
                         {"genericshopSuppliesChest", "supplies_small_chest"},
                         {"suppliesChestMedium", "supplies_medium_chest"},
                         {"suppliesChestLarge", "supplies_large_chest"},
                         {"fourthofjuly", "shop_event_chest_fourthofjuly"},
                         {"halloween", "shop_event_chest_halloween_supplies"},
                         {"christmas", "shop_event_chest_christmas"},
                         {"super", "shop_event_chest_superwonder_supplies"}},
                        "equipmentChest1");
    case Pack::CommanderPartsChest:
        return FindType(pack.serverChestType, {{"Medium", "equipmentChest2"}, {"Large", "equipmentChest3"}},
                        "equipmentChest1");
    default:
        return "wagon-resources";
    }
}

// For new chests, and those with pieces for commanders, the text terms begin with the servers' name. The others are
// listed.
QString PackTitle(const BaseItem &item) {
    const auto &pack = As<BaseItemResourcePack>(item);
    const QString own = Text(pack.serverChestType + "Title");
    if (!own.isEmpty()) return own;
    if (pack.ChestType >= Pack::HeroEquipment) {
        return pack.ChestType == Pack::HeroEquipment  ? ScriptLocalization::equipmentChestTitle()
               : pack.ChestType == Pack::HeroSupplies ? ScriptLocalization::suppliesChestTitle()
                                                      : ScriptLocalization::commanderPartsChestTitle();
    }
    return Text(Pick(pack.ChestType, {"ResourcesPackItem", "ResourcesPackItem", "HolidayPackTitle", "EasterChestTitle",
                                      "ResourcePack1Title", "ResourcePack2Title", "ResourcePack3Title",
                                      "SpeedUpPack1Title", "SpeedUpPack2Title", "SpeedUpPack3Title"}));
}
QString PackDescription(const BaseItem &item) {
    const auto &pack = As<BaseItemResourcePack>(item);
    const QString own = Text(pack.serverChestType + "Description");
    if (!own.isEmpty()) return own;
    if (pack.ChestType < Pack::HeroEquipment)
        return Text(
            Pick(pack.ChestType, {"ResourcesPackItemDetails", "ResourcesPackItemDetails", "HolidayPackDescription",
                                  "EasterChestkDescription", "ResourcePack1Description", "ResourcePack2Description",
                                  "ResourcePack3Description", "SpeedUpPack1Description", "SpeedUpPack2Description",
                                  "SpeedUpPack3Description"}));
    return pack.ChestType == Pack::HeroSupplies ? ScriptLocalization::SuppliesChestDescription()
                                                : ScriptLocalization::EquipmentChestDescription();
}

// ---- Skins, chat bubbles and avatars

QString SkinTitle(const BaseItem &item) {
    const auto &skin = As<BaseItemCastleSkin>(item);
    return Text("CastleSkin" + skin.SkinType + (skin.IsPermanent ? "Name" : "ItemTitle"));
}

template<class Record> QString VanityName(const BaseItem &item) { return NameOf(As<Record>(item).VanityType); }
QString AvatarIcon(const BaseItem &item) {
    const auto &avatar = As<BaseItemVanityAvatar>(item);
    return QString("chat-avatar-%1-side%2-avatar%3")
        .arg(VanityName<BaseItemVanityAvatar>(item).toLower())
        .arg(avatar.Side)
        .arg(avatar.No);
}
QString AvatarTitle(const BaseItem &item) {
    const auto &avatar = As<BaseItemVanityAvatar>(item);
    return Text(
        QString("%1Side%2Avatar%3Title").arg(VanityName<BaseItemVanityAvatar>(item)).arg(avatar.Side).arg(avatar.No));
}

// ---- The table

#define MADE(expression) []([[maybe_unused]] const BaseItem &item) -> QString { return expression; }

const Appearance appearances[] = {
    {"speedUp", SpeedUpIcon, SpeedUpTitle, SpeedUpDescription, Unit::Time},
    {"marchSpeedUp", MADE(item.Quantity == 70 ? "march_boots_special" : "march_boots"), "SpeedUpMarchTitleMin",
     "SpeedUpMarchDescriptionMin", Unit::Percent},
    {"marchRecall", "marchRecall", "MarchRecall", "MarchRecallDescription"},
    {"teleport", TeleportIcon, TeleportTitle, TeleportDescription},
    {"fortMap", MADE("fortsAssault" + FortName(item) + "Item"), MADE(Text("FortMap" + FortName(item) + "Title")),
     MADE(Text("FortMap" + FortName(item) + "Description")), Unit::Level},
    {"instantUpgrade", MADE(item.ServerCategory + QString::number(item.Level)), "instantUpgradeCastleItemTitle",
     "instantUpgradeCastleItemDescription", Unit::Level},
    {"instantResearch", MADE(QString(ResearchOf(item).icon)), ResearchTitle,
     MADE(Text(item.ServerCategory + ResearchOf(item).stringId + "Description")), Unit::Level},
    {"resources",
     MADE(As<BaseItemResource>(item).Type < ResourcesTypes::stringId.size()
              ? QString(ResourcesTypes::stringId[As<BaseItemResource>(item).Type]) + "_l"
              : QString()),
     "ItemsResourceTitle", "ItemsResourceDescription", Unit::Amount},
    {"gold", "gold_l", "GoldAmount",
     MADE(ScriptLocalization::PacksReceiveGold() + " " + ScriptLocalization::GoldAmount()), Unit::Amount},
    {"troopsItem", MADE(TroopTypes::Sprite(As<BaseItemTroop>(item).Tier, As<BaseItemTroop>(item).Type)),
     MADE(Text(TroopName(item, "troopsTier%1Type%2ItemTitle"))),
     MADE(Text(TroopName(item, "troopsTier%1Type%2ItemDescription"))), Unit::Amount},

    {"vipPoints", VipIcon, "vipPointsItemTitle", "vipPointsItemDescription", Unit::Amount},
    {"vipTime", VipIcon, "vipTimeItemTitle", "vipTimeItemDescription", Unit::Time},
    {"lordXp", "lordXpItem", "lordXpItemTitle", "lordXpItemDescription", Unit::Amount},
    {"heroStamina", "stamina", "heroStaminaItemTitle", "heroStaminaItemDescription", Unit::Amount},
    {"refreshMissions", MADE("refresh_" + QuestName(item)),
     MADE(Text("Refresh" + QuestName(item) + "MissionsItemTitle")),
     MADE(Text("Refresh" + QuestName(item) + "MissionsItemDescription"))},
    {"equipHeroPreset", "useHeroPreset", "EquipHeroPresetItem", "EquipHeroPresetItemDescription"},
    {"resetHeroPreset", "resetHeroPreset", "ResetHeroPresetItem", "ResetHeroPresetItemDescription"},
    {"resetHeroSkills", "resetHeroSkillTree", "ResetHeroSkillTreeItem", "ResetHeroSkillTreeItemDescription"},
    {"resetCommanderSkills", "resetHeroSkillTree", "ResetHeroSkillTreeItem", "ResetHeroSkillTreeItemDescription"},
    {"resetMarchPreset", "resetMarchPreset", "ResetMarchPresetItem", "ResetMarchPresetItemDescription"},
    {"changeName", "playerRenameItem", "playerRenameItemName", "playerRenameItemDescription"},
    {"changeSide", "change_player_side", "ChangePlayerSideItemName", "ChangePlayerSideItemDescription"},
    {"arenaTicket", "arena_pass", "ArenaTicketItemTitle", "ArenaTicketItemDescription"},
    {"bookmarkSlots", "bookmarkItem", "BookmarkSlotsItemTitle", "BookmarkSlotsItemDescription", Unit::Amount},

    {"upgradeScroll", "upgrade_scrolls", "UpgradeScroll", "UpgradeScrollsToolTip"},
    {"goldenScroll", "golden_scrolls", "GoldenScroll", "GoldenScrollToolTip"},
    {"bookOfWar", "war_scrolls", "BookOfWar", "WarScrollsToolTip"},
    {"bookOfWarPack", "war_scrolls", MADE("{AMOUNT} × " + ScriptLocalization::BookOfWar()), "WarScrollsToolTip"},
    {"liberationPass", "prison-camp-release", "PrisonCampLiberationPassItemTitle",
     "PrisonCampLiberationPassItemDescription"},
    {"liberationPassPack", "prison-camp-release", "PrisonCampLiberationPassPackItemTitle",
     "PrisonCampLiberationPassPackItemDescription", Unit::Amount},
    {"instantLiberationPass", "prison-camp-instant-release", "PrisonCampInstantLiberationPassItemTitle",
     "PrisonCampInstantLiberationPassItemDescription"},
    {"instantLiberationPassPack", "prison-camp-instant-release", "PrisonCampInstantLiberationPassPackItemTitle",
     "PrisonCampInstantLiberationPassPackItemDescription", Unit::Amount},

    {"lootChest", MADE(LootChestName(item) + "Item"), MADE(Text(LootChestName(item) + "ItemTitle")),
     MADE(Text(LootChestName(item) + "ItemDescription"))},
    {"lootCrateKey", MADE(Pick(As<BaseItemLootCrateKey>(item).KeyType, {"key-silver", "key-gold"})),
     MADE(Text(Pick(As<BaseItemLootCrateKey>(item).KeyType, {"LootCrateKeySilver", "LootCrateKeyGold"}))),
     MADE(Text(Pick(As<BaseItemLootCrateKey>(item).KeyType,
                    {"LootCrateKeySilverDescription", "LootCrateKeyGoldDescription"})))},
    {"token", MADE((TokenNames(item) << TermOf(As<BaseItemToken>(item).EventTheme)).join("_").toLower()),
     MADE(TokenText(item, "Title")), MADE(TokenText(item, "Description"))},
    {"packGameToken", "pack_game_token", "GameTokenTitle", "GameTokenDescription"},
    {"chest", PackIcon, PackTitle, PackDescription},
    {"equipmentChest", PackIcon, PackTitle, PackDescription},
    {"suppliesChest", PackIcon, PackTitle, PackDescription},

    {"equipmentPart", EquipmentIcon, MADE(EquipmentItem::NameOf(As<BaseItemEquipmentSupply>(item).TypeId)), ""},
    {"supplyPart", MADE(QString("commander_supplies_%1").arg(As<BaseItemEquipmentSupply>(item).TypeId)),
     MADE(SupplyItem::NameOf(As<BaseItemEquipmentSupply>(item).TypeId)), ""},
    {"commanderTalentParts", MADE(QString("commanderTalent%1").arg(As<BaseItemCommanderTalentPart>(item).TalentIconID)),
     MADE(OfCommander(
         item, Text(QString("CommanderTalent%1_Title").arg(As<BaseItemCommanderTalentPart>(item).TalentIconID)))),
     MADE(OfCommander(item, Text("CommanderTalent_Description")))},
    {"commanderUniversalTalentParts", MADE("commander_universal_talent_" + NameOf(item.Rarity).toLower()),
     MADE(Text("CommanderUniversalTalent" + NameOf(item.Rarity) + "_Title")),
     "CommanderUniversalTalentItemGenericDescription"},
    {"rankPoints", MADE("commander_rank_point_" + NameOf(item.Rarity)),
     MADE(Text("CommanderRankPoint" + NameOf(item.Rarity) + "Title")),
     MADE(Text("CommanderRankPoint" + NameOf(item.Rarity) + "Description")), Unit::Amount},

    {"castleSkin", MADE("castleSkin_" + As<BaseItemCastleSkin>(item).SkinType), SkinTitle, "CastleSkinItemDescription"},
    {"vanityChat", MADE("chat-bubble-" + VanityName<BaseItemChatBubble>(item).toLower()),
     MADE(Text(VanityName<BaseItemChatBubble>(item) + "ChatBubbleTitle")), "StPatrickChatBubbleDescription"},
    {"vanityAvatar", AvatarIcon, AvatarTitle, "SeasonalAvatarDescription"},
};

// Servers may have boosts that this version has no texts for.
QString BoostText(const BaseItem &item, const char *part, const char *unknown) {
    const QString text = Text(item.ServerCategory + part);
    return text.isEmpty() ? unknown : text;
}

// Boosts are named after their category.
const Appearance boost{
    "",
    MADE(item.ServerCategory
         + (item.Quantity == 7200
                    && (item.ServerCategory == "troopAttackBooster" || item.ServerCategory == "troopDefenseBooster")
                ? "_special"
                : "")),
    MADE(BoostText(item, "ItemTitle", "The boost who shall not be named")),
    MADE(BoostText(item, "ItemDescription", "We don't talk about these boosters. It's forbidden!")), Unit::Percent};

const Appearance *AppearanceOf(const BaseItem &item) {
    static const auto byCategory = [] {
        QHash<QString, const Appearance *> categories;
        for (const Appearance &appearance : appearances) categories.insert(appearance.category, &appearance);
        return categories;
    }();
    return byCategory.value(item.ServerCategory, dynamic_cast<const BaseItemBoost *>(&item) ? &boost : nullptr);
}

std::int64_t AmountIn(const BaseItem &item) {
    if (const auto *troop = dynamic_cast<const BaseItemTroop *>(&item)) return troop->TroopAmount;
    if (const auto *pack = dynamic_cast<const BaseItemResourcePack *>(&item))
        return std::max(pack->chestItemsAmount, pack->chestsuppliesAmount);
    return item.Quantity;
}

QString Fill(QString text, const BaseItem &item) {
    if (!text.contains('{')) return text;
    const auto *boosting = dynamic_cast<const BaseItemBoost *>(&item);
    const auto *resource = dynamic_cast<const BaseItemResource *>(&item);
    const auto *token = dynamic_cast<const BaseItemPackGameToken *>(&item);
    const QString amount = token ? token->DisplayPrice() : Utils::FormatNumber(AmountIn(item));
    const std::pair<const char *, QString> values[] = {
        {"{TIME}", Utils::FormatTimeFriendly(item.Quantity).replace(u' ', QChar(QChar::Nbsp))}, // on one line
        {"{AMOUNT}", amount},
        {"{POINTS}", amount},
        {"{EQUIPMENT_AMOUNT}", amount},
        {"{SUPPLIES_AMOUNT}", amount},
        {"{PERCENT}", QString::number(boosting ? boosting->BonusValue : item.Quantity)},
        {"{DAYS}", QString::number(item.Quantity / 86400)},
        {"{LEVEL}", QString::number(item.Level)},
        {"{RESOURCE}", resource ? ResourcesTypes::names(resource->Type) : QString()}};
    for (const auto &[placeholder, value] : values) text.replace(placeholder, value);
    return text;
}

} // namespace

QString FormatItemTime(std::uint32_t seconds) {
    constexpr std::uint32_t minute = 60, hour = 60 * minute, day = 24 * hour;
    const bool isWhole = seconds % (seconds > day ? day : seconds > hour ? hour : minute) == 0;
    return isWhole ? Utils::FormatTimeFriendlyShort(seconds) : Utils::FormatTimeShort(seconds);
}

QString BaseItemPackGameToken::DisplayPrice() const { return Utils::FormatNumberDecimal(Price / 100.0, 2) + "$"; }

// Servers may have newer items: a skin, a teleport or troops that this version has no picture or texts for.
QString Item::GetIconSpriteName() const {
    const Appearance *appearance = AppearanceOf(*itemData);
    const QString sprite = appearance ? appearance->icon.Sprite(*itemData) : QString();
    return sprite.isEmpty() ? "question" : sprite;
}

QString Item::GetTitle() const {
    const Appearance *appearance = AppearanceOf(*itemData);
    const QString title = appearance ? Fill(appearance->title.Translated(*itemData), *itemData) : QString();
    return title.isEmpty() ? ScriptLocalization::NewItem() : title;
}

QString Item::GetDescription() const {
    const Appearance *appearance = AppearanceOf(*itemData);
    return appearance ? Fill(appearance->description.Translated(*itemData), *itemData) : QString();
}

QString Item::GetTooltipDescription() const {
    if (Is("equipmentPart") || Is("supplyPart")) {
        const int id = As<BaseItemEquipmentSupply>()->TypeId;
        return (Is("supplyPart") ? SupplyBonuses(id) : EquipmentBonuses(id) + SetBonuses(id)).join('\n');
    }
    if (Is("commanderUniversalTalentParts"))
        return Text("CommanderUniversalTalent" + NameOf(itemData->Rarity) + "_TooltipDescription");
    QStringList lines{GetDescription()};
    // A chest that always contains the same piece also shows the piece's bonuses.
    if (const auto *pack = As<BaseItemResourcePack>()) {
        const auto pieceIn = [](const OrderedMap<int, int> &items) {
            const auto data = items.size() == 1 ? Game::m_Items.GetItemConfig(items.begin()->first) : nullptr;
            const auto *piece = dynamic_cast<const BaseItemEquipmentSupply *>(data.get());
            return piece ? piece->TypeId : 0;
        };
        if (pack->ChestType == Pack::HeroEquipment) lines += EquipmentBonuses(pieceIn(pack->m_EquipmentItems));
        if (pack->ChestType == Pack::HeroSupplies) lines += SupplyBonuses(pieceIn(pack->m_SuppliesItems));
    }
    return lines.join('\n');
}

QString Item::GetStoreTypeDisplay() const {
    if (const auto *token = As<BaseItemPackGameToken>()) return token->DisplayPrice();
    const Appearance *appearance = AppearanceOf(*itemData);
    Unit unit = appearance ? appearance->unit : Unit::None;
    const auto *troops = As<BaseItemTroop>();
    std::uint32_t amount = troops ? troops->TroopAmount : Quantity();
    if (const auto *boosting = As<BaseItemBoost>()) {
        if (boosting->BoostName == "peaceShield" || boosting->BoostName == "antiscoutBooster")
            unit = Unit::Time;
        else
            amount = boosting->BonusValue;
        if (boosting->BoostName == "allianceDonationsCapacity") unit = Unit::Amount;
    }
    switch (unit) {
    case Unit::Time:
        return FormatItemTime(amount);
    case Unit::Amount:
        return Utils::FormatNumberKilo(amount);
    case Unit::Percent:
        return Utils::FormatNumber(amount) + "%";
    case Unit::Level:
        if (const int level = LevelOf(*itemData))
            return ScriptLocalization::LevelShort() + " " + QString::number(level);
        return {};
    default:
        return {};
    }
}
