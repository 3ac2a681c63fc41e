// The window of the game. It scales the stage, which is 450 layout units wide on a phone, to its own size.
#pragma once
#include "platform/Event.h"
#include <QQmlEngine>
#include <QQuickWindow>

class GameWindow : public QQuickWindow {
    Q_OBJECT

  public:
    GameWindow();
    ~GameWindow() override;

    const QQuickItem *Stage() const { return stage_; }

    void FitScreen(); // reduces the size if the window would not fit on the screen

    // Draws the next frame and saves it as a picture.
    bool SavePicture(const QString &path);

  protected:
    void resizeEvent(QResizeEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void keyReleaseEvent(QKeyEvent *event) override;

  private:
    void FitStage();
    void LiftStage();

    QQmlEngine engine_;
    QQuickItem *stage_;
    Subscription covered_, keyboard_, held_;
};
