// What lies in the player's mailbox: conversations, reports, and groups of small reports of one sort.
#pragma once
#include "messaging/UnreadMail.h"
#include "state/PlayerSide.h"

class MailThread {
  public:
    enum class ThreadTypeDefinition : std::int32_t { None, Conversation, Report, Group };

    explicit MailThread(Node entry);
    virtual ~MailThread() = default;

    std::uint32_t Id = 0;       // of what it stands for: the conversation, the report
    std::uint32_t ThreadId = 0; // its own
    MailCategory ThreadCategory = MailCategory::None;
    ThreadTypeDefinition ThreadType = ThreadTypeDefinition::None;
    DateTime UpdatedAt, ReadAt;
    bool IsRead = false;
};

struct MailConversationMessageSender {
    int Id = 0;
    QString Name;
    int AvatarId = 0;
    int AllianceId = 0;
    QString AllianceAcronym, AllianceName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;

    void Read(Node json);
};

struct MailConversationMessage {
    std::uint32_t Id = 0, ConversationId = 0, ConversationThreadId = 0;
    MailCategory ThreadCategory = MailCategory::Personal;
    bool IsRead = false;
    bool IsNewThread = false; // it opens the conversation
    DateTime Timestamp;
    QString Body;
    MailConversationMessageSender Sender;

    void Read(Node json);
};

// What the servers write as a conversation has a text of its own, by its type.
struct MailConversationDetails {
    enum class ConversationTypes : std::int32_t { Default, Invite, Accept, Reject, Welcome };
    ConversationTypes Type = ConversationTypes::Default;
    int AllianceId = 0;
    QString AllianceName, AllianceAcronym;

    void Read(Node json);
};

class MailThreadConversation : public MailThread {
  public:
    explicit MailThreadConversation(Node entry);

    QString Subject;
    int AllianceId = 0; // of the alliance that it is addressed to, if it is
    int MessagesCount = 0;
    MailConversationDetails ConversationDetails;
    std::vector<MailConversationMessage> Messages; // oldest first
    std::vector<MailConversationMessageSender> Members;

    void UpdateConversation(const MailConversationMessage &message); // one that it has already changes nothing
};

class MailThreadReport : public MailThread {
  public:
    enum class ReportType : std::int32_t {
        None,
        DailyAllianceResearch,
        WeeklyAllianceResearch,
        AllianceGiftLevel,
        RallyPlayer,
        RallyFort,
        Attack,
        Scout,
        MonsterAttack,
        AcceptedInvite,
        KingTax,
        KingdomPassExpired,
        ShieldDeactivated,
        ShopEventExchange,
        ShopEventReward,
        StaminaRefund,
        PurchasePack,
        SupplyExpired,
        Trade,
        UnlockAllianceResearch,
        SystemMessage,
        AvAMatchmaking,
        SystemWelcomeBackMessage,
        ActivatedAllianceExpertise,
        PendingBuyForAFriend,
        BuyForAFriendResult
    };

    explicit MailThreadReport(Node entry);

    ReportType ClientType = ReportType::None; // None for what the game does not know
    JsonPtr Details;                          // as the servers send them, which depends on the type
};

class MailThreadGroup : public MailThread {
  public:
    enum class GroupTypeDefinition : std::int32_t { None, Gather, Trade };
    struct ReportGroup {
        std::uint32_t Id = 0;
        DateTime Timestamp;
        bool IsRead = false;
        JsonPtr Details;
    };

    explicit MailThreadGroup(Node entry);

    GroupTypeDefinition GroupType = GroupTypeDefinition::None;
    std::vector<ReportGroup> Reports; // newest first

    void SetGroupReportsList(Node reports); // adds them to those that it has
};

namespace Game {

void AddNewMailThread(std::shared_ptr<MailThread> thread); // nothing when there is one of that id
void CreateNewMailThread(Node entry);                      // nothing for what there is nothing to show of
void SortMailThreads();

} // namespace Game

namespace GameManager {
// Asks for what was written before a message.
void ConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId, std::uint32_t messageId);
} // namespace GameManager
