#include "ui/controls/InputField.h"
#include "core/utils/Text.h"
#include "platform/QtInternals.h"
#include "ui/controls/Button.h"
#include "ui/controls/Taps.h"
#include "ui/theme/Theme.h"
#include <QGuiApplication>
#include <QInputMethod>
#include <QMouseEvent>
#include <QQuickWindow>
#include <QScopedValueRollback>

// The input loses the focus after this, and would report the end of the typing to a field that no longer exists.
InputField::~InputField() {
    if (input_) input_->disconnect(this);
}

void InputField::setInput(QQuickItem *input) {
    input_ = input;
    input_->setProperty("text", text_);
    written_ = input_->property("text").toString();
    connect(input, SIGNAL(textChanged()), SLOT(TakeEntered()));
    connect(input, SIGNAL(preeditTextChanged()), SLOT(ShowComposed()));
    connect(input, SIGNAL(editingFinished()), SLOT(EndInput()));
    if (!IsArea()) connect(input, SIGNAL(accepted()), SLOT(Accept()));
}

void InputField::setText(const QString &newText) {
    const QString text = content_ == Number ? Clean(newText) : Utils::WithoutIsolation(newText);
    if (text == text_) return;
    Theme::loadFontsFor(text);
    if (input_) {
        const QScopedValueRollback correcting(isCorrecting_, true);
        if (!input_->property("preeditText").toString().isEmpty()) {
            QGuiApplication::inputMethod()->commit();
            QGuiApplication::inputMethod()->reset(); // else the keyboard may go on with that word
        }
        input_->setProperty("text", text);
        written_ = input_->property("text").toString();
        input_->setProperty("cursorPosition", written_.size()); // the player goes on writing there
    }
    Set(text_, text, &InputField::textChanged);
}

// Leaves out what no reader would see, such as the control characters in pasted text, but keeps the joiners inside of
// emoji and of Persian words.
QString InputField::Clean(const QString &entered) const {
    QString clean;
    for (const QChar c : entered) {
        const char16_t code = c.unicode();
        const bool isBreak =
            code == '\n' || c.category() == QChar::Separator_Line || c.category() == QChar::Separator_Paragraph;
        const bool turnsDirection = (code >= 0x202A && code <= 0x202E) || (code >= 0x2066 && code <= 0x2069);
        if (content_ == Email && c.isSpace()) continue;
        if (content_ == Number && c.isDigit())
            clean += QChar('0' + c.digitValue()); // Arabic keyboards have their own digits
        else if (isBreak)
            clean += IsArea() ? '\n' : ' ';
        else if (code == '\t')
            clean += ' ';
        else if (c.category() != QChar::Other_Control && !turnsDirection && code != 0x200B && code != 0xFEFF)
            clean += c;
    }
    return clean;
}

// Corrects and limits what the player has just typed or pasted.
void InputField::TakeEntered() {
    if (isCorrecting_) return;
    const QString typed = input_->property("text").toString();
    const int cursor = input_->property("cursorPosition").toInt();
    // What was entered lies between the unchanged beginning and end, before the cursor.
    const qsizetype same = std::ranges::mismatch(typed, written_).in1 - typed.begin();
    const qsizetype longer = typed.size() - written_.size();
    qsizetype begin = std::max<qsizetype>(0, std::min<qsizetype>({same, cursor, cursor - longer}));
    qsizetype end = cursor;
    while (end > begin && end - longer > begin && typed[end - 1] == written_[end - longer - 1]) --end;
    if (begin > 0 && typed[begin - 1].isHighSurrogate()) --begin;
    const QString entered = typed.sliced(begin, end - begin);
    if (enterButton_ && IsArea() && entered == "\n") {
        isCorrecting_ = true;
        QMetaObject::invokeMethod(input_, "undo"); // also brings back what was selected
        isCorrecting_ = false;
        ShowComposed();
        return Accept();
    }
    const QString clean = Clean(entered);
    const qsizetype room = std::max<qsizetype>(0, maximumLength_ - typed.size() + entered.size());
    const QString fitting = clean.size() > room ? StringExtensions::UnicodeSafeSubstring(clean, 0, room) : clean;
    if (fitting != entered) {
        const QScopedValueRollback correcting(isCorrecting_, true);
        QMetaObject::invokeMethod(input_, "remove", Q_ARG(int, int(begin)), Q_ARG(int, int(end)));
        QMetaObject::invokeMethod(input_, "insert", Q_ARG(int, int(begin)), Q_ARG(QString, fitting));
    }
    if (fitting.trimmed() != clean.trimmed()) { // nobody misses the space that phones add behind a word
        Set(full_, true, &InputField::fullChanged);
        calm_ = FrameLoop::After(1, [this] { Set(full_, false, &InputField::fullChanged); });
    }
    written_ = input_->property("text").toString();
    ShowComposed();
}

