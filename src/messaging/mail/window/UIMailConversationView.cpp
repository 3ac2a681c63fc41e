#include "messaging/mail/window/UIMailConversationView.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "messaging/PlayerTexts.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

constexpr std::size_t pageSize = 10;
constexpr double secondsToScroll = 0.7;

static void OpenSender(const MailConversationMessageSender &sender) {
    AccountDoors::OpenUserMenu({.AvatarId = sender.AvatarId,
                                .UserId = sender.Id,
                                .UserName = sender.Name,
                                .PlayerSide = sender.PlayerSide,
                                .AllianceId = sender.AllianceId,
                                .AllianceAcronym = sender.AllianceAcronym,
                                .AllianceName = sender.AllianceName,
                                .AllianceStatus = {},
                                .TextToCopy = {}});
}

void UIMailConversationListing::SetData(const MailThreadConversation &conversation,
                                        const MailConversationMessage &message) {
    const MailConversationMessageSender &sender = message.Sender;
    const bool isHidden = conversation.IsAllianceConversation() && GameManager::CheckIfUserIsBlocked(sender.Id);
    const QString words = isHidden ? ScriptLocalization::BlockedUserMessage() : conversation.GetMessageBody(message);
    _avatar->setSprite(sender.Portrait());
    _senderButton->setEnabled(sender.IsPlayer());
    _senderButton->SetButtonActions([sender] { OpenSender(sender); });
    _title->setText(sender.FullName());
    _date->setText(Utils::FormatTimeToLocal(message.Timestamp));
    _body->setText(PlayerTexts::Marked(words));
    _copyButton->SetButtonActions([words] { StringExtensions::CopyToClipboard(words); });
    isOwn_ = sender.Id == Game::m_User->Id;
    isInvitation_ = conversation.ConversationDetails.Type == MailThreadConversation::Types::Invite;
    const int alliance = conversation.ConversationDetails.AllianceId;
    isDeclined_ = Game::IsInvitationDeclined(alliance, message.Timestamp);
    WaitTogether(QString("invitation of alliance %1").arg(alliance), {_acceptButton, _rejectButton});
    _acceptButton->SetButtonActions([alliance] { GameManager::PlayerAllianceActions("accept", alliance); });
    _rejectButton->SetButtonActions([alliance] { GameManager::PlayerAllianceActions("reject", alliance); });
    emit changed();
}

void UIMailConversationView::Awake() {
    _previousButton->SetButtonActions([this] { OnStep(-1); });
    _nextButton->SetButtonActions([this] { OnStep(1); });
    connect(_replyField, &InputField::textChanged, this, [this] { EnableOrDisableReplyField(); });
    _replyButton->SetButtonActions(
        [this] { Reply(); },
        [] { UINotification::ShowFailure(ScriptLocalization::Error(), ScriptLocalization::SendReply()); });
    LoadOnPull(
        *_messages, ScrollEnd::Top,
        [this] { return CurrentMailThreadConversation && CurrentMailThreadConversation->Messages.size() >= pageSize; },
        [this] {
            const MailThreadConversation &shown = *CurrentMailThreadConversation;
            return GameManager::ConversationThreadGetMessageHistory(shown.ThreadId, shown.Id, shown.Messages.front().Id,
                                                                    true);
        });
}

void UIMailConversationView::OnEnable() {
    WhileActive(GameManager::UpdateConversation.Subscribe([this](const MailThreadConversation &updated) {
        if (CurrentMailThreadConversation && updated.ThreadId == CurrentMailThreadConversation->ThreadId) LoadView();
    }));
    const auto refresh = [this] {
        _messages->Refresh();
        if (CurrentMailThreadConversation) _title->setText(CurrentMailThreadConversation->GetTitle());
        EnableOrDisableReplyField();
    };
    KeepFresh(refresh, GameManager::BlockUserEvent, GameManager::UnblockUserEvent, GameManager::OnDeclineInvitation);
}

void UIMailConversationView::SetConversation(std::shared_ptr<MailThreadConversation> conversation) {
    words_.WriteTo("conversation" + QString::number(conversation->Id), *_replyField);
    CurrentMailThreadConversation = std::move(conversation);
    WaitTogether(QString("reply to conversation %1").arg(CurrentMailThreadConversation->Id), {_replyButton});
    _messages->Fill(0, {});
    const auto &messages = CurrentMailThreadConversation->Messages;
    const auto unread = std::ranges::find(messages, false, &MailConversationMessage::IsRead);
    LoadView();
    jump_ = {};
    if (unread == messages.end()) return ReturnToStart(*_messages);
    const int first = static_cast<int>(unread - messages.begin());
    _messages->CenterOnItem(first);
    jump_ = FrameLoop::After(secondsToScroll, [this, first] {
        if (auto *row = dynamic_cast<UIMailConversationListing *>(_messages->itemAtIndex(first))) emit row->jumped();
    });
}

void UIMailConversationView::EnableArrows(bool hasOthers) {
    for (Button *arrow : {_previousButton, _nextButton}) arrow->setEnabled(hasOthers);
}

void UIMailConversationView::LoadView() {
    const auto &shown = CurrentMailThreadConversation;
    const auto &messages = shown->Messages;
    const bool isAlliance = shown->IsAllianceConversation() || messages.empty();
    _avatar->setSprite(isAlliance ? "alliance_icon" : messages.back().Sender.Portrait());
    _title->setText(shown->GetTitle());
    _subtitle->setText(shown->GetMembersListString());
    _date->setText(shown->UpdatedAtString());
    _count->setText(Utils::FormatNumber(shown->CountMessages()));
    _messages->Fill<UIMailConversationListing>(
        KeysOf(messages, &MailConversationMessage::Id), [this](UIMailConversationListing &row, int index) {
            const auto &all = CurrentMailThreadConversation->Messages;
            if (static_cast<std::size_t>(index) < all.size())
                row.SetData(*CurrentMailThreadConversation, all[static_cast<std::size_t>(index)]);
        });
    _replyArea->setVisible(shown->CanReplyToConversation());
    EnableOrDisableReplyField();
    GameManager::MarkThreadAsRead(shown);
}

void UIMailConversationView::EnableOrDisableReplyField() {
    if (!CurrentMailThreadConversation) return;
    const auto *other = CurrentMailThreadConversation->GetMessageSender();
    const bool isBlocked = !CurrentMailThreadConversation->IsAllianceConversation() && other
                           && GameManager::CheckIfUserIsBlocked(other->Id);
    _replyField->setEnabled(!isBlocked);
    _replyButton->setEnabled(!isBlocked);
    _replyButton->setDimmed(PlayerTexts::IsNothing(_replyField->text()));
    _replyField->setPlaceholder(isBlocked ? ScriptLocalization::BlockedUserFeedbackInMail()
                                          : ScriptLocalization::SendReply());
}

void UIMailConversationView::Reply() {
    ReturnToStart(*_messages); // whose end the list then follows
    Ask(_replyButton, words_.Send(GameManager::MailSendReplyToConversation(CurrentMailThreadConversation->Id,
                                                                           PlayerTexts::ToSend(_replyField->text()))));
}

#include "moc_UIMailConversationView.cpp"
