#include "events/EventType.h"
#include "events/GameEvent.h"

static constexpr const char *names[] = {
    "Gather",          "Monsters",     "Train",         "Kill",        "Build",          "Research",
    "Forts",           "SuperWonder",  "Misc",          "SpecialFort", "MultiPeaceful",  "MonstersAndForts",
    "BuildResearch",   "Challenge",    "SuperShop",     "GenericShop", "StPatrickShop",  "MultiAction",
    "Grind",           "BattlePass",   "MightyGeneral", "Permanent",   "Login",          "Immigrate",
    "PiggyBank",       "BlackMarket",  "VipShop",       "MiniWonders", "ChristmasShop",  "EasterShop",
    "MonsterProgress", "AvA",          "WelcomeBack",   "Tasks",       "FathersDayShop", "WheelOfFortune",
    "CrossPromo",      "HalloweenShop"};

QString NameOf(EventType type) { return names[static_cast<std::size_t>(type)]; }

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

EventType TypeOf(const GameEvent &event) {
    static const std::map<QString, EventType> types{{"gatherResources", EventType::Gather},
                                                    {"defeatMonsters", EventType::Monsters},
                                                    {"train", EventType::Train},
                                                    {"killTroops", EventType::Kill},
                                                    {"build", EventType::Build},
                                                    {"research", EventType::Research},
                                                    {"rallyMonsters", EventType::Forts},
                                                    {"superwonder", EventType::SuperWonder},
                                                    {"specialFort", EventType::SpecialFort},
                                                    {"multiPeaceful", EventType::MultiPeaceful},
                                                    {"monstersAndForts", EventType::MonstersAndForts},
                                                    {"buildResearch", EventType::BuildResearch},
                                                    {"challenge", EventType::Challenge},
                                                    {"tasks", EventType::Tasks},
                                                    {"cross-promo", EventType::CrossPromo},
                                                    {"grind", EventType::Grind},
                                                    {"battlePass", EventType::BattlePass},
                                                    {"mightyGeneral", EventType::MightyGeneral},
                                                    {"permanent", EventType::Permanent},
                                                    {"login", EventType::Login},
                                                    {"immigrate", EventType::Immigrate},
                                                    {"piggyBank", EventType::PiggyBank},
                                                    {"blackMarket", EventType::BlackMarket},
                                                    {"vipShop", EventType::VipShop},
                                                    {"miniWonders", EventType::MiniWonders},
                                                    {"monsterProgress", EventType::MonsterProgress},
                                                    {"ava", EventType::AvA},
                                                    {"welcomeBack", EventType::WelcomeBack},
                                                    {"wheelOfFortune", EventType::WheelOfFortune}};
    if (event.Type == "shop") return ShopOf(event.EventTheme);
    const auto found = types.find(event.Type);
    return found == types.end() ? EventType::Misc : found->second;
}

bool IsShop(EventType type) {
    switch (type) {
    case EventType::SuperShop:
    case EventType::GenericShop:
    case EventType::StPatrickShop:
    case EventType::ChristmasShop:
    case EventType::EasterShop:
    case EventType::FathersDayShop:
    case EventType::HalloweenShop:
        return true;
    default:
        return false;
    }
}
