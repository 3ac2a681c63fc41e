#include "messaging/UnreadMail.h"
#include "core/ChangeEvents.h"
#include "messaging/MailThread.h"

namespace Game {

std::int64_t m_UnreadConversations = 0, m_UnreadReports = 0, m_UnreadSystemMessages = 0;
OrderedMap<int, std::int64_t> MailsThreadUnreadCounter;

int GetMailCategoryWithMostUnreadThreads() {
    OrderedMap<int, std::int64_t> unread = MailsThreadUnreadCounter;
    unread[static_cast<int>(MailCategory::System)] += m_UnreadSystemMessages;
    int category = 0;
    std::int64_t most = 0;
    for (const auto &[id, count] : unread)
        if (count > most || (count == most && count > 0 && id < category)) {
            category = id;
            most = count;
        }
    return category;
}

MailCategory ReadMailCategory(Node name) {
    constexpr const char *names[] = {"", "Personal", "Reports", "Alliance", "System", "Favorites"};
    const std::string text = ConvertJson::ToUtf8(name);
    for (int category = 1; category < std::ssize(names); ++category)
        if (text == names[category] || text == std::to_string(category)) return static_cast<MailCategory>(category);
    return MailCategory::None;
}

void ResetMail() {
    MailThreads.clear();
    MailsThreadUnreadCounter.clear();
}

} // namespace Game

void GameManager::UpdateUnreadCounters(MailCategory category) {
    if (category != MailCategory::None) ++Game::MailsThreadUnreadCounter[static_cast<int>(category)];
    UpdateUnreadThreads();
}

void GameManager::UpdateUnreadMessagesDelegates() {
    UpdateUnreadMessages(Game::m_UnreadConversations + Game::m_UnreadReports + Game::m_UnreadSystemMessages);
}
