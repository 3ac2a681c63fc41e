// The view of a report in the mail window. Each type has its own, a panel of the window, registered by one line next to
// the report's class:
//
//     static const MailReport view(MailThreadReport::ReportType::Scout, "Client/Messaging/UIMailReportScout.qml");
//
// UIMailReportNotice.qml shows any report that consists of text, and UIMailReportItems.qml any ReportWithItems. Other
// views derive from UIMailReportView and fill their parts in Set(), which is called each time a report is opened:
//
//     void UIMailReportItems::Set() {
//         UIMailReportView::Set(); // the description
//         const auto &report = Current<ReportWithItems>();
//         _lootItems->Set(report.GetItemsTitle(), report.GetItems());
//     }
//
// The QML file places the parts below the description; copy UIMailReportNotice.qml. The window shows the heading above
// the view and scrolls to the top. Views are kept and reused for the next report of the type.
#pragma once
#include "messaging/mail/MailThread.h"
#include "messaging/reports/UIReportComponentDescription.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/Panels.h"

using MailReport = Panel<MailThreadReport::ReportType>;

class UIMailReportView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scrollArea)
    SCENE_REF_OPTIONAL(UIReportComponentDescription, _componentDescription)

  public:
    void Show(std::shared_ptr<MailThreadData> item);

  protected:
    virtual void Set();

    // The open report or message. It lives as long as the view shows it.
    template<class T> T &Current() const { return dynamic_cast<T &>(*current_); }

    // The same, for callbacks that may outlast it.
    template<class T> std::shared_ptr<T> CurrentAs() const { return std::dynamic_pointer_cast<T>(current_); }

  private:
    std::shared_ptr<MailThreadData> current_;
};
