#include "messaging/mail/MailThread.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "messaging/MessagingRequests.h"

namespace {

DateTime ReadDate(Node json) {
    return Utils::GetDateValue(json).value_or(Utils::FromUnixTime(ConvertJson::ToInt64(json)));
}

// The servers write a name of the list, or its place in it.
template<class Enum> Enum ReadName(Node json, std::initializer_list<const char *> names) {
    const std::string text = ConvertJson::ToUtf8(json);
    for (std::size_t value = 0; value < names.size(); ++value)
        if (text == names.begin()[value] || text == std::to_string(value)) return static_cast<Enum>(value);
    return Enum();
}

using ReportType = MailThreadReport::ReportType;

constexpr std::pair<const char *, ReportType> reportTypes[] = {
    {"dailyAllianceResearch", ReportType::DailyAllianceResearch},
    {"weeklyAllianceResearch", ReportType::WeeklyAllianceResearch},
    {"allianceGiftLevel", ReportType::AllianceGiftLevel},
    {"rally", ReportType::RallyPlayer},
    {"attack", ReportType::Attack},
    {"scout", ReportType::Scout},
    {"monsterAttack", ReportType::MonsterAttack},
    {"acceptedInvite", ReportType::AcceptedInvite},
    {"kingTax", ReportType::KingTax},
    {"kingdomPassExpired", ReportType::KingdomPassExpired},
    {"shieldDeactivated", ReportType::ShieldDeactivated},
    {"shopEventExchange", ReportType::ShopEventExchange},
    {"shopEventRewards", ReportType::ShopEventReward},
    {"staminaRefund", ReportType::StaminaRefund},
    {"purchase", ReportType::PurchasePack},
    {"supplyExpired", ReportType::SupplyExpired},
    {"trade", ReportType::Trade},
    {"unlockedAllianceResearch", ReportType::UnlockAllianceResearch},
    {"avaEvent", ReportType::AvAMatchmaking},
    {"activatedAllianceExpertise", ReportType::ActivatedAllianceExpertise},
    {"pendingBuyForAFriend", ReportType::PendingBuyForAFriend},
    {"buyForAFriendResult", ReportType::BuyForAFriendResult},
    {"buyerBuyForAFriend", ReportType::BuyForAFriendResult},
};

ReportType ReadReportType(Node json) {
    const std::string text = ConvertJson::ToUtf8(json["type"]);
    if (text == "rally" && ReadName<int>(json["details"]["targetType"], {"Gathering", "Wonder", "Player", "Fort"}) == 3)
        return ReportType::RallyFort;
    const auto known = std::find_if(std::begin(reportTypes), std::end(reportTypes),
                                    [&text](const auto &row) { return text == row.first; });
    return known == std::end(reportTypes) ? ReportType::None : known->second;
}

} // namespace

MailThread::MailThread(Node entry) {
    Fields{entry}("threadId", ThreadId);
    Id = ConvertJson::ToUInt32(entry["id"] ? entry["id"] : entry["itemId"]);
    ThreadCategory = Game::ReadMailCategory(entry["threadType"]); // the names cross
    ThreadType = ReadName<ThreadTypeDefinition>(entry["itemType"], {"", "Conversation", "Report", "Group"});
    UpdatedAt = ReadDate(entry["updatedAt"]);
    ReadAt = ReadDate(entry["readAt"]);
    IsRead = ConvertJson::ToUtf8(entry["status"]) == "read";
}

QString MailThread::UpdatedAtString() const { return Utils::FormatTimeToLocal(UpdatedAt); }

void MailConversationMessageSender::Read(Node json) {
    Fields{json}("id", Id)("name", Name)("avatarId", AvatarId)("allianceId", AllianceId)(
        "allianceAcronym", AllianceAcronym)("allianceName", AllianceName)("side", PlayerSide);
}

void MailConversationMessage::Read(Node json) {
    Fields{json}("id", Id)("threadId",
                           ConversationThreadId)("read", IsRead)("isNew", IsNewThread)("body", Body)("sender", Sender);
    Fields{json["conversation"]}("id", ConversationId);
    if (json["threadType"]) ThreadCategory = Game::ReadMailCategory(json["threadType"]);
    Timestamp = ReadDate(json["timestamp"]);
}

void MailConversationDetails::Read(Node json) {
    Fields{json}("allianceId", AllianceId)("allianceName", AllianceName)("allianceAcronym", AllianceAcronym);
    Type = ReadName<ConversationTypes>(json["type"], {"default", "invite", "accept", "reject", "welcome"});
}

