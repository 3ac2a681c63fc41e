// Projectiles, fire and smoke in the intro's battle. Positions are in coordinates of the land's picture.
#pragma once
#include "state/PlayerSide.h"
#include "ui/controls/BurningSprites.h"

class IntroEffects : public BurningSprites {
    Q_OBJECT
    QML_ELEMENT

  public:
    void Shoot(QPointF from, QPointF to, double seconds, bool isStone);
    void Strike(QPointF place, double size); // dust, and a fire that keeps burning
    void Raise(PlayerSide flag, QPointF foot);
    void Step(); // once a frame

  private:
    struct Shot {
        QPointF from, to;
        double start, seconds;
        bool isStone;
    };
    struct Puff {
        QPointF place, drift; // drift: per second
        double start, seconds, size, growth;
        const char *sprite;
    };
    void Land(const Shot &shot);

    std::vector<Shot> shots_;
    std::vector<Puff> puffs_;
    std::vector<QPointF> fires_;
    struct Flag {
        QString sprites;
        QPointF foot;
        double start = 0;
    } flag_;
};
