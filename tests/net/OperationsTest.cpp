#include "GameScene.h"
#include "account/AccountRequests.h"
#include "alliances/AllianceDefinitions.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceRequests.h"
#include "ava/AvARequests.h"
#include "city/City.h"
#include "city/CityRequests.h"
#include "commanders/CommanderRequests.h"
#include "core/RemoteConfigManager.h"
#include "events/EventRequests.h"
#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "map/MapRequests.h"
#include "marches/MarchRequests.h"
#include "marches/MarchTimers.h"
#include "messaging/MessagingRequests.h"
#include "practice/Routes.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestRequests.h"
#include "research/ResearchJobs.h"
#include "research/ResearchRequests.h"
#include "state/Resource.h"
#include "store/StoreRequests.h"
#include "tutorial/TutorialRequests.h"
#include "ui/framework/InputBlocker.h"
#include <QRegularExpression>
#include <numeric>

using namespace RequestManager;

namespace {

json::object Json(const char *text) { return ParseJson(text)->get_object(); }
Item Owned(int id) { return *Game::m_Items.GetItem(id); }

const DateTime springDay = *ParseServerTime("2024-03-05T14:07:09.250Z");
constexpr const char *troops = R"({"1":{"1":"30","2":"5"},"3":{"4":"1"}})";
constexpr const char *sentTroops = R"({\"1\":{\"1\":\"30\", \"2\":\"5\"}, \"3\":{\"4\":\"1\"}})";

Routine<Response> CollectOneOf(std::size_t completed) {
    CityQuest quest;
    quest.QuestCategory = CityQuest::Category::Completed;
    Game::Quests.cityQuests.assign(completed, quest);
    return CollectCityQuest(12);
}

struct Case {
    Routine<Response> (*send)();
    const char *route;
    std::string body;
};

#define SEND(...) [] { return __VA_ARGS__; }

// The requests that the servers expect, by route.
// clang-format off
const Case cases[] = {
    // The city, researches and troops
    {SEND(CreateBuilding(3, 5, 1)), "city.cityHandler.startUpgrade", R"({"tile_id":3,"type_id":5,"slot":1})"},
    {SEND(InstantBuild(15, 5, 4, 30, false)), "city.cityHandler.instantBuild", R"({"tile_id":15,"type_id":5,"level":4,"realTime":30})"},
    {SEND(InstantBuild(15, 5, 5, 44, true)), "city.cityHandler.instantBuild", R"({"tile_id":15,"type_id":5,"level":5,"realTime":44,"isFree":1})"},
    {SEND(InstantDemolish(14)), "city.cityHandler.instantDemolish", R"({"tileId":"14"})"},
    {SEND(Research(1, 9)), "city.researchHandler.start", R"({"researchType":"1","level":"9"})"},
    {SEND(InstantResearch(1, 9, 807, 12)), "city.researchHandler.instantResearch", R"({"researchType":1,"level":9,"goldCost":12,"realTime":807})"},
    {SEND(Train(2, 1, 50)), "city.cityHandler.startTrain", R"({"tier":2,"type":1,"amount":50})"},
    {SEND(Train(2, 1, 50, 40)), "city.cityHandler.instantTrain", R"({"tier":2,"type":1,"amount":50,"goldCost":40})"},
    {SEND(Train(3, 1, 50, 0, 2)), "city.cityHandler.startTrain", R"({"tier":3,"type":1,"amount":50,"upgradeFrom":2})"},
    {SEND(StartHeal(Json(troops), false)), "city.cityHandler.startHeal", R"({"troops":")" + std::string(sentTroops) + R"(","instant":false})"},
    {SEND(StartLiberate(Json(troops), true)), "city.cityHandler.startLiberate", R"({"troops":")" + std::string(sentTroops) + R"(","instant":true})"},
    {SEND(UseInstantSpeedup("train", 12)), "city.cityHandler.instantSpeedup", R"({"timerType":"train","goldCost":12})"},
    {SEND(UseFreeSpeedUp()), "city.cityHandler.useFreeSpeedUp", "{}"},
    {SEND(UseFreeSpeedUpUpgrade(0)), "city.cityHandler.useFreeSpeedUp", R"({"slot":0})"},
    {SEND(SendVideoAdWatchedSuccesseful()), "city.cityHandler.rewardVideoAdd", R"({"speedUpType":""})"},
    {SEND(SendVideoAdWatchedSuccesseful("equipment")), "city.cityHandler.rewardVideoAdd", R"({"speedUpType":"equipment"})"},
    {SEND(UseCastleSkin({})), "city.cityHandler.useSkin", "{}"},
    {SEND(UseCastleSkin("701")), "city.cityHandler.useSkin", R"({"itemId":"701"})"},

    // Items
    {SEND(UseItem(Owned(201), 3)), "city.cityHandler.useItem", R"({"id":"201","amount":"3"})"},
    {SEND(UseItem(Owned(101), 1, nullptr)), "city.cityHandler.useItem", R"({"id":"101","amount":"1"})"},
    {SEND(UseItem(Owned(122), 2, std::make_unique<ResearchTimer>(Node()).get())), "city.cityHandler.useItem", R"({"id":"122","amount":"2","speedUpType":"research"})"},
    {SEND(UseItem(Owned(151), 1, std::make_unique<MarchTimer>(77, March::Type::Attack, GridPosition(), QueueTimer(60, 60)).get())), "city.cityHandler.useItem", R"({"id":"151","amount":"1","speedUpType":"marchSpeedUp","marchId":77})"},
    {SEND(UseItem(Owned(151), 1, std::make_unique<ResearchTimer>(Node()).get())), "city.cityHandler.useItem", R"({"id":"151","amount":"1"})"},
    {SEND(UseItem(Owned(285), 1, nullptr, true, "Kim")), "city.cityHandler.useItem", R"({"id":"285","amount":"1","name":"Kim","spendGold":true})"},
    {SEND(UseItem(Owned(201), 1, nullptr, true, {}, Json(R"({"commanderId":4,"amount":9})"))), "city.cityHandler.useItem", R"({"id":"201","amount":9,"spendGold":true,"commanderId":4})"},
    {SEND(UseItemMarchRecall("153", 77, false, false)), "city.cityHandler.useItem", R"({"id":"153","marchId":77})"},
    {SEND(UseItemMarchRecall("153", 77, true, true)), "city.cityHandler.useItem", R"({"id":"153","marchId":77,"isAllianceMarch":true,"spendGold":true})"},
    {SEND(UseItemTeleport("155", 300, 41, true)), "city.cityHandler.useItem", R"({"id":"155","destination":{"x":"300","y":"41"},"spendGold":true})"},
    {SEND(UseItemResetHeroSkillPoints("283", 0, true)), "city.cityHandler.useItem", R"({"id":"283","commanderId":0,"spendGold":true})"},
    {SEND(UseItemResetCommanderSkillPoints("288", 4)), "city.cityHandler.useItem", R"({"id":"288","commanderId":4})"},
    {SEND(UsePresetItem("281", 2, 0, true)), "city.cityHandler.useItem", R"({"id":"281","slot":"2","spendGold":true})"},
    {SEND(UsePresetItem("281", 2, 4, true)), "city.cityHandler.useItem", R"({"id":"281","slot":"2","commanderId":4,"spendGold":true})"},
    {SEND(UsePresetItemHero("282", 2, 0, true)), "city.cityHandler.useItem", R"({"id":"282","slot":"2","spendGold":true,"commanderId":0})"},
    {SEND(JoinArena("287", Json(R"({"1":{"2":30}})"))), "city.cityHandler.useItem", R"({"id":"287","troops":{"1":{"2":30}}})"},
    {SEND(PurchaseUseResourceItems({}, {})), "city.cityHandler.useItems", "{}"},
    {SEND(PurchaseUseResourceItems({{201, 2}, {202, 1}}, {{203, 4}})), "city.cityHandler.useItems", R"({"items":[{"id":"201","amount":"2"},{"id":"202","amount":"1"}],"buyItems":[{"id":"203","amount":"4"}]})"},

    // Marches
    {SEND(StartMarch(Json(R"({"troops":{"1":{"2":30}},"finishCoordinateX":"3","type":"1"})"))), "city.cityHandler.startMarch", R"({"troops":{"1":{"2":30}},"finishCoordinateX":"3","type":"1"})"},
    {SEND(StartRally(Json(R"({"minutes":"5"})"))), "city.cityHandler.startRally", R"({"minutes":"5"})"},
    {SEND(CancelStartRally()), "city.cityHandler.cancelRally", "{}"},
    {SEND(StartGatheringRecall(9'007'199'254'740'993)), "city.cityHandler.goHome", R"({"gatheringId":9007199254740992})"},
    {SEND(ReleaseRallyMember(9)), "city.cityHandler.releaseRallyMember", R"({"fromUserId":9})"},
    {SEND(SendReinforcementsHome(0)), "city.cityHandler.releaseReinforcements", "{}"},
    {SEND(SendReinforcementsHome(3)), "city.cityHandler.releaseReinforcements", R"({"wonderId":3})"},
    {SEND(ReleaseReinforcingMember(9, 0)), "city.cityHandler.releaseReinforcingMember", R"({"fromUserId":9})"},
    {SEND(ReleaseReinforcingMember(9, 3)), "city.cityHandler.releaseReinforcingMember", R"({"fromUserId":9,"wonderId":3})"},
    {SEND(RecallReinforcements(9, false, 3)), "city.cityHandler.recallReinforcements", R"({"playerId":9})"},
    {SEND(RecallReinforcements(9, true, 3)), "city.cityHandler.recallReinforcements", R"({"wonderId":3})"},
    {SEND(CheckTargetEmbassy(30, 41)), "city.cityHandler.getTargetEmbassy", R"({"x":"30","y":"41"})"},
    {SEND(CheckAllianceMemberInfo(30, 41)), "city.cityHandler.getAllianceMemberInfo", R"({"x":"30","y":"41"})"},

    // The player and the settings
    {SEND(ChangePlayerAvatar(4)), "city.cityHandler.changePlayerAvatar", R"({"avatarId":4})"},
    {SEND(SetPlayerSide(PlayerSide::South)), "city.cityHandler.setSide", R"({"side":2})"},
    {SEND(SetUserName("Kim")), "city.cityHandler.changePlayerName", R"({"name":"Kim"})"},
    {SEND(UseVanityChatBubble(5)), "city.cityHandler.useVanityChatBubble", R"({"itemId":5})"},
    {SEND(ChangePushNotificationSettings(Json(R"({"14":"off"})"))), "city.cityHandler.changePushNotificationSettings", R"({"pushNotificationSettings":{"14":"off"}})"},
    {SEND(GetFrequentlyAskedQuestions()), "city.cityHandler.getFaq", "{}"},

    // Quests, rewards and bookmarks
    {SEND(CollectOneOf(4)), "city.cityHandler.collectQuest", R"({"questId":"12"})"},
    {SEND(CollectOneOf(5)), "city.cityHandler.collectQuest", R"({"questId":"12","resetQuests":true})"},
    {SEND(CollectAllCityQuest()), "city.questsHandler.collectAllQuests", "{}"},
    {SEND(DismissCityQuest(12)), "city.cityHandler.skipQuest", R"({"questId":"12"})"},
    {SEND(StartTimeBasedQuest(3, TimeBasedQuestType::Daily)), "city.cityHandler.startDailyQuest", R"({"questId":"3"})"},
    {SEND(StartTimeBasedQuest(3, TimeBasedQuestType::Alliance)), "city.cityHandler.startAllianceQuest", R"({"questId":"3"})"},
    {SEND(StartTimeBasedQuest(3, TimeBasedQuestType::VIP)), "city.cityHandler.startVipQuest", R"({"questId":"3"})"},
    {SEND(CollectTimeBasedQuest(3, TimeBasedQuestType::Daily)), "city.cityHandler.collectDailyQuest", R"({"questId":"3"})"},
    {SEND(CollectTimeBasedQuest(3, TimeBasedQuestType::Alliance)), "city.cityHandler.collectAllianceQuest", R"({"questId":"3"})"},
    {SEND(CollectTimeBasedQuest(3, TimeBasedQuestType::VIP)), "city.cityHandler.collectVipQuest", R"({"questId":"3"})"},
    {SEND(CollectAllTimeBasedQuest(TimeBasedQuestType::Daily)), "city.cityHandler.collectAllDailyQuests", "{}"},
    {SEND(CollectAllTimeBasedQuest(TimeBasedQuestType::Alliance)), "city.cityHandler.collectAllAllianceQuests", "{}"},
    {SEND(CollectAllTimeBasedQuest(TimeBasedQuestType::VIP)), "city.cityHandler.collectAllVipQuests", "{}"},
    {SEND(CollectDailyTask()), "city.cityHandler.collectDailyTask", "{}"},
    {SEND(CollectDailyTask(0)), "city.cityHandler.collectDailyTask", R"({"taskId":0})"},
    {SEND(CollectThresholdChest(40)), "city.cityHandler.collectThresholdChest", R"({"threshold":40})"},
    {SEND(CollectDailyReward(false, false, false)), "city.cityHandler.collectDailyBonus", "{}"},
    {SEND(CollectDailyReward(true, true, true)), "city.cityHandler.collectDailyBonus", R"({"videoAd":true,"facebookLike":true,"autoClose":true})"},
    {SEND(ChapterBookCollectTask(2, 5)), "city.chaptersHandler.collectTask", R"({"chapterId":2,"taskId":5})"},
    {SEND(ChapterBookCollectChapter(2)), "city.chaptersHandler.collectChapter", R"({"chapterId":2})"},
    {SEND(CollectTavernChest(2)), "city.lootCratesHandler.collect", R"({"type":2})"},
    {SEND(SaveBookmark(7805228, 1, "Iron hills", 0)), "city.bookmarkHandler.save", R"({"coordinate":7805228,"avatar":1,"name":"Iron hills"})"},
    {SEND(SaveBookmark(7805228, 1, "Iron hills", 3)), "city.bookmarkHandler.save", R"({"coordinate":7805228,"avatar":1,"name":"Iron hills","slot":3})"},
    {SEND(DeleteBookmark(3)), "city.bookmarkHandler.delete", R"({"slot":3})"},

    // Alliances
    {SEND(CreateAlliance("Oakheart", "OAK")), "city.allianceHandler.createAlliance", R"({"name":"Oakheart","acronym":"OAK"})"},
    {SEND(CheckAllianceName("Oakheart")), "city.allianceHandler.checkName", R"({"name":"Oakheart"})"},
    {SEND(CheckAllianceAcronym("OAK")), "city.allianceHandler.checkAcronym", R"({"acronym":"OAK"})"},
    {SEND(RequestGetAlliance()), "city.cityHandler.getAlliance", "{}"},
    {SEND(RequestGetJoinAlliances()), "city.cityHandler.getAlliances", "{}"},
    {SEND(RequestGetJoinAlliancesByName("oak")), "city.allianceHandler.getByName", R"({"name":"oak"})"},
    {SEND(RequestJoinAlliance(7)), "city.allianceHandler.join", R"({"id":7})"},
    {SEND(RequestJoinAlliance("OAK")), "city.allianceHandler.join", R"({"allianceAcronym":"OAK"})"},
    {SEND(LeaveAlliance()), "city.allianceHandler.leave", "{}"},
    {SEND(RequestAllianceMembers(0, 0)), "city.cityHandler.getAllianceMembers", "{}"},
    {SEND(RequestAllianceMembers(7, 3)), "city.cityHandler.getAllianceMembers", R"({"allianceId":7,"eventId":3})"},
    {SEND(KickAllianceMember(9)), "city.allianceHandler.kick", R"({"memberId":9})"},
    {SEND(SetAllianceUserRank(9, 4)), "city.allianceHandler.setUserRank", R"({"memberId":9,"newRank":4})"},
    {SEND(SetAllianceStatus("open")), "city.allianceHandler.setStatus", R"({"status":"open"})"},
    {SEND(UpdateAllianceDescription("")), "city.allianceHandler.updateDescription", R"({"description":""})"},
    {SEND(SetCountryCode("NO", true)), "city.allianceHandler.setCountryCode", R"({"code":"NO"})"},
    {SEND(SetCountryCode("NO", false)), "city.cityHandler.setCountryCode", R"({"code":"NO"})"},
    {SEND(GetAllianceProfileDetails(7)), "city.allianceHandler.getAllianceDetails", R"({"id":7})"},
    {SEND(GetAllianceInvites()), "city.allianceHandler.invites", "{}"},
    {SEND(GetAllianceApplications()), "city.allianceHandler.applications", "{}"},
    {SEND(AlliancePlayerManagement("apply", 7)), "city.allianceHandler.playerManagement", R"({"action":"apply","allianceId":7})"},
    {SEND(AllianceMemberManagement("invite", 9)), "city.allianceHandler.allianceManagement", R"({"action":"invite","userId":9})"},
    {SEND(RequestHelp("upgrade")), "city.cityHandler.requestHelp", R"({"type":"upgrade"})"},
    {SEND(HelpUsers({})), "city.cityHandler.helpAll", R"({"helpRequests":[]})"},
    {SEND(HelpAll()), "city.cityHandler.helpAll", R"({"helpRequests":[{"userId":9,"type":"train"}]})"},
    {SEND(CollectAllianceGift(4'294'967'295)), "city.allianceHandler.collectGift", R"({"id":4294967295})"},
    {SEND(CollectAllAllianceGifts()), "city.allianceHandler.collectAllGifts", "{}"},
    {SEND(ClearAllianceGift(2)), "city.allianceHandler.clearGift", R"({"id":2})"},
    {SEND(ClearOpenAndExpiredGifts()), "city.allianceHandler.clearExpiredGifts", "{}"},
    {SEND(StartResearch(4, 2)), "city.allianceHandler.startResearch", R"({"type":"4","level":"2"})"},
    {SEND(AllianceResearchStartResearch(4, 2)), "city.allianceHandler.startResearch", R"({"type":"4","level":"2"})"},
    {SEND(DonateToAlliance(4, 2, false, false)), "city.allianceHandler.donateToResearch", R"({"type":"4","level":"2"})"},
    {SEND(DonateToAlliance(4, 2, true, true)), "city.allianceHandler.donateToResearch", R"({"type":"4","level":"2","spendGold":true,"allChancesAvailable":true})"},
    {SEND(DonateToExpertise(4, true, true)), "city.allianceHandler.donateToExpertise", R"({"type":"4","spendGold":true,"allChancesAvailable":true})"},
    {SEND(AllianceResearchDonate(4, 2, 50, true)), "city.allianceHandler.donateToResearch", R"({"type":"4","level":"2","spendGold":true})"},
    {SEND(AllianceResearchDonate(4, 2, 50, 7, 8)), "city.allianceHandler.donateToResearch", R"({"type":"4","level":"2","allianceResearchPoints":"50","goldCount":"8","resourceCount":"7"})"},
    {SEND(AllianceResearchDonate(4, 2, 50, 7, DonationType::Resources)), "city.allianceHandler.donateToResearch", R"({"type":4,"level":2,"resourceCount":7,"allianceResearchPoints":"50"})"},
    {SEND(AllianceResearchDonate(4, 2, 50, 7, DonationType::Currency)), "city.allianceHandler.donateToResearch", R"({"type":4,"level":2,"goldCount":7,"allianceResearchPoints":"50"})"},
    {SEND(AllianceResearchSetRecommended(AllianceResearchType::Research, true)), "city.allianceHandler.setAsRecommended", R"({"type":"4","isExpertise":true})"},
    {SEND(RecommendAllianceResearch(4, false)), "city.allianceHandler.setAsRecommended", R"({"type":"4"})"},
    {SEND(ActivateExpertise(4, 0)), "city.allianceHandler.activateExpertise", R"({"type":4})"},
    {SEND(ActivateExpertise(4, 2)), "city.allianceHandler.activateExpertise", R"({"type":4,"resourceId":2})"},
    {SEND(GetAllianceEventHistory()), "city.allianceHandler.getEventsHistory", "{}"},
    {SEND(GetAllianceEventMembers(3)), "city.allianceHandler.eventMembers", R"({"eventId":3})"},
    {SEND(GetAllianceSuperWonderEventMembers()), "city.allianceHandler.superWonderEventMembers", "{}"},
    {SEND(GetAllianceBuildings()), "city.allianceHandler.getAllianceBuildings", "{}"},
    {SEND(GetAllianceGatherings()), "city.allianceHandler.getAllianceGatherings", "{}"},
    {SEND(StartAllianceGatheringRecall()), "city.allianceHandler.stopAllianceGathering", "{}"},

    // The battlefield and the arena
    {SEND(RegisterAllianceToAvA({}, 2, 0)), "city.allianceHandler.registerAllianceToAvA", R"({"registeredPlayers":[],"slot":2})"},
    {SEND(RegisterAllianceToAvA({9, 4711}, 2, 7)), "city.allianceHandler.registerAllianceToAvA", R"({"registeredPlayers":[9,4711],"slot":2,"allianceId":7})"},
    {SEND(UnRegisterAllianceFromAvA(7)), "city.allianceHandler.unregisterAllianceFromAvA", R"({"allianceId":7})"},
    {SEND(SetAvATimeSlot(2)), "city.avaRegistrationHandler.chooseAvATimeSlot", R"({"slot":2})"},
    {SEND(SetUserAvailableSlot(2, false)), "city.avaRegistrationHandler.makeMeAvailable", R"({"slot":2})"},
    {SEND(SetUserAvailableSlot(2, true)), "city.avaRegistrationHandler.makeMeAvailable", R"({"slot":2,"toDelete":true})"},
    {SEND(EnterBattlefield()), "city.battlefieldHandler.enterBattlefield", "{}"},
    {SEND(LeaveBattlefield()), "city.battlefieldHandler.leaveBattlefield", "{}"},
    {SEND(StartAvAHeal({}, false)), "city.battlefieldHandler.startHeal", R"({"troops":"{}","instant":false})"},
    {SEND(GetMinimapBuildings(600)), "city.battlefieldHandler.getMiniMap", R"({"kingdomId":600})"},
    {SEND(UnlockArenaPreset(2)), "city.arenaHandler.unlockPreset", R"({"slot":"2"})"},
    {SEND(CancelJoinArena()), "city.eventHandler.leaveQueue", "{}"},
    {SEND(ExitArena()), "city.eventHandler.leaveArena", "{}"},

    // Mail and chat
    {SEND(MailGetThreads("Favorites")), "city.messagesHandler.getThreads", R"({"type":"FAVORITES"})"},
    {SEND(MailGetThreads("Alliance", "", {})), "city.messagesHandler.getThreads", R"({"type":"ALLIANCE","lastUpdatedAt":"","lastIds":[]})"},
    {SEND(MailGetThreads("Reports", "3/5/2024", {4, 5})), "city.messagesHandler.getThreads", R"({"type":"REPORTS","lastUpdatedAt":"3/5/2024","lastIds":[4,5]})"},
    {SEND(StartConversation(9, "Hi", "\"there\"")), "city.messagesHandler.startConversation", R"({"recipientId":9,"subject":"Hi","body":"\"there\""})"},
    {SEND(ReplyToConversation(3, "yes")), "city.messagesHandler.replyToConversation", R"({"conversation_id":3,"body":"yes"})"},
    {SEND(LeaveConversation(3)), "city.messagesHandler.leaveConversation", R"({"conversationId":3})"},
    {SEND(ConversationThreadGetMessageHistory(3, 44)), "city.messagesHandler.getMessages", R"({"conversationId":3,"fromId":44})"},
    {SEND(ThreadGroupGetMoreReports(11, 5)), "city.messagesHandler.getReports", R"({"threadId":11,"fromId":5})"},
    {SEND(MarkMailThreadsAsRead({11})), "city.messagesHandler.readThreads", R"({"ids":[11]})"},
    {SEND(AddThreadToFavorites(11)), "city.messagesHandler.addThreadToFavorites", R"({"threadId":11})"},
    {SEND(DeleteMailThreads({11, 12})), "city.messagesHandler.deleteThreads", R"({"ids":[11,12]})"},
    {SEND(ReadSystemMessage(6, false)), "city.messagesHandler.readSystemMessage", R"({"messageId":6})"},
    {SEND(ReadSystemMessage(6, true)), "city.messagesHandler.readSystemMessage", R"({"messageId":6,"type":"welcomeBackLetter"})"},
    {SEND(ClaimItemsFromSystemMessage(6)), "city.messagesHandler.claimItemsFromSystemMessage", R"({"messageId":6})"},
    {SEND(DismissWelcomeBackMessage(6)), "city.messagesHandler.dismissWelcomeBackLetter", R"({"messageId":6})"},
    {SEND(BlockUser(9)), "city.messagesHandler.blockUser", R"({"userId":"9"})"},
    {SEND(UnblockUser(9)), "city.messagesHandler.unblockUser", R"({"userId":"9"})"},
    {SEND(ChatJoinChannel("c")), "chat.chatHandler.joinChannel", R"({"channelId":"c"})"},
    {SEND(ChatLeaveChannel("c")), "chat.chatHandler.leaveChannel", R"({"channelId":"c"})"},
    {SEND(ChatSendMessage("c", "hi")), "chat.chatHandler.sendMessage", R"({"channelId":"c","body":"hi"})"},
    {SEND(ChatTranslateMessage(5, "c", "de")), "chat.chatHandler.translateMessage", R"({"messageId":5,"languageCode":"de","channelId":"c"})"},

    // Commanders and wonders
    {SEND(AddSkillPoints({{2, 1}, {17, 3}})), "city.cityHandler.useHeroSkillPoints", R"({"skills":{"2":1,"17":3}})"},
    {SEND(AddCommanderSkillPoints({{2, 1}}, 4)), "city.commanderHandler.useHeroSkillPoints", R"({"skills":{"2":"1"},"commanderId":4})"},
    {SEND(RecruitCommander(6, 1)), "city.commanderHandler.create", R"({"commanderId":6,"talent":1})"},
    {SEND(UpgradeCommanderTalent(6, 2)), "city.commanderHandler.upgradeTalent", R"({"commanderId":6,"talent":2})"},
    {SEND(SetCommanderRole(1, 4)), "city.commanderHandler.setRole", R"({"role":1,"commanderId":4})"},
    {SEND(EquipEquipment(8, 1, 4)), "city.heroHandler.equip", R"({"equipmentId":8,"slot":1,"commanderId":4})"},
    {SEND(UnequipEquipment(8, 1, 4)), "city.heroHandler.unequip", R"({"equipmentId":8,"slot":1,"commanderId":4})"},
    {SEND(ClearAllEquipment(4)), "city.heroHandler.unequipAll", R"({"commanderId":4})"},
    {SEND(AutoEquipEquipment({{8, 1}}, 4, false, "attack")), "city.heroHandler.autoEquip", R"({"equipment":{"8":"1"},"commanderId":4,"fromOthers":false,"preset":"attack"})"},
    {SEND(UpgradeEquipment(8, 2, 3)), "city.heroHandler.upgradeEquipment", R"({"equipmentId":"8","level":3,"currentLevel":2})"},
    {SEND(InstantUpgradeEquipment(8, 2, 3, 70)), "city.heroHandler.instantUpgradeEquipment", R"({"equipmentId":8,"currentLevel":2,"level":3,"upgradeCost":70})"},
    {SEND(EquipSupplyIEnum(1, 2, 3, 4)), "city.heroHandler.equipSupply", R"({"id":1,"level":2,"slot":3,"commanderId":4})"},
    {SEND(UnequipSupplyIEnum(3, 4)), "city.heroHandler.unequipSupply", R"({"slot":3,"commanderId":4})"},
    {SEND(UpgradeSupply(1, 2)), "city.heroHandler.upgradeSupply", R"({"id":1,"level":2})"},
    {SEND(UpgradeSupply(1, 2, 300, {})), "city.heroHandler.upgradeSupply", R"({"id":1,"level":2,"cost":300,"consumed":{}})"},
    {SEND(UpgradeSupply(1, 2, 300, {{1, 3}})), "city.heroHandler.upgradeSupply", R"({"id":1,"level":2,"cost":300,"consumed":{"1":3}})"},
    {SEND(SaveCommanderPreset({2, "Siege", {{8, 1}}, {{2, 5}}}, 4)), "city.presetsHandler.save", R"({"type":"commander","name":"Siege","slot":2,"commanderId":4,"preset":{"equipment":{"8":"1"},"skills":{"2":"5"}}})"},
    {SEND(SaveHeroPreset("hero", "Siege", 2, Json(R"({"2":5})"), Json(R"({"8":1})"), 4)), "city.presetsHandler.save", R"({"type":"hero","name":"Siege","slot":2,"commanderId":4,"preset":{"equipment":{"8":1},"skills":{"2":5}}})"},
    {SEND(SaveMarchPreset("march", "Raid", 2, Json(R"({"1":{"2":30}})"), 4)), "city.presetsHandler.save", R"({"type":"march","name":"Raid","slot":"2","preset":{"troops":{"1":{"2":30}},"commanderId":"4"}})"},
    {SEND(GetMinimapWonders(12)), "city.wonderHandler.getWonders", R"({"kingdomId":12})"},
    {SEND(RequestGetWonderTitles("12")), "city.wonderHandler.getTitles", R"({"kingdomId":"12"})"},
    {SEND(RequestGetAssignableWonderTitles(12)), "city.wonderHandler.getAssignableTitles", R"({"kingdomId":12})"},
    {SEND(AssignWonderTitle(12, 9, 1)), "city.wonderHandler.assignTitle", R"({"kingdomId":12,"userId":9,"titleId":1})"},

    // Events and rankings
    {SEND(BuyEventSeasonPass(42)), "city.eventHandler.buyEventPass", R"({"eventId":"42"})"},
    {SEND(ClaimEventReward(PrizeId(5), 42, "")), "city.eventHandler.claimEventPrize", R"({"prizeId":5,"eventId":"42"})"},
    {SEND(ClaimEventReward(PrizeId(5), 42, "kingdom")), "city.eventHandler.claimEventPrize", R"({"prizeId":5,"eventId":"42","kvkScope":"kingdom"})"},
    {SEND(ClaimEventLeaderboardReward(42, {})), "city.eventHandler.claimLeaderboardPrize", R"({"eventId":"42"})"},
    {SEND(ClaimEventLeaderboard(42, "user")), "city.eventHandler.claimLeaderboardPrize", R"({"eventId":42,"kvkScope":"user"})"},
    {SEND(ClaimTasksEventTaskReward(42, 5)), "city.eventHandler.claimEventTaskRewards", R"({"eventId":42,"taskId":5})"},
    {SEND(StartExternalQuestEvent(42, 5)), "city.eventHandler.startQuest", R"({"eventId":42,"taskId":5})"},
    {SEND(ClaimExternalQuestRewards(42, 5)), "city.eventHandler.claimQuest", R"({"eventId":42,"taskId":5})"},
    {SEND(ShopEventTrade(42, 5, 3)), "city.eventHandler.collectShopItems", R"({"id":5,"eventId":42,"amount":3})"},
    {SEND(IRefreshWheel(42)), "city.eventHandler.refreshWheel", R"({"eventId":42})"},
    {SEND(ISpinWheel(42, SpinType::Free)), "city.eventHandler.spinWheelOfFortune", R"({"eventId":42,"free":true})"},
    {SEND(ISpinWheel(42, SpinType::FiveSpin)), "city.eventHandler.spinWheelOfFortune", R"({"eventId":42,"fiveSpin":true})"},
    {SEND(RequestImmigrateEventInfo(13)), "city.eventHandler.immigrateToKingdomInfo", R"({"kingdomId":13})"},
    {SEND(ImmigrateToKingdom(13, 900)), "city.eventHandler.immigrateToKingdom", R"({"kingdomId":13,"expectedCost":900})"},
    {SEND(GetEventCalendarEvents()), "city.eventHandler.getCalendar", "{}"},
    {SEND(SendVideoAdWatchedSuccessfulEvent(42)), "city.eventHandler.videoAdsReward", R"({"eventId":"42"})"},
    {SEND(ChainPromoVideoAdReward()), "city.eventHandler.chainPromoVideoAdReward", "{}"},
    {SEND(GetUserEventHistory()), "city.cityHandler.getEventsHistory", "{}"},
    {SEND(GetKvKEventHistory()), "city.cityHandler.getKingdomEventsHistory", "{}"},
    {SEND(GetBattleRoyaleEventHistory()), "city.cityHandler.getRoyaleEventHistory", "{}"},
    {SEND(GetSuperWonderEventHistory()), "city.cityHandler.getSuperWonderEventHistory", "{}"},
    {SEND(RequestLeaderboardsLeaders()), "city.leaderboardHandler.getLeaderboards", "{}"},
    {SEND(RequestLeaderboard("power")), "city.leaderboardHandler.getLeaderboard", R"({"type":"power"})"},
    {SEND(RequestPlayersByPower()), "city.leaderboardHandler.getPlayersByPower", "{}"},
    {SEND(RequestAlliancesByPower()), "city.leaderboardHandler.getAlliancesByPower", "{}"},
    {SEND(RequestPlayersByResourcesGathered()), "city.leaderboardHandler.getPlayersByResourcesGathered", "{}"},
    {SEND(RequestAlliancesByResourcesGathered()), "city.leaderboardHandler.getAlliancesByResourcesGathered", "{}"},
    {SEND(RequestPlayersByTroopsKilled()), "city.leaderboardHandler.getPlayersByTroopsKilled", "{}"},
    {SEND(RequestAlliancesByTroopsKilled()), "city.leaderboardHandler.getAlliancesByTroopsKilled", "{}"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::None, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42","type":"user"})"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::UserEvent, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42","type":"user"})"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::AllianceEvent, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42","type":"alliance"})"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::KVKEvent, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42","type":"kvk"})"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::BattleRoyaleEvent, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42"})"},
    {SEND(GetUserEventRankings(GameEvent::EventScope::SuperWonder, 42)), "city.leaderboardHandler.getUserEventRankings", R"({"eventId":"42","type":"superwonder"})"},
    {SEND(GetUserSuperWonderEventRankings()), "city.leaderboardHandler.getUserEventRankings", R"({"type":"superwonder"})"},

    // Purchases
    {SEND(AddPaymentIntent("12")), "city.paymentsHandler.addIntent", R"({"packId":"12"})"},
    {SEND(CancelPaymentIntent("12")), "city.paymentsHandler.cancelIntent", R"({"packId":"12"})"},
    {SEND(ValidateAndroidTransaction("data", "sig", "4.99", "EUR", "pack.12")), "city.paymentsHandler.validateTransaction", R"({"purchaseData":"data","signature":"sig","price":"4.99","currencyCode":"EUR","productId":"pack.12"})"},
    {SEND(ValidateIOSTransaction("receipt", "4.99", {}, "pack.12")), "city.paymentsHandler.validateTransaction", R"({"receipt":"receipt","price":"4.99","currencyCode":null,"productId":"pack.12"})"},
    {SEND(ValidateUDPTransaction("pack.12", "token", "order", "udp")), "city.paymentsHandler.validateTransaction", R"({"orderQueryToken":"token","orderId":"order","specialStore":"udp","productId":"pack.12"})"},
    {SEND(ValidateFacebookTransaction("77", "")), "city.paymentsHandler.validateTransaction", R"({"paymentId":"77","price":"","currencyCode":""})"},
    {SEND(ValidateFacebookTransaction("77", "4.99 EUR")), "city.paymentsHandler.validateTransaction", R"({"paymentId":"77","price":"4.99","currencyCode":"EUR"})"},
    {SEND(ValidateTransaction(12)), "city.paymentsHandler.validateTransaction", R"({"productId":12,"specialStore":"packGameToken"})"},
    {SEND(CollectGrowthFundPrize(5)), "city.paymentsHandler.collectGrowthFund", R"({"level":5})"},
    {SEND(ICollectGrowthFundPrize(5)), "city.paymentsHandler.collectGrowthFund", R"({"level":5})"},
    {SEND(CollectMonsterGrowthFundPrize(3)), "city.paymentsHandler.collectMonsterGrowthFund", R"({"level":3})"},
    {SEND(ICollectMonsterGrowthFundPrize(3)), "city.paymentsHandler.collectMonsterGrowthFund", R"({"level":3})"},
    {SEND(ICollectConversionPathRewards()), "city.paymentsHandler.collectConversionPathRewards", "{}"},
    {SEND(CollectDailySubscription(12)), "city.cityHandler.collectDailySubscription", R"({"packId":12})"},
    {SEND(CollectDailySubscription("12")), "city.cityHandler.collectDailySubscription", R"({"packId":"12"})"},
    {SEND(BuyForAFriendPack(8, "accept")), "city.cityHandler.manageBuyForAFriendPack", R"({"threadId":8,"action":"accept"})"},
    {SEND(PurchaseItem("101", 5)), "city.storeItemsHandler.purchaseItem", R"({"id":"101","amount":5})"},
    {SEND(PurchaseAllianceStoreItem("101", 5)), "city.storeItemsHandler.purchaseItem", R"({"id":"101","amount":"5","store":"alliance"})"},
    {SEND(PurchaseArenaTicket("287")), "city.storeItemsHandler.purchaseItem", R"({"id":"287"})"},
    {SEND(RequestNewBlackMarketItem()), "city.blackMarketHandler.init", "{}"},
    {SEND(PurchaseBlackMarketItem(101, 50, "firstItem", 6)), "city.blackMarketHandler.purchaseItem", R"({"itemId":101,"price":50,"position":"firstItem","currency":6})"},
    {SEND(RefreshBlackMarketItem(2)), "city.blackMarketHandler.refresh", R"({"count":2})"},
    {SEND(PurchaseVipShopItem(1, 103, 0, "default")), "city.vipShopHandler.buy", R"({"position":1,"itemId":103})"},
    {SEND(PurchaseVipShopItem(1, 103, 2, "easter")), "city.vipShopHandler.buy", R"({"position":1,"itemId":103,"amount":2,"list":"easter"})"},
    {SEND(PurchaseVipShopItem(1, 103, 2, {})), "city.vipShopHandler.buy", R"({"position":1,"itemId":103,"amount":2,"list":null})"},
    {SEND(CollectVipPoints(50, 5)), "city.cityHandler.collectVipPoints", R"({"todaysPoints":50,"daysInARow":5})"},
    {SEND(CollectVipChest()), "city.cityHandler.collectVipChest", "{}"},
    {SEND(CollectSecretGift()), "city.cityHandler.collectSecretGift", "{}"},
    {SEND(ConsumeCoupon("OAK")), "city.couponsHandler.validate", R"({"code":"OAK"})"},
    {SEND(ValidateCoupon("OAK")), "city.couponsHandler.validate", R"({"code":"OAK"})"},
    {SEND(MarkPromoPackAsSeen(12)), "city.storeHandler.markAsSeen", R"({"packId":12})"},
    {SEND(GetWebShopToken()), "city.qornTokenHandler.refresh", "{}"},

    // Accounts
    {SEND(CreateNewAccount("a@example.com", "pass word")), "auth.authHandler.register", R"({"email":"a@example.com","password":"pass word"})"},
    {SEND(LogOutAccount()), "auth.authHandler.logOut", "{}"},
    {SEND(DeleteAccount()), "auth.authHandler.deleteAccount", "{}"},
    {SEND(ForgotAccountPassword("a@example.com")), "connector.accountHandler.resetPassword", R"({"email":"a@example.com"})"},
    {SEND(LinkFacebookAccount("5", "t", false)), "city.facebookHandler.connect", R"({"facebookUserId":"5","facebookAccessToken":"t"})"},
    {SEND(LinkFacebookAccount("5", "t", true)), "city.facebookHandler.connect", R"({"facebookUserId":"5","facebookAuthToken":"t"})"},
    {SEND(DisconnectFacebookAccount()), "city.facebookHandler.disconnect", "{}"},
    {SEND(ChooseFacebookLinkAccount("4711")), "city.facebookHandler.selectAccount", R"({"account":"4711"})"},
    {SEND(SetReferrer("OAK12")), "city.facebookHandler.setReferrer", R"({"referralCode":"OAK12"})"},
    {SEND(GetReferrals()), "city.facebookHandler.getReferrals", "{}"},
    {SEND(SetFBReferrer(Json(R"({"to":["5"],"at":1})"))), "city.facebookHandler.logInviteRequest", R"({"to":["5"],"at":1})"},
    {SEND(RequestGoldSent()), "city.facebookHandler.getGoldSent", "{}"},
    {SEND(SendGold({}, "Ann")), "city.facebookHandler.sendGold", R"({"fbUsers":[],"fbName":"Ann"})"},
    {SEND(SendGold({"5", "6"}, "Ann")), "city.facebookHandler.sendGold", R"({"fbUsers":["5","6"],"fbName":"Ann"})"},
    {SEND(CollectGoldReceived()), "city.facebookHandler.collectGoldReceived", "{}"},
    {SEND(LinkGooglePlayAccount("5", "t")), "city.googlePlayHandler.connect", R"({"googlePlayUserId":"5","googlePlayAccessToken":"t"})"},
    {SEND(DisconnectGooglePlayAccount()), "city.googlePlayHandler.disconnect", "{}"},
    {SEND(ChooseGooglePlayLinkAccount("4711")), "city.googlePlayHandler.selectAccount", R"({"account":"4711"})"},
    {SEND(SwitchGooglePlayAccount()), "city.googlePlayHandler.switchAccount", "{}"},
    {SEND(LinkAppleID("5", "t")), "city.appleSignInHandler.connect", R"({"appleSignInUserId":"5","appleSignInAccessToken":"t"})"},
    {SEND(StartGoogleQuest("q", "e", springDay, springDay + std::chrono::hours(9), 3)), "city.googleQuestsHandler.start", R"({"startAt":"2024-03-05T14:07:09.250Z","finishAt":"2024-03-05T23:07:09.250Z","milestone":"3","questId":"q","eventId":"e"})"},
    {SEND(ClaimGoogleQuestReward("q")), "city.googleQuestsHandler.collect", R"({"questId":"q"})"},
    {SEND(GetCompletedQuests()), "city.googleQuestsHandler.getCompletedQuests", "{}"},

    // Profiles and the tutorial
    {SEND(GetPublicProfile(9)), "city.profileHandler.getPublicProfile", R"({"userId":9})"},
    {SEND(GetPlayerRankings(9)), "city.profileHandler.getPlayerRankings", R"({"userId":9})"},
    {SEND(GetCommanderLineUp(9)), "city.profileHandler.getFavoritesCommanders", R"({"userId":9})"},
    {SEND(ChangePublicProfileDescription("Oak")), "city.profileHandler.changeDescription", R"({"description":"Oak"})"},
    {SEND(ChangeCommanderLineUp({})), "city.profileHandler.changeFavoritesCommanders", R"({"commanders":{}})"},
    {SEND(ChangeCommanderLineUp({{1, 40}, {2, 7}})), "city.profileHandler.changeFavoritesCommanders", R"({"commanders":{"1":40,"2":7}})"},
    {SEND(LogOnboardingStep(3, TutorialABTest::Intro, true, "start", false)), "city.trackingHandler.onboarding", R"({"onboardingType":5,"onboardingStep":3,"skip":"True"})"},
    {SEND(LogOnboardingStep(3, TutorialABTest::Intro, false, "start", true)), "city.trackingHandler.onboarding", R"({"onboardingType":5,"onboardingStep":3,"state":"start","spawnMonster":true})"},
    {SEND(LogOnboardingStepNewTutorial(3, TutorialABTest::NewTutorial, "stop", false)), "city.trackingHandler.onboarding", R"({"onboardingType":6,"onboardingStep":3,"state":"stop"})"},
    {SEND(LogOnboardingBlocker(9, 3, TutorialABTest::NewTutorial)), "city.trackingHandler.onboarding", R"({"onboardingType":6,"onboardingStep":3,"userId":9,"blocker":"blocker"})"},
    {SEND(ClaimSocialLinkReward("discord")), "city.trackingHandler.socialLink", R"({"linkId":"discord"})"},
    {SEND(SendGooglePlayerStats(Json(R"({"daysSinceLastPlayed":2})"))), "city.trackingHandler.logGooglePlayServices", R"({"daysSinceLastPlayed":2})"},

    // The map
    {SEND(SubscribeOnMapZone({8}, false)), "map.mapHandler.subscribe", R"({"zones":[8]})"},
    {SEND(UnsubscribeOnMapZone({8, 9}, false)), "map.mapHandler.unSubscribe", R"({"zones":[8,9]})"},
    {SEND(UnsubscribeOnMapZone({8}, true)), "map.mapHandler.unSubscribe", R"({"zones":[8],"lastUnsubscribe":true})"},
    {SEND(GetMonster(12)), "map.mapHandler.getMonster", R"({"level":"12"})"},
    {SEND(RequestMonumentStatus(5)), "map.mapHandler.isMonumentGathered", R"({"monumentId":5})"},
};
// clang-format on

struct OperationsTest : GameScene {
    std::vector<Response> responses;

    // These would require talent parts, equipment and supplies.
    OperationsTest() {
        for (const char *route :
             {"commanderHandler.create", "commanderHandler.upgradeTalent", "heroHandler.equipSupply",
              "heroHandler.upgradeEquipment", "heroHandler.instantUpgradeEquipment", "heroHandler.upgradeSupply"})
            server.AnswerAlways(std::string("city.") + route, R"({"code":200})");
    }
    Routine<> Await(Routine<Response> request) { responses.push_back(co_await request); }
    std::vector<std::string> Bodies(std::string_view route) {
        std::vector<std::string> bodies;
        for (const JsonPtr &body : server.Received(route)) bodies.push_back(ToText(*body));
        return bodies;
    }
};

TEST_F(OperationsTest, EveryOperationSendsWhatTheServersExpect) {
    EnterGame();
    // These would require an army, a friend's gift or an offer.
    for (const char *route :
         {"cityHandler.startMarch", "cityHandler.startRally", "cityHandler.cancelRally",
          "cityHandler.releaseRallyMember", "cityHandler.releaseReinforcingMember", "cityHandler.recallReinforcements",
          "battlefieldHandler.startHeal", "cityHandler.manageBuyForAFriendPack", "paymentsHandler.validateTransaction",
          "vipShopHandler.buy"})
        server.AnswerAlways(std::string("city.") + route, R"({"code":200})");
    // The practice world lacks these IDs, so it may refuse the requests.
    const QRegularExpression refusable(
        "(alliance|battlefield|chapters|coupons|event|facebook|googlePlay|leaderboard|messages|payments|profile"
        "|account|chat)Handler|cityHandler.(collect|skipQuest|start[A-Za-z]+Quest|setSide|useVanity"
        "|useItem.\"id\":\"15[13]\")"); // items for marches
    for (const Case &operation : cases) {
        Game::AllianceHelpRequests = {HelpRequest(json::object{{"userId", 9}, {"type", "train"}})};
        server.jobs.clear(); // or builders and barracks would be busy
        server.world.player.erase("upgradeTimer");
        server.world.player["gold"] = {{"amount", 10000}};
        server.world.player["blackMarket"] = {{"firstItem", {{"itemId", "101"}, {"currency", 6}, {"price", 50}}}};
        for (const char *item : {"287", "288"}) server.world.player["items"].as_object()[item] = 1;
        server.world.player["items"].as_object()["307"] = 100; // frees prisoners
        server.world.player["lootCrates"] = *ParseJson(R"([{"type":"Mystery","dailyCount":1}])");
        server.world.events["onRefreshTroopsInjured"] = {{"troopsInjured", Json(troops)}};
        server.world.events["onRefreshTroopsImprisoned"] = {{"troops", Json(troops)}};
        responses.clear();
        StartRoutine(Await(operation.send()));
        time.Advance(0);
        const auto &bodies = server.Received(operation.route);
        ASSERT_FALSE(bodies.empty()) << operation.route << operation.body;
        EXPECT_EQ(ToText(*bodies.back()), operation.body) << operation.route;
        ASSERT_EQ(responses.size(), 1) << operation.route;
        const std::string message = responses[0].Message() ? ToText(*responses[0].Message()) : "";
        EXPECT_EQ(message.find(operation.route), message.npos) << message; // unknown route, or its handler failed
        if (!refusable.match(QString::fromStdString(operation.route + operation.body)).hasMatch())
            EXPECT_EQ(responses[0].Code(), 200) << operation.route << operation.body;
    }
}

TEST_F(OperationsTest, MapZonesAreAskedForInParallelUpToALimit) {
    EnterGame();
    RemoteConfigManager::ParallelMapSubscribeRequests = 10;
    server.AnswerAlways("map.mapHandler.subscribe", "");
    const auto asked = [this] { return server.Received("map.mapHandler.subscribe").size(); };
    std::vector<int> zones(25);
    std::iota(zones.begin(), zones.end(), 100);

    StartRoutine(SubscribeOnMapZones(zones, true));
    time.Advance(0);
    EXPECT_EQ(asked(), 10);
    EXPECT_EQ(Bodies("map.mapHandler.subscribe")[0], R"({"zones":[100],"firstSubscribe":true})");
    EXPECT_EQ(Bodies("map.mapHandler.subscribe")[1], R"({"zones":[101]})");
    StartRoutine(SubscribeOnMapZones(zones, false));
    time.Advance(0);
    EXPECT_EQ(asked(), 10) << "however many ask";
    EXPECT_EQ(GameManager::BottomLoaders, 2);

    server.AnswerAlways("map.mapHandler.subscribe", R"({"code":200})");
    time.Advance(7); // lost replies hold up neither the others nor the player
    EXPECT_EQ(asked(), 50);
    EXPECT_EQ(GameManager::BottomLoaders, 0);

    server.Drop();
    time.Advance(0);
    StartRoutine(SubscribeOnMapZones(zones, false));
    time.Advance(0);
    EXPECT_EQ(GameManager::BottomLoaders, 0);
    StartRoutine(Await(UnsubscribeOnMapZone({1}, true)));
    StartRoutine(Await(SetPlayerSide(PlayerSide::North)));
    time.Advance(0);
    ASSERT_EQ(responses.size(), 2);
    EXPECT_EQ(responses[0].Code(), 0);
}

TEST_F(OperationsTest, ThePracticeCityWorks) {
    EnterGame();
    const auto codeOf = [this](Routine<Response> request) {
        responses.clear();
        StartRoutine(Await(std::move(request)));
        time.Advance(0);
        return responses.empty() ? 0 : responses[0].Code();
    };
    const auto troopsInCity = [this] {
        return ConvertJson::ToInt32(Node(server.world.events["onRefreshTroops"])["troops"]["1"]["1"]);
    };
    const auto level = [](int tile) { return Game::City.m_Buildings[static_cast<std::size_t>(tile)]->Level; };

    EXPECT_EQ(codeOf(CreateBuilding(3, BuildingsTypes::STOREHOUSE, 1)), 500) << "the builder is busy";
    EXPECT_EQ(level(15), 3);
    EXPECT_EQ(codeOf(UseItem(Owned(101), 1, Game::City.m_buildingTimers[1].get())), 200);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(101), 39);
    EXPECT_NEAR(Game::City.m_buildingTimers[1]->TimeLeft(), 240, 5);
    time.Advance(241);
    EXPECT_EQ(level(15), 4);

    EXPECT_EQ(troopsInCity(), 2400);
    EXPECT_EQ(codeOf(Train(1, 1, 5)), 200);
    ASSERT_TRUE(Game::Jobs.m_TrainTimer);
    EXPECT_EQ(codeOf(Train(1, 1, 5)), 500);
    time.Advance(Game::Jobs.m_TrainTimer->TimeLeft() + 1);
    EXPECT_EQ(troopsInCity(), 2405);
    EXPECT_EQ(codeOf(Train(1, 1, 5, 250)), 500) << "it costs less";
    EXPECT_EQ(codeOf(Train(1, 1, 5, 1)), 200);
    EXPECT_EQ(troopsInCity(), 2410);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, 4249);
}

TEST_F(OperationsTest, EventsWithoutARankingAreRefused) {
    EnterGame();
    EXPECT_THROW((void)GetUserEventRankings(GameEvent::EventScope::AvA, 42), std::out_of_range);
    EXPECT_TRUE(server.Received("city.leaderboardHandler.getUserEventRankings").empty());
}

} // namespace
