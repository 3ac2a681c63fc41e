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
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] { Save(); });
};
