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

    qreal fillAmount() const { return _fillAmount; }
    void setFillAmount(qreal amount) {
        Set(_fillAmount, amount > 0 ? std::min(amount, 1.0) : 0.0, &ProgressBar::fillAmountChanged);
    }
    const QString &text() const { return _text; }
    void setText(const QString &text) { Set(_text, text, &ProgressBar::textChanged); }
    Kind kind() const { return _kind; }
    void setKind(Kind kind) { Set(_kind, kind, &ProgressBar::kindChanged); }
    QString fill() const;

  signals:
    void fillAmountChanged();
    void textChanged();
    void kindChanged();

  private:
    qreal _fillAmount = 0;
    QString _text;
    Kind _kind = Green;
};
