#include "session/Configuration.h"
#include "account/AccountDefinitions.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceDefinitions.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"
#include "core/utils/Enums.h"
#include "events/EventTheme.h"
#include "items/ItemsHandler.h"
#include "map/MapDefinitions.h"
#include "map/Monsters.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include "platform/PurchasingService.h"
#include "quests/chapters/ChapterBook.h"
#include "research/Research.h"
#include "research/Troop.h"
#include "state/Kingdoms.h"
#include "store/StoreDefinitions.h"
#include "store/purchase/MobileStore.h"
#include <variant>

namespace {

using ConvertJson::KeyTo;

// The most common readers: Into reads a value into a field, Anew resets the field first, Append adds to a list.
template<auto &field> void Into(Node value) { Fields::ReadInto(value, field); }
template<auto &field> void Anew(Node value) {
    field = {};
    Fields::ReadInto(value, field);
}
template<auto &list> void Append(Node value) {
    ForEach(value, [](Node element) { Fields::ReadInto(element, list.emplace_back()); });
}

// Items and what they cost

void ReadBlackMarket(Node value) {
    Game::m_blackMarketRefreshesStep = ConvertJson::ToUInt32(value["step"]);
    Game::m_blackMarketRefreshesMaxCost = ConvertJson::ToUInt32(value["maxCost"]);
}

void ReadWarFrenzy(Node value) {
    const Node seconds = value["seconds"];
    GameManager::IsWarFrenzyOn = static_cast<bool>(seconds);
    Fields{value}("bonusValue", Game::WarFrenzyBonusValue);
    if (seconds && !seconds->is_null()) Fields::ReadInto(seconds, Game::WarFrenzyDurations);
}

// Commanders

template<class Item, std::vector<Item> &items> void ReadItems(Node value) {
    items.clear();
    items.reserve(value.Size());
    ForEach(value, [](std::string_view, Node item) { items.emplace_back().Read(item); });
}

void ReadEquipment(Node value) {
    Game::EquipmentItemsDefinitions.clear();
    ForEach(value, [](std::string_view, Node group) {
        ForEach(group, [](std::string_view, Node item) { Game::EquipmentItemsDefinitions.emplace_back().Read(item); });
    });
}

template<std::vector<CommanderPurpose> &purposes, CommanderPurpose::Type type> void ReadPurposes(Node value) {
    purposes.clear();
    ForEach(value, [](std::string_view name, Node purpose) {
        if (!name.empty()) purposes.emplace_back(KeyTo<QString>(name), purpose, type);
    });
}

void ReadCommanders(const UnreadJson &value) {
    Game::MultipleHeroesEnabled = static_cast<bool>(value);
    if (value) Game::CommandersHandler.LoadCommanders(value);
}

void ReadSetBonuses(Node value) {
    ForEach(value, [](std::string_view id, Node bonuses) {
        Game::CommanderSetsBonuses.emplace_back(KeyTo<int>(id), bonuses);
    });
}

// The store

void ReadPlatformPacks(Node value) {
    const char *idKey = PurchasingService::isDistributionStore ? "udp" : "android";
    Game::GameStorePacks.clear();
    ForEach(value, [idKey](Node pack) {
        if (!pack[idKey]) return;
        GameStorePack entry;
        Fields{pack}(idKey, entry.ExternalId)("internalId", entry.InternalId)("isSubscription",
                                                                              entry.IsAutoRenewableSubscription);
        Game::GameStorePacks.push_back(std::move(entry));
    });
    MobileStore::RequestProducts();
}

void ReadStorePacks(Node value) {
    Game::AllStorePacks.clear();
    Game::AllStorePacks.reserve(value.Size());
    ForEach(value, [](std::string_view, Node pack) {
        IAPStoreProductAssetBundle bundle;
        bundle.Read(pack);
        const QString id = bundle.ProductBackEndId;
        Game::AllStorePacks.Add(id, std::move(bundle));
        Game::m_storePacksInfo.emplace_back().Read(pack);
    });
}

void ReadStoreTabs(Node value) {
    Game::StoreTabsOrder.clear();
    ForEach(value, [](std::string_view name, Node order) {
        if (const auto tab = ParseStoreTab(name))
            Game::StoreTabsOrder.Add(*tab, ConvertJson::ToInt32(order));
        else
            CrashLog::Record("No store tab is named " + KeyTo<QString>(name));
    });
}

template<QString &packId, OrderedMap<std::uint32_t, std::uint32_t> &levels> void ReadGrowthFund(Node value) {
    levels.clear();
    Fields{value}("storePackId", packId)("levels", levels);
}

void ReadVideoAds(Node value) {
    if (value["interval"]) Game::VideoAdsInterval = std::chrono::seconds(ConvertJson::ToInt32(value["interval"]));
    Fields{value}("speedUpPercent",
                  Game::VideoAdsSpeedupPercent)("min", Game::VideoAdsMinTimer)("max", Game::VideoAdsMaxTimer);
}

void ReadConversionPath(Node value) {
    std::uint8_t step = 0;
    const auto add = [&step](Node element) {
        ConversionPathStep &entry = Game::ConversionPathSteps.emplace_back();
        entry.Step = ++step;
        entry.Read(element);
    };
    ForEach(value, add);
    ForEach(value, [&add](std::string_view, Node element) { add(element); });
}

// The account and its services

void ReadRateMyAppVersion(Node value) {
    Game::RateMyAppVersion = GameManager::RateMyAppVersion::InAppDefault;
    if (value) Fields::ReadInto(value, Game::RateMyAppVersion);
}

void ReadSeason(Node value) {
    const int theme = ConvertJson::ToInt32(value);
    const bool known = theme <= static_cast<int>(EventTheme::OregonTrail) && theme != 11;
    GameManager::EventTheme = known ? static_cast<EventTheme>(theme) : EventTheme::Generic;
}

void ReadConnectivityPriority(Node value) {
    Game::ConnectivityBehaviour = Game::ConnectivityPriority::GooglePlay;
    if (value) Fields::ReadInto(value, Game::ConnectivityBehaviour);
}

void ReadSocialLinks(Node value) {
    GameManager::socialLinks.clear();
    ForEach(value, [](std::string_view name, Node link) {
        if (link->is_null()) return;
        SocialLink &entry = GameManager::socialLinks.emplace_back();
        entry.SocialKey = KeyTo<QString>(name);
        Fields{link}("link", entry.SocialLinkString)("gold", entry.GoldAmount);
    });
}

void ReadReferralRewards(Node value) {
    Game::ReferralRewards.clear();
    ForEach(value, [](std::string_view level, Node reward) {
        Game::ReferralRewards.Add(KeyTo<std::uint32_t>(level), Copy(reward));
    });
    if (value["1"]) Game::GoldRewardInvite = ConvertJson::ToUInt32(value["1"]["gold"]);
}

void ReadAttributionEvents(Node value) {
    ForEach(value["actions"], [](std::string_view name, Node event) {
        AttributionEvent entry{Extensions::ToEnum(ConvertJson::ToShared(name), AttributionEvent::EventName::None)};
        Fields{event}("count", entry.Count)("points", entry.Points);
        if (entry.Name != AttributionEvent::EventName::None) Game::m_AttributionEvents.push_back(entry);
    });
    Fields{value}("threshold", AttributionManager::ThresholdValue);
}

// The kingdom map

void ReadNewMonsters(Node value) {
    if (value["1"]) Game::Monsters.InitDefault(value["1"]);
    if (value["2"]) Game::Monsters.InitSuperWonder(value["2"]);
}

void ReadWonderTitles(Node value) {
    for (const bool super : {false, true})
        if (const Node titles = value[super ? "2" : "1"]; titles && !titles->is_null())
            Fields::ReadInto(titles, Game::GetWonderTitles(super));
}

void ReadLandmarkTypes(Node value) {
    ForEach(value, [](std::string_view type, Node bonus) {
        if (!bonus->is_null()) (Game::LandmarkBonuses[KeyTo<std::uint32_t>(type)] = {}).Read(bonus);
    });
}

void ReadAttackableTiles(Node value) {
    using ResourceType = MapCacheResource::ResourceType;
    Game::AttackableTilesLevels.clear();
    for (int type = 0; type <= static_cast<int>(ResourceType::Wagon); ++type) {
        if (type > static_cast<int>(ResourceType::Monument) && type != static_cast<int>(ResourceType::Wagon)) continue;
        ForEach(value[std::to_string(type)], [type](std::string_view level, Node attackable) {
            if (ConvertJson::ToBoolean(attackable))
                Game::AttackableTilesLevels.emplace_back(static_cast<ResourceType>(type), KeyTo<int>(level));
        });
    }
}

void ReadWonderTiles(Node value) {
    ForEach(value, [](std::string_view kingdomType, Node tiles) {
        ForEach(tiles, [type = KeyTo<int>(kingdomType)](Node tile) { Game::WonderTiles.emplace_back(type, tile); });
    });
}

void ReadSearchSettings(Node value) {
    Game::SearchMapConfig = {};
    if (value) Game::SearchMapConfig = {ConvertJson::ToInt32(value["level"]), ConvertJson::ToInt32(value["distance"])};
}

// Buildings, researches, troops

void ReadBuildings(const UnreadJson &value) {
    Game::m_Requirements.BuildRequirementsData = BuildRequirementsData(value);
    Game::constructionMaxLevel = Game::m_Requirements.BuildRequirementsData.GetMaxLevel(BuildingsTypes::CASTLE);
}

void ReadResearches(const UnreadJson &value) {
    Game::m_Requirements.ResearchRequirementsData = ResearchRequirementsData(value);
}

void ReadResearchesMaxLevel(Node value) {
    for (int type = 0; type < ResearchTypes::count; ++type)
        if (const Node level = value[std::to_string(type)])
            Game::m_Researches[type].MaxLevel = static_cast<std::uint8_t>(std::min(ConvertJson::ToInt32(level), 255));
}

void ReadTroops(Node value) {
    Game::MaxTroopsTierLevel = static_cast<int>(value.Size() / 4); // infantry, ranged, cavalry and siege of each tier
    Fields::ReadInto(value, GameManager::troops);
}

void ReadChosenTroops(Node) {
    if (Preferences::Plain().Has("battleRoyaleTroops"))
        Game::m_BattleRoyaleSelectedTroops =
            ParseJson(Preferences::Plain().GetText("battleRoyaleTroops").toStdString());
}

// Alliances

void ReadAllianceResearches(const UnreadJson &value) {
    const std::vector<UnreadJson::Member> researches = value.Members();
    Game::AllianceResearchDefinitions.clear();
    Game::AllianceResearchDefinitions.reserve(researches.size());
    for (const auto &[id, research] : researches)
        CrashLog::Guarded([&] { // one without levels is left out
            Game::AllianceResearchDefinitions.Add(KeyTo<int>(id), AllianceResearch(research, KeyTo<int>(id)));
        });
}

void ReadAllianceGifts(Node value) {
    Game::AllianceGifts.clear();
    ForEach(value, [](std::string_view type, Node gift) {
        Game::AllianceGifts.Add(KeyTo<int>(type), AllianceGiftItem(gift, KeyTo<int>(type)));
    });
}

enum Kind { Any, Object, Array };
enum When {
    Present,
    NotNull,
    Always // with an empty node if it is absent
};

struct Table {
    const char *key;
    Kind kind; // anything else is an error
    std::variant<void (*)(Node), void (*)(const UnreadJson &)> read;
    When when = Present;
};

// Read from top to bottom. Some depend on earlier ones: kingdoms on the super kingdom, packs on the items.
// clang-format off
const Table tables[] = {
    {"chapters",                  Object, Into<Game::ChapterBookDefinitions>, NotNull},
    {"gameItems",                 Object, [](Node value) { Game::m_Items.SetItemDetails(value); }},
    {"storeItems",                Object, [](Node value) { Game::m_Items.SetStoreItems(value); }},
    {"hiddenStoreItems",          Array,  [](Node value) { Fields::ReadInto(value, Game::m_Items.HiddenStoreItems); }},
    {"allianceStoreItems",        Object, [](Node value) { Game::m_Items.SetAllianceStoreItems(value); }},
    {"blackMarketStore",          Object, ReadBlackMarket},
    {"warFrenzy",                 Any,    ReadWarFrenzy, Always},
    {"storePacksExternalIds",     Array,  ReadPlatformPacks},
    {"heroEquipment",             Object, ReadEquipment},
    {"autoEquip",                 Object, ReadPurposes<Game::CommanderAutoEquipPurposes, CommanderPurpose::Type::Equipment>},
    {"autoSkills",                Object, ReadPurposes<Game::CommanderAutoSkillPurposes, CommanderPurpose::Type::Skill>},
    {"newSupplies",               Any,    Into<Game::HasNewSupplies>},
    {"supplies",                  Object, ReadItems<SupplyItem, Game::SupplyItemsDefinitions>},
    {"storePacks",                Object, ReadStorePacks},
    {"storeTabs",                 Object, ReadStoreTabs},
    {"rateMyAppVersion",          Any,    ReadRateMyAppVersion, Always},
    {"appTransparencyTracking",   Any,    Into<Game::IsAppTransparencyTrackingEnabled>},
    {"rateMyAppTriggers",         Object, Into<Game::RateMyAppDynamicTriggers>},
    {"disableCoupons",            Object, [](Node value) { Fields{value}("android", Game::AreCouponsHidden); }},
    {"specialEvent",              Any,    ReadSeason},
    {"connectivityPriority",      Any,    ReadConnectivityPriority, Always},
    {"forceGooglePlaySignIn",     Any,    [](Node value) { Game::ForceGooglePlaySignIn = ConvertJson::ToBoolean(value); }, Always},
    {"monsters",                  Any,    [](Node value) { Game::Monsters.InitDefault(value); }},
    {"newMonsters",               Any,    ReadNewMonsters},
    {"newForts",                  Object, Anew<Game::Forts>},
    {"maxBookmarkSlots",          Any,    Into<Game::m_MaxBookmarksCapacity>},
    {"limitJumpersResources",     Any,    Into<Game::m_LimitJumpersResources>},
    {"superKingdom",              Object, Game::SetupSuperKingdom},
    {"kingdoms",                  Object, Into<Game::m_Kingdoms>},
    {"tradeMarchBaseSpeed",       Any,    Into<Game::m_TradeMarchBaseSpeed>},
    {"allianceResearches",        Object, ReadAllianceResearches},
    {"allianceDonation",          Object, Anew<Game::AllianceResearchSettings>},
    {"researchesMaxLevel",        Object, ReadResearchesMaxLevel},
    {"allianceGifts",             Object, ReadAllianceGifts, NotNull},
    {"vipLevels",                 Object, Into<Game::VIPLevels>, NotNull},
    {"growthFund",                Any,    ReadGrowthFund<Game::GrowthFundPackId, Game::GrowthFundLevelDefinition>, Always},
    {"monsterGrowthFund",         Any,    ReadGrowthFund<Game::MonsterGrowthFundPackId, Game::MonsterGrowthFundLevelDefinition>, Always},
    {"socialLinks",               Object, ReadSocialLinks, NotNull},
    {"newKingdomTitles",          Object, ReadWonderTitles},
    {"instantBuild",              Array,  Into<Game::m_InstantBuildCosts>},
    {"landmarkRadius",            Any,    Into<Game::LandmarkRadius>},
    {"landmarkTypes",             Object, ReadLandmarkTypes},
    {"referralRewards",           Object, ReadReferralRewards, NotNull},
    {"attributionEvents",         Object, ReadAttributionEvents},
    {"troops",                    Array,  ReadTroops},
    {"",                          Any,    ReadChosenTroops, Always}, // stored on this device
    {"videoAds",                  Object, ReadVideoAds},
    {"attackableResourceTiles",   Object, ReadAttackableTiles},
    {"resourceTiles",             Object, Into<Game::ResourceTilesConfig>},
    {"commanders",                Any,    ReadCommanders, Always},
    {"donationPrizes",            Object, Anew<Game::DonationPrizesConfig>},
    {"disabledTrackingActions",   Array,  Append<Game::ExcludedMetrics>},
    {"conversionPath",            Any,    ReadConversionPath},
    {"vipShop",                   Any,    [](Node value) { Game::m_Items.SetVipShopItems(value); }},
    {"vipShopByList",             Object, [](Node value) { Game::m_Items.SetVipShopItemsByList(value); }},
    {"googlePlaySignInQuestId",   Any,    Into<Game::GooglePlaySignInQuestId>},
    {"setBonuses",                Object, ReadSetBonuses},
    {"wonders",                   Array,  Append<Game::Wonders>},
    {"wonderTilesPerKingdomType", Object, ReadWonderTiles},
    {"searchMonster",             Any,    ReadSearchSettings, Always},
    {"buildings",                 Any,    ReadBuildings, Always},
    {"researches",                Any,    ReadResearches, Always},
    {"resourceCenter",            Object, Into<Game::ResourceCenterResources>},
};
// clang-format on

void Read(const Table &table, const UnreadJson &value) {
    if (table.when != Always) {
        if (!value || (table.when == NotNull && value.View() == "null")) return;
        if ((table.kind == Object && !value.IsObject()) || (table.kind == Array && !value.IsArray()))
            throw std::invalid_argument(table.kind == Object ? "no JSON object" : "no JSON array");
    }
    if (const auto *readText = std::get_if<void (*)(const UnreadJson &)>(&table.read)) return (*readText)(value);
    const JsonPtr parsed = value.Parse();
    if (value && !parsed) throw std::invalid_argument("no JSON");
    std::get<void (*)(Node)>(table.read)(parsed);
}

} // namespace

void GameManager::LoadDataFromConfig(const UnreadJson &document) {
    const std::vector<UnreadJson::Member> members = document.Members();
    for (const Table &table : tables) {
        const auto member = std::ranges::find(members, table.key, &UnreadJson::Member::name);
        CrashLog::Guarded([&] { Read(table, member == members.end() ? UnreadJson() : member->value); },
                          [&] { return QString("The game's definitions, ") + table.key; });
    }
}

void Game::ResetDefinitions() {
    m_storePacksInfo.clear();
    m_AttributionEvents.clear();
    ExcludedMetrics.clear();
    ConversionPathSteps.clear();
    CommanderSetsBonuses.clear();
    Wonders.clear();
    WonderTiles.clear();
    LandmarkBonuses.clear();
    AllianceGifts.clear();
    ReferralRewards.clear();
}
