// Runs the whole game with the practice server, in memory and by the test's own clock.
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
    bool PassUntil(const std::function<bool()> &reached, double seconds = 30); // advances time; false if it runs out
    void EnterGame();               // Begin(), then waits until the player can tap
    void PassHours(double seconds); // hides the city, as animating its snow and smoke would take long

    void Tap(Button *button);            // must be visible and enabled; then a second passes
    std::string Sent(const char *route); // body of the latest request, or "nothing"
    // Expects that what `open` shows reports a failed request on the route, and lets the player repeat it.
    void ExpectAskedAgain(const char *route, const std::function<void()> &open);

    practice::Server server;

  private:
    QQmlEngine engine_;
    QQuickItem stage_;
};
