// The player's mailbox and its unread counts.
#pragma once
#include "platform/Json.h"

enum class MailCategory : std::int32_t { None, Personal, Reports, Alliance, System, Favorites };

class MailThread;
class MailThreadData;
class MailThreadSystemMessage;

// The player's mail, as far as it is loaded. Each session starts with a new record.
struct Mailbox {
    std::int64_t m_UnreadConversations = 0, m_UnreadReports = 0, m_UnreadSystemMessages = 0;
    OrderedMap<int, std::int64_t> MailsThreadUnreadCounter; // unread threads by category
    // The threads of the last requested category, newest first. Windows may hold them: updates change them in place.
    OrderedMap<std::uint32_t, std::shared_ptr<MailThread>> MailThreads;
    // Loaded threads that the game can't show, with the time of their last update: the next page begins after them,
    // too.
    OrderedMap<std::uint32_t, DateTime> UnreadableThreads;
    bool HasFirstPage = false;    // until then, pushes only change the unread counts
    bool HasOlderThreads = false; // false once the last page has arrived
    OrderedMap<std::uint32_t, std::shared_ptr<MailThreadSystemMessage>> MailThreadSystemMessages; // newest first, too
    std::shared_ptr<MailThreadSystemMessage> WelcomeBackLetter; // received with the login
    std::vector<std::uint32_t> SeenThreads; // opened recently; will be reported to the servers together
    // The current or last category of the mail window. Empty before it is first opened.
    std::optional<MailCategory> SelectedMailCategory;
    std::shared_ptr<MailThreadData> Open; // what is open there; null while the list is shown
};

namespace Game {

extern Mailbox Mail;

inline constexpr int mailCategories = 5; // numbered from 1; the servers may count unread threads in others, too

std::int64_t CountUnreadMail(int category); // threads, and messages of the system
int GetMailCategoryWithMostUnreadThreads(); // 0 without unread ones

MailCategory ReadMailCategory(Node name); // the servers write its name or its number
QString NameOf(MailCategory category);

void ResetMail();

} // namespace Game

namespace GameManager {
void UpdateUnreadCounters(MailCategory category); // counts one more unread thread
void UpdateUnreadMessagesDelegates();             // raises UpdateUnreadMessages with the total
} // namespace GameManager
