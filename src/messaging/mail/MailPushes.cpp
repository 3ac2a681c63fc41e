// Pushes about mail, reports and chat.
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "bonuses/Booster.h"
#include "bonuses/SentBonuses.h"
#include "core/device/SoundManager.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "messaging/MessagingEvents.h"
#include "messaging/chat/ChatMessage.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/reports/fights/CityAttacks.h"
#include "messaging/reports/groups/GroupReports.h"
#include "net/PushHandlers.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

void OnRefreshUnreadThreads(Node data) {
    Fields::ReadInto(data, Game::Mail.MailsThreadUnreadCounter);
    UpdateUnreadThreads();
}

void OnRefreshUnreadMessages(Node data) {
    Game::Mail.m_UnreadConversations = ConvertJson::ToInt32(data["unreadConversations"]);
    Game::Mail.m_UnreadReports = ConvertJson::ToInt32(data["unreadReports"]);
    if (const Node unread = data["systemMessages"]) {
        const std::int64_t before = std::exchange(Game::Mail.m_UnreadSystemMessages, ConvertJson::ToInt32(unread));
        UpdateUnreadThreads();
        if (Game::Mail.m_UnreadSystemMessages > before) OnNewSystemMessage();
    }
    UpdateUnreadMessagesDelegates();
    UpdateUnreadArenaReports(Game::Mail.m_UnreadReports);
}

// The list may have been loaded again without the thread that the player is reading.
void KeepOpenThread(std::uint32_t id) {
    const auto open = std::dynamic_pointer_cast<MailThread>(Game::Mail.Open);
    if (open && open->ThreadId == id) Game::AddNewMailThread(open);
}

void AddMessage(const MailConversationMessage &message, Node conversation) {
    if (!Game::Mail.HasFirstPage) return; // the first page will contain it
    KeepOpenThread(message.ConversationThreadId);
    const auto held = Game::Mail.MailThreads.Get(message.ConversationThreadId);
    auto thread = std::dynamic_pointer_cast<MailThreadConversation>(held);
    if (held ? !thread : !conversation) return;
    if (!held) {
        thread = std::make_shared<MailThreadConversation>(conversation);
        thread->ThreadId = message.ConversationThreadId;
        Game::AddNewMailThread(thread);
    }
    const std::size_t known = thread->Messages.size();
    thread->UpdateConversation(message);
    if (held) thread->MessagesCount += static_cast<int>(thread->Messages.size() - known);
    Game::SortMailThreads();
    if (held)
        UpdateConversation(*thread);
    else if (!message.IsNewThread)
        StartRoutine(ConversationThreadGetMessageHistory(thread->ThreadId, message.ConversationId, message.Id, false));
    UpdateInbox();
}

// Before the player first opens the mail there is nothing to update: the unread counts have their own pushes.
void OnNewMessage(Node data) {
    if (!Game::Mail.SelectedMailCategory) return;
    MailConversationMessage message;
    message.Read(data);
    const bool isOwn = message.Sender.Id == Game::m_User->Id;
    if (message.IsNewThread && !isOwn) UpdateUnreadCounters(message.ThreadCategory);
    message.IsRead |= message.IsNewThread && isOwn;
    if (message.ThreadCategory != Game::Mail.SelectedMailCategory) return;
    if (data["sender"]["id"] && !isOwn) ++Game::Mail.m_UnreadConversations;
    AddMessage(message, data["conversation"]);
    SoundManager::PlayMailSound();
    UpdateUnreadMessagesDelegates();
}

void AddReport(Node report) {
    json::value entry = *report["thread"];
    const MailThread thread(entry);
    if (thread.ThreadType == MailThread::ThreadTypeDefinition::Group)
        entry.as_object()["details"] = json::array(1, *report);
    else if (const Node details = report["details"])
        entry.as_object()["details"] = *details;
    KeepOpenThread(thread.ThreadId);
    const bool isHeld = Game::Mail.MailThreads.Contains(thread.ThreadId);
    if (thread.ThreadCategory == Game::Mail.SelectedMailCategory && Game::Mail.HasFirstPage) {
        Game::CreateNewMailThread(entry);
        Game::SortMailThreads();
        UpdateInbox();
    }
    if (thread.ThreadType == MailThread::ThreadTypeDefinition::Report)
        if (const auto arrived = Game::MakeReport(entry)) arrived->ShowNotice();
    if (thread.ThreadType == MailThread::ThreadTypeDefinition::Group) Reports::ShowGroupNotice(MailThreadGroup(entry));
    const auto group = std::dynamic_pointer_cast<MailThreadGroup>(Game::Mail.MailThreads.Get(thread.ThreadId));
    if (!group) return;
    group->SetGroupReportsList(json::value(json::array(1, *report)));
    Game::SortMailThreads();
    UpdateGroupReports();
    UpdateInbox();
    // The group may have been among the older threads, which aren't loaded yet.
    if (!isHeld && !group->Reports.empty())
        StartRoutine(ThreadGroupGetMoreReports(thread.ThreadId, group->Reports.back().Id, false));
}

// Some reports also mean that the player's state has changed.
void ApplyReport(const std::string &type, Node details) {
    if (type == "gather" && details["booster"]) {
        TileBonus bonus;
        bonus.Read(details);
        Game::AddActiveBoostMonument(bonus);
        UINotification::ShowFeat({ScriptLocalization::MonumentTileBoosterTitle(), bonus.BoostText(),
                                  SentBonuses::GetBonusImageDetails(bonus.BonusType).value_or("gather_icon")});
        OnRefreshActiveBoosts();
    } else if (type == "unlockedAllianceResearch") {
        Game::EndAllianceResearchInProgress();
        OnRefreshAllianceResearch();
    }
}

void OnNewReport(Node data) {
    const Node report = data["report"], thread = report["thread"];
    if ((report && report->is_null()) || (thread && thread->is_null())) return;
    if (thread) UpdateUnreadCounters(Game::ReadMailCategory(thread["threadType"]));
    SoundManager::PlayMailSound();
    ++Game::Mail.m_UnreadReports;
    UpdateUnreadMessagesDelegates();
    UpdateUnreadArenaReports(Game::Mail.m_UnreadReports);
    if (!thread) return;
    // Not during a login: the game may still have to tell of older ones.
    const Absence::Telling one(Game::GameLoaded ? Reports::KnownOnceSeen(Mail::ReadDate(thread["updatedAt"]))
                                                : nullptr);
    CrashLog::Guarded([&] { AddReport(report); }); // apply its changes even if it can't be read
    ApplyReport(ConvertJson::ToUtf8(thread["type"]), report["details"]);
}

void OnChatMessage(Node data) {
    if (!UpdateChatMessage.HasSubscribers()) return;
    ChatMessage message;
    message.Read(data);
    UpdateChatMessage(message);
}

const PushHandlers pushes{{"onRefreshUnreadThreads", OnRefreshUnreadThreads},
                          {"onRefreshUnreadMessages", OnRefreshUnreadMessages},
                          {"onNewMessage", OnNewMessage},
                          {"onNewReport", OnNewReport},
                          {"onChatMessage", OnChatMessage}};

} // namespace
