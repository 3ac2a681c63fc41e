// Events for changes of mail, reports and chat. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class ChatMessage;
class MailThreadConversation;

namespace GameManager {

inline Event<> UpdateInbox, UpdateGroupReports, UpdateUnreadThreads, UpdateSystemMessage,
    OnRefreshChatPersonalize;
inline Event<Node> OnNewReport, UpdateFrequentlyAskedQuestions;
inline Event<> OnNewSystemMessage; // on the servers; the list has to be loaded again
inline Event<MailThreadConversation &> UpdateConversation;
inline Event<const ChatMessage &> UpdateChatMessage;

// Not in use: never raised, or without subscribers.
inline Event<std::int64_t> UpdateUnreadMessages, UpdateUnreadArenaReports;
inline Event<Node> UpdateMessages, UpdateSystemMessages;

} // namespace GameManager
