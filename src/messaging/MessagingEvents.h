// Events for changes of mail, reports and chat. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

class ChatMessage;
class MailThreadConversation;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateInbox, UpdateGroupReports, UpdateUnreadThreads, UpdateSystemMessage,
    OnRefreshChatPersonalize;
CHANGE_EVENT Event<Node> OnNewReport, UpdateFrequentlyAskedQuestions;
CHANGE_EVENT Event<MailThreadConversation &> UpdateConversation;
CHANGE_EVENT Event<const ChatMessage &> UpdateChatMessage;

// Not in use: never raised, or without subscribers.
CHANGE_EVENT Event<std::int64_t> UpdateUnreadMessages, UpdateUnreadArenaReports;
CHANGE_EVENT Event<Node> UpdateMessages, UpdateSystemMessages;

} // namespace GameManager

#undef CHANGE_EVENT
