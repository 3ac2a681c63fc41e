// Requests for mail and chat. A conversation has one id of its own and another one as a thread of the mail.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

// tab: name of a mail category. The second one requests the next page: lastUpdatedAt is the time of the oldest loaded
// thread, lastIds are all loaded threads with that time.
Routine<Response> MailGetThreads(const QString &tab);
Routine<Response> MailGetThreads(const QString &tab, const QString &lastUpdatedAt, const std::vector<uint> &lastIds);
inline constexpr Operation MarkMailThreadsAsRead("city.messagesHandler.readThreads", List<uint>("ids"));
inline constexpr Operation AddThreadToFavorites("city.messagesHandler.addThreadToFavorites", Number<uint>("threadId"));
inline constexpr Operation DeleteMailThreads("city.messagesHandler.deleteThreads", List<uint>("ids"));
inline constexpr Query ThreadGroupGetMoreReports("city.messagesHandler.getReports", Number<uint>("threadId"),
                                                 Number<uint>("fromId"));

// Recipient 0 is the whole alliance.
inline constexpr Operation StartConversation("city.messagesHandler.startConversation", Number<int>("recipientId"),
                                             Text("subject"), Text("body"));
inline constexpr Operation ReplyToConversation("city.messagesHandler.replyToConversation",
                                               Number<uint>("conversation_id"), Text("body"));
inline constexpr Operation LeaveConversation("city.messagesHandler.leaveConversation", Number<uint>("conversationId"));
inline constexpr Query ConversationThreadGetMessageHistory("city.messagesHandler.getMessages",
                                                           Number<uint>("conversationId"), Number<uint>("fromId"));

inline constexpr Operation ReadSystemMessage("city.messagesHandler.readSystemMessage", Number<uint>("messageId"),
                                             When("type", "welcomeBackLetter"));
inline constexpr Operation ClaimItemsFromSystemMessage("city.messagesHandler.claimItemsFromSystemMessage",
                                                       Number<uint>("messageId"));
inline constexpr Operation DismissWelcomeBackMessage("city.messagesHandler.dismissWelcomeBackLetter",
                                                     Number<uint>("messageId"));
inline constexpr Operation BlockUser("city.messagesHandler.blockUser", Digits<int>("userId"));
inline constexpr Operation UnblockUser("city.messagesHandler.unblockUser", Digits<int>("userId"));

inline constexpr Query ChatJoinChannel("chat.chatHandler.joinChannel", Text("channelId"));
inline constexpr Query ChatLeaveChannel("chat.chatHandler.leaveChannel", Text("channelId"));
inline constexpr Query ChatSendMessage("chat.chatHandler.sendMessage", Text("channelId"), Text("body"));
Routine<Response> ChatTranslateMessage(std::uint64_t messageId, const QString &channelId, const QString &languageCode);

} // namespace RequestManager
