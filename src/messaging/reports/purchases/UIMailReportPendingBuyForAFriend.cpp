#include "messaging/reports/purchases/UIMailReportPendingBuyForAFriend.h"
#include "localization/Format.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/reports/purchases/StoreReports.h"
#include "store/StoreRequests.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

using Status = BuyForAFriendReportStatus;
using ReportType = MailThreadReport::ReportType;
namespace Texts = ScriptLocalization;

static const MailReport view(ReportType::PendingBuyForAFriend, "Client/Messaging/UIMailReportPendingBuyForAFriend.qml");

void UIMailReportPendingBuyForAFriend::Awake() {
    _acceptButton->SetButtonActions([this] { Answer(_acceptButton, "accept"); });
    _declineButton->SetButtonActions([this] { Answer(_declineButton, "reject"); });
}

void UIMailReportPendingBuyForAFriend::Set() {
    UIMailReportItems::Set();
    // As the button that deletes it.
    WaitTogether(QString("thread %1").arg(Current<ReportPendingBuyForAFriend>().ThreadId),
                 {_acceptButton, _declineButton});
    ShowStatus();
}

void UIMailReportPendingBuyForAFriend::Answer(Button *button, const char *action) {
    const auto gift = CurrentAs<ReportPendingBuyForAFriend>();
    const auto send = [=, this] {
        Ask(this, button, RequestManager::BuyForAFriendPack(gift->ThreadId, action), [this, gift, button](Node) {
            gift->ReportStatus = button == _acceptButton ? Status::accepted : Status::rejected;
            ShowStatus(); // another report may be open by now
            GameManager::RefreshInbox();
        });
    };
    if (button == _acceptButton) return send();
    UIWindowGeneralPopup::Confirm(Texts::Warning(), Texts::DeleteMessageGiftsLost(), send,
                                  Premise([gift] { return gift->HasPendingGift(); }));
}

void UIMailReportPendingBuyForAFriend::ShowStatus() {
    const auto &gift = Current<ReportPendingBuyForAFriend>();
    const bool isPending = gift.HasPendingGift();
    _acceptButton->setVisible(isPending);
    _declineButton->setVisible(isPending);
    _giftStatus->setTone(isPending || gift.ReportStatus == Status::accepted ? Label::Ready : Label::Missing);
    if (isPending)
        _giftStatus->CountTo(
            gift.ExpireAt,
            [this] {
                ShowStatus();
                GameManager::RefreshInbox();
            },
            [](int seconds) { return Texts::GiftExpiresIn() + ": " + Utils::FormatTime(seconds); });
    else
        _giftStatus->Stop(gift.Outcome());
}

#include "moc_UIMailReportPendingBuyForAFriend.cpp"
