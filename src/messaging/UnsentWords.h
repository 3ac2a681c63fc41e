// What the player has begun to write and not sent yet. Each receiver has words of their own, which outlive the window,
// the session and the game. So has each account.
//
//     words_.WriteTo("kingdom", *_messageInput); // shows what was begun for the kingdom
//     Ask(this, _sendButton, Send(_messageInput->text()), words_.WhenSent());
#pragma once
#include "core/ChangeEvents.h"
#include "ui/controls/InputField.h"
#include <QPointer>

class UnsentWords {
  public:
    ~UnsentWords() { Keep(); } // a window goes when it closes after a change of the texts
    void WriteTo(const QString &receiver, InputField &field);
    std::function<void(Node)> WhenSent(); // forgets what stands there now, wherever it is by then

  private:
    void Keep();

    QString key_;
    QPointer<InputField> field_;
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] { Keep(); });
};
