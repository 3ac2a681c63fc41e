#include "messaging/MessageDrafts.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static QString Joined(const QString &words, const QString &since) {
    return words.isEmpty() || since.isEmpty() ? words + since : words + '\n' + since;
}

void MessageDrafts::WriteTo(const QString &receiver, InputField &field) {
    if (!Game::m_User) return;
    const QString key = QString("UnsentWords_%1_%2").arg(Game::m_User->Id).arg(receiver);
    if (key == key_) return;
    field.setFocus(false); // so that nobody goes on typing to another receiver by mistake
    sent_.clear();
    Save();
    key_ = key;
    field_ = &field;
    field.setText(Preferences::Plain().GetText(key));
}

void MessageDrafts::Save() {
    if (!field_) return;
    Preferences &preferences = Preferences::Plain();
    const QString words = Joined(sent_, field_->text());
    if (words.isEmpty())
        preferences.Delete(key_);
    else
        preferences.Set(key_, words);
    preferences.Save(); // the game may end now
}

std::function<void(Node)> MessageDrafts::WhenSent() {
    return [this, key = key_, sent = field_->text()](Node) {
        if (Preferences::Plain().GetText(key) == sent) Preferences::Plain().Delete(key);
        if (key == key_ && field_->text() == sent) field_->setText({});
    };
}

Routine<Response> MessageDrafts::Send(Routine<Response> command) {
    const QPointer<InputField> field = field_; // exists as long as this object
    const QString key = key_, words = sent_ = field->text();
    field->setText({});
    Preferences::Plain().Delete(key);
    const Response response = co_await command;
    if (field && key == key_) {
        sent_.clear();
        if (!response.IsOk()) field->setText(Joined(words, field->text()));
        Save(); // the draft may have been kept with these words meanwhile
    } else if (!response.IsOk())
        Preferences::Plain().Set(key, Joined(words, Preferences::Plain().GetText(key)));
    co_return response;
}

static bool IsScreenOpen(const QQuickItem *part) {
    const ScreenManager *screens = ScreenManager::IfAny(); // null while the game ends
    return screens && std::ranges::any_of(screens->Breadcrumbs(), [part](const BaseScreen *screen) {
               return screen->isAncestorOf(part);
           });
}

// The text that the player began with, and then what has become of it.
static constexpr QChar separator(0x1f);

QString EditedText::Key() const { return QString("UnsavedText_%1_%2").arg(Game::m_User->Id).arg(name_); }

void EditedText::Edit(InputField &field, const QString &current) {
    if (std::exchange(field_, &field) != &field) {
        QObject::connect(&field, &QQuickItem::visibleChanged, &watch_, [this] {
            if (!field_->isVisible() && IsScreenOpen(field_)) Keep();
        });
        closing_ = ScreenManager::Instance()->onScreenHide.Subscribe([this](const BaseScreen *closed) {
            // Without a session, its end has closed the window.
            if (!Game::GameLoaded || !field_ || !closed->isAncestorOf(field_)) return;
            Preferences::Plain().Delete(Key());
            field_->setText(before_);
        });
    }
    before_ = current;
    const QString kept = Preferences::Plain().GetText(Key()), begun = before_ + separator;
    field.setText(kept.startsWith(begun) ? kept.mid(begun.size()) : current); // or it was for another alliance
    Preferences::Plain().Delete(Key());
}

void EditedText::Keep() {
    if (field_->text() == before_) return Preferences::Plain().Delete(Key()); // the player has taken it back
    Preferences::Plain().Set(Key(), before_ + separator + field_->text());
    Preferences::Plain().Save(); // the game may end now
}
