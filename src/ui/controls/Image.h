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

    const QString &sprite() const { return sprite_; }
    void setSprite(const QString &sprite) { Set(sprite_, sprite, &Image::spriteChanged); }
    const QColor &tint() const { return tint_; }
    void setTint(const QColor &tint) { Set(tint_, tint, &Image::tintChanged); }
    bool gray() const { return gray_; }
    void setGray(bool gray) { Set(gray_, gray, &Image::grayChanged); }
    bool spinning() const { return turn_; }
    void setSpinning(bool spinning);
    Fit fit() const { return fit_; }
    void setFit(Fit fit) { Set(fit_, fit, &Image::fitChanged); }

  signals:
    void spriteChanged();
    void tintChanged();
    void grayChanged();
    void spinningChanged();
    void fitChanged();

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    QString sprite_;
    QColor tint_;
    bool gray_ = false;
    Fit fit_ = Inside;
    class QPropertyAnimation *turn_ = nullptr;
};
