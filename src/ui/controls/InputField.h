// A text field of one line; TextArea has several. A touch anywhere else ends the input and hides the keyboard.
#pragma once
#include "ui/controls/Frame.h"

class InputField : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(InputFieldControl)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    // Shown while the field is empty.
    Q_PROPERTY(QString placeholder READ placeholder WRITE setPlaceholder NOTIFY placeholderChanged)
    Q_PROPERTY(int maximumLength READ maximumLength WRITE setMaximumLength NOTIFY maximumLengthChanged)
    Q_PROPERTY(Content content READ content WRITE setContent NOTIFY contentChanged)
    // Marks what was typed as wrong.
    Q_PROPERTY(bool wrong READ wrong WRITE setWrong NOTIFY wrongChanged)

  public:
    // Selects the phone's keyboard; a password is also masked.
    enum Content { Text, Password, Number, Email };
    Q_ENUM(Content)

    // A focus scope: forceActiveFocus() activates the text input inside.
    explicit InputField(QQuickItem *parent = nullptr) : Frame(parent) { setFlag(ItemIsFocusScope); }

    const QString &text() const { return text_; }
    void setText(const QString &text);
    const QString &placeholder() const { return placeholder_; }
    void setPlaceholder(const QString &text) { Set(placeholder_, text, &InputField::placeholderChanged); }
    int maximumLength() const { return maximumLength_; }
    void setMaximumLength(int length) { Set(maximumLength_, length, &InputField::maximumLengthChanged); }
    Content content() const { return content_; }
    void setContent(Content content) { Set(content_, content, &InputField::contentChanged); }
    bool wrong() const { return wrong_; }
    void setWrong(bool wrong) { Set(wrong_, wrong, &InputField::wrongChanged); }

  signals:
    // The player left the field or pressed the keyboard's enter key.
    void editingFinished();
    // The player pressed the enter key.
    void accepted();
    void textChanged();
    void placeholderChanged();
    void maximumLengthChanged();
    void contentChanged();
    void wrongChanged();

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    QString text_;
    QString placeholder_;
    int maximumLength_ = 32767;
    Content content_ = Text;
    bool wrong_ = false;
};
