// Ask, wait, tell: what a button does that begins a command.
//
//     Ask(this, _buyButton, RequestManager::BuyOffer(id), [this](Node message) { Close(); });
//
// The button shows that it waits and takes no second tap. On success the action runs, with the reply's message and only
// if the owner still lives; anything else is told: a refusal in the servers' words, a lost connection or a silence as
// what it is, for the command may have counted.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include <QPointer>

class Button;

constexpr double askedTooLong = 20; // seconds; then the button is free again

// A command that changes what the client knows does so by itself, not in the action: its window may be gone by then.
// The button may be null, where nothing is left to tap.
void Ask(QObject *owner, Button *button, Routine<Response> command, std::function<void(Node message)> action = {});
void Ask(std::nullptr_t owner, Button *button, Routine<Response> command,
         std::function<void(Node message)> = {}) = delete; // would never run the action
// The same for an action that nobody has to live for.
void Ask(Button *button, Routine<Response> command, std::function<void(Node message)> action = {});

// Shows on a button that it waits, for as long as this lives. For the routines of commands that Ask is too simple for.
class Waiting {
  public:
    explicit Waiting(QPointer<Button> button);
    ~Waiting();
    Waiting(const Waiting &) = delete;

  private:
    QPointer<Button> button_;
};

// Tells a failure as above; a refusal in words of the command's own, where it has some.
void TellFailure(const Response &response, const std::function<void()> &tellRefusal = {});
void TellNotCompleted(); // for a refusal without a reason that would help the player

// For a command that no button waits for: the player can do nothing else until the reply is there. A failure is told.
Routine<Response> CarryOut(Routine<Response> command);
