// The scenes of the game, one QML file each (src/app/scenes), and the stage on which they play.
// A scene loads in the background; it replaces the one before when its activation is allowed.
#pragma once
#include "platform/Observable.h"
#include <QMarginsF>
#include <QQuickItem>
#include <QString>
#include <memory>

class QQmlEngine;

namespace Scenes {

// Everything of the game is drawn under the stage, 450 logical pixels wide.
void SetStage(QQmlEngine *engine, QQuickItem *stage);
QQmlEngine *Engine();
QQuickItem *Stage();
// What notches and system bars cover of the stage. The world is seen there, too; what the player reads and taps lies in
// a SafeArea.
extern Observable<QMarginsF> CoveredEdges;

class Load {
  public:
    virtual ~Load() = default;
    virtual double Progress() const = 0; // stays at 0.9 while activation is held back
    virtual bool IsDone() const = 0;
    virtual void AllowActivation(bool allowed) = 0;
};
// Throws std::runtime_error when the scene cannot be made.
std::shared_ptr<Load> LoadAsync(const QString &name);

// A scene whose root is kept stays, above the scenes that follow.
void KeepWhenSceneChanges(QQuickItem *item);

} // namespace Scenes
