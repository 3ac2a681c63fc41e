#include "messaging/reports/UIReportComponentDescription.h"

void UIReportComponentDescription::Set(const MailThreadReport &report) {
    _text->setText(report.GetDescription());
    _icon->setSprite(report.GetIconSprite());
}

#include "moc_UIReportComponentDescription.cpp"
