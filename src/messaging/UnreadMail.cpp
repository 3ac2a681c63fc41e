#include "messaging/UnreadMail.h"

namespace Game {

int m_UnreadConversations = 0, m_UnreadReports = 0, m_UnreadSystemMessages = 0;
OrderedMap<int, int> MailsThreadUnreadCounter;

int GetMailCategoryWithMostUnreadThreads() {
    constexpr int systemMessages = 4;
    OrderedMap<int, int> unread = MailsThreadUnreadCounter;
    unread[systemMessages] += m_UnreadSystemMessages;
    int category = 0, most = 0;
    for (const auto &[id, count] : unread)
        if (count > most || (count == most && count > 0 && id < category)) {
            category = id;
            most = count;
        }
    return category;
}

void ResetMail() { MailsThreadUnreadCounter.clear(); }

} // namespace Game
