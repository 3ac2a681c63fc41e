#include "items/ItemsHandler.h"
#include "core/ChangeEvents.h"
#include "events/GameEvent.h"
#include "items/BoosterItems.h"
#include "localization/ScriptLocalization.h"
#include "platform/CrashLog.h"
#include "platform/Numbers.h"

namespace Game {
PlayerInventory Inventory;
ItemsHandler m_Items;
std::uint32_t m_blackMarketRefreshesStep = 0, m_blackMarketRefreshesMaxCost = 0;
std::uint32_t WarFrenzyBonusValue = 0;
OrderedMap<std::uint32_t, std::uint32_t> WarFrenzyDurations;
} // namespace Game

namespace GameManager {
bool IsWarFrenzyOn = false;
} // namespace GameManager

static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] {
    Game::Inventory = {};
    GameManager::UpdateRecentItems();
});

namespace {

template<class Record> std::shared_ptr<BaseItem> Make() { return std::make_shared<Record>(); }

// The servers' name for a kind of item, and how to read it.
struct Kind {
    const char *category;
    std::shared_ptr<BaseItem> (*make)();
    ItemUsage usage;
    ItemCategory itemCategory;
    int order;               // in lists of items; each item adds its place within the kind
    const char *quantity;    // the key of what one item gives …
    std::uint32_t least = 0; // … and what it gives without that key
    bool weight = false;     // has a weight
    bool sameOrder = false;  // all items of the kind have the same order

