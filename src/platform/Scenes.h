// The scenes of the game, one QML file each (src/app/scenes), and the stage, the item that contains them.
// A scene loads in the background and replaces the previous one once its activation is allowed.
#pragma once
#include "platform/Observable.h"
#include <QMarginsF>
#include <QQuickItem>
#include <QString>
#include <memory>

class QQmlEngine;

namespace Scenes {

// The parent of everything that the game draws: 450 logical pixels wide, or up to 600 on tablets.
void SetStage(QQmlEngine *engine, QQuickItem *stage);
QQmlEngine *Engine();
QQuickItem *Stage();
// Margins of the stage that notches and system bars cover. The city and the map are drawn there, too; texts and
// controls belong in a SafeArea.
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

// If the item is a scene's root, that scene stays in front of the following ones.
void KeepWhenSceneChanges(QQuickItem *item);

} // namespace Scenes
