// How long the game waits before it logs in again by itself. A million players lose their connections at the same
// moment, so the pauses differ at random, and grow while sessions keep ending soon: otherwise the logins alone would
// keep the servers down. Whatever players do themselves, such as a tap on "Reconnect", needs no pause.
#pragma once
#include <QRandomGenerator>

class LoginPauses {
  public:
    static inline QRandomGenerator random = QRandomGenerator::securelySeeded(); // tests seed it
    static double Between(double least, double most) { return least + random.generateDouble() * (most - least); }

    void OnLogin();                 // a server is asked to let the player in
    void OnSession();               // the player is in the game, or servers that were silent respond again
    void OnLeave() { Take(false); } // the game itself ends the session; a short one is no sign of trouble
    // The next pauses begin short again: the device was offline, or the servers refuse logins, which costs them little.
    void Forget();
    // Seconds until the next login: between these limits, or longer if the last sessions have ended soon.
    double Next(double least, double most);

  private:
    void Take(bool isTrouble); // counts the last session, once

    static constexpr double shortSession = 60, first = 5, longest = 120; // seconds

    bool wasLoggedIn_ = false; // since the last pause
    double sessionBegan_ = 0;  // by FrameLoop::Now(), 0 for never
    int shortSessions_ = 0;    // in a row
};
