// Base of components that have a single instance. The class derives from it as well as from Component, and calls
// BecomeInstance first in Awake:
//
//     class UITooltip : public Component, public Singleton<UITooltip> { … };
//     void UITooltip::Awake() { if (!BecomeInstance()) return; …
//
// Use Qorn::Singleton for a component that the game requires: a missing one is logged as an error, and by default it
// survives a change of scenes.
#pragma once
#include "platform/Component.h"
#include "platform/Scenes.h"
#include <QPointer>

template<class T> class Singleton {
  public:
    // The current instance, or else the first active one in the scene. Null if there is none.
    static T *Instance() {
        if (!HasInstance()) instance = Component::FindFirst<T>();
        return instance;
    }
    static bool HasInstance() { return instance && !instance->IsDestroyed(); }
    static T *IfAny() { return HasInstance() ? instance.data() : nullptr; } // never searches

  protected:
    ~Singleton() { instance = nullptr; }
    // Returns false for a second component of the class, and destroys it.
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

template<class T> class Singleton : public ::Singleton<T> {
  public:
    static T *Instance() {
        T *instance = ::Singleton<T>::Instance();
        if (!instance)
            qCritical("An instance of %s is needed in the scene, but there is none.", T::staticMetaObject.className());
        return instance;
    }

  protected:
    bool dontDestroyOnLoad = true;

    bool BecomeInstance() {
        if (!::Singleton<T>::BecomeInstance()) return false;
        if (dontDestroyOnLoad) Scenes::KeepWhenSceneChanges(static_cast<T *>(this));
        return true;
    }
};

} // namespace Qorn
