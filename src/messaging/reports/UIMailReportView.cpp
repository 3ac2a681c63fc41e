#include "messaging/reports/UIMailReportView.h"

void UIMailReportView::Show(std::shared_ptr<MailThreadData> item) {
    current_ = std::move(item);
    Set();
    ReturnToStart(*_scrollArea);
}

void UIMailReportView::Set() {
    if (const auto report = std::dynamic_pointer_cast<MailThreadReport>(current_); report && _componentDescription)
        _componentDescription->Set(*report);
}

#include "moc_UIMailReportView.cpp"
