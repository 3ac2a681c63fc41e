#include "messaging/chat/UITextChatMessage.h"
#include "account/AccountDoors.h"
#include "account/PlayerAccount.h"
#include "core/utils/Text.h"
#include "events/KingdomEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "messaging/PlayerTexts.h"
#include "messaging/chat/ChatManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "store/PlayerStore.h"

void UITextChatMessage::Awake() {
    _avatarButton->SetButtonActions([this] { OnUserClickAvatar(); });
    _translateButton->SetButtonActions(
        [this] { ChatManager::GetChatChannel(ChatManager::CurrentActiveChatChannel()).Translate(message_.Id); });
    WhileAlive(Localization::TextsChanged.Subscribe([this] {
        if (std::exchange(kind_, Nothing) != Nothing) SetChatMessage(ChatMessage(message_));
    }));
}

// Not every message has an id of its own.
static auto IdentityOf(const ChatMessage &message) {
    return std::tie(message.Id, message.Channel, message.PlayerId, message.Timestamp, message.Body);
}

void UITextChatMessage::SetChatMessage(const ChatMessage &message) {
    using Type = ChatMessage::ChatMessageType;
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(message.PlayerId);
    // The list refills all visible rows for each new message: skip unchanged ones.
    const bool isShown = kind_ != Nothing && IdentityOf(message) == IdentityOf(message_);
    if (isShown && isBlocked == isBlocked_ && message.TranslatedBody == message_.TranslatedBody
        && message.IsTranslating == message_.IsTranslating)
        return;
    message_ = message;
    isBlocked_ = isBlocked;
    const bool isOwn = message.PlayerId == Game::m_User->Id;
    kind_ = message.MessageType == Type::Announcement ? Announcement
            : message.MessageType != Type::Text       ? Nothing
            : isOwn                                   ? Own
                                                      : Others;
    if (kind_ == Announcement) {
        _announcement->setText(message.GetPreviewString(0));
        _announcement->setTone(message.Body.compare("joined", Qt::CaseInsensitive) == 0 ? Label::Ready
                                                                                        : Label::SoftInk);
    } else if (kind_ != Nothing) {
        if (!isShown) ShowSender(message, isOwn);
        ShowBody();
        ShowTranslation();
    }
    emit kindChanged();
}

// Each bubble has a second picture, which points to the player's own portrait.
static QString BubbleFrame(int chatBubble, bool isOwn) {
    return QString("chat-frame-") + (chatBubble == 623 ? "stpatrick" : "default") + (isOwn ? "-me" : "");
}

void UITextChatMessage::ShowSender(const ChatMessage &sender, bool isOwn) {
    _avatarButton->setEnabled(sender.PlayerId > 0 && !isOwn); // the adviser has no id
    _avatar->setSprite(sender.PlayerSide != PlayerSide::None ? User::AvatarSprite(sender.PlayerSide, sender.AvatarId)
                       : sender.PlayerId > 0                 ? "0_avatar_1"
                                                             : Game::m_User->GetAdvisorSprite());
    _countryFlag->setSprite(FlagOf(sender.CountryCode));
    _sender->setText(WithAcronym(sender.SenderAcronym, sender.SenderName));
    _sender->setTone(KvKGameEvent::IsOutlander(sender.OriginalKingdomId) ? Label::Missing : Label::Ink);
    _vipLabel->setVisible(sender.VipLevel != 0);
    _vipLabel->setText("VIP " + QString::number(sender.VipLevel));
    _date->setText(Utils::FormatTimeToLocalFromString(sender.Timestamp));
    _bubble->setFrame(BubbleFrame(sender.ActiveChatBubbleId, isOwn));

    constexpr int firstOfDisgrace = 10;
    const int title = sender.WonderTitleId, kingdom = sender.OriginalKingdomId;
    const QString name =
        title ? Localization::Text(Game::GetWonderTitleTerm(title, kingdom == Game::SuperKingdom.RealKingdomID)) : "";
    _titleLabel->setVisible(!name.isEmpty()); // newer versions may know more titles
    _titleLabel->setTone(title < firstOfDisgrace ? Label::Ready : Label::Missing);
    if (!name.isEmpty())
        _titleLabel->setText(name + ", F" + QString::number(Game::m_Kingdoms.GetDisplayKingdomId(kingdom)));
}

// Limits the length, so that a row can always be scrolled past, and joins further lines, as players could write a dot
// on each.
static QString MarkedUpToLimit(const QString &words) {
    constexpr int longest = 5000, mostLines = 30;
    QString shown = StringExtensions::UnicodeSafeSubstring(words, 0, longest);
    int lines = 1;
    for (QChar &letter : shown)
        if (letter == u'\n' && ++lines > mostLines) letter = u' ';
    return PlayerTexts::Marked(shown);
}

void UITextChatMessage::ShowBody() {
    _body->setTone(isBlocked_ ? Label::SoftInk : Label::Ink);
    _body->setText(isBlocked_ ? ScriptLocalization::BlockedUserMessage().toHtmlEscaped()
                              : MarkedUpToLimit(message_.Body));
}

void UITextChatMessage::ShowTranslation() {
    const bool canTranslate = !isBlocked_ && !message_.Body.isEmpty() && kind_ == Others;
    const QString text = canTranslate ? message_.TranslatedBody : QString();
    _translatedBody->setVisible(!text.isEmpty());
    _translatedBody->setText(MarkedUpToLimit(text));
    _translateButton->setVisible(canTranslate && text.isEmpty());
    _translateButton->setLoading(message_.IsTranslating);
}

void UITextChatMessage::SetForDisplay(int chatBubble, const QString &words) {
    const User &user = *Game::m_User;
    ChatMessage sample;
    sample.PlayerId = user.Id;
    sample.SenderName = user.Name;
    sample.SenderAcronym = user.AllianceAcronym;
    sample.PlayerSide = user.PlayerSide;
    sample.AvatarId = static_cast<int>(user.Avatar);
    sample.CountryCode = user.CountryCode;
    sample.VipLevel = Game::Store.VipState.Level;
    sample.ActiveChatBubbleId = chatBubble;
    sample.Body = words;
    sample.MessageType = ChatMessage::ChatMessageType::Text;
    message_ = sample;
    kind_ = Own;
    ShowSender(sample, true);
    ShowBody();
    ShowTranslation();
    emit kindChanged();
}

void UITextChatMessage::OnUserClickAvatar() {
    UserMenuData user;
    user.AvatarId = message_.PlayerSide == PlayerSide::None ? 1 : message_.AvatarId; // the same face as here
    user.UserId = message_.PlayerId;
    user.UserName = message_.SenderName;
    user.PlayerSide = message_.PlayerSide;
    user.AllianceId = message_.AllianceId;
    user.AllianceAcronym = message_.SenderAcronym;
    user.AllianceName = message_.AllianceName;
    user.AllianceStatus = message_.AllianceStatus;
    user.TextToCopy = message_.Body;
    user.CountryCode = message_.CountryCode;
    AccountDoors::OpenUserMenu(user);
}

#include "moc_UITextChatMessage.cpp"