    QString name = category;
};

using C = ItemCategory;
using enum ItemUsage;

const Kind kinds[] = {
    {"speedUp", Make<BaseItemSpeedUp>, Elsewhere, C::Speedup, 70, "seconds"},
    {"marchSpeedUp", Make<BaseItemMarchSpeedUp>, Elsewhere, C::Speedup, 80, "", 0, true},
    {"marchRecall", Make<BaseItem>, ElsewhereMany, C::War, 90, "", 1, true},
    {"teleport", Make<BaseItemTeleport>, Elsewhere, C::Special, 0, "", 1, true},
    {"fortMap", Make<BaseItemSummonMapFort>, OneByOne, C::Special, 0, ""},
    {"instantUpgrade", Make<BaseItemUpgradeCastle>, OneByOne, C::Special, 0, "", 1},
    {"instantResearch", Make<BaseItemInstantResearch>, OneByOne, C::Special, 0, ""},
    {"vipPoints", Make<BaseItem>, Freely, C::Special, 130, "amount", 1},
    {"vipTime", Make<BaseItem>, Freely, C::Special, 140, "seconds", 1},
    {"lordXp", Make<BaseItem>, ElsewhereMany, C::Commander, 50, "amount", 1, false, true},
    {"heroStamina", Make<BaseItem>, Freely, C::Special, 35, "amount"},
    {"troopsItem", Make<BaseItemTroop>, Freely, C::None, 310, ""},
    {"resources", Make<BaseItemResource>, Freely, C::Resource, 60, "quantity"},
    {"gold", Make<BaseItem>, Freely, C::Resource, 0, "amount"},
    {"refreshMissions", Make<BaseItemRefreshQuests>, ElsewhereMany, C::Special, 160, "amount"},
    {"equipHeroPreset", Make<BaseItem>, Elsewhere, C::Commander, 10, "", 1, true, true},
    {"resetHeroPreset", Make<BaseItem>, Elsewhere, C::Commander, 20, "", 1, true, true},
    {"resetHeroSkills", Make<BaseItem>, Elsewhere, C::Commander, 30, "", 1, true, true},
    {"resetMarchPreset", Make<BaseItem>, Elsewhere, C::Special, 16, "", 1, true},
    {"changeName", Make<BaseItem>, Elsewhere, C::Special, 36, "", 1},
    {"changeSide", Make<BaseItem>, Elsewhere, C::Special, 170, "", 1},
    {"arenaTicket", Make<BaseItem>, Elsewhere, C::Special, 200, "", 1},
    {"upgradeScroll", Make<BaseItem>, ElsewhereMany, C::Special, 50, "amount"},
    {"goldenScroll", Make<BaseItem>, ElsewhereMany, C::Special, 40, "amount"},
    {"bookOfWar", Make<BaseItem>, ElsewhereMany, C::Special, 25, "amount"},
    {"bookOfWarPack", Make<BaseItem>, ElsewhereMany, C::Special, 30, "amount"},
    {"liberationPass", Make<BaseItem>, ElsewhereMany, C::Special, 1, "amount"},
    {"liberationPassPack", Make<BaseItem>, ElsewhereMany, C::Special, 1, "amount"},
    {"instantLiberationPass", Make<BaseItem>, ElsewhereMany, C::Special, 1, "amount"},
    {"instantLiberationPassPack", Make<BaseItem>, ElsewhereMany, C::Special, 1, "amount"},
    {"lootChest", Make<BaseItemLootChest>, Freely, C::Treasure, 0, ""},
    {"lootCrateKey", Make<BaseItemLootCrateKey>, ElsewhereMany, C::Commander, 0, "", 0, false, true},
    {"token", Make<BaseItemToken>, ElsewhereMany, C::Token, 0, ""},
    {"packGameToken", Make<BaseItemPackGameToken>, ElsewhereMany, C::Special, 500, "amount"},
    {"equipmentPart", Make<BaseItemEquipmentSupply>, Freely, C::Commander, 0, ""},
    {"supplyPart", Make<BaseItemEquipmentSupply>, Freely, C::Commander, 0, ""},
    {"equipmentChest", Make<BaseItemResourcePack>, Freely, C::Treasure, 110, ""},
    {"chest", Make<BaseItemResourcePack>, Freely, C::Treasure, 120, ""},
    {"suppliesChest", Make<BaseItemResourcePack>, Freely, C::Treasure, 55, ""},
    {"castleSkin", Make<BaseItemCastleSkin>, Elsewhere, C::Special, 221, "seconds"},
    {"vanityChat", Make<BaseItemChatBubble>, ElsewhereMany, C::VanityChat, 240, ""},
    {"vanityAvatar", Make<BaseItemVanityAvatar>, ElsewhereMany, C::VanityAvatar, 260, ""},
    {"bookmarkSlots", Make<BaseItem>, Elsewhere, C::Special, 20, "amount", 0, true},
    {"rankPoints", Make<BaseItem>, Elsewhere, C::CommanderRankPoint, 40, "amount", 0, false, true},
    {"resetCommanderSkills", Make<BaseItem>, Elsewhere, C::Commander, 30, "", 0, false, true},
    {"commanderTalentParts", Make<BaseItemCommanderTalentPart>, Elsewhere, C::CommanderTalentPart, 70, "amount", 0,
     false, true},
    {"commanderUniversalTalentParts", Make<BaseItem>, Elsewhere, C::CommanderTalentPart, 60, "amount", 0, false, true},
};

const Kind booster = {"", Make<BaseItemBoost>, OneByOne, C::Special, 180, "seconds", 1, true};

const Kind *FindKind(const QString &category) {
    static const auto byName = [] {
        QHash<QString, const Kind *> names;
        for (const Kind &kind : kinds) names.insert(kind.name, &kind);
        return names;
    }();
    if (const Kind *kind = byName.value(category)) return kind;
    for (const BoosterItemData &entry : BoosterItemsData)
        if (entry.Name == category) return &booster;
    return nullptr;
}

std::shared_ptr<BaseItem> ReadItem(std::string_view id, Node json) {
    const QString category = ConvertJson::ToString(json["category"]);
    const Kind *kind = FindKind(category);
    if (!kind) return nullptr;

    std::shared_ptr<BaseItem> item = kind->make();
    item->Id = ConvertJson::KeyTo<QString>(id);
    item->IntegerId = ConvertJson::KeyTo<int>(id);
    item->ServerCategory = category;
    item->Usage = kind->usage;
    item->ItemCategory = kind->itemCategory;
    item->Quantity = kind->least;
    if (*kind->quantity) Fields{json}(kind->quantity, item->Quantity);
    if (kind->weight) Fields{json}("weight", item->Weight);
    item->Read(json);
    item->OrderIndex = kind->sameOrder ? kind->order : item->OrderIndex + kind->order;
    ReadRarity(json["rarity"], item->Rarity);
    return item;
}

} // namespace

void VipShopDetails::Read(Node json) {
    Fields{json}("itemId", ItemId)("limit", Limit)("currency", Currency)("price", Price)("discount", Discount)(
        "vipLevel", VipLevel)("position", Position);
    if (Currency > BlackMarketDetail::CurrencyType::Gold) Currency = BlackMarketDetail::CurrencyType::None;
}

void ItemsHandler::SetItemDetails(Node json) {
    allItemsDict.clear();
    allItemsDict.reserve(json.Size());
    for (const auto &[id, entry] : json.Members()) {
        try {
            if (auto item = ReadItem(id, entry)) allItemsDict[item->IntegerId] = std::move(item);
        } catch (const std::exception &error) {
            CrashLog::Record("Item " + ConvertJson::KeyTo<QString>(id) + ": " + error.what());
        }
    }
}

void ItemsHandler::SetVipShopItemsByList(Node json) {
    if (json["default"]) SetVipShopItems(json["default"]);
    VipShopEventItemLists.clear();
    for (const auto &[name, offers] : json.Members())
        VipShopEventItemLists.Add(ConvertJson::KeyTo<QString>(name), ReadOffers(offers));
}

