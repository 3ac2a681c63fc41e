#include "messaging/chat/ChatFullWindow.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/PlayerTexts.h"
#include "messaging/chat/ChatLanguage.h"
#include "messaging/chat/UITextChatMessage.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;
using Type = ChatChannel::Type;
using Status = ChatChannel::Status;

void MessagingDoors::OpenChat() {
    static QPointer<QQuickItem> window;
    if (!window) window = UIWindow::Load("Client/Messaging/ChatFullWindow.qml");
    UIWindow::ShowClean(window);
}

void ChatFullWindow::Awake() {
    _closeButton->SetButtonActions([this] { UIWindow::Hide(this); });
    _personalizeButton->SetButtonActions(MessagingDoors::OpenChatSettings);
    _changeLanguageButton->SetButtonActions(AccountDoors::ChooseChatLanguage);
    _retryButton->SetButtonActions([this] { Room().Connect(); });
    _chatArrow->SetButtonActions([this] { ReturnToStart(*_messages); });
    _sendButton->SetButtonActions([this] { SubmitTextChatMessage(); },
                                  [] { UINotification::ShowFailure(Texts::Error(), Texts::MessageSystemWriteBody()); });
    _sendButton->setDimmed(true);
    connect(_messageInput, &InputField::textChanged, this, [this] {
        const bool isNothing = PlayerTexts::IsNothing(_messageInput->text());
        _sendButton->setDimmed(isNothing);
        if (!isNothing) ChatManager::SetCurrentActiveChatChannel(Room().type); // the next session starts in this room
    });
    connect(_tabs, &TabsControl::chosen, this, &ChatFullWindow::ChooseRoom);
    connect(_messages, &QQuickFlickable::contentYChanged, this, [this] {
        if (unseen_ > 0 && _messages->isAtYEnd()) SetUnseen(0);
    });
    // A new session begins with all windows closed, so reopen the chat if it was open.
    WhileAlive(GameManager::BeforeSessionEnds.Subscribe([this] {
        if (Game::GameLoaded) wasOpen_ = isVisible(); // otherwise it has ended already, and closed the chat
    }));
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe([this] {
        if (std::exchange(wasOpen_, false)) MessagingDoors::OpenChat();
    }));
}

void ChatFullWindow::OnEnable() {
    for (const Type type : {Type::Alliance, Type::Kingdom, Type::Language}) {
        ChatChannel &room = ChatManager::GetChatChannel(type);
        WhileActive(room.ChannelStatus.Subscribe([this, type](Status) {
            if (ChatManager::CurrentActiveChatChannel() == type) LoadScreen();
        }));
        WhileActive(room.OnNewChatMessageEv.Subscribe([this, type](const ChatMessage &message) {
            if (ChatManager::CurrentActiveChatChannel() == type) OnNewChatMessage(message);
        }));
        WhileActive(room.OnChatMessageTranslated.Subscribe([this](const ChatMessage &) { _messages->Refresh(); }));
    }
    KeepFresh([this] { _messages->Refresh(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
    KeepFresh([this] { ShowTabs(); }, ChatManager::GetChatChannel(Type::Alliance).UnreadMessagesCount);
    Room().Connect(); // does nothing if joined already
    KeepFresh([this] { LoadScreen(); }, ChatManager::OnRoomChanged);
}

void ChatFullWindow::ShowTabs() {
    _tabs->SetTabs({Texts::Alliance(), Texts::Kingdom(), Game::TitleOfLanguageChat()});
    _tabs->SetBadge(0, ChatManager::GetChatChannel(Type::Alliance).UnreadMessagesCount);
    _tabs->SetCurrent(static_cast<int>(ChatManager::CurrentActiveChatChannel()));
}

// Shows the current room, scrolled to its last message.
void ChatFullWindow::LoadScreen() {
    ChatChannel &room = Room();
    room.UnreadMessagesCount.Set(0);
    ShowTabs();
    const bool isLanguage = room.type == Type::Language, isKingdom = room.type == Type::Kingdom;
    // Each kingdom has a separate room, but all have the same id.
    words_.WriteTo(room.GetChannelId() + (isKingdom ? QString::number(Game::m_User->KingdomId) : ""), *_messageInput);
    WaitTogether("message to " + room.GetChannelId(), {_sendButton});
    _changeLanguageButton->setVisible(isLanguage);
    _changeLanguageLabel->setText(Texts::ChatLanguageTabTooltip().replace("{LANGUAGE}", Game::TitleOfLanguageChat()));
    _loader->setVisible(room.ChannelStatus == Status::Connecting);
    _retryButton->setVisible(room.ChannelStatus == Status::ConnectError);
    SetUnseen(0);
    ShowMessages();
    ReturnToStart(*_messages);
}

void ChatFullWindow::ShowMessages() {
    const ChatChannel &room = Room();
    const auto advice = room.History().empty() ? room.GetHistory(true) : std::deque<ChatMessage>();
    _advice->setText(!advice.empty()                              ? advice.front().Body
                     : room.ChannelStatus == Status::ConnectError ? Texts::ActionNotCompleted()
                                                                  : QString());
    const auto keys = KeysOf(room.History(), &ChatMessage::Id);
    _messages->Fill<UITextChatMessage>(keys, [&room](UITextChatMessage &row, int i) {
        if (static_cast<std::size_t>(i) < room.History().size())
            row.SetChatMessage(room.History()[static_cast<std::size_t>(i)]);
    });
}

void ChatFullWindow::OnNewChatMessage(const ChatMessage &message) {
    const bool isOwn = message.PlayerId == Game::m_User->Id, isReadingOlder = !_messages->isAtYEnd();
    ShowMessages();
    if (isOwn)
        ReturnToStart(*_messages);
    else if (isReadingOlder)
        SetUnseen(unseen_ + 1);
}

void ChatFullWindow::SetUnseen(int count) {
    if (std::exchange(unseen_, count) != count) emit unseenChanged();
}

void ChatFullWindow::ChooseRoom(int tab) {
    const Type type = static_cast<Type>(tab);
    if (type == Type::Alliance && !Game::m_User->IsInAlliance()) {
        ShowTabs();
        return GameManager::LaunchJoinAllianceOrAllianceWindow();
    }
    ChatManager::SetCurrentActiveChatChannel(type);
}

void ChatFullWindow::SubmitTextChatMessage() {
    Ask(_sendButton, words_.Send(ChatManager::SendChatMessage(PlayerTexts::ToSend(_messageInput->text()))));
}

#include "moc_ChatFullWindow.cpp"
