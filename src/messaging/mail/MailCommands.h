// What the player does with the mail. The routines change what the client holds by themselves; a window hands those
// that give a response to Ask (ui/notices/Ask.h), which tells a failure.
#pragma once
#include "messaging/mail/MailConversation.h"
#include "messaging/mail/SystemMessages.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace GameManager {

// The threads of the selected category, and those before the ones that the client has. Of several that are under way
// only the last counts: the player has gone on to another category. Raises UpdateInbox.
Routine<Response> MailGetThreads();
Routine<> MailGetOlderThreads();

// What was written before a message, and the reports before one of a group.
Routine<> ConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId,
                                              std::uint32_t messageId);
Routine<> ThreadGroupGetMoreReports(std::uint32_t threadId, std::uint32_t fromReportId);

Routine<Response> MarkThreadsAsRead(std::vector<std::uint32_t> threadIds);
// One that the player has opened, after a moment in which to see it.
void MarkThreadAsRead(const std::shared_ptr<MailThread> &thread);
void MarkSystemMessageAsRead(const std::shared_ptr<MailThreadSystemMessage> &message);
Routine<Response> ClaimSystemMessageRewards(std::uint32_t messageId); // raises UpdateSystemMessage

Routine<Response> StartNewMailConversation(int recipientId, QString subject, QString body);
Routine<Response> MailSendReplyToConversation(std::uint32_t conversationId, QString body);
Routine<Response> BlockUser(int userId, QString userName, QString allianceAcronym);
Routine<Response> UnblockUser(int userId);

void ComposeMessage(const DestinationUser &destinationUser);

} // namespace GameManager
