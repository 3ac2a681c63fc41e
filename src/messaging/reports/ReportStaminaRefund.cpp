#include "messaging/reports/ReportStaminaRefund.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/reports/UIMailReportView.h"

static const ReportPayload<ReportStaminaRefund> payload(MailThreadReport::ReportType::StaminaRefund);
static const MailReport view(MailThreadReport::ReportType::StaminaRefund, "Client/Messaging/UIMailReportNotice.qml");

ReportStaminaRefund::ReportStaminaRefund(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("reason", ReasonType)("amount", Amount);
}

QString ReportStaminaRefund::GetTitle() const {
    const QString title = ReasonType == "noMember" ? ScriptLocalization::FortStaminaRefundNoMembersMessageSubject()
                                                   : ScriptLocalization::StaminaRefundMessageSubject();
    return Label::Marked(title, {{"{AMOUNT_STAMINA}", Utils::FormatNumber(Amount)}});
}

QString ReportStaminaRefund::GetSubtitle() const {
    const QString subtitle = ReasonType == "cancel"          ? ScriptLocalization::FortStaminaRefundMessageText()
                             : ReasonType == "monsterKilled" ? ScriptLocalization::MonsterStaminaRefundMessageText()
                             : ReasonType == "noMember" ? ScriptLocalization::FortStaminaRefundNoMembersMessageText()
                                                        : QString();
    return Label::Marked(subtitle, {{"{AMOUNT_STAMINA}", Utils::FormatNumber(Amount)}});
}
