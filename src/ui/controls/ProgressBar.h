// A bar that fills from left to right.
#pragma once
#include "ui/controls/Frame.h"

class ProgressBar : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(ProgressBarControl)
    // Clamped to 0 … 1.
    Q_PROPERTY(qreal fillAmount READ fillAmount WRITE setFillAmount NOTIFY fillAmountChanged)
    // Shown on the bar: a percentage or the remaining time.
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    Q_PROPERTY(Kind kind READ kind WRITE setKind NOTIFY kindChanged)

    // Name of the frame that draws the filled part.
    Q_PROPERTY(QString fill READ fill NOTIFY kindChanged)

  public:
    enum Kind { Gold, Green, Red, Blue, Purple };
    Q_ENUM(Kind)

    using Frame::Frame;

    qreal fillAmount() const { return fillAmount_; }
    void setFillAmount(qreal amount) {
        Set(fillAmount_, amount > 0 ? std::min(amount, 1.0) : 0.0, &ProgressBar::fillAmountChanged);
    }
    const QString &text() const { return text_; }
    void setText(const QString &text) { Set(text_, text, &ProgressBar::textChanged); }
    Kind kind() const { return kind_; }
    void setKind(Kind kind) { Set(kind_, kind, &ProgressBar::kindChanged); }
    QString fill() const;

  signals:
    void fillAmountChanged();
    void textChanged();
    void kindChanged();

  private:
    qreal fillAmount_ = 0;
    QString text_;
    Kind kind_ = Green;
};
