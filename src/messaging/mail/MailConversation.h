// What players write to each other or to their alliance, and the letters of alliances to players, which have texts of
// our own.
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
    bool IsPlayer() const { return Id >= 3; } // the servers write the others in the game's name
    QString FullName() const;                 // as it stands, no markup: <OAK> Ann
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
    int MessagesCount = 0; // on the servers
    MailConversationDetails ConversationDetails;
    std::vector<MailConversationMessage> Messages; // oldest first
    std::vector<MailConversationMessageSender> Members;

    void UpdateConversation(const MailConversationMessage &message); // one that it has already changes nothing

    using Types = MailConversationDetails::ConversationTypes;
    bool IsAllianceConversation() const { return AllianceId > 0; }
    bool IsLetter() const { return ConversationDetails.Type != Types::Default; }
    bool CanReplyToConversation() const;                           // not to letters, nor to the game itself
    const MailConversationMessageSender *GetMessageSender() const; // the other player; none when there is nobody else
    int GetUnreadMessagesCount() const;
    int CountMessages() const { return std::max(MessagesCount, static_cast<int>(Messages.size())); } // loaded or not

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    void SetRead() override;
    QString GetMembersListString() const;
    QString GetMessageBody(const MailConversationMessage &message) const; // as it stands, no markup
};

// Who gets a new message: a player, or all of the alliance.
struct DestinationUser {
    int ownerId = 0;
    QString playerName;

    static DestinationUser Alliance();
};