QString ItemsHandler::VipShopListKey() const {
    for (const GameEvent &event : Game::m_GameEvents)
        if (event.Is(EventType::VipShop) && event.IsRunning() && VipShopEventItemLists.Contains(event.List))
            return event.List;
    return "default";
}

const std::vector<VipShopDetails> &ItemsHandler::VipShopOffers() const {
    const auto *offers = VipShopEventItemLists.Find(VipShopListKey());
    return offers ? *offers : vipShopItems;
}

std::optional<Item> ItemsHandler::GetItem(int id) const {
    auto data = GetItemConfig(id);
    if (!data) return {};
    return Item{std::move(data), GetItemsNoOwned(id), storeItemsDict.Get(id)};
}

QString ItemsHandler::TitleOf(int id) const {
    const std::optional<Item> item = GetItem(id);
    return item ? item->GetTitle() : ScriptLocalization::NewItem();
}

QString ItemsHandler::IconOf(int id) const {
    const std::optional<Item> item = GetItem(id);
    return item ? item->GetIconSpriteName() : "question";
}

void ItemsHandler::SetItemConvertable(int id, std::uint32_t convertId) {
    const auto item = GetItemConfig(id);
    if (!item) return;
    item->ConvertItemID = convertId;
    if (convertId > 0 && !std::ranges::count(item->HowToObtain, ItemOrigin::ConvertItem))
        item->HowToObtain.push_back(ItemOrigin::ConvertItem);
}

void ItemsHandler::RemoveBeginnerTeleports() {
    for (const auto &[id, data] : allItemsDict)
        if (const auto *teleport = dynamic_cast<const BaseItemTeleport *>(data.get());
            teleport && teleport->TeleportType == BaseItemTeleport::Type::Beginner)
            return RefreshOwnedItem(id, 0);
}

// Items that were marked as new before this login stay so, as far as the player still has them.
void ItemsHandler::SetPlayerItems(Node json) {
    OrderedMap<int, int> counts;
    ReadCounts(json, counts);
    Game::Inventory.playerOwnedItemsDict.clear();
    for (const auto &[id, amount] : counts)
        if (amount > 0) Game::Inventory.playerOwnedItemsDict[id] = amount; // the servers also list what is used up
    for (const auto &[id, recent] : std::exchange(Game::Inventory.RecentItems, {}))
        if (const int owned = GetItemsNoOwned(id); owned > 0) Game::Inventory.RecentItems[id] = std::min(recent, owned);
}

void ItemsHandler::RefreshOwnedItem(int id, int amount) {
    const int rise = amount - GetItemsNoOwned(id);
    if (amount < 1)
        Game::Inventory.playerOwnedItemsDict.Remove(id);
    else
        Game::Inventory.playerOwnedItemsDict[id] = amount;
    const auto item = GetItemConfig(id);
    const bool isNews = rise > 0 && item && item->ItemCategory != ItemCategory::Resource && !item->IsKeptElsewhere();
    const int known = Game::Inventory.RecentItems.Get(id),
              recent = std::min(known + (isNews ? rise : 0), amount); // some may be used before they are looked at
    if (recent == known) return;
    if (recent < 1)
        Game::Inventory.RecentItems.Remove(id);
    else
        Game::Inventory.RecentItems[id] = recent;
    GameManager::UpdateRecentItems();
}

void ItemsHandler::ReadCounts(Node json, OrderedMap<int, int> &counts) {
    counts.clear();
    counts.reserve(json.Size());
    for (const auto &[id, count] : json.Members()) {
        try {
            counts[ConvertJson::KeyTo<int>(id)] = ConvertJson::ToInt32(count);
        } catch (const std::exception &) {
            // left out, as the servers' own tools do
        }
    }
}

std::vector<VipShopDetails> ItemsHandler::ReadOffers(Node json) {
    std::vector<VipShopDetails> offers;
    for (const json::value &offer : json.Elements()) {
        try {
            VipShopDetails details;
            details.Read(offer);
            offers.push_back(details);
        } catch (const std::exception &) {
            // left out
        }
    }
    return offers;
}

std::vector<Item> Item::GetContents() const {
    std::vector<Item> contents;
    const auto *pack = As<BaseItemResourcePack>();
    if (!pack || pack->ChestType >= BaseItemResourcePack::Type::HeroEquipment) return contents;
    for (const auto *items : {&pack->m_Items, &pack->m_EquipmentItems, &pack->m_SuppliesItems})
        for (const auto &[id, amount] : *items)
            if (auto item = Game::m_Items.GetItem(id)) {
                item->Amount = amount;
                contents.push_back(std::move(*item));
            }
    return contents;
}
