#include "messaging/mail/MailCommands.h"
#include "account/AccountEvents.h"
#include "account/PlayerAccount.h"
#include "items/ItemRewards.h"
#include "messaging/MessagingEvents.h"
#include "messaging/MessagingRequests.h"
#include "ui/notices/Ask.h"

namespace GameManager {

namespace {

constexpr double secondsToSee = 0.5;

int lastRequest = 0;
int firstPage = 0; // the last request for a new list, until its reply arrives
int shown = 0;     // the request whose reply is shown

QString SelectedTab() { return Game::NameOf(Game::Mail.SelectedMailCategory.value_or(MailCategory::Personal)); }

} // namespace

// Skips pages of which this version can read nothing, but not the whole mailbox.
static Routine<Response> IGetThreads(bool loadMoreData, int skippedPages = 0, std::vector<std::uint32_t> skipped = {}) {
    const int request = ++lastRequest;
    if (!loadMoreData) firstPage = request;
    const QString tab = SelectedTab();
    const Response response = loadMoreData ? co_await RequestManager::MailGetThreads(tab, Game::GetLastUpdatedAtDate(),
                                                                                     Game::GetLastUpdatedThreadIds())
                                           : co_await RequestManager::MailGetThreads(tab);
    if (firstPage == request) firstPage = 0;
    // A new list counts also if the player has asked for it once more since.
    if (loadMoreData ? request != lastRequest : tab != SelectedTab() || request < shown) co_return response;
    if (response.IsOk()) {
        shown = request;
        firstPage = 0; // older threads can follow, even if another attempt is still under way
        const std::size_t known = loadMoreData ? Game::Mail.MailThreads.size() : 0;
        const auto unreadable = Game::SetMailThreads(response.Message()["threads"], loadMoreData);
        skipped.insert(skipped.end(), unreadable.begin(), unreadable.end());
        // What this version can't read would count as new forever. But if there is nothing else on a whole page, and
        // no thread before it, that may be a mistake of the servers.
        const bool isMistake = Game::Mail.MailThreads.empty() && (skippedPages > 0 || Game::Mail.HasOlderThreads);
        if (!skipped.empty() && !isMistake) StartRoutine(MarkThreadsAsRead(std::exchange(skipped, {})));
        Game::SetSystemMessages(response.Message()["systemMessages"]);
        UpdateUnreadThreads();
        UpdateInbox();
        const bool isNothingToSee = Game::Mail.MailThreads.size() == known;
        if (isNothingToSee && Game::Mail.HasOlderThreads && skippedPages < 10)
            co_return co_await IGetThreads(true, skippedPages + 1, std::move(skipped));
    } else if (loadMoreData) {
        ShowFailure(response);
    }
    co_return response;
}

Routine<Response> MailGetThreads() { return IGetThreads(false); }
Routine<> MailGetOlderThreads() {
    if (!firstPage) co_await IGetThreads(true); // would follow the old list
}

Routine<> ConversationThreadGetMessageHistory(std::uint32_t threadId, std::uint32_t conversationId,
                                              std::uint32_t messageId, bool hasAsked) {
    const Response response = co_await RequestManager::ConversationThreadGetMessageHistory(conversationId, messageId);
    if (!response.IsOk() && hasAsked) ShowFailure(response);
    if (!response.IsOk()) co_return;
    const auto thread = std::dynamic_pointer_cast<MailThreadConversation>(Game::Mail.MailThreads.Get(threadId));
    if (!thread) co_return;
    ForEach(response.Message(), [&thread](Node element) {
        MailConversationMessage message;
        message.Read(element);
        thread->UpdateConversation(message);
    });
    UpdateConversation(*thread);
}

void RefreshInbox() {
    if (Game::Mail.HasFirstPage) UpdateInbox();
}

Routine<> ThreadGroupGetMoreReports(std::uint32_t threadId, std::uint32_t fromReportId, bool hasAsked) {
    const Response response = co_await RequestManager::ThreadGroupGetMoreReports(threadId, fromReportId);
    if (!response.IsOk() && hasAsked) ShowFailure(response);
    if (!response.IsOk()) co_return;
    const auto group = std::dynamic_pointer_cast<MailThreadGroup>(Game::Mail.MailThreads.Get(threadId));
    if (!group) co_return;
    group->SetGroupReportsList(response.Message());
    UpdateGroupReports();
    RefreshInbox();
}

Routine<Response> MarkThreadsAsRead(std::vector<std::uint32_t> threadIds) {
    const Response response = co_await RequestManager::MarkMailThreadsAsRead(threadIds);
    if (!response.IsOk()) co_return response;
    for (const std::uint32_t id : threadIds)
        if (const auto thread = Game::Mail.MailThreads.Get(id)) thread->SetRead();
    RefreshInbox();
    co_return response;
}

// If the servers refuse, marks them as read anyway, to report the failure only once.
static Routine<> IMarkAsRead(std::vector<std::uint32_t> ids) {
    const Response response = co_await MarkThreadsAsRead(ids);
    if (response.IsOk()) co_return;
    ShowFailure(response);
    for (const std::uint32_t id : ids)
        if (const auto thread = Game::Mail.MailThreads.Get(id)) thread->SetRead();
    RefreshInbox();
}

void MarkThreadAsRead(const std::shared_ptr<MailThread> &thread) {
    static FrameLoop::Pending later;
    std::vector<std::uint32_t> &seen = Game::Mail.SeenThreads;
    if (thread->IsRead || !thread->IsFromKnownKingdom()) return;
    if (std::ranges::find(seen, thread->ThreadId) == seen.end()) seen.push_back(thread->ThreadId);
    later = FrameLoop::After(secondsToSee, [] {
        const auto ids = std::exchange(Game::Mail.SeenThreads, {});
        if (!ids.empty()) StartRoutine(IMarkAsRead(ids)); // empty if a new session has begun
    });
}

static Routine<Response> IMarkSystemMessageAsRead(std::shared_ptr<MailThreadSystemMessage> message) {
    const Response response = co_await RequestManager::ReadSystemMessage(message->Id, message->IsWelcomeBack());
    if (response.IsOk() && !message->IsRead) {
        message->IsRead = true;
        if (message->IsWelcomeBack()) Game::Mail.WelcomeBackLetter.reset(); // there is no need to announce it any more
        // The message may have come after the last count.
        if (Game::Mail.m_UnreadSystemMessages > 0) --Game::Mail.m_UnreadSystemMessages;
        UpdateUnreadMessagesDelegates();
        RefreshInbox();
    }
    UpdateUnreadThreads();
    co_return response;
}

void MarkSystemMessageAsRead(const std::shared_ptr<MailThreadSystemMessage> &message) {
    if (!message->IsRead) Ask(nullptr, IMarkSystemMessageAsRead(message));
}

Routine<Response> ClaimSystemMessageRewards(std::uint32_t messageId) {
    const Response response = co_await RequestManager::ClaimItemsFromSystemMessage(messageId);
    if (!response.IsOk()) co_return response;
    if (const auto message = Game::Mail.MailThreadSystemMessages.Get(messageId)) {
        message->IsRewardClaimed = true;
        ItemRewards::ShowNotice(message->Items);
    }
    UpdateSystemMessage();
    RefreshInbox();
    co_return response;
}

Routine<Response> StartNewMailConversation(int recipientId, QString subject, QString body) {
    return RequestManager::StartConversation(recipientId, subject, body);
}

Routine<Response> MailSendReplyToConversation(std::uint32_t conversationId, QString body) {
    return RequestManager::ReplyToConversation(conversationId, body);
}

Routine<Response> BlockUser(int userId, QString userName, QString allianceAcronym) {
    const Response response = co_await RequestManager::BlockUser(userId);
    if (!response.IsOk()) co_return response;
    Game::Account.blockedUsers[userId] = {userId, userName, allianceAcronym};
    BlockUserEvent(userId);
    co_return response;
}

Routine<Response> UnblockUser(int userId) {
    const Response response = co_await RequestManager::UnblockUser(userId);
    if (!response.IsOk()) co_return response;
    Game::Account.blockedUsers.Remove(userId);
    UnblockUserEvent(userId);
    co_return response;
}

} // namespace GameManager
