#include "messaging/chat/ChatManager.h"
#include "account/AttributionManager.h"
#include "account/PlayerAccount.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "messaging/MessagingRequests.h"
#include "messaging/chat/ChatFullWindow.h"
#include "messaging/chat/ChatLanguage.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/Ask.h"

using Type = ChatChannel::Type;
using Status = ChatChannel::Status;

// Joins one room after the other. While the servers are slow, the next one doesn't wait for long, and the player can
// try again. A late reply still counts.
struct ChatJoining {
    static std::deque<ChatChannel *> &Queue() {
        static std::deque<ChatChannel *> queue;
        return queue;
    }
    static routine::Owner &Running() {
        static auto *owner = new routine::Owner; // outlives the frame loop
        return *owner;
    }

    static void Schedule(ChatChannel &channel) {
        if (std::find(Queue().begin(), Queue().end(), &channel) == Queue().end()) Queue().push_back(&channel);
        if (Running().IsIdle()) Running().Start(IJoin());
    }

    static Routine<> IJoin() {
        while (!Queue().empty()) {
            ChatChannel &channel = *Queue().front();
            const QString id = channel.gameChannelId;
            constexpr double patience = 10; // seconds
            Completion<bool> end;
            const FrameLoop::Pending limit = FrameLoop::After(patience, [end]() mutable { end.Complete(true); });
            StartRoutine(IJoin(channel, end));
            co_await end;
            Queue().pop_front();
            if (channel.ChannelStatus != Status::Connecting) continue;
            if (channel.gameChannelId == id)
                channel.ChannelStatus.Set(Status::ConnectError);
            else
                Queue().push_back(&channel); // the player has chosen another room meanwhile
        }
    }

    static Routine<> IJoin(ChatChannel &channel, Completion<bool> end) {
        const QString id = channel.gameChannelId;
        const Response response = co_await RequestManager::ChatJoinChannel(id);
        const Status status = channel.ChannelStatus;
        const bool isMeant = channel.gameChannelId == id && status != Status::NotJoined;
        if (response.IsOk() && !isMeant)
            StartRoutine(RequestManager::ChatLeaveChannel(id));
        else if (response.IsOk() && status != Status::Connected) // by an earlier attempt
            channel.OnChannelJoined(response.Message()["channelHistory"]);
        end.Complete(true);
    }

    static Routine<> ITranslate(ChatChannel &channel, std::uint64_t messageId) {
        const QString room = channel.gameChannelId;
        const Response response =
            co_await RequestManager::ChatTranslateMessage(messageId, room, Localization::CurrentLanguage().code);
        const QString text = response.IsOk() ? ConvertJson::ToString(response.Message()["translation"]) : QString();
        if (channel.gameChannelId == room) channel.SetTranslation(messageId, text, false);
        if (text.isEmpty())
            ShowFailure(response);
        else
            AttributionManager::TrackEvent(AttributionEvent::EventName::chatTranslateMessage);
    }
};

std::deque<ChatMessage> ChatChannel::GetHistory(bool addTemplate) const {
    const bool lacksAlliance =
        type == Type::Alliance && ChannelStatus == Status::ConnectError && !Game::m_User->IsInAlliance();
    const bool isQuiet = ChannelStatus == Status::Connected && chatHistory.empty();
    if (!addTemplate || (!lacksAlliance && !isQuiet)) return chatHistory;
    namespace Texts = ScriptLocalization;
    return {
        ChatMessage(GameManager::AdviserName(), lacksAlliance ? Texts::JoinAlliance() : Texts::ChatDefaultMessage())};
}

QString ChatChannel::GetChannelLocalizedName() const {
    switch (type) {
    case Type::Alliance:
        return ScriptLocalization::AllianceUppercase();
    case Type::Kingdom:
        return ScriptLocalization::KingdomUppercase();
    case Type::Language:
        break;
    }
    return Game::TitleOfLanguageChat();
}

bool ChatChannel::Connect() {
    if (ChannelStatus == Status::Connecting || ChannelStatus == Status::Connected) return true;
    if (type == Type::Alliance && !Game::m_User->IsInAlliance()) {
        ChannelStatus.Set(Status::ConnectError);
        return false;
    }
    gameChannelId = type == Type::Alliance  ? "alliance_" + QString::number(Game::m_User->AllianceId)
                    : type == Type::Kingdom ? "kingdom"
                                            : Game::SelectedLanguageChat();
    chatHistory.clear();
    ChannelStatus.Set(Status::Connecting);
    ChatJoining::Schedule(*this);
    return true;
}

void ChatChannel::OnChannelJoined(Node history) {
    ForEach(history, [this](Node entry) { // players can write what can't be read
        ChatMessage message;
        message.Read(entry);
        Keep(std::move(message));
    });
    pushes_ = GameManager::UpdateChatMessage.Subscribe([this](const ChatMessage &message) { OnChatMessage(message); });
    ChannelStatus.Set(Status::Connected);
}

