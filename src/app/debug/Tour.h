// Plays the game automatically and saves pictures of it: of the start, or wherever the given steps ask for one.
//
//     --step "wait 2"  --step "tap 225,400"  --step "drag 300,400 100,400"  --step "open Modal - Support"
//     --step "back"         presses the device's back button, which closes the foremost screen
//     --step "building 11"  --step "go 256,512"  --step "wheel 225,400 -480"  --step "picture support"
//     --step "away 28800"   sends the game to the background for a night, in no time; nothing of it runs meanwhile
//     --step "language German"  --step "size 450,975"  --step "notch 40,24"
//     --step "follow 20"    taps twenty times where the tutorial points, or anywhere if the adviser only talks; a new
//                           player has to choose a side first: --step "tap 225,320"
//     --step "press Attack"  --step 'push onHelpReceived {"helperName":"Kim","timerType":"research"}'
//     --step "write Password: secret"  --step "link game://store?DailyDeals"
//     --step "film castle 2" saves a picture every 0.1 s for the next 2 seconds, while the next steps go on
//     --step "frames 10"    prints the average frame rate of the next 10 seconds, and which items had changed
//
// "press" taps the foremost button with that text, and "write" fills the field with that placeholder. "building" takes
// a type (BuildingsTypes.h). Positions are layout units of the stage, which is 450 wide. "go" opens a position on the
// map of the player's kingdom, or of the kingdom given as a third number. "size" resizes the window, and "notch" covers
// the given heights at the upper and lower edge.
#pragma once
#include "platform/Routine.h"
#include <QEvent>
#include <QPointF>
#include <QStringList>

class GameWindow;
class QWindow;

class Tour {
  public:
    using Push = std::function<void(const QString &event, const QString &body)>; // sends a push event to the game
    Tour(GameWindow &window, const QString &folder, const QStringList &steps, Push push);
    static void Touch(QWindow &window, QEvent::Type type, QPointF place); // as the window system reports it

  private:
    Routine<> ITravel(QStringList steps); // quits at the end, or at the first step that fails
    Routine<> IPlay(QStringList steps);
    Routine<> IStep(QString verb, QString rest);
    Routine<> ICountFrames(double seconds);
    Routine<> IFilm(QString name, double seconds);
    Routine<> IDrag(QPointF from, QPointF to);
    void Save(const QString &name);

    GameWindow &window_;
    QString folder_;
    Push push_;
    routine::Owner routine_, films_;
};
