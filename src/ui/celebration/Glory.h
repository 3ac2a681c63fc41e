// The light around something that the player has achieved: rays that open like a fan, and golden sparks. A window
// places it behind the picture, as wide as the light may reach, and lets it shine in one line:
//
//     Glory { id: glory; anchors.centerIn: portrait; width: 300; height: 300 }      …      _glory->Shine();
//
// For a bar that reaches a new level, that line is in the QML file: `onLevelReached: glory.Shine()`.
//
// Nothing is drawn before and afterwards. Weak devices do without.
#pragma once
#include "platform/Routine.h"
#include "ui/controls/MovingSprites.h"

class FilledRows;
class Image;

class Glory : public MovingSprites {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool staysLit MEMBER staysLit) // the rays remain, without moving, until the item is hidden

  public:
    using MovingSprites::MovingSprites;
    bool staysLit = false;

    Q_INVOKABLE void Shine(int bursts = 1); // rays and sparks
    // Sparks without rays. Several bursts follow one another, each at another place, like fireworks.
    Q_INVOKABLE void Sparkle(int bursts = 1);
    void End();
    void Present(FilledRows &prizes); // for a window that shows what has been won: they fly in with light and sound
    bool contains(const QPointF &) const override { return false; } // light takes no touches, also within a button

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    Routine<> IShine();
    void AddBurst(QPointF middle, double reach, double age);

    Image *rays_ = nullptr; // created on first use
    routine::Owner routines_;
};
