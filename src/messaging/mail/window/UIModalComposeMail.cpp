#include "messaging/mail/window/UIModalComposeMail.h"
#include "account/PlayerAccount.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayerTexts.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

using namespace ScriptLocalization;

static const ScreenAsset asset("Modal - Compose Mail", "Client/Messaging/UIModalComposeMail.qml");

void GameManager::ComposeMessage(const DestinationUser &destinationUser) {
    ScreenManager::Instance()->OpenScreen<UIModalComposeMail>(
        "Modal - Compose Mail", [destinationUser](UIModalComposeMail &mail) { mail.Set(destinationUser); });
}

void UIModalComposeMail::Awake() {
    for (InputField *field : {_subjectField, _replyField})
        connect(field, &InputField::textChanged, this, [this] { CheckIfCanSendMessage(); });
    _sendButton->SetButtonActions([this] { ReplySuccess(); }, [this] { ReplyError(); });
    CheckIfCanSendMessage();
}

void UIModalComposeMail::Set(const ::DestinationUser &user) {
    DestinationUser = user;
    _toField->setText(user.playerName);
    const QString receiver =
        user.ownerId ? QString::number(user.ownerId) : "alliance" + QString::number(Game::m_User->AllianceId);
    subject_.WriteTo("subject" + receiver, *_subjectField);
    body_.WriteTo("letter" + receiver, *_replyField);
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(user.ownerId);
    _subjectField->setPlaceholder(isBlocked ? BlockedUserFeedbackInMail() : MessageSystemWriteSubject());
    _replyField->setPlaceholder(isBlocked ? BlockedUserFeedbackInMail() : MessageSystemWriteBody());
    CheckIfCanSendMessage();
}

void UIModalComposeMail::CheckIfCanSendMessage() {
    const auto isEmpty = [](const InputField *field) { return PlayerTexts::IsNothing(field->text()); };
    _sendButton->setDimmed(isEmpty(_toField) || isEmpty(_subjectField) || isEmpty(_replyField)
                           || GameManager::CheckIfUserIsBlocked(DestinationUser.ownerId));
}

void UIModalComposeMail::ReplySuccess() {
    const auto words = [](const InputField *field) { return PlayerTexts::ToSend(field->text()); };
    Ask(this, _sendButton,
        GameManager::StartNewMailConversation(DestinationUser.ownerId, words(_subjectField), words(_replyField)),
        [this, own = OpenScreens(), receiver = DestinationUser.playerName, forgetSubject = subject_.WhenSent(),
         forgetBody = body_.WhenSent()](Node reply) {
            UINotification::Show(MessageSentNotificationTitle(), receiver, "mail");
            forgetSubject(reply);
            forgetBody(reply);
            if (_replyField->text().isEmpty()) own.Close(*this); // otherwise the player is writing the next one
        });
}

void UIModalComposeMail::ReplyError() {
    if (GameManager::CheckIfUserIsBlocked(DestinationUser.ownerId))
        UINotification::ShowFailure(Error(), BlockedUserFeedbackInMail());
    else
        UINotification::ShowFailure(PleaseFillBodyAndSubjectTitle(), PleaseFillBodyAndSubjectDescription());
}

#include "moc_UIModalComposeMail.cpp"
