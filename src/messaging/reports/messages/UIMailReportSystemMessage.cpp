#include "messaging/reports/messages/UIMailReportSystemMessage.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/MailCommands.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

using ReportType = MailThreadReport::ReportType;

static const MailReport views[] = {
    {ReportType::SystemMessage, "Client/Messaging/UIMailReportSystemMessage.qml"},
    {ReportType::SystemWelcomeBackMessage, "Client/Messaging/UIMailReportSystemMessage.qml"}};

void UIMailReportSystemMessage::Awake() {
    _collectButton->SetButtonActions(
        [this] {
            Ask(this, _collectButton, GameManager::ClaimSystemMessageRewards(Current<MailThreadSystemMessage>().Id));
        },
        [] {
            UINotification::ShowFailure(ScriptLocalization::Notice(),
                                        ScriptLocalization::AdminMessageUpdateGameErrorTitle());
        });
    WhileAlive(GameManager::UpdateSystemMessage.Subscribe([this] {
        if (isVisible() && CurrentAs<MailThreadSystemMessage>()) Set();
    }));
}

void UIMailReportSystemMessage::Set() {
    const auto message = CurrentAs<MailThreadSystemMessage>();
    _message->Set(message);
    UIReportComponentItems::Tiles tiles;
    tiles.Add(message->Items);
    _collectButton->setVisible(!message->Items.empty()); // also if this version knows none of the items
    _rewards->Set(ScriptLocalization::Items(), std::move(tiles));
    _collectButton->setText(message->IsRewardClaimed ? ScriptLocalization::AdminMessageRewardsCollected()
                                                     : ScriptLocalization::AdminMessageType1Button());
    _collectButton->setEnabled(!message->IsRewardClaimed);
    _collectButton->setDimmed(!message->CanClaimReward);
    WaitTogether(QString("gift of message %1").arg(message->Id), {_collectButton});
}

#include "moc_UIMailReportSystemMessage.cpp"
