// The two bases of process-wide components. A class adds one beside Component and calls BecomeInstance first in Awake:
//
//     class MapManager : public Component, public Singleton<MapManager> { void Awake() override { if
//     (!BecomeInstance()) return; …
//
// Qorn::Singleton reports a missing instance and by default survives the change of scenes.
#pragma once
#include "platform/Component.h"
#include "platform/Scenes.h"
#include <QPointer>

template<class T> class Singleton {
  public:
    // The live instance or else the first active one in the scene; none when there is none.
    static T *Instance() {
        if (!HasInstance()) instance = Component::FindFirst<T>();
        return instance;
    }
    static bool HasInstance() { return instance && !instance->IsDestroyed(); }

  protected:
    ~Singleton() { instance = nullptr; }
    // False for a second component of the class, which is destroyed.
    bool BecomeInstance() {
        auto *self = static_cast<T *>(this);
        if (!HasInstance()) instance = self;
        if (instance != self) self->DestroyAtEndOfFrame();
        return instance == self;
    }

  private:
    static inline QPointer<T> instance;
};

namespace Qorn {

template<class T> class Singleton {
  public:
    static T *Instance() {
        if (!instance || instance->IsDestroyed()) instance = Component::FindFirst<T>();
        if (!instance)
            qCritical("An instance of %s is needed in the scene, but there is none.", T::staticMetaObject.className());
        return instance;
    }
    // For callers that can do without: never searches and never complains.
    static T *IfAny() { return instance && !instance->IsDestroyed() ? instance.data() : nullptr; }

  protected:
    bool dontDestroyOnLoad = true;

    bool BecomeInstance() {
        auto *self = static_cast<T *>(this);
        if (!IfAny()) {
            instance = self;
            if (dontDestroyOnLoad) Scenes::KeepWhenSceneChanges(self);
        }
        if (instance != self) self->DestroyAtEndOfFrame();
        return instance == self;
    }

  private:
    static inline QPointer<T> instance;
};

} // namespace Qorn
