#include "messaging/mail/window/UIModalComposeMail.h"
#include "account/PlayerAccount.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayersWords.h"
#include "messaging/mail/MailCommands.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

using namespace ScriptLocalization;

static const ScreenAsset asset("Modal - Compose Mail", "Client/Messaging/UIModalComposeMail.qml");

void GameManager::ComposeMessage(const DestinationUser &destinationUser, std::function<void()> opened) {
    ScreenManager::Instance()->OpenScreen<UIModalComposeMail>(
        "Modal - Compose Mail",
        [=](UIModalComposeMail &mail) {
            mail.Set(destinationUser);
            if (opened) opened();
        },
        false);
}

void UIModalComposeMail::Awake() {
    for (InputField *field : {_subjectField, _replyField})
        connect(field, &InputField::textChanged, this, [this] { CheckIfCanSendMessage(); });
    _sendButton->SetButtonActions([this] { ReplySuccess(); }, [this] { ReplyError(); });
}

void UIModalComposeMail::Set(const ::DestinationUser &user) {
    DestinationUser = user;
    _toField->setText(user.playerName);
    _subjectField->setText({});
    _replyField->setText({});
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(user.ownerId);
    _subjectField->setPlaceholder(isBlocked ? BlockedUserFeedbackInMail() : MessageSystemWriteSubject());
    _replyField->setPlaceholder(isBlocked ? BlockedUserFeedbackInMail() : MessageSystemWriteBody());
    CheckIfCanSendMessage();
}

void UIModalComposeMail::CheckIfCanSendMessage() {
    const auto isEmpty = [](const InputField *field) { return PlayersWords::IsNothing(field->text()); };
    _sendButton->setDimmed(isEmpty(_toField) || isEmpty(_subjectField) || isEmpty(_replyField)
                           || GameManager::CheckIfUserIsBlocked(DestinationUser.ownerId));
}

void UIModalComposeMail::ReplySuccess() {
    const auto words = [](const InputField *field) { return PlayersWords::WithoutCodes(field->text()); };
    Ask(this, _sendButton,
        GameManager::StartNewMailConversation(DestinationUser.ownerId, words(_subjectField), words(_replyField)),
        [this, receiver = DestinationUser.playerName, sent = _replyField->text()](Node) {
            UINotification::Show(MessageSentNotificationTitle(), receiver, "mail");
            if (_replyField->text() == sent) Close(); // or else the player writes the next one
        });
}

void UIModalComposeMail::ReplyError() {
    if (GameManager::CheckIfUserIsBlocked(DestinationUser.ownerId))
        UINotification::Show(Error(), BlockedUserFeedbackInMail(), "_empty");
    else
        UINotification::Show(PleaseFillBodyAndSubjectTitle(), PleaseFillBodyAndSubjectDescription(), "_empty");
}

#include "moc_UIModalComposeMail.cpp"
