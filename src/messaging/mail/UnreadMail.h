// How much mail waits for the player.
#pragma once
#include "platform/Json.h"

enum class MailCategory : std::int32_t { None, Personal, Reports, Alliance, System, Favorites };

class MailThread;
class MailThreadData;
class MailThreadSystemMessage;

// What a session knows of the player's mail. The next one begins with a new record.
struct Mailbox {
    std::int64_t m_UnreadConversations = 0, m_UnreadReports = 0, m_UnreadSystemMessages = 0;
    OrderedMap<int, std::int64_t> MailsThreadUnreadCounter; // unread threads by category
    // The threads of the category that was asked for last, newest first. Windows may keep one: it changes in place.
    OrderedMap<std::uint32_t, std::shared_ptr<MailThread>> MailThreads;
    bool HasFirstPage = false;    // until then a push tells only that there is more mail
    bool HasOlderThreads = false; // or the servers have sent the last page
    OrderedMap<std::uint32_t, std::shared_ptr<MailThreadSystemMessage>> MailThreadSystemMessages; // newest first, too
    std::shared_ptr<MailThreadSystemMessage> WelcomeBackLetter; // that came with the session
    std::vector<std::uint32_t> SeenThreads; // opened a moment ago; the servers are told of them together
    // What the mail window shows, or showed last; none before it was first opened.
    std::optional<MailCategory> SelectedMailCategory;
    std::shared_ptr<MailThreadData> Open; // that the player reads in it; none while the list is seen
};

namespace Game {

extern Mailbox Mail;

int GetMailCategoryWithMostUnreadThreads(); // 0 without unread ones

MailCategory ReadMailCategory(Node name); // the servers write its name or its number
QString NameOf(MailCategory category);

void ResetMail();

} // namespace Game

namespace GameManager {
void UpdateUnreadCounters(MailCategory category); // one more thread of it is unread
void UpdateUnreadMessagesDelegates();             // tells how much there is in all
} // namespace GameManager
