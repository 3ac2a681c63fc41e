// Animates a picture with a list of sprites:
//
//     SpriteImage { sprite: animator.sprite; UIImageAnimator { id: animator; sprites: ["smoke_1", "smoke_2"] } }
#pragma once
#include "platform/Component.h"

class UIImageAnimator : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList sprites MEMBER sprites)
    Q_PROPERTY(int spriteDuration MEMBER spriteDuration)
    Q_PROPERTY(bool loop MEMBER loop)
    Q_PROPERTY(double loopDelay MEMBER loopDelay)
    Q_PROPERTY(bool rePlayOnEnable MEMBER RePlayOnEnable)
    Q_PROPERTY(bool canPlay READ CanPlay WRITE SetCanPlay)
    Q_PROPERTY(QString sprite READ Sprite NOTIFY spriteChanged)

  public:
    QStringList sprites;
    int spriteDuration = 6; // in 1/60 s, regardless of the frame rate
    bool loop = true;
    double loopDelay = 0;        // seconds between the last sprite and the next loop
    bool RePlayOnEnable = false; // when shown again, goes to the first sprite and waits for Restart

    const QString &Sprite() const { return sprite; }
    bool CanPlay() const { return canPlay; }
    void SetCanPlay(bool play); // continues where it stopped

    void Restart();
    void Rewind();
    void GoToLast();

  signals:
    void spriteChanged();
    void ended(); // not emitted when looping

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    void ShowSprite(int index);
    void Wait(double atLeast = 0);
    void Step();

    QString sprite;
    bool canPlay = false;
    int index = 0;
    FrameLoop::Pending step;
};
