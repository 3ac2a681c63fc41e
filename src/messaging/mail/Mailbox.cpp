#include "messaging/mail/Mailbox.h"
#include "messaging/MessagingEvents.h"

namespace Game {

Mailbox Mail;

int GetMailCategoryWithMostUnreadThreads() {
    OrderedMap<int, std::int64_t> unread = Game::Mail.MailsThreadUnreadCounter;
    unread[static_cast<int>(MailCategory::System)] += Game::Mail.m_UnreadSystemMessages;
    int category = 0;
    std::int64_t most = 0;
    for (const auto &[id, count] : unread)
        if (count > most || (count == most && count > 0 && id < category)) {
            category = id;
            most = count;
        }
    return category;
}

static constexpr const char *names[] = {"", "Personal", "Reports", "Alliance", "System", "Favorites"};

QString NameOf(MailCategory category) { return names[static_cast<int>(category)]; }

MailCategory ReadMailCategory(Node name) {
    const std::string text = ConvertJson::ToUtf8(name);
    for (int category = 1; category < std::ssize(names); ++category)
        if (text == names[category] || text == std::to_string(category)) return static_cast<MailCategory>(category);
    return MailCategory::None;
}

void ResetMail() { Mail = {}; }

} // namespace Game

void GameManager::UpdateUnreadCounters(MailCategory category) {
    if (category != MailCategory::None) ++Game::Mail.MailsThreadUnreadCounter[static_cast<int>(category)];
    UpdateUnreadThreads();
}

void GameManager::UpdateUnreadMessagesDelegates() {
    UpdateUnreadMessages(Game::Mail.m_UnreadConversations + Game::Mail.m_UnreadReports
                         + Game::Mail.m_UnreadSystemMessages);
}
