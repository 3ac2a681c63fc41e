#include "messaging/mail/Mailbox.h"
#include "messaging/MessagingEvents.h"

namespace Game {

Mailbox Mail;

std::int64_t CountUnreadMail(int category) {
    const std::int64_t threads = Mail.MailsThreadUnreadCounter.Get(category);
    return category == static_cast<int>(MailCategory::System) ? threads + Mail.m_UnreadSystemMessages : threads;
}

int GetMailCategoryWithMostUnreadThreads() {
    int most = 0;
    for (int category = 1; category <= mailCategories; ++category)
        if (CountUnreadMail(category) > (most ? CountUnreadMail(most) : 0)) most = category;
    return most;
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
