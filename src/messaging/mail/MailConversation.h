// Conversations between players or in an alliance, and letters from alliances to players, which have fixed texts.
#pragma once
#include "messaging/MessagingEvents.h"
#include "messaging/mail/MailThread.h"
#include "state/PlayerSide.h"

struct MailConversationMessageSender {
    int Id = 0;
    QString Name;
    int AvatarId = 0;
    int AllianceId = 0;
    QString AllianceAcronym, AllianceName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;

    void Read(Node json);
    bool IsPlayer() const { return Id >= 3; } // the servers use lower ids to write as the game
    QString FullName() const;                 // plain text, not markup: <OAK> Ann
    QString Portrait() const;                 // a sprite
};

struct MailConversationMessage {
    std::uint32_t Id = 0, ConversationId = 0, ConversationThreadId = 0;
    MailCategory ThreadCategory = MailCategory::Personal;
    bool IsRead = false;
    bool IsNewThread = false; // the first message of a conversation
    DateTime Timestamp;
    QString Body;
    MailConversationMessageSender Sender;

    void Read(Node json);
};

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
    int AllianceId = 0;    // the alliance that it is addressed to, or 0
    int MessagesCount = 0; // on the servers
    MailConversationDetails ConversationDetails;
    std::vector<MailConversationMessage> Messages; // oldest first
    std::vector<MailConversationMessageSender> Members;

    void UpdateConversation(const MailConversationMessage &message); // ignores a message that it already has

    using Types = MailConversationDetails::ConversationTypes;
    bool IsAllianceConversation() const { return AllianceId > 0; }
    bool IsLetter() const { return ConversationDetails.Type != Types::Default; }
    bool CanReplyToConversation() const; // false for letters and messages from the game itself
    const MailConversationMessageSender *GetMessageSender() const; // the other player; null if there is none
    int GetUnreadMessagesCount() const;
    int CountMessages() const { return std::max(MessagesCount, static_cast<int>(Messages.size())); } // loaded or not

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    void SetRead() override;
    QString GetMembersListString() const;
    QString GetMessageBody(const MailConversationMessage &message) const; // plain text, not markup
};

// The receiver of a new message: a player, or the whole alliance.
struct DestinationUser {
    int ownerId = 0;
    QString playerName;

    static DestinationUser Alliance();
};
