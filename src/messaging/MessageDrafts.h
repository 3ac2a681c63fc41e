// Keeps texts that the player has begun to write but not sent, separately for each account and receiver. They survive
// the window, the session and the game.
//
//     words_.WriteTo("kingdom", *_messageInput); // shows what was begun for the kingdom
//     Ask(_sendButton, words_.Send(SendMessage(_messageInput->text())));
#pragma once
#include "core/ChangeEvents.h"
#include "net/Response.h"
#include "platform/Routine.h"
#include "ui/controls/InputField.h"
#include <QPointer>

class MessageDrafts {
  public:
    ~MessageDrafts() { Save(); } // after a change of language, windows are deleted when they close
    void WriteTo(const QString &receiver, InputField &field);
    // Empties the field at once, so that the player can write on. If the command fails, the words come back.
    Routine<Response> Send(Routine<Response> command);
    // For a window that closes then: the callback discards the current text, unless edited since.
    std::function<void(Node)> WhenSent();

  private:
    void Save();

    QString key_;
    QPointer<InputField> field_;
    QString sent_; // still without a reply: part of the draft, as the game may end before
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] { Save(); });
};

// A text that the player edits in place, such as a description. What was being typed when the session or the game
// ended, for instance because the connection was lost while it was saved, or when the player looked at another tab, is
// there again the next time. Closing the window discards it.
class EditedText {
  public:
    explicit EditedText(const char *name) : name_(name) {} // in the preferences
    void Edit(InputField &field, const QString &current);

  private:
    QString Key() const;
    void Keep();

    const char *name_;
    QPointer<InputField> field_;
    QString before_;
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] {
        if (field_ && field_->isVisible()) Keep();
    });
    Subscription closing_;
    QObject watch_; // for the field's signals
};
