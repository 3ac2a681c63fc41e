#include "overlay/ChatPreviewWindow.h"
#include "account/AccountEvents.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/chat/ChatLanguage.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/User.h"

using Type = ChatChannel::Type;

static bool IsOutsideAlliance(Type room) {
    return room == Type::Alliance && Game::m_User && !Game::m_User->IsInAlliance();
}

// The last two messages, on one line each, or only the last one on both lines if it is long.
static QString GetPreviewMessage(const std::deque<ChatMessage> &history) {
    constexpr int limit = 40, oneLineLimit = 23;
    if (history.empty()) return {};
    const ChatMessage &last = history.back();
    const QString lastText = last.GetPreviewString(limit);
    if (history.size() == 1 || last.Body.size() > oneLineLimit || lastText.contains("<br>")) return lastText;
    const ChatMessage &previous = history[history.size() - 2];
    const QString previousText =
        previous.GetPreviewString(previous.Body.size() > oneLineLimit ? oneLineLimit : limit).replace("<br>", " ");
    // If one is in Arabic or Hebrew, the upper line would set the reading direction of the lower one, too.
    return Utils::WithoutIdleIsolation(previousText + "<br>" + Utils::Isolated(lastText));
}

void ChatPreviewScreen::Awake() {
    _button->SetButtonActions([this] { OnClick(); });
}

void ChatPreviewScreen::OnEnable() {
    using namespace GameManager;
    ChatChannel &channel = ChatManager::GetChatChannel(static_cast<Type>(room_));
    KeepFresh([this] { RefreshChatText(); }, channel.ChannelStatus, channel.OnNewChatMessageEv, BlockUserEvent,
              UnblockUserEvent, OnRefreshUser, Localization::TextsChanged);
}

void ChatPreviewScreen::RefreshChatText() {
    namespace Texts = ScriptLocalization;
    const Type room = static_cast<Type>(room_);
    const ChatChannel &channel = ChatManager::GetChatChannel(room);
    const bool isConnecting = channel.ChannelStatus == ChatChannel::Status::Connecting,
               isLanguage = room == Type::Language;
    _loader->setVisible(isConnecting && !isLanguage);
    _textDisplay->setVisible(!isConnecting || isLanguage);
    QString text = GetPreviewMessage(channel.History());
    const bool isEmpty = text.isEmpty();
    if (isConnecting && isLanguage)
        text = Texts::ChatLoadingLanguageChatMessage().replace("{LANGUAGE}", Game::TitleOfLanguageChat());
    else if (isEmpty)
        text = IsOutsideAlliance(room) ? Texts::ChatJoinAlliance() : Texts::ChatDefaultMessage();
    _textDisplay->setTone(isEmpty ? Label::SoftLight : Label::Light);
    _textDisplay->setText(text);
}

void ChatPreviewScreen::OnClick() {
    constexpr const char *names[] = {"Alliance", "Kingdom", "Language"};
    if (IsOutsideAlliance(static_cast<Type>(room_))) return GameManager::LaunchJoinAllianceOrAllianceWindow();
    RequestManager::LogMetric("tapCityChat", {{"chatType", names[room_]}});
    AttributionManager::TrackEvent(AttributionEvent::EventName::tapCityChat);
    MessagingDoors::OpenChat();
}

void ChatPreviewWindow::OnEnable() {
    KeepFresh([this] { emit currentScreenChanged(); }, ChatManager::OnRoomChanged);
    WhileActive(ChatManager::GetChatChannel(Type::Alliance).UnreadMessagesCount.Subscribe([this](int count) {
        _notificationBubble->ToggleVisibility(count);
    }));
}

void ChatPreviewWindow::SwipeTo(int screen) {
    if (screen == CurrentScreen()) return;
    ChatManager::SetCurrentActiveChatChannel(static_cast<Type>(screen));
    RequestManager::LogMetric("onSwipeToChangeChat", {{"chat", screen}});
}

#include "moc_ChatPreviewWindow.cpp"
