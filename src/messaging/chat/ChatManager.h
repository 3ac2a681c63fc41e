// The chat's three rooms: the player's alliance, the kingdom, and one for those who speak the same language.
//
//     ChatChannel &alliance = ChatManager::GetChatChannel(ChatChannel::Type::Alliance);
//     WhileActive(alliance.OnNewChatMessageEv.Subscribe([this](const ChatMessage &message) { … }));
#pragma once
#include "messaging/chat/ChatMessage.h"
#include "net/Response.h"
#include "platform/Observable.h"
#include "platform/Routine.h"
#include <deque>

class ChatChannel {
  public:
    enum class Type : std::int32_t { Alliance, Kingdom, Language };
    enum class Status : std::int32_t { NotJoined, Connecting, Connected, ConnectError };

    static constexpr std::size_t maxMessagesInHistory = 80;

    explicit ChatChannel(Type t) : type(t) {}

    const Type type;
    Observable<Status> ChannelStatus;                   // the history is emptied on Connecting and filled on Connected
    Observable<int> UnreadMessagesCount;                // those that came out of the player's sight
    Event<const ChatMessage &> OnNewChatMessageEv;      // already the last one of the history
    Event<const ChatMessage &> OnChatMessageTranslated; // also when a translation begins or fails

    const std::deque<ChatMessage> &History() const { return chatHistory; } // oldest first
    // The same, but with addTemplate, an empty room returns a message from the adviser.
    std::deque<ChatMessage> GetHistory(bool addTemplate) const;
    QString GetChannelLocalizedName() const;
    const QString &GetChannelId() const { return gameChannelId; } // the servers' id; empty before Connect()

    // Returns false for the alliance's room if the player has no alliance.
    bool Connect();
    void Disconnect(bool leaveChannel); // leaveChannel: also tells the servers

    // Into the game's language.
    void Translate(std::uint64_t messageId);

  private:
    friend struct ChatJoining;
    void OnChannelJoined(Node history);
    void OnChatMessage(const ChatMessage &message);
    bool Keep(ChatMessage message); // false if there is nothing to see
    bool IsInSight() const;
    void SetTranslation(std::uint64_t messageId, const QString &text, bool isComing);

    QString gameChannelId;
    std::deque<ChatMessage> chatHistory;
    Subscription pushes_;
};

namespace ChatManager {

ChatChannel &GetChatChannel(ChatChannel::Type type);

// The room that the player sees or writes in; initially that of the language.
ChatChannel::Type CurrentActiveChatChannel();
// Joins the room and leaves the previous one, but never the alliance's, because the player is notified of its messages.
void SetCurrentActiveChatChannel(ChatChannel::Type type);
inline Event<ChatChannel::Type> OnRoomChanged; // another one is active

// Activates the room that the player selected last, or else the first available one.
void TryJoinPriorityChannel();

void Connect(ChatChannel::Type type, bool forceReconnect);
// Sends to the active room, which is joined first if necessary. The text appears when the servers send it back.
Routine<Response> SendChatMessage(QString text);
void OnDisconnectedFromGameServer();

// The portrait of an ally who has written in the alliance's room lately; empty for others.
QString PortraitOfAlly(const QString &name);

} // namespace ChatManager
