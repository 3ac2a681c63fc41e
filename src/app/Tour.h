// Plays the start without a player and writes a picture of each stage.
#pragma once
#include "platform/Routine.h"
#include <QString>

class GameWindow;

class Tour {
  public:
    Tour(GameWindow &window, const QString &folder);

  private:
    Routine<> IPlay();
    void Save(const QString &name);

    GameWindow &window_;
    QString folder_;
    routine::Owner routine_;
};
