// A bar that fills from left to right.
#pragma once
#include "platform/Routine.h"
#include "ui/controls/Frame.h"

class ProgressBar : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(ProgressBarControl)
    // Clamped to 0 … 1.
    Q_PROPERTY(qreal fillAmount READ fillAmount WRITE setFillAmount NOTIFY fillAmountChanged)
    // Shown on the bar: a percentage or the remaining time.
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    Q_PROPERTY(Kind kind READ kind WRITE setKind NOTIFY kindChanged)

    // How brightly it flashes when it is full, from 0 to 1.
    Q_PROPERTY(qreal flash READ flash NOTIFY flashChanged)

    // Name of the frame that draws the filled part.
    Q_PROPERTY(QString fill READ fill NOTIFY kindChanged)

  public:
    enum Kind { Gold, Green, Red, Blue, Purple };
    Q_ENUM(Kind)

    using Frame::Frame;

    qreal fillAmount() const { return fillAmount_; }
    void setFillAmount(qreal amount) { Set(fillAmount_, Limit(amount), &ProgressBar::fillAmountChanged); }
    // Shows the progress to the next level, and grows to it if that is more than before: through the end of the bar for
    // each new level. `owner` identifies whose progress it is: that of another one, or of another player, appears at
    // once.
    void ShowProgress(std::size_t owner, int level, qreal amount);
    qreal flash() const { return flash_; }
    const QString &text() const { return text_; }
    void setText(const QString &text) { Set(text_, text, &ProgressBar::textChanged); }
    Kind kind() const { return kind_; }
    void setKind(Kind kind) { Set(kind_, kind, &ProgressBar::kindChanged); }
    QString fill() const;

  signals:
    void fillAmountChanged();
    void flashChanged();
    void levelReached(); // by the growing bar
    void textChanged();
    void kindChanged();

  private:
    static qreal Limit(qreal amount) { return amount > 0 ? std::min(amount, 1.0) : 0.0; }
    Routine<> IGrow();
    void Flash(qreal brightness) { Set(flash_, brightness, &ProgressBar::flashChanged); }

    std::optional<std::pair<int, std::size_t>> owner_; // with the player
    int level_ = 0, rounds_ = 0; // how often the growing bar still fills to its end
    qreal reached_ = 0;          // what it shows at last
    routine::Owner growth_;
    qreal fillAmount_ = 0, flash_ = 0;
    QString text_;
    Kind kind_ = Green;
};
