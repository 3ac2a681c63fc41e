// What the mail window shows of a report. Each type has a view, a panel of the window, which one line beside the
// report's class makes known:
//
//     static const MailReport view(MailThreadReport::ReportType::KingTax, "Client/Messaging/UIMailReportKingTax.qml");
//
// A report that only has something to say needs no more than UIMailReportNotice.qml. Any other derives from
// UIMailReportView and fills its parts in Set(), which runs each time that one is opened:
//
//     void UIMailReportKingTax::Set() {
//         UIMailReportView::Set(); // the description
//         _resources->Set(Current<ReportKingTax>().Resources);
//     }
//
// Its QML file places them below the description; copy UIMailReportNotice.qml. The window shows the heading above the
// view and scrolls it to its top. Views are kept: the next report of the type comes into the same one.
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

    // What is open. It lives as long as the view shows it.
    template<class T> T &Current() const { return dynamic_cast<T &>(*current_); }

    // The same for what may be open longer than the report.
    template<class T> std::shared_ptr<T> Hold() const { return std::dynamic_pointer_cast<T>(current_); }

  private:
    std::shared_ptr<MailThreadData> current_;
};
