// The events through which the client learns that its state has changed. Who changes Game raises one, on the main
// thread; who shows that state subscribes while it is open:
//
//     void OnEnable() override { WhileActive(GameManager::UpdateGoldAmount.Subscribe([this](uint gold) { … })); }
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class Alliance;
class AllianceMember;
class AllianceResearch;
struct Army;
class Button;
class ChatMessage;
class CommanderEquipmentItem;
class CommanderSupplyItem;
class Item;
class MailThreadConversation;
class Rally;
class RallyMember;
class User;
enum class RankingsScopeType : std::int32_t;

#ifndef CHANGE_EVENT // ChangeEvents.cpp makes the events themselves of the same lines
#define CHANGE_EVENT extern
#endif

namespace GameManager {

// The player, the account and their connections
CHANGE_EVENT Event<User &> InitUser;
CHANGE_EVENT Event<> OnRefreshUser, OnRefreshPlayerSide, OnRefreshPlayerStamina, OnAccountUpdate, OnGooglePlaySignOut,
    OnUpdateFacebookConnect, UpdateSocialLinks, OnRefreshChatPersonalize, OnRefreshConversionPath;
CHANGE_EVENT Event<bool> UpdateUserName;
CHANGE_EVENT Event<const QString &> UpdateUserCountry;
CHANGE_EVENT Event<int> BlockUserEvent, UnblockUserEvent;

// The session and the city
CHANGE_EVENT Event<> OnResetData, GameLoadingHasFinished, QueuedUpdates, OnCityTilesLoaded, UpdateSpeedupWindow;
CHANGE_EVENT Event<Node> UpdateResources;
CHANGE_EVENT Event<std::uint32_t> UpdateGoldAmount;
CHANGE_EVENT Event<Button &> OnSetBuildingEvent;

// Research and troops
CHANGE_EVENT Event<> UpdateResearchTree, UpdateInjuredTroops, UpdateHealTroopsTimer, UpdateImprisonedTroops,
    UpdateLiberatedTroopsTimer, OnUpdateHospitalTroops, OnUpdatePrisonCampWindow, OnUpdateBarracksWindow;
CHANGE_EVENT Event<std::uint32_t> OnUpdatePrisonCampTroops, OnUpdatePrisonCampCapacity;

// Marches, rallies and reinforcements
CHANGE_EVENT Event<> UpdateActiveMarchesViews, UpdateIncomingMarches, UpdateReinforcements, UpdateMarchMenu,
    UpdateMarchCount, UpdateRally, OnUpdateDefensiveTroopsCount, OnUpdateReinforcements, OnUpdateRallyWindow,
    OnUpdateMarchPresets, OnRefreshLastKilledMonsterLevel, OnUpdateSavedBookmarks, OnSavedBookmarks;
CHANGE_EVENT Event<std::uint32_t> UpdateRallyMember;
CHANGE_EVENT Event<std::uint64_t> OnRefreshRallyDefender;
CHANGE_EVENT Event<std::uint64_t, const RallyMember &> OnUpdateRallyMember, OnNewRallyMember;
CHANGE_EVENT Event<const Rally &> OnRemoveRallyMember, OnRallyStarted, OnUpdateRally;
CHANGE_EVENT Event<const Army &> OnUpdateIncomingReinforcements;

// Items, commanders and the hero
CHANGE_EVENT Event<> UpdatePlayerItemsViews, OnRefreshPlayerItems, OnRefreshActiveBoosts, OnBuyUseItemAmountAction,
    OnBuyBlackMarketItem, UpdateHeroSkillPoints, OnRefreshEquipmentOrSupply, OnUpgradeCommanderSupply,
    CommandersRefreshed;
CHANGE_EVENT Event<const std::vector<QString> &> OnRefreshPlayerItemsList;
CHANGE_EVENT Event<Item &> OnUseItem;
CHANGE_EVENT Event<std::uint32_t> CommanderRefreshed;
CHANGE_EVENT Event<int> OnUpdateCommanderItem, OnUpdateCommanderPreset, OnUpdateCommanderSetPresetItem,
    OnUpdateCommanderSetItem, OnUpdateCommanderPresetSlot;
CHANGE_EVENT Event<const std::vector<CommanderSupplyItem> &> OnFilterSupplies;
CHANGE_EVENT Event<const std::vector<CommanderEquipmentItem> &> OnFilterEquipments;

// Alliances
CHANGE_EVENT Event<> UpdateAlliancePoints, UpdateHelpRequestsView, UpdateAllianceApplications, OnUpdateAllianceInvites,
    UpdateAllianceGifts, UpdateAllianceGiftLevel, UpdateAllianceResearchCurrentResearch,
    UpdateAllianceResearchDonations, OnRefreshAllianceResearch;
CHANGE_EVENT Event<int> OnKickAllianceMember;
CHANGE_EVENT Event<const QString &> UpdateAllianceCountry;
CHANGE_EVENT Event<Node> UpdateAllianceInvites;
CHANGE_EVENT Event<const std::vector<AllianceMember> &> UpdateAllianceMembers;
CHANGE_EVENT Event<const Alliance *> UpdateAlliance; // the player's; none without one
CHANGE_EVENT Event<const std::vector<Alliance> &> UpdateJoinAlliances;
CHANGE_EVENT Event<AllianceResearch &> OnChangeAllianceResearch;

// Mail, reports and chat
CHANGE_EVENT Event<> UpdateInbox, UpdateGroupReports, UpdateUnreadThreads, UpdateSystemMessage;
CHANGE_EVENT Event<std::int64_t> UpdateUnreadMessages, UpdateUnreadArenaReports;
CHANGE_EVENT Event<Node> OnNewReport, UpdateMessages, UpdateSystemMessages, UpdateFrequentlyAskedQuestions;
CHANGE_EVENT Event<MailThreadConversation &> UpdateConversation;
CHANGE_EVENT Event<const ChatMessage &> UpdateChatMessage;

// Quests and missions
CHANGE_EVENT Event<> UpdateDailyQuests, UpdateAllianceQuests, UpdateVipQuests, UpdateDailyTasks,
    UpdateDailyTaskThresholds, UpdateDailyTaskPoints, UpdateChapterBookData, OnUpdateTimeBasedMissions,
    OnUpdateTownMissions;
CHANGE_EVENT Event<int> UpdateCompletedQuests, UpdateAvailableQuests;

// Timed events, rankings and wonders
CHANGE_EVENT Event<> UpdateEventPoints, UpdateTasksEventTasks, UpdatedTasksEventPoints, UpdateTasksEvent,
    OnClaimedGameEventRewardsAction, OnUnlockEventPassAction, UpdateWonderTitles;
CHANGE_EVENT Event<int> OnUnlockEventPass;
CHANGE_EVENT Event<Node> UpdateLeaderboardsLeaders;
CHANGE_EVENT Event<const std::vector<AllianceMember> &> UpdateLeaderboardDetails;
CHANGE_EVENT Event<Node, RankingsScopeType, bool> OnUpdateRankingsLeaders;

// The battlefield of two alliances
CHANGE_EVENT Event<> OnAvAMatchmakingFinished, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnUpdateAvAOpponent,
    OnUpdateAvARegistrationStatus, OnAvABattleEnd, OnUpdateAvAEventPoints, OnUpdateAvABattlefieldButton;
CHANGE_EVENT Event<std::uint32_t> OnUpdateAvATimeSlot;
CHANGE_EVENT Event<bool> OnUpdateAvAMembers;

// Store and VIP
CHANGE_EVENT Event<> UpdateStorePacks, OnRefreshStorePacks, ForcedBuyButtonUpdate, UpdateVipData, OnUpdateVipShop;
CHANGE_EVENT Event<Node> ShowChainPromoItems;

} // namespace GameManager

#undef CHANGE_EVENT
