#include "messaging/reports/notices/UIMailReportAvAMatchmaking.h"
#include "alliances/UIComponentUserDisplay.h"
#include "messaging/reports/notices/StatusReports.h"
#include "state/Game.h"
#include "state/User.h"

static const MailReport view(MailThreadReport::ReportType::AvAMatchmaking,
                             "Client/Messaging/UIMailReportAvAMatchmaking.qml");

void UIMailReportAvAMatchmaking::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportAvAMatchmaking>();
    std::vector<QString> members;
    if (report.Reason.isEmpty()) members = report.Members;
    const std::size_t count = members.size();
    _layout->Fill<UIComponentUserDisplay>(count, [members = std::move(members)](UIComponentUserDisplay &row, int i) {
        UserDisplayData data;
        data.Rank = QString::number(i + 1);
        data.Name = members[static_cast<std::size_t>(i)];
        data.IsHighlighted = data.Name == Game::m_User->Name;
        row.Set(data);
    });
}

#include "moc_UIMailReportAvAMatchmaking.cpp"
