// A text field of one line; TextArea has several. A touch anywhere else ends the input and hides the keyboard.
#pragma once
#include "platform/FrameLoop.h"
#include "ui/controls/Frame.h"
#include <QPointer>

class Button;

class InputField : public Frame {
    Q_OBJECT
    QML_NAMED_ELEMENT(InputFieldControl)
    // Includes the word that a phone's keyboard still composes, as the player sees it.
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    // Shown while the field is empty.
    Q_PROPERTY(QString placeholder READ placeholder WRITE setPlaceholder NOTIFY placeholderChanged)
    // Limits what the player enters, in UTF-16 units like the servers; a text that the game sets may be longer.
    Q_PROPERTY(int maximumLength READ maximumLength WRITE setMaximumLength NOTIFY maximumLengthChanged)
    Q_PROPERTY(Content content READ content WRITE setContent NOTIFY contentChanged)
    // Marks what was typed as wrong.
    Q_PROPERTY(bool wrong READ wrong WRITE setWrong NOTIFY wrongChanged)
    // For a moment after the player has tried to enter more than the maximum length.
    Q_PROPERTY(bool full READ full NOTIFY fullChanged)
    // Tapped by the keyboard's enter key, which then begins no new line in a TextArea.
    Q_PROPERTY(Button *enterButton MEMBER enterButton_)
    Q_MOC_INCLUDE("ui/controls/Button.h")
    // The theme's TextInput or TextEdit.
    Q_PROPERTY(QQuickItem *input READ input WRITE setInput)

  public:
    // Selects the phone's keyboard, which neither corrects nor capitalizes a code; a password is also masked.
    enum Content { Text, Password, Number, Email, Code };
    Q_ENUM(Content)

    // A focus scope: forceActiveFocus() activates the text input inside.
    explicit InputField(QQuickItem *parent = nullptr) : Frame(parent) {
        setFlag(ItemIsFocusScope);
        setFiltersChildMouseEvents(true);
    }
    ~InputField() override;

    // Never null: the servers distinguish an empty text from a missing one.
    QString text() const { return text_.isNull() ? QString("") : text_; }
    void setText(const QString &newText);
    const QString &placeholder() const { return placeholder_; }
    void setPlaceholder(const QString &text) { Set(placeholder_, text, &InputField::placeholderChanged); }
    int maximumLength() const { return maximumLength_; }
    void setMaximumLength(int length) { Set(maximumLength_, length, &InputField::maximumLengthChanged); }
    Content content() const { return content_; }
    void setContent(Content content) { Set(content_, content, &InputField::contentChanged); }
    bool wrong() const { return wrong_; }
    void setWrong(bool wrong) { Set(wrong_, wrong, &InputField::wrongChanged); }
    bool full() const { return full_; }
    QQuickItem *input() const { return input_; }
    void setInput(QQuickItem *input);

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
    void fullChanged();

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    bool eventFilter(QObject *window, QEvent *event) override;
    bool childMouseEventFilter(QQuickItem *input, QEvent *event) override;

  private slots:
    void TakeEntered();
    void ShowComposed();
    void EndInput();
    void Accept();

  private:
    bool IsArea() const { return !input_ || input_->inherits("QQuickTextEdit"); }
    QString Clean(const QString &entered) const;

    QString text_;
    QString written_; // without the word that is being composed
    QString placeholder_;
    int maximumLength_ = 32767;
    Content content_ = Text;
    bool wrong_ = false, full_ = false;
    bool isCorrecting_ = false;
    Button *enterButton_ = nullptr;
    QPointer<QQuickItem> input_;
    double shown_ = 0; // when it became visible
    FrameLoop::Pending calm_;
};