MailThreadConversation::MailThreadConversation(Node entry) : MailThread(entry) {
    Fields{entry}("subject", Subject)("allianceId", AllianceId)("count", MessagesCount)("details", ConversationDetails)(
        "messages", Messages)("members", Members);
    std::ranges::stable_sort(Messages, {}, &MailConversationMessage::Timestamp);
}

void MailThreadConversation::UpdateConversation(const MailConversationMessage &message) {
    if (std::ranges::find(Messages, message.Id, &MailConversationMessage::Id) != Messages.end()) return;
    Messages.push_back(message);
    std::ranges::stable_sort(Messages, {}, &MailConversationMessage::Timestamp);
    IsRead = std::ranges::all_of(Messages, &MailConversationMessage::IsRead);
    UpdatedAt = Messages.back().Timestamp;
    if (Members.empty()) Members.push_back(Messages.back().Sender);
    if (ThreadId == 0) ThreadId = message.ConversationThreadId;
}

MailThreadReport::MailThreadReport(Node entry)
    : MailThread(entry)
    , ServerType(ConvertJson::ToString(entry["type"]))
    , ClientType(ReadReportType(entry)) {}

MailThreadGroup::MailThreadGroup(Node entry) : MailThread(entry) {
    GroupType = ReadName<GroupTypeDefinition>(entry["itemId"], {"", "Gather", "Trade"});
    SetGroupReportsList(entry["details"]);
}

void MailThreadGroup::SetGroupReportsList(Node reports) {
    if (GroupType == GroupTypeDefinition::None) return;
    for (const json::value &element : reports.Elements()) {
        const Node json(element);
        const DateTime written = ReadDate(json["timestamp"]);
        Reports.push_back({ConvertJson::ToUInt32(json["id"]), written, ReadAt >= written, Copy(json["details"])});
    }
    if (Reports.empty()) return;
    std::ranges::stable_sort(Reports, std::greater(), &ReportGroup::Timestamp);
    IsRead = Reports.front().IsRead;
    UpdatedAt = Reports.front().Timestamp;
}

namespace Game {

void AddNewMailThread(std::shared_ptr<MailThread> thread) {
    const std::uint32_t id = thread->ThreadId;
    if (!Game::Mail.MailThreads.Contains(id)) Game::Mail.MailThreads.Add(id, std::move(thread));
}

static std::map<ReportType, ReadReport> &Payloads() {
    static std::map<ReportType, ReadReport> payloads;
    return payloads;
}

void AddReportPayload(ReportType type, ReadReport read) { Payloads()[type] = read; }

void CreateNewMailThread(Node entry) {
    using Type = MailThread::ThreadTypeDefinition;
    const Type type = MailThread(entry).ThreadType;
    if (type == Type::Conversation) {
        if (auto thread = std::make_shared<MailThreadConversation>(entry); !thread->Subject.isEmpty())
            AddNewMailThread(std::move(thread));
    } else if (type == Type::Group) {
        if (auto thread = std::make_shared<MailThreadGroup>(entry); !thread->Reports.empty())
            AddNewMailThread(std::move(thread));
    } else if (type == Type::Report) {
        // Trades come in groups.
        if (const auto payload = Payloads().find(ReadReportType(entry)); payload != Payloads().end())
            AddNewMailThread(payload->second(entry));
    }
}

void SortMailThreads() {
    std::vector<std::shared_ptr<MailThread>> sorted;
    for (auto &[id, thread] : Game::Mail.MailThreads) sorted.push_back(std::move(thread));
    std::ranges::stable_sort(sorted, std::greater(), [](const auto &thread) { return thread->UpdatedAt; });
    Game::Mail.MailThreads.clear();
    for (auto &thread : sorted) AddNewMailThread(std::move(thread));
}

} // namespace Game

namespace GameManager {

static Routine<> IConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId,
                                                      std::uint32_t messageId) {
    const Response response = co_await RequestManager::ConversationThreadGetMessageHistory(conversationId, messageId);
    const auto held = Game::Mail.MailThreads.Get(threadId);
    const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(held);
    if (response.Code() == Response::FAIL || !response.Message().IsArray() || !conversation) co_return;
    for (const json::value &element : response.Message().Elements()) {
        MailConversationMessage message;
        message.Read(element);
        conversation->UpdateConversation(message);
    }
    UpdateConversation(*conversation);
}

void ConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId,
                                         std::uint32_t messageId) {
    StartRoutine(IConversationThreadGetMessageHistory(threadId, conversationId, messageId));
}

} // namespace GameManager
