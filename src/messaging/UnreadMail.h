// How much mail waits for the player.
#pragma once
#include "platform/OrderedMap.h"

namespace Game {

extern int m_UnreadConversations, m_UnreadReports, m_UnreadSystemMessages;
extern OrderedMap<int, int> MailsThreadUnreadCounter; // unread threads by category

int GetMailCategoryWithMostUnreadThreads(); // 0 without unread ones

void ResetMail();

} // namespace Game
