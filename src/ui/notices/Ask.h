// For a button that sends a command: waits for the reply and reports failures.
//
//     Ask(this, _deleteButton, RequestManager::DeleteMailThreads(ids), [this](Node message) { Close(); });
//
// The button shows a spinner and takes no second tap. On success the action runs with the reply's message, but only if
// the owner still exists. Anything else is reported to the player: a refusal in the servers' words; a lost connection
// or a missing reply (RequestManager::replyTimeout) as what it is, since the command may have taken effect. After that
// report the button still waits, as a late reply counts like any other.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include <QPointer>

class Button;
namespace GameManager {
class Cover;
}

// A command must update the client's state by itself, not in the action, as the window may be gone by then. The button
// may be null if there is none left to tap.
void Ask(QObject *owner, Button *button, Routine<Response> command, std::function<void(Node message)> action = {});
void Ask(std::nullptr_t owner, Button *button, Routine<Response> command,
         std::function<void(Node message)> = {}) = delete; // would never run the action
// The same for an action that needs no owner.
void Ask(Button *button, Routine<Response> command, std::function<void(Node message)> action = {});

// Shows a spinner on a button while this object exists, and tells the player if a reply is late to what the routine
// sends meanwhile, also through others that it awaits. For commands that are too complex for Ask. The button is null if
// the player sees the command's effect at once.
class Waiting {
  public:
    explicit Waiting(QPointer<Button> button);
    // The same for the tapped button, also if the player has answered a question since. If no tap has led here, or the
    // button is gone, it covers the screen. Create it before the routine's first wait.
    Waiting();
    ~Waiting();
    Waiting(const Waiting &) = delete;

  private:
    const std::shared_ptr<const void> player_ = std::make_shared<int>();
    QPointer<Button> button_;
    std::shared_ptr<GameManager::Cover> cover_;
};

// Reports a failure as above; `showRefusal`, if given, reports refusals instead.
void ShowFailure(const Response &response, const std::function<void()> &showRefusal = {});
// Why the servers refused a command, in their words, from the reply's message. Empty if they give no reason, or one
// that only tells developers something.
QString ReasonOf(Node message);
void ShowNotCompleted(); // for a refusal without a reason that would help the player

// For commands that any button may send: the tapped one waits. Reports failures.
Routine<Response> SendCommand(Routine<Response> command);

namespace GameManager {
// For commands during which the player must do nothing else, as they change everything: covers the screen, too.
Routine<Response> WithInputBlocked(Routine<Response> command);
} // namespace GameManager