void InputField::ShowComposed() {
    if (isCorrecting_) return;
    // When the keyboard finishes a word, getText() has it at once, and the property "text" a moment later.
    QString text;
    QMetaObject::invokeMethod(input_, "getText", Q_RETURN_ARG(QString, text), Q_ARG(int, 0), Q_ARG(int, INT_MAX));
    text.insert(input_->property("cursorPosition").toInt(), input_->property("preeditText").toString());
    if (content_ == Number) text = Clean(text); // keyboards may compose digits of other scripts
    Theme::loadFontsFor(text);
    if (text != text_) Taps::OnTyped();
    Set(text_, text, &InputField::textChanged);
}

// Phones add a space behind each word that they suggest.
void InputField::EndInput() {
    if (!IsArea() && content_ != Password) setText(text_.trimmed());
    emit editingFinished();
}

void InputField::Accept() {
    emit accepted();
    if (!IsArea()) setFocus(false); // hides the keyboard
    // After a text was cut off, the player first sees what is left of it.
    if (enterButton_ && enterButton_->isEnabled() && !full_) enterButton_->Click();
}

void InputField::itemChange(ItemChange change, const ItemChangeData &data) {
    if (change == ItemActiveFocusHasChanged && window()) {
        window()->removeEventFilter(this);
        if (data.boolValue) window()->installEventFilter(this);
    }
    if (change == ItemVisibleHasChanged && data.boolValue) shown_ = FrameLoop::Now();
    if (change == ItemVisibleHasChanged && !data.boolValue) setFocus(false); // its window has closed, or was covered
    Frame::itemChange(change, data);
}

// A second tap on the button that has brought up this field must not open the keyboard.
bool InputField::childMouseEventFilter(QQuickItem *, QEvent *event) {
    return event->type() == QEvent::MouseButtonPress && !Taps::IsMeant(*this, {.changed = shown_});
}

// Ends the input before other items get the touch, so that a tapped button already sees the typed text.
bool InputField::eventFilter(QObject *window, QEvent *event) {
    if (event->type() == QEvent::KeyPress && static_cast<QKeyEvent *>(event)->key() == Qt::Key_Escape) {
        setFocus(false); // and nothing else, as the back key of a phone hides the keyboard first
        return true;
    }
    if (event->type() != QEvent::MouseButtonPress && event->type() != QEvent::TouchBegin)
        return Frame::eventFilter(window, event);
    auto &touch = static_cast<QPointerEvent &>(*event);
    QtInternals::Locate(touch);
    const QPointF place = touch.point(0).scenePosition();
    if (contains(mapFromScene(place))) return false;
    const qsizetype length = text_.size();
    if (IsArea() && enterButton_ && enterButton_->contains(enterButton_->mapFromScene(place)))
        QGuiApplication::inputMethod()->commit(); // the keyboard stays for the next message, as after the enter key
    else
        setFocus(false);
    // If that has cut off a composed word which was too long, the tap does nothing else: the player first sees what is
    // left, which the tapped button might send or take a price for.
    return length > maximumLength_ && text_.size() < length;
}

#include "moc_InputField.cpp"
