// A part of the city's picture. It is drawn only while it is in sight: at first as sharp as the first view needs, which
// is there sooner, and once the game rests as sharp as the closest one.
#pragma once
#include "ui/controls/Control.h"

class CityPicture : public Control {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString sprite READ sprite WRITE setSprite NOTIFY spriteChanged)

  public:
    static constexpr qreal closest = 1.6; // how far the player can zoom in

    explicit CityPicture(QQuickItem *parent = nullptr);

    // A sprite takes its own size and its place from the middle of its plot.
    const QString &sprite() const { return _sprite; }
    void setSprite(const QString &sprite);

    void SetInSight(bool inSight);
    // For when it comes into sight or closer. True when there was something to load.
    bool LoadAhead();

  signals:
    void spriteChanged();

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    QString _sprite;
    bool _inSight = false, _isSharp = false, _loadsAhead = false;
};
