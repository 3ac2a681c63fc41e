// How much mail waits for the player.
#pragma once
#include "platform/Json.h"

enum class MailCategory : std::int32_t { None, Personal, Reports, Alliance, System, Favorites };

namespace Game {

extern std::int64_t m_UnreadConversations, m_UnreadReports, m_UnreadSystemMessages;
extern OrderedMap<int, std::int64_t> MailsThreadUnreadCounter; // unread threads by category

int GetMailCategoryWithMostUnreadThreads(); // 0 without unread ones

MailCategory ReadMailCategory(Node name); // the servers write its name or its number

void ResetMail();

} // namespace Game

namespace GameManager {
void UpdateUnreadCounters(MailCategory category); // one more thread of it is unread
void UpdateUnreadMessagesDelegates();             // tells how much there is in all
} // namespace GameManager
