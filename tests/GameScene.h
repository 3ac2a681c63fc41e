// The whole game against the practice server, in memory and in the test's own time.
#pragma once
#include "TestMain.h"
#include "practice/Server.h"
#include <QQmlEngine>
#include <QQuickItem>

class Button;

class GameScene : public GameTest {
  protected:
    GameScene();
    ~GameScene() override;

    void Begin(); // loads the first scene, which logs in by itself
    bool PassUntil(const std::function<bool()> &reached, double seconds = 30); // lets time pass; false when it ran out
    void EnterGame();               // … until the player could tap something
    void PassHours(double seconds); // while the city is out of sight: its snow and smoke would take long

    void Tap(Button *button);            // one that the player can tap; then a second passes
    std::string Sent(const char *route); // the latest command on it, or "nothing"
    // What opens, and asks for this, says when it gets no answer, and lets the player ask again.
    void ExpectAskedAgain(const char *route, const std::function<void()> &open);

    practice::Server server;

  private:
    QQmlEngine engine_;
    QQuickItem stage_;
};
