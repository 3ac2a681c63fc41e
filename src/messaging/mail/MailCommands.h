// Commands for the player's mail. The routines update the client's state themselves. Pass those that return a response
// to Ask (ui/notices/Ask.h), which reports failures.
#pragma once
#include "messaging/mail/MailConversation.h"
#include "messaging/mail/SystemMessages.h"
#include "net/Response.h"
#include "platform/Routine.h"

namespace GameManager {

// Request the threads of the selected category, or those before the loaded ones, and raise UpdateInbox, unless the
// player has changed the category meanwhile.
Routine<Response> MailGetThreads();
Routine<> MailGetOlderThreads();

// Load the messages before a message, or the reports of a group before a report. Only a player who has asked for them
// is told of a failure.
Routine<> ConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId,
                                              std::uint32_t messageId, bool hasAsked);
Routine<> ThreadGroupGetMoreReports(std::uint32_t threadId, std::uint32_t fromReportId, bool hasAsked);

// Raises UpdateInbox after a change of a thread, unless the list is still being loaded: the player may be back there,
// or have chosen another category, before a reply arrives.
void RefreshInbox();

Routine<Response> MarkThreadsAsRead(std::vector<std::uint32_t> threadIds);
// For a thread that the player has opened; takes effect after a moment.
void MarkThreadAsRead(const std::shared_ptr<MailThread> &thread);
void MarkSystemMessageAsRead(const std::shared_ptr<MailThreadSystemMessage> &message);
Routine<Response> ClaimSystemMessageRewards(std::uint32_t messageId); // raises UpdateSystemMessage

Routine<Response> StartNewMailConversation(int recipientId, QString subject, QString body);
Routine<Response> MailSendReplyToConversation(std::uint32_t conversationId, QString body);
Routine<Response> BlockUser(int userId, QString userName, QString allianceAcronym);
Routine<Response> UnblockUser(int userId);

void ComposeMessage(const DestinationUser &destinationUser);

} // namespace GameManager
