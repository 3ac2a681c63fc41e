// How long the game waits before it logs in again by itself. A million players lose their connections at the same
// moment, so the pauses differ at random, and grow while sessions keep breaking soon: otherwise the logins alone would
// keep the servers down. Whoever returns to the game, moves to another network or taps something is let in at once.
#pragma once
#include <QRandomGenerator>

class LoginPauses {
  public:
    static inline QRandomGenerator random = QRandomGenerator::securelySeeded(); // tests seed it
    static double Between(double least, double most) { return least + random.generateDouble() * (most - least); }

    LoginPauses();
    void OnLogin(); // a session begins: a server is asked to let the player in
    void OnLetIn(); // its data are there
    // The game itself ends it, or the servers refuse the player: no sign of trouble. Returns false if there was none.
    bool OnEnd();
    void OnRecovery(); // it goes on: silent servers respond again before the end of the pause
    // Seconds until the next attempt to log in, between these limits. Longer if a session has just broken, like others
    // before it. Further attempts cost the servers little until one of them lets the player in.
    double Next(double least, double most);
    // Seconds until a login for which the player or the device has a reason of its own: none, unless the last one was a
    // moment ago. Those who tap on while sessions keep breaking must not keep the servers down, either.
    double AtOnce() const;

  private:
    bool isInSession_ = false, isQuick_ = false;
    double began_ = -1e9, ended_; // the last session; long ago if there was none
    int broken_ = 1;              // sessions in a row that broke soon; whatever was before the start counts as one
};
