// An item that shows a sprite: one of the game's drawings or coloured icons, by its name.
#pragma once
#include "ui/controls/Control.h"
#include <QColor>

class Image : public Control {
    Q_OBJECT
    QML_NAMED_ELEMENT(SpriteImage)
    // Name of a sprite (see Pictures.h); empty shows nothing.
    Q_PROPERTY(QString sprite READ sprite WRITE setSprite NOTIFY spriteChanged)
    // Draws an icon in one colour in place of its own.
    Q_PROPERTY(QColor tint READ tint WRITE setTint NOTIFY tintChanged)
    Q_PROPERTY(bool gray READ gray WRITE setGray NOTIFY grayChanged)
    // Rotates while set.
    Q_PROPERTY(bool spinning READ spinning WRITE setSpinning NOTIFY spinningChanged)
    Q_PROPERTY(Fit fit READ fit WRITE setFit NOTIFY fitChanged)

  public:
    // How a drawing is placed if its proportions differ from the item's.
    enum Fit { Inside, Cover, Stretch };
    Q_ENUM(Fit)

    explicit Image(QQuickItem *parent = nullptr) : Control(parent) { setImplicitSize(32, 32); }

    const QString &sprite() const { return _sprite; }
    void setSprite(const QString &sprite) { Set(_sprite, sprite, &Image::spriteChanged); }
    const QColor &tint() const { return _tint; }
    void setTint(const QColor &tint) { Set(_tint, tint, &Image::tintChanged); }
    bool gray() const { return _gray; }
    void setGray(bool gray) { Set(_gray, gray, &Image::grayChanged); }
    bool spinning() const { return _turn; }
    void setSpinning(bool spinning);
    Fit fit() const { return _fit; }
    void setFit(Fit fit) { Set(_fit, fit, &Image::fitChanged); }

  signals:
    void spriteChanged();
    void tintChanged();
    void grayChanged();
    void spinningChanged();
    void fitChanged();

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    QString _sprite;
    QColor _tint;
    bool _gray = false;
    Fit _fit = Inside;
    class QPropertyAnimation *_turn = nullptr;
};
