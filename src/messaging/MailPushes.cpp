// What the servers tell of mail, reports and chat.
#include "alliances/AllianceState.h"
#include "core/GameManager.h"
#include "core/device/SoundManager.h"
#include "map/MapDefinitions.h"
#include "messaging/ChatMessage.h"
#include "messaging/UnreadMail.h"
#include "net/PushHandlers.h"
#include "state/Booster.h"

using namespace GameManager;

namespace {

void OnRefreshUnreadThreads(Node data) {
    Fields::ReadInto(data, Game::MailsThreadUnreadCounter);
    UpdateUnreadThreads();
}

void OnRefreshUnreadMessages(Node data) {
    Game::m_UnreadConversations = ConvertJson::ToInt32(data["unreadConversations"]);
    Game::m_UnreadReports = ConvertJson::ToInt32(data["unreadReports"]);
    if (data["systemMessages"]) {
        Game::m_UnreadSystemMessages = ConvertJson::ToInt32(data["systemMessages"]);
        UpdateUnreadThreads();
    }
    UpdateUnreadMessagesDelegates();
    UpdateUnreadArenaReports(Game::m_UnreadReports);
}

// Some reports tell of something that has changed.
void ApplyReport(const std::string &type, Node details) {
    if (type == "gather" && details["booster"]) {
        TileBonus bonus;
        bonus.Read(details);
        Game::AddActiveBoostMonument(bonus);
    } else if (type == "unlockedAllianceResearch") {
        Game::EndAllianceResearchInProgress();
        ScheduleTask([] { OnRefreshAllianceResearch(); });
    }
}

void OnNewReport(Node data) {
    const Node report = data["report"], thread = report["thread"];
    if ((report && report->is_null()) || (thread && thread->is_null())) return;
    if (thread) {
        UpdateUnreadCounters(Game::ReadMailCategory(thread["threadType"]));
        ApplyReport(ConvertJson::ToUtf8(thread["type"]), report["details"]);
    }
    SoundManager::PlayMailSound();
    ++Game::m_UnreadReports;
    UpdateUnreadMessagesDelegates();
    UpdateUnreadArenaReports(Game::m_UnreadReports);
}

void OnChatMessage(Node data) {
    if (!UpdateChatMessage.HasSubscribers()) return;
    ChatMessage message;
    message.Read(data);
    UpdateChatMessage(message);
}

const PushHandlers pushes{{"onRefreshUnreadThreads", OnRefreshUnreadThreads},
                          {"onRefreshUnreadMessages", OnRefreshUnreadMessages},
                          {"onNewReport", OnNewReport},
                          {"onChatMessage", OnChatMessage}};

} // namespace