// Players can write messages that no row shows. They should not push out what others have said.
bool ChatChannel::Keep(ChatMessage message) {
    if (message.GetPreviewString(0).isEmpty()) return false;
    chatHistory.push_back(std::move(message));
    return true;
}

// Whether the player sees what is said now: in the chat, or in its strip below the city and the map.
bool ChatChannel::IsInSight() const {
    if (ChatManager::CurrentActiveChatChannel() != type) return false;
    return !GameManager::IsViewCovered() || Component::FindFirst<ChatFullWindow>();
}

void ChatChannel::OnChatMessage(const ChatMessage &message) {
    if (message.Channel != gameChannelId || !Keep(message)) return;
    const bool isOwn = message.PlayerId == Game::m_User->Id; // such as what they have activated in a window
    if (!isOwn && !IsInSight()) UnreadMessagesCount.Set(UnreadMessagesCount + 1);
    if (chatHistory.size() > maxMessagesInHistory) chatHistory.pop_front();
    OnNewChatMessageEv(message);
}

void ChatChannel::Translate(std::uint64_t messageId) {
    SetTranslation(messageId, {}, true);
    StartRoutine(ChatJoining::ITranslate(*this, messageId));
}

void ChatChannel::SetTranslation(std::uint64_t messageId, const QString &text, bool isComing) {
    for (ChatMessage &message : chatHistory) {
        if (message.Id != messageId) continue;
        message.TranslatedBody = text;
        message.IsTranslating = isComing;
        return OnChatMessageTranslated(message);
    }
}

void ChatChannel::Disconnect(bool leaveChannel) {
    pushes_.End();
    if (leaveChannel && ChannelStatus == Status::Connected)
        StartRoutine(RequestManager::ChatLeaveChannel(gameChannelId));
    chatHistory.clear();
    ChannelStatus.Set(Status::NotJoined);
    UnreadMessagesCount.Set(0);
}

namespace ChatManager {

static ChatChannel channels[] = {ChatChannel(Type::Alliance), ChatChannel(Type::Kingdom), ChatChannel(Type::Language)};
static Type currentActiveChannel = Type::Language;

ChatChannel &GetChatChannel(Type type) { return channels[static_cast<std::size_t>(type)]; }

Type CurrentActiveChatChannel() { return currentActiveChannel; }

static void Enter(Type type) {
    if (std::exchange(currentActiveChannel, type) == type) return;
    for (ChatChannel &channel : channels)
        if (channel.type != type && channel.type != Type::Alliance) channel.Disconnect(true);
    GetChatChannel(type).Connect();
    GetChatChannel(type).UnreadMessagesCount.Set(0);
    OnRoomChanged(type);
}

// The room that the player selected last; the next session starts with it.
static QString ChoiceKey() { return QString("ChatRoom_%1").arg(Game::m_User->Id); }
static Type Chosen() {
    const int type = Preferences::Plain().GetInt(ChoiceKey());
    return type >= 0 && type < std::ssize(channels) ? static_cast<Type>(type) : Type::Alliance;
}

void SetCurrentActiveChatChannel(Type type) {
    if (Chosen() != type) Preferences::Plain().Set(ChoiceKey(), static_cast<int>(type));
    Enter(type);
}

void TryJoinPriorityChannel() {
    for (const Type type : {Chosen(), Type::Alliance, Type::Kingdom}) {
        if (!GetChatChannel(type).Connect()) continue;
        Enter(type);
        GetChatChannel(Type::Alliance).Connect(); // the player is always notified of its messages
        return;
    }
}

void Connect(Type type, bool forceReconnect) {
    if (forceReconnect) GetChatChannel(type).Disconnect(true);
    GetChatChannel(type).Connect();
}

QString PortraitOfAlly(const QString &name) {
    const std::deque<ChatMessage> &history = GetChatChannel(ChatChannel::Type::Alliance).History();
    const auto latest = std::find_if(history.rbegin(), history.rend(), [&name](const ChatMessage &message) {
        return message.SenderName == name && message.AvatarId > 0; // announcements may lack it
    });
    return latest == history.rend() ? QString() : User::AvatarSprite(latest->PlayerSide, latest->AvatarId);
}

Routine<Response> SendChatMessage(QString text) {
    // What begins like an object could pass for an announcement. Behind this invisible character it is only a text.
    if (text.startsWith(u'{')) text.prepend(u'\u2060');
    ChatChannel &channel = GetChatChannel(CurrentActiveChatChannel());
    channel.Connect();
    const QString room = channel.GetChannelId();
    co_await Until([&channel] { return channel.ChannelStatus != Status::Connecting; });
    if (channel.ChannelStatus != Status::Connected || channel.GetChannelId() != room) co_return Response::NotSent();
    co_return co_await RequestManager::ChatSendMessage(room, text);
}

void OnDisconnectedFromGameServer() {
    ChatJoining::Running().StopAll();
    ChatJoining::Queue().clear();
    for (ChatChannel &channel : channels) channel.Disconnect(false);
}

} // namespace ChatManager
