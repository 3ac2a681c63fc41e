#include "events/EventType.h"
#include "events/GameEvent.h"

using enum EventType;
using enum EventTypeInfo::Trait;

// Indexed by EventType.
static constexpr EventTypeInfo typeInfos[] = {
    {Gather, "Gather", "gatherResources", "gathering", Rankings},
    {Monsters, "Monsters", "defeatMonsters", "monsters", Rankings, {.title = "DefeatMonsters*EventTitle"}},
    {Train, "Train", "train", "training", Rankings},
    {Kill, "Kill", "killTroops", "war", Rankings},
    {Build, "Build", "build", "building", Rankings},
    {Research, "Research", "research", "research", Rankings},
    {Forts, "Forts", "rallyMonsters", "fort", Rankings, {.title = "RallyMonsters*EventTitle"}},
    {SuperWonder,
     "SuperWonder",
     "superwonder",
     "wonder",
     Rankings,
     {.title = "SuperWonderEventTitle", .description = "SuperwonderEventDescription"}},
    {Misc, "Misc", "", "victory", Rankings},
    {SpecialFort,
     "SpecialFort",
     "specialFort",
     "ancient-fort",
     NoPoints | ShowsNothing,
     {.title = "SpecialFort*EventTitle",
      .description = "SpecialFort*EventDescription",
      .icon = "eventFortsAssaultGeneric"}},
    {MultiPeaceful, "MultiPeaceful", "multiPeaceful", "farms", Rankings},
    {MonstersAndForts, "MonstersAndForts", "monstersAndForts", "monsters", Rankings},
    {BuildResearch, "BuildResearch", "buildResearch", "great-works", Rankings},
    {Challenge, "Challenge", "challenge", "victory", Rankings},
    {SuperShop, "SuperShop", "", "wonder-market", Shop, {.title = "ShopEventTitle*"}},
    {GenericShop, "GenericShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {StPatrickShop, "StPatrickShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {MultiAction, "MultiAction", "", "victory", Rankings},
    {Grind,
     "Grind",
     "grind",
     "collection",
     Information | NoPoints | ShowsRules,
     {.title = "Grind*Title",
      .description = "Grind*Description",
      .icon = "eventGrind*",
      .rulesTitle = "Grind*InfoTitle",
      .rules = {"Grind*InfoDescription"}}},
    {BattlePass,
     "BattlePass",
     "battlePass",
     "battle-pass",
     Information,
     {.title = "BattlePassEventTitle*",
      .description = "BattlePassInfoDescription",
      .icon = "eventBattlePass*",
      .rulesTitle = "BattlePassInfoTitle",
      .rules = {"BattlePassInfoDescription"}}},
    {MightyGeneral,
     "MightyGeneral",
     "mightyGeneral",
     "general",
     Rankings | ShowsRules,
     {.title = "MightyGeneral*EventTitle",
      .category = "MightyGeneralEventTitle",
      .rulesTitle = "MightyGeneralEventInfoTitle",
      .rules = {"MightyGeneralEventHowItWorksDescription1", "MightyGeneralEventHowItWorksDescription2"}}},
    {Permanent,
     "Permanent",
     "permanent",
     "castle",
     Information | NoPoints | ShortRules | AlwaysOpen,
     {.icon = "permanentEvent", .prize = "UpgradeFortToLevel", .rules = {"PermanentEventInfoDescription"}}},
    {Login,
     "Login",
     "login",
     "calendar",
     Information | NoPoints | ShowsNothing | ShortRules | CountsDays | KnownByIcon,
     {.title = "LoginEventTitle*",
      .icon = "loginEvent",
      .prize = "EventMilestone",
      .rules = {"LoginEventDescription"}}},
    {Immigrate, "Immigrate", "immigrate", "journey", Information | NoPoints | ShowsRules, {.icon = "immigrateEvent"}},
    {PiggyBank,
     "PiggyBank",
     "piggyBank",
     "savings",
     0,
     {.title = "PiggyBank*",
      .description = "PiggyBank*Description",
      .rules = {"PiggyBankGenericOpenTooltipLessThan75"}}},
    {BlackMarket,
     "BlackMarket",
     "blackMarket",
     "black-market",
     Information | ShortRules,
     {.title = "BlackMarket*EventTitle",
      .description = "BlackMarket*EventInfo",
      .category = "BlackMarketEventDescription",
      .icon = "black_market_indicator",
      .rules = {"BlackMarket*EventInfo"}}},
    {VipShop,
     "VipShop",
     "vipShop",
     "royal-market",
     Information | ShortRules,
     {.title = "VipShop*EventTitle",
      .description = "VipShopEventInfo",
      .category = "VipShopEventDescription",
      .icon = "eventVipShop",
      .rules = {"VipShopEventInfo"}}},
    {MiniWonders,
     "MiniWonders",
     "miniWonders",
     "wonders",
     Rankings | KnownByIcon,
     {.icon = "miniWondersEvent",
      .rulesTitle = "MiniWondersEventInfoTitle",
      .rules = {"MiniWondersEventInfoText1", "MiniWondersEventInfoText2", "MiniWondersEventInfoText3"}}},
    {ChristmasShop, "ChristmasShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {EasterShop, "EasterShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {MonsterProgress,
     "MonsterProgress",
     "monsterProgress",
     "hunt",
     Information | NoPoints | ShortRules | AlwaysOpen,
     {.prize = "DefeatMonsterLevel", .rules = {"MonsterProgressEventInfoDescription"}}},
    {AvA, "AvA", "ava", "duel", Information},
    {WelcomeBack,
     "WelcomeBack",
     "welcomeBack",
     "welcome",
     Information | NoPoints | ShowsNothing | ShortRules | CountsDays | KnownByIcon,
     {.title = "LoginWelcomeBackEventTitle",
      .icon = "eventWelcomeBack",
      .prize = "EventMilestone",
      .rules = {"LoginEventDescription"}}},
    {Tasks,
     "Tasks",
     "tasks",
     "tasks",
     Information | NoPoints | OpenAtOnce | KnownByIcon,
     {.title = "FiveDayTasksEventTitle*",
      .description = "FiveDayTasks*EventDescription",
      .icon = "tasksEvent*",
      .rulesTitle = "FiveDayTasksEventTitle*",
      .rules = {"FiveDayTasksEventDescription*"}}},
    {FathersDayShop, "FathersDayShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {WheelOfFortune,
     "WheelOfFortune",
     "wheelOfFortune",
     "wheel",
     Information | KnownByIcon,
     {.title = "WheelOfFortuneEventTitle*",
      .icon = "eventWheelOfFortune*",
      .rulesTitle = "WheelOfFortuneEventTitle",
      .rules = {"WheelOfFortuneInfoDescription"}}},
    {CrossPromo,
     "CrossPromo",
     "cross-promo",
     "games",
     Information | NoPoints,
     {.title = "CrossPromoEventTitle",
      .description = "CrossPromoEventDescription",
      .icon = "crosspromoEvent",
      .rulesTitle = "CrossPromoHowItWorksTitle",
      .rules = {"CrossPromoHowItWorksDescription"}}},
    {HalloweenShop, "HalloweenShop", "", "market", Shop, {.title = "ShopEventTitle*"}},
    {ChainPromo,
     "ChainPromo",
     "chainPromo",
     "chain-deals",
     InStore,
     {.title = "ChainDealTitle",
      .description = "ChainDealHowItWorksDescription",
      .icon = "storeEventChainDeal",
      .rules = {"ChainDealHowItWorksDescription"}}},
    {RechargeRewards,
     "RechargeRewards",
     "recharge-rewards",
     "gold-rush",
     InStore | CountsPurchases,
     {.title = "RechargeRewardsTitle*",
      .description = "RechargeRewardsDescription",
      .icon = "storeEventRechargeRewards",
      .rules = {"RechargeRewardsDescription"}}},
    {WebShopRewards,
     "WebShopRewards",
     "recharge-rewards-webshop",
     "gold-rush",
     InStore | CountsPurchases,
     {.title = "RechargeRewardsWebshopTitle*",
      .description = "RechargeRewardsWebshopDescription",
      .icon = "storeEventRechargeRewards",
      .rules = {"RechargeRewardsWebshopDescription"}}},
};

static EventType ShopOf(EventTheme theme) {
    switch (theme) {
    case EventTheme::Halloween:
        return EventType::HalloweenShop;
    case EventTheme::Christmas:
        return EventType::ChristmasShop;
    case EventTheme::stPatrick:
        return EventType::StPatrickShop;
    case EventTheme::easter:
        return EventType::EasterShop;
    case EventTheme::supershop:
        return EventType::SuperShop;
    case EventTheme::FathersDay:
        return EventType::FathersDayShop;
    default:
        return EventType::GenericShop;
    }
}

static const EventTypeInfo &TypeInfoOf(EventType type) { return typeInfos[static_cast<std::size_t>(type)]; }
const EventTypeInfo &TypeInfoOf(const GameEvent &event) { return TypeInfoOf(TypeOf(event)); }
const EventTypeInfo &TypeInfoOf(const QString &wire) {
    const auto info = std::ranges::find_if(
        typeInfos, [&](const EventTypeInfo &k) { return *k.wire && wire == QLatin1StringView(k.wire); });
    return info == std::end(typeInfos) ? TypeInfoOf(Misc) : *info;
}
QString NameOf(EventType type) { return TypeInfoOf(type).name; }
std::optional<EventType> TypeNamed(const QString &name) {
    for (const EventTypeInfo &info : typeInfos)
        if (name == info.name || name == QString::number(static_cast<int>(info.type))) return info.type;
    return {};
}
bool IsShop(EventType type) { return TypeInfoOf(type).Has(Shop); }

EventType TypeOf(const GameEvent &event) {
    if (event.Type == "shop") return ShopOf(event.EventTheme);
    if (event.GameEventScope == GameEvent::EventScope::SuperWonder) return SuperWonder; // may come without a type
    return TypeInfoOf(event.Type).type;
}
