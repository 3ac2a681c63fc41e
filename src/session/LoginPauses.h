// How long the game waits before it logs in again by itself. A million players lose their connections at the same
// moment, so the pauses differ at random, and grow while sessions keep breaking within a minute: otherwise the logins
// alone would keep the servers down. What players do themselves, such as a tap on "Reconnect", needs no pause.
#pragma once
#include <QRandomGenerator>

class LoginPauses {
  public:
    static inline QRandomGenerator random = QRandomGenerator::securelySeeded(); // tests seed it
    static double Between(double least, double most) { return least + random.generateDouble() * (most - least); }

    void OnLogin(); // a session begins: a server is asked to let the player in
    // The game itself ends it, or the servers refuse the player: no sign of trouble. Returns false if there was none.
    bool OnEnd();
    void OnRecovery(); // it goes on: silent servers respond again before the end of the pause
    // Seconds until the next attempt to log in, between these limits. Longer if a session has just broken, like others
    // before it. Further attempts cost the servers little until one of them lets the player in.
    double Next(double least, double most);

  private:
    bool isInSession_ = false;
    double began_ = 0; // the last session, by FrameLoop::Now()
    int broken_ = 1;   // sessions in a row that broke within a minute; whatever was before the start counts as one
};
