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
    Observable<Status> ChannelStatus;                   // Connecting empties the history, Connected fills it
    Observable<int> UnreadMessagesCount;                // those that came while another room was active
    Event<const ChatMessage &> OnNewChatMessageEv;      // it is the last of the history
    Event<const ChatMessage &> OnChatMessageTranslated; // or is about to be, or can't be

    const std::deque<ChatMessage> &History() const { return chatHistory; } // oldest first
    // The same, but a room that has nothing to show gives the adviser's word.
    std::deque<ChatMessage> GetHistory(bool addTemplate) const;
    QString GetChannelLocalizedName() const;
    const QString &GetChannelId() const { return gameChannelId; } // on the servers, once it was joined

    // False when there is no such room: the player is in no alliance.
    bool Connect();
    void Disconnect(bool leaveChannel); // leaveChannel tells the servers

    // Into the language of the game.
    void Translate(std::uint64_t messageId);

  private:
    friend struct ChatJoining;
    void OnChannelJoined(Node history);
    void OnChatMessage(const ChatMessage &message);
    void SetTranslation(std::uint64_t messageId, const QString &text, bool isComing);

    QString gameChannelId;
    std::deque<ChatMessage> chatHistory;
    Subscription pushes_;
};

namespace ChatManager {

ChatChannel &GetChatChannel(ChatChannel::Type type);

// The room that the player sees, or writes in: at first that of the language.
ChatChannel::Type CurrentActiveChatChannel();
// Joins it, and leaves the one before, but never the alliance's: the player is told of what is said there.
void SetCurrentActiveChatChannel(ChatChannel::Type type);

// Joins the room that the player has chosen last, or the first that there is for them, and makes it the active one.
// Tells with OnPriorityChannel.
void TryJoinPriorityChannel();
extern Event<ChatChannel::Type> OnPriorityChannel;

void Connect(ChatChannel::Type type, bool forceReconnect);
// To the active room, which is joined first if need be, and shows the text when the servers send it back.
Routine<Response> SendChatMessage(QString text);
void OnDisconnectedFromGameServer();

} // namespace ChatManager
