// The open report or message of the mail window: its heading, with arrows to the ones before and after it, and the view
// of its type. Drawn by MailReports.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"
#include "ui/controls/Button.h"

// Drawn by MailReportHeader.qml.
class UIMailReportHeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _outcome)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _subtitle)
    SCENE_REF(Label, _date)
    SCENE_REF(Image, _picture)
    SCENE_REF(Button, _previousButton)
    SCENE_REF(Button, _nextButton)
    Q_PROPERTY(QColor light MEMBER light_ NOTIFY lightChanged) // colour for victory, defeat or neither

  public:
    using Heading = MailThreadReport::Heading;

    Event<int> OnStep; // -1 for the previous one, 1 for the next one

    void Set(const Heading &heading, const QString &date);
    void EnableArrows(bool hasOthers);

  signals:
    void lightChanged();

  protected:
    void Awake() override;

  private:
    QColor light_;
};

class UIMailReportsView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIMailReportHeader, _header)
    SCENE_REF(QQuickItem, _viewHolder)

  public:
    UIMailReportHeader &Header() { return *_header; }
    // Types without a view only show their heading.
    void SetWindowContentType(std::shared_ptr<MailThreadData> item);
    void SetGroup(const std::shared_ptr<MailThreadGroup> &group);

  protected:
    void OnEnable() override;

  private:
    void ShowHeading(const MailThreadGroup &group);
    void ShowHeading(const MailThreadReport &report);

    Panels views_;
};
