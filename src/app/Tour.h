// Plays the game without a player and writes pictures of it: of the start, or of what given steps lead to.
//
//     --step "wait 2"  --step "tap 225,400"  --step "drag 300,400 100,400"  --step "open Modal - Support"
//     --step "back"         what the device's own button does: closes the foremost screen
//     --step "building 11"  --step "go 256,512"  --step "wheel 225,400 -480"  --step "picture support"
//     --step "away 20"      the player looks elsewhere for 20 seconds, in which the device lets nothing of the game run
//     --step "language German"  --step "size 450,975"  --step "notch 40,24"
//     --step "follow 20"    twenty taps where the tutorial points, or anywhere when the adviser only talks; who begins
//                           anew chooses a side first: --step "tap 225,320"
//     --step "press Attack"  --step 'push onHelpReceived {"helperName":"Kim","timerType":"research"}'
//     --step "write Password: secret"  --step "link game://store?DailyDeals"
//     --step "frames 10"    prints how often a second the screen was drawn anew meanwhile, and what had changed
//
// "press" taps the foremost button with that text, and "write" fills the field that shows it while it is empty.
// Buildings go by their types (BuildingsTypes.h). Places are logical pixels of the stage, which is 450 wide; "go" leads
// to a place of the player's kingdom, or with a third number of another one; "size" is the window's, and "notch" covers
// so much of the upper and the lower edge.
#pragma once
#include "platform/Routine.h"
#include <QEvent>
#include <QPointF>
#include <QStringList>

class GameWindow;

class Tour {
  public:
    using Push = std::function<void(const QString &event, const QString &body)>; // from the servers to the game
    Tour(GameWindow &window, const QString &folder, const QStringList &steps, Push push);

  private:
    Routine<> ITravel(QStringList steps); // to the end, or to the first step that is not possible
    Routine<> IPlay(QStringList steps);
    Routine<> IStep(QString verb, QString rest);
    Routine<> ICountFrames(double seconds);
    Routine<> IDrag(QPointF from, QPointF to);
    void Touch(QEvent::Type type, QPointF place);
    void Save(const QString &name);

    GameWindow &window_;
    QString folder_;
    Push push_;
    routine::Owner routine_;
};
