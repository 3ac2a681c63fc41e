// A part of the city's picture, drawn only while in sight. It is loaded in the resolution of the initial view first,
// which is faster, and in that of the closest zoom by LoadAhead().
#pragma once
#include "ui/controls/Control.h"

class CityPicture : public Control {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString sprite READ sprite WRITE setSprite NOTIFY spriteChanged)

  public:
    static constexpr qreal closest = 1.6; // how far the player can zoom in

    explicit CityPicture(QQuickItem *parent = nullptr);

    // Also applies the size and position that CityMap has for the sprite.
    const QString &sprite() const { return sprite_; }
    void setSprite(const QString &sprite);

    void SetInSight(bool inSight);
    // Loads the sharp picture before it is needed. Returns false if there was nothing to load.
    bool LoadAhead();

  signals:
    void spriteChanged();

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    QString sprite_;
    bool inSight_ = false, isSharp_ = false, loadsAhead_ = false;
};
