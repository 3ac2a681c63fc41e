#include "messaging/mail/MailConversation.h"
#include "account/PlayerAccount.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/controls/Label.h"

using namespace ScriptLocalization;
using Mail::ReadDate, Mail::ReadName;

namespace {

QString NameOf(int allianceId, const QString &acronym, const QString &name) {
    return WithAcronym(allianceId > 0 ? acronym : QString(), name);
}

// The oldest first. Of several with the same time, that is the one with the lowest id.
void SortByAge(std::vector<MailConversationMessage> &messages) {
    std::ranges::stable_sort(messages, {}, [](const auto &each) { return std::pair(each.Timestamp, each.Id); });
}

QString ListOf(const std::vector<MailConversationMessageSender> &members) {
    QStringList names;
    for (const MailConversationMessageSender &member : members) names += member.FullName();
    return names.join(ListSeparator());
}

} // namespace

void MailConversationMessageSender::Read(Node json) {
    Fields{json}("id", Id)("name", Name)("avatarId", AvatarId)("allianceId", AllianceId)(
        "allianceAcronym", AllianceAcronym)("allianceName", AllianceName)("side", PlayerSide);
}

QString MailConversationMessageSender::FullName() const { return NameOf(AllianceId, AllianceAcronym, Name); }
QString MailConversationMessageSender::Portrait() const {
    const bool isGame = Id > 0 && !IsPlayer();
    return isGame ? Game::m_User->GetAdvisorSprite() : User::AvatarSprite(PlayerSide, AvatarId);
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
    SortByAge(Messages);
}

void MailThreadConversation::UpdateConversation(const MailConversationMessage &message) {
    if (std::ranges::find(Messages, message.Id, &MailConversationMessage::Id) != Messages.end()) return;
    Messages.push_back(message);
    SortByAge(Messages);
    IsRead = std::ranges::all_of(Messages, &MailConversationMessage::IsRead);
    UpdatedAt = Messages.back().Timestamp;
    if (Members.empty()) Members.push_back(Messages.back().Sender);
    if (ThreadId == 0) ThreadId = message.ConversationThreadId;
}

bool MailThreadConversation::CanReplyToConversation() const {
    return !IsLetter() && std::ranges::none_of(Messages, [](const MailConversationMessage &message) {
        return message.Sender.Id > 0 && !message.Sender.IsPlayer();
    });
}

const MailConversationMessageSender *MailThreadConversation::GetMessageSender() const {
    const auto other = std::ranges::find_if(
        Members, [](const MailConversationMessageSender &member) { return member.Id != Game::m_User->Id; });
    return other == Members.end() ? nullptr : &*other;
}

int MailThreadConversation::GetUnreadMessagesCount() const {
    return static_cast<int>(std::ranges::count(Messages, false, &MailConversationMessage::IsRead));
}

QString MailThreadConversation::GetTitle() const {
    const auto &[type, id, name, acronym] = ConversationDetails;
    const std::vector<Label::Words> alliance{{"{ALLIANCE_NAME}", NameOf(1, acronym, name)}};
    switch (type) {
    case Types::Invite:
        return Label::Marked(AllianceInvitationMessajeSubject(), alliance);
    case Types::Accept:
        return Label::Marked(AllianceApplicationAcceptedMessageSubject(), alliance);
    case Types::Reject:
        return Label::Marked(AllianceApplicationRejectedMessageSubject(), alliance);
    case Types::Welcome:
        return Label::Marked(AllianceJoinMessageSubject(), {{"%s", NameOf(1, acronym, name)}});
    case Types::Default:
        break;
    }
    // The first message's sender wrote the subject. Before that message is loaded, it is hidden only if all others are.
    const auto isBlocked = [](const auto &message) { return GameManager::CheckIfUserIsBlocked(message.Sender.Id); };
    const bool isWhole = CountMessages() == std::ssize(Messages);
    if (IsAllianceConversation() && !Messages.empty() && isBlocked(Messages.front())
        && (isWhole || std::ranges::all_of(Messages, isBlocked)))
        return BlockedUserMessage().toHtmlEscaped();
    return Utils::UppercaseFirst(Subject).toHtmlEscaped();
}

// Lists the last sender first.
QString MailThreadConversation::GetSubtitle() const {
    if (Messages.empty()) return {};
    const MailConversationMessageSender &sender = Messages.back().Sender;
    if (IsLetter()) return sender.Name.toHtmlEscaped();
    if (IsAllianceConversation()) return (Utils::Isolated(sender.FullName()) + " - " + Alliance()).toHtmlEscaped();
    std::vector<MailConversationMessageSender> members = Members;
    std::ranges::stable_partition(members, [&](const auto &member) { return member.Id == sender.Id; });
    return ListOf(members).toHtmlEscaped();
}

void MailThreadConversation::SetRead() {
    MailThread::SetRead();
    for (MailConversationMessage &message : Messages) message.IsRead = true;
}

QString MailThreadConversation::GetMembersListString() const {
    if (IsAllianceConversation()) return ScriptLocalization::Members().toHtmlEscaped();
    return Utils::GetRTLFixedReplaceString(ScriptLocalization::Members() + ": {NAMES}", "{NAMES}", ListOf(Members))
        .toHtmlEscaped();
}

QString MailThreadConversation::GetMessageBody(const MailConversationMessage &message) const {
    const auto &[type, id, name, acronym] = ConversationDetails;
    // Insert the names last: they may contain a placeholder.
    const auto fill = [&](QString text) { return text.replace("{ALLIANCE_NAME}", NameOf(1, acronym, name)); };
    switch (type) {
    case Types::Invite: {
        const QStringList parts = AllianceInvitationMessajeText().split("{PLAYER_NAME}");
        QStringList filled;
        for (const QString &part : parts) filled += fill(part);
        return filled.join(message.Sender.Name);
    }
    case Types::Accept:
        return fill(AllianceApplicationAcceptedMessageText());
    case Types::Reject:
        return fill(AllianceApplicationRejectedMessageText());
    case Types::Welcome:
        return AllianceJoinMessageBody().replace("\\n", "\n");
    case Types::Default:
        break;
    }
    return message.Body;
}

DestinationUser DestinationUser::Alliance() { return {0, ScriptLocalization::Alliance()}; }
