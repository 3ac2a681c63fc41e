#include "messaging/reports/UIMailReportsView.h"
#include "localization/Format.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/SystemMessages.h"
#include "messaging/reports/groups/UIMailGroupView.h"
#include "ui/theme/Theme.h"

void UIMailReportHeader::Awake() {
    _previousButton->SetButtonActions([this] { OnStep(-1); });
    _nextButton->SetButtonActions([this] { OnStep(1); });
}

void UIMailReportHeader::Set(const Heading &heading, const QString &date) {
    using enum MailThreadReport::GradientType;
    _outcome->setText(heading.Outcome);
    _title->setText(heading.Title);
    _subtitle->setText(heading.Subtitle);
    _date->setText(date);
    _picture->setSprite(heading.Picture);
    light_ = heading.Gradient == Victory    ? Theme::ready
             : heading.Gradient == Defeated ? Theme::missing
                                            : Theme::softInk;
    emit lightChanged();
}

void UIMailReportHeader::EnableArrows(bool hasOthers) {
    for (Button *arrow : {_previousButton, _nextButton}) arrow->setEnabled(hasOthers);
}

void UIMailReportsView::OnEnable() {
    // A group has the date of its newest report.
    WhileActive(GameManager::UpdateGroupReports.Subscribe([this] {
        if (const auto group = std::dynamic_pointer_cast<MailThreadGroup>(Game::Mail.Open)) ShowHeading(*group);
    }));
    WhileActive(GameManager::UpdateInbox.Subscribe([this] { // the player may have answered the report
        if (const auto report = std::dynamic_pointer_cast<MailThreadReport>(Game::Mail.Open)) ShowHeading(*report);
    }));
}

void UIMailReportsView::ShowHeading(const MailThreadReport &report) {
    MailThreadReport::Heading heading = report.GetHeading();
    if (heading.Subtitle == report.GetDescription()) heading.Subtitle.clear(); // the view already shows it
    _header->Set(heading, report.UpdatedAtString());
}

void UIMailReportsView::ShowHeading(const MailThreadGroup &group) {
    const bool isGathering = group.GroupType == MailThreadGroup::GroupTypeDefinition::Gather;
    _header->Set({group.GetTitle(), group.GetSubtitle(), isGathering ? "header_gathering" : "header_trade"},
                 group.UpdatedAtString());
}

void UIMailReportsView::SetGroup(const std::shared_ptr<MailThreadGroup> &group) {
    ShowHeading(*group);
    if (auto *view = views_.Show<UIMailGroupView>(*_viewHolder, "Client/Messaging/MailGroup.qml")) view->Show(group);
}

void UIMailReportsView::SetWindowContentType(std::shared_ptr<MailThreadData> item) {
    auto type = MailThreadReport::ReportType::None;
    if (const auto report = std::dynamic_pointer_cast<MailThreadReport>(item)) {
        ShowHeading(*report);
        type = report->ClientType;
    } else if (const auto message = std::dynamic_pointer_cast<MailThreadSystemMessage>(item)) {
        _header->Set({message->GetTitle().toHtmlEscaped(), {}, message->IsWelcomeBack() ? "welcome_back_report" : ""},
                     Utils::FormatTimeToLocal(message->Timestamp));
        type = message->ClientType();
    }
    if (auto *view = views_.Show<UIMailReportView>(*_viewHolder, MailReport::FileOf(type))) view->Show(std::move(item));
}

#include "moc_UIMailReportsView.cpp"
