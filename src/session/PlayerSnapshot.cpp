#include "session/PlayerSnapshot.h"
#include "account/AccountDefinitions.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/AttributionManager.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/CityEvents.h"
#include "city/Embassy.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "events/calendar/EventCalendar.h"
#include "items/BlackMarket.h"
#include "items/BoosterItems.h"
#include "items/ItemsHandler.h"
#include "map/MapEvents.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/Mailbox.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include "platform/SignInService.h"
#include "quests/Achievements.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/tavern/TavernState.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "tutorial/TutorialType.h"
#include "tutorial/UIOnboarding.h"
#include <span>

namespace GameManager {

namespace {

using namespace ConvertJson;

User &Player() { return *Game::m_User; }

// Reads the value into a field or a list of records.
template<auto *field> void Into(Node value) { Fields::ReadInto(value, *field); }

// ---- The player, the account and the city

void ReadActiveSkin(Node value) { Game::ActiveSkin.Read(value); }

void ReadKingdomPass(Node value) {
    Player().SetKingdomPass(value);
    Game::UpdateKingdomPassBoost();
}

void ReadTitles(Node value) { Player().SetTitles(value); }
void ReadDescription(Node value) { Player().Description = ToString(value); }
void ReadTroopsKilled(Node value) { Player().TroopsKilled = ToInt64(value); }
void ReadAllianceKingdom(Node value) { Player().SetAllianceDisplayKingdomId(ToInt32(value)); }
void ReadAllianceName(Node value) { Player().SetAllianceName(ToString(value)); }
void ReadAllianceCountry(Node value) { Player().AllianceCountryCode = value ? ToString(value) : QString("XX"); }
void ReadHomeKingdom(Node value) { Player().OriginalKingdomId = ToInt32(value); }

void ReadCountry(Node value) {
    Player().SetCountryCode(ToString(value));
    UpdateUserCountry(Player().CountryCode);
}

void ReadCreatedAt(Node value) {
    const auto date = Utils::GetDateValue(value);
    if (!date) throw std::invalid_argument("not a date");
    Player().CreatedAt = *date;
    AttributionManager::CheckDay();
}

bool IsGiven(Node value) { return value && !value->is_null(); }

void ReadFacebookId(Node value) {
    AccountManager::IsFbAuthenticated = static_cast<bool>(value);
    // The former player of this device may still be signed in.
    const auto &person = SignIn::Facebook.person;
    if (IsGiven(value) && person && person->userId != ToString(value)) SignIn::Facebook.SignOut();
}
void ReadAppleId(Node value) {
    if (IsGiven(value)) AccountManager::IsAppleAuthenticated = true;
}
void ReadGooglePlayId(Node value) {
    AccountManager::IsGpAuthenticated = IsGiven(value);
    Game::Account.m_GPUserId = ToString(value);
    Preferences &preferences = Preferences::Plain();
    constexpr char saved[] = "googleProgressSaved"; // the account that this device last signed in with
    if (!IsGiven(value)) return;
    if (preferences.Has(saved)) googleConnectCheckedThisSession = true;
    if (!RequestManager::isLoggedIn || RequestManager::loginType != RequestManager::LoginType::Googleplay) return;
    preferences.Set(saved, Game::Account.m_GPUserId);
    preferences.Save();
    CheckCompletedAchievments();
}
void ReadEmail(Node value) { AccountManager::AccountEmail = ToString(value); }

void ReadBuildings(Node value) {
    Game::City.m_BuildingsMaxLevel.clear();
    const std::size_t tiles = std::min(value.Size(), buildingTiles.size());
    const auto readBuilding = [&value](std::size_t tile) {
        const Node json = value.At(tile);
        if (!json["type"] || !json["level"]) return;
        const Building building{ToInt32(json["type"]), ToInt32(json["level"]), static_cast<int>(tile)};
        if (!CanStandOn(building.Type, building.Tile)) return;
        Game::AddBuilding(building);
        buildingTiles[tile] = building;
        if (building.Type == BuildingsTypes::CASTLE) Player().CastleLevel = building.Level;
    };
    for (std::size_t tile = 0; tile < tiles; ++tile) CrashLog::Guarded([&] { readBuilding(tile); });
    OnCityTilesLoaded();
}

void ReadGold(Node value) {
    if (!value["amount"]) return;
    Game::Wallet.m_GoldAmount = ToUInt32(value["amount"]);
    UpdateGoldAmount(Game::Wallet.m_GoldAmount);
}

// ---- Quests, timers, help and the tutorial

void ReadChapters(Node value) {
    Fields{value}("current", Game::Quests.CurrentChapterBookIndex);
    ForEach(value["tasksByChapter"],
            [](std::string_view chapter, Node tasks) { Game::UpdateChapterBookTasks(KeyTo<int>(chapter), tasks); });
    Game::UpdateChapters();
    Game::UpdateCurrentChapterAllTasksCounters();
}

void ReadQuestRefresh(Node value) {
    PlayerQuests &quests = Game::Quests;
    quests.dateForDailyQuestsRefresh = quests.dateForAllianceQuestsRefresh = quests.dateForVipQuestsRefresh =
        Utils::FromUnixTime(ToInt64(value["refreshAt"]));
}

template<auto PlayerQuests::*quests> void ReadQuests(Node value) {
    Fields::ReadInto(value, Game::Quests.*quests);
    UpdateAllAvailableQuests();
}
template<TimeBasedQuestType type> void ReadQuestTimer(Node value) { SetQuestTimer(value, type); }

void ReadEquipmentTimer(Node value) {
    if (!HasChildNodes(value)) return;
    const auto timer = std::make_shared<UpgradeHeroEquipmentTimer>(value);
    StartTimer(Game::Commanders.UpgradeEquipmentTimer, timer);
    UpdateUserHelp(*timer, timer->EquipmentId, timer->Level, value);
}

void ReadHealTimer(Node value) {
    const auto timer = std::make_shared<HealTroopsTimer>(value);
    SetHealTroopsTimer(timer);
    if (IsRunning(timer)) UpdateUserHelp(*timer, value);
}

void ReadLiberateTimer(Node value) { SetLiberateTroopsTimer(std::make_shared<LiberateTroopsTimer>(value)); }

void ReadDailyBonus(Node value) {
    PlayerQuests &quests = Game::Quests;
    Fields{value}("daysInARow", quests.m_CurrentDayInARow)("daysInARow", quests.m_CurrentDayInARowForDailyReward)(
        "available", quests.m_IsDailyBonusAvailable)("rewardId", quests.m_CurrentRewardIdToBeCollectedForDailyReward);
    if (const Node rewards = value["rewards"]) quests.m_DailyReward = rewards.IsArray() ? Copy(rewards) : nullptr;
}

void ReadTaskCounters(Node value) { Fields::ReadInto(value, Game::Quests.ChapterBookTaskCounters); }

void ReadTaskPoints(Node value) {
    Game::Quests.m_dailyTasksPoints = ToUInt32(value);
    ScheduleTask([] { UpdateDailyTaskPoints(); });
}

void ReadTutorialTypes(Node value) {
    isOnboardingTrainAvailable = isOnboardingResearchAvailable = false; // may still be set for another player
    for (const json::value &type : value.Elements()) {
        if (ToUtf8(type) == "train") isOnboardingTrainAvailable = true;
        if (ToUtf8(type) == "research") isOnboardingResearchAvailable = true;
    }
}

void ReadOnboardingType(Node value) { GameTutorial::SetTutorialType(ToInt32(value)); }

// ---- Marches, rallies, reinforcements and commanders

void ReadMonsterLevels(Node player) {
    int &ordinary = Game::Monsters.DefaultMonsters.LastKilledMonsterLevel;
    if (const Node byType = player["killedMonsterLevelByType"])
        Fields{byType}("1", ordinary)("2", Game::Monsters.SuperWonderMonsters.LastKilledMonsterLevel);
    else
        Fields{player}("killedMonsterLevel", ordinary);
}

void ReadMarches(Node value) {
    ForEach(value, SetArmy);
    UpdateMarchMenu();
}

void ReadIncomingMarches(Node value) {
    m_PlayerIncomingMarches.clear();
    ForEach(value, [](Node element) {
        IncomingMarch march;
        march.Read(element);
        (march.IsMarchOnPlayer() ? m_PlayerIncomingMarches : WonderIncomingMarches).push_back(std::move(march));
    });
    UpdateIncomingMarches();
}

void ReadGatherings(Node value) {
    ForEach(value, [](Node gathering) { SetGathering(gathering, false); });
    UpdateMarchMenu();
}

void ReadAllianceGathering(Node value) {
    if (!HasChildNodes(value)) return;
    SetGathering(value, true);
    UpdateMarchMenu();
}

void ReadStamina(Node value) { Game::HeroHandler.Stamina.Read(value); }

template<auto *rallies> void ReadRallies(Node value) {
    ForEach(value, [](Node element) {
        const Rally rally(element);
        rallies->Add(rally.ID, rally);
        SetStartRallyTimer(rally);
    });
    if (value.IsArray()) {
        UpdateRally();
        ScheduleTask(CheckRallySeenStatus); // after those against the player have been read, too
    }
    UpdateMarchMenu();
}

void ReadCommanders(Node value) {
    ForEach(value, [](Node commander) { Game::CommandersHandler.UpdateCommander(commander); });
    CommandersRefreshed();
}

void ReadCommanderRoles(Node value) {
    Fields{value}("1", Game::Commanders.MayorCommaderId)("2", Game::Commanders.DefenderCommanderId);
}

void ReadPresets(Node value) {
    ForEach(value["commander"], [](std::string_view id, Node presets) {
        if (Commander *commander = Game::CommandersHandler.GetCommander(KeyTo<std::uint32_t>(id)))
            commander->SetCommanderPresets(presets);
    });
    ForEach(value["march"], [](std::string_view slot, Node preset) {
        MarchPreset next;
        next.PresetIndex = KeyTo<int>(slot);
        next.Read(preset);
        const auto &list = Game::Marches.MarchPresetsList;
        if (std::none_of(list.begin(), list.end(),
                         [&next](const MarchPreset &known) { return known.PresetIndex == next.PresetIndex; }))
            Game::Marches.MarchPresetsList.push_back(std::move(next));
    });
}

void ReadReinforcementsSent(Node value) {
    Fields::ReadInto(value, Game::Reinforcements.ReinforcementsSent);
    UpdateReinforcements();
}

void ReadReinforcementsReceived(Node value) {
    Fields::ReadInto(value, Game::Reinforcements.ReinforcementsReceived);
    Game::Reinforcements.GetAggregatedPlayerReinforcements();
}

// ---- Events, store, boosts and items

void ReadBoosts(Node value) {
    ForEach(value, [](std::string_view key, Node boost) {
        const QString kind = KeyTo<QString>(key);
        const auto item = std::find_if(BoosterItemsData.begin(), BoosterItemsData.end(),
                                       [&kind](const BoosterItemData &data) { return data.Kind == kind; });
        if (item == BoosterItemsData.end()) return;
        const Booster active(boost, item->Name);
        if (active.Is(Booster::warFrenzyBooster))
            Game::AddActiveBoostWarFrenzy(active);
        else
            Game::AddActiveBoost(active);
    });
}

void ReadVip(Node value) { Game::Store.VipState = value ? VIPState(value) : VIPState(); }

void ResetEvents(Node) {
    Game::ShopEvents.clear();
    Game::CalendarEvents.clear();
    Game::m_GameEvents.clear();
    Game::SuperWonderEvent.reset();
}

template<GameEvent::EventScope scope> void ReadEvent(Node value) {
    const GameEvent &event = Game::m_GameEvents.emplace_back(value, scope);
    if constexpr (scope == GameEvent::EventScope::KVKEvent) Game::AddGlobalBuffs(value, event);
}

void ReadSuperWonderEvent(Node value) {
    Game::AddGlobalBuffs(value, Game::SuperWonderEvent.emplace(value, GameEvent::EventScope::SuperWonder));
}

void RefreshEventPoints(Node) {
    ScheduleTask([] { UpdateEventPoints(); });
}

void ReadAds(Node value) {
    Game::Store.LastViewedVideoAd = Utils::GetDateValue(value["lastView"]).value_or(DateTime());
}

void ReadShopEvents(Node value) {
    ForEach(value, [](Node event) { FollowDates(Game::ShopEvents.emplace_back(event)); });
}

void ReadItems(Node value) { Game::m_Items.SetPlayerItems(value); }
void ReadVipShop(Node value) { Game::m_Items.SetPlayerVipShopItems(value); }

void ReadSubscriptions(Node value) {
    Game::Store.PlayerSubscriptions.clear();
    ForEach(value, [](Node json) {
        const int pack = ToInt32(json["packId"]);
        if (Game::Store.PlayerSubscriptions.Contains(pack)) return;
        if (!json["rewards"].IsObject()) throw std::invalid_argument("a subscription without rewards");
        Game::Store.PlayerSubscriptions[pack].Read(json);
    });
}

// Resets the daily counters, and the weekly ones of the VIP shop, if a new day begins while the game runs.
Event<> newDay;
void ScheduleNewDay(Node) { Game::ScheduleEvent(Game::NextDay(), newDay); }
const Subscription dayBegins = newDay.Subscribe([] {
    using namespace std::chrono;
    ScheduleNewDay({});
    Game::Account.FBGoldCollectedCount = 0;
    UpdateFriendsGold();
    UpdateVipData(); // today's points and chest
    if (weekday(Game::Today()) != Monday) return;
    Game::Inventory.playerVipShopItemsDict.clear();
    OnUpdateVipShop();
});

// ---- Alliance, friends and mail

void ReadReferrer(Node value) { Game::Account.ReferrerDetails = value.IsObject() ? Copy(value) : nullptr; }

void ReadSocialLinks(Node value) {
    for (SocialLink &link : socialLinks)
        if (value[link.SocialKey.toStdString()]) link.IsCollected = true;
}

void ReadBlockedUsers(Node value) {
    auto &blocked = Game::Account.blockedUsers;
    blocked.clear();
    ForEach(value, [&](Node user) { blocked[ToInt32(user["id"])].Read(user); });
}

void ReadUnreadThreads(Node value) {
    Fields::ReadInto(value, Game::Mail.MailsThreadUnreadCounter);
    ScheduleTask([] { UpdateUnreadThreads(); });
}

// ---- What comes later: windows and badges may already be visible then

void ReadBookmarks(Node value) {
    Fields::ReadInto(value, Game::Places.m_Bookmarks);
    OnUpdateSavedBookmarks();
}

void ReadConversionPath(Node value) {
    Game::Store.CurrentConversionPathStep.emplace().Read(value);
    OnRefreshConversionPath();
}

void ReadPrisoners(Node value) {
    Fields{value}("troops", Game::Army.UserImprisonedTroops);
    UpdateImprisonedTroops();
}

void ReadApplications(Node value) {
    Fields::ReadInto(value, Game::OwnAlliance.AllianceApplications);
    UpdateAllianceApplications();
}

// ---- The order

enum When { Present, NotNull, Always };

struct Step {
    const char *key; // null: the step gets the whole object
    void (*read)(Node value);
    When when = Present;
};

using Scope = GameEvent::EventScope;

// The comments tell which steps need others before them. The rest may stand anywhere.
const Step steps[] = {
    {"activeSkin", ReadActiveSkin, Always},
    {nullptr, ReadUpgradeTimers},
    {"shouldShowRateMyApp", Into<&Game::Account.shouldShowRateMyApp>},
    {"counterCollection", ReadTaskCounters, NotNull},
    {"chapters", ReadChapters}, // with the counters from above
    {"chooseSideABTestType", Into<&Game::ChooseSideABTestType>},
    {"growthFund", Into<&Game::Store.playerHasGrowthFundPack>, Always},
    {"monsterGrowthFund", Into<&Game::Store.playerHasMonsterGrowthFundPack>, Always},
    {"shouldShowRateMyAppGift", Into<&Game::Account.shouldShowRateMyAppGift>},
    {"referralCode", Into<&Game::Account.ReferralCode>},
    {"kvkKillOn", Into<&Game::Account.IsKvkKillOn>},
    {"storeGroup", Into<&Game::Store.StoreGroup>},
    {"referrer", ReadReferrer},
    {"kingdomPass", ReadKingdomPass},
    {"titles", ReadTitles},
    {"description", ReadDescription},
    {"troopsKilled", ReadTroopsKilled},
    {"allianceKingdom", ReadAllianceKingdom},
    {"allianceGiftLevel", Game::SetAllianceGiftLevel},
    {"allianceGifts", Into<&Game::OwnAlliance.PlayerAllianceGifts>},
    {"allianceResearch", Game::SetAllianceResearchData},
    {"allianceExpertises", Game::SetAllianceExpertiseInfo},
    {nullptr, ReadMonsterLevels},
    {"embassy", Into<&Game::EmbassyDetails>},
    {"facebookInviteTokens", Into<&Game::Account.m_FacebookInvitedTokens>, NotNull},
    {"growthFundPrizes", Into<&Game::Store.ClaimedGrowthFundPrizes>, Always},
    {"monsterGrowthFundPrizes", Into<&Game::Store.ClaimedMonsterGrowthFundPrizes>, Always},
    {"promoPackDisplay", Into<&Game::Store.PromosDisplayMode>},
    {"counters", Game::SetKillCounters},
    {"boosts", ReadBoosts},
    {"vip", ReadVip, Always},
    {"helpsRequested", SetHelpRequests},
    {"repetitiveQuestsTimer", ReadQuestRefresh},
    {nullptr, ResetEvents}, // before all events
    {"event", ReadEvent<Scope::UserEvent>},
    {"allianceEvent", ReadEvent<Scope::AllianceEvent>},
    {"kingdomEvent", ReadEvent<Scope::KVKEvent>},
    {"superWonderEvent", ReadSuperWonderEvent}, // its bonuses count only if the kingdom's event has none
    {nullptr, RefreshEventPoints},
    {"ads", ReadAds, Always},
    {"supplies", Into<&Game::Commanders.CommanderSupplyItems>},
    {"equipment", Into<&Game::Commanders.CommanderEquipmentItems>},
    {"upgradeEquipmentTimer", ReadEquipmentTimer, Always},
    {"shopEvents", ReadShopEvents},
    {"createdAt", ReadCreatedAt},
    {"fbUserId", ReadFacebookId, Always},
    {"fbConnected", Into<&AccountManager::HasLinkedFacebook>, Always},
    {"appleUserId", ReadAppleId},
    {"gpUserId", ReadGooglePlayId, Always},
    {"accountEmail", ReadEmail, Always},
    {"buildings", ReadBuildings}, // the number of marches depends on the VIP level
    {"items", ReadItems},
    {"dailyBonus", ReadDailyBonus},
    {"gold", ReadGold},
    {"trainCapacity", Into<&Game::City.m_TrainCapacity>}, // replaces the sum of the barracks
    {"dailyQuests", ReadQuests<&PlayerQuests::dailyQuests>},
    {"points", ReadTaskPoints},
    {"allianceQuests", ReadQuests<&PlayerQuests::allianceQuests>},
    {"vipQuests", ReadQuests<&PlayerQuests::vipQuests>},
    {"healTroopsTimer", ReadHealTimer, NotNull},
    {"liberateTroopsTimer", ReadLiberateTimer, NotNull},
    {"activeMarches", ReadMarches},
    {"facebookInvites", Into<&Game::Account.m_FacebookInvites>},
    {"socialLinks", ReadSocialLinks, NotNull},
    {"incomingMarches", ReadIncomingMarches}, // may share the timers of the player's own
    {"gatherings", ReadGatherings},
    {"allianceGathering", ReadAllianceGathering},
    {"fbGoldReceived", Into<&Game::Account.fbGoldReceived>},
    {"fbGoldCollected", Into<&Game::Account.FBGoldCollectedCount>},
    {"alliancePoints", Game::SetAlliancePoints},
    {"blockedUsers", ReadBlockedUsers},
    {"stamina", ReadStamina},
    {"rallies", ReadRallies<&Game::Marches.OffensiveRallies>},
    {"defensiveRallies", ReadRallies<&Game::Marches.DefensiveRallies>},
    {"bookmarkCapacity", Into<&Game::Places.m_BookmarksCapacity>},
    {"countryCode", ReadCountry},
    {"tutorialTypes", ReadTutorialTypes},
    {"subscriptions", ReadSubscriptions},
    {"onboardingType", ReadOnboardingType},
    {"dailyQuestsTimer", ReadQuestTimer<TimeBasedQuestType::Daily>, NotNull},
    {"allianceQuestsTimer", ReadQuestTimer<TimeBasedQuestType::Alliance>, NotNull},
    {"vipQuestsTimer", ReadQuestTimer<TimeBasedQuestType::VIP>, NotNull},
    {"activeChatBubbleId", Into<&Game::Account.ActiveChatBubbleId>},
    {"commanders", ReadCommanders},
    {"commanderRoles", ReadCommanderRoles},
    {"presets", ReadPresets}, // some belong to the commanders from above
    {"lootCrates", Into<&Game::TavernState>},
    {"reinforcementsSent", ReadReinforcementsSent},
    {"reinforcementsReceived", ReadReinforcementsReceived},
    {"vipShop", ReadVipShop},
    {nullptr, ScheduleNewDay},
    {"allianceBonuses", Game::SetAllianceBonuses},
    {"unreadThreads", ReadUnreadThreads},
    {"allianceName", ReadAllianceName},
    {"allianceCountryCode", ReadAllianceCountry, Always},
    {"kingdomId", ReadHomeKingdom},
};

const Step laterSteps[] = {
    {"bookmarks", ReadBookmarks},
    {"blackMarket", Game::SetBlackMarket},
    {"conversionPath", ReadConversionPath, NotNull},
    {"troopsImprisoned", ReadPrisoners},
    {"allianceApplications", ReadApplications},
};

bool IsDue(const Step &step, Node value) {
    return step.when == Always || (step.when == NotNull ? IsGiven(value) : static_cast<bool>(value));
}

void Read(Node data, std::span<const Step> order) {
    if (!Game::m_User) return CrashLog::Record(QString("There is no player to read data for."));
    for (const Step &step : order) {
        const Node value = step.key ? data[step.key] : data;
        if (!IsDue(step, value)) continue;
        CrashLog::Guarded([&] { step.read(value); }, // one error must not discard the rest
                          [&] { return QString("The player's data, ") + (step.key ? step.key : "all"); });
    }
}

} // namespace

void LoadDataFromPlayer(const JsonPtr &player) { Read(player, steps); }

void LoadPostInitData(const JsonPtr &data) { Read(data, laterSteps); }

} // namespace GameManager
