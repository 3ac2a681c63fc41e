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

    const QString &text() const { return _text; }
    void setText(const QString &text);
    const QString &placeholder() const { return _placeholder; }
    void setPlaceholder(const QString &text) { Set(_placeholder, text, &InputField::placeholderChanged); }
    int maximumLength() const { return _maximumLength; }
    void setMaximumLength(int length) { Set(_maximumLength, length, &InputField::maximumLengthChanged); }
    Content content() const { return _content; }
    void setContent(Content content) { Set(_content, content, &InputField::contentChanged); }
    bool wrong() const { return _wrong; }
    void setWrong(bool wrong) { Set(_wrong, wrong, &InputField::wrongChanged); }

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
    QString _text;
    QString _placeholder;
    int _maximumLength = 32767;
    Content _content = Text;
    bool _wrong = false;
};
