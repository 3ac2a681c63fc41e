// The window on the game. Whatever its size, the game sees a stage 450 logical pixels wide.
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

    void FitScreen(); // opens lower where it would reach over the screen's edge

    // Draws the next frame and writes it as a picture.
    bool SavePicture(const QString &path);

  protected:
    void resizeEvent(QResizeEvent *event) override;
    void keyReleaseEvent(QKeyEvent *event) override;

  private:
    void FitStage();
    void LiftStage();

    QQmlEngine engine_;
    QQuickItem *stage_;
    Subscription covered_, keyboard_, held_;
};
