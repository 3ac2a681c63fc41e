// A process-wide component, of which there is one. The class adds a base beside Component and calls BecomeInstance
// first in Awake:
//
//     class UITooltip : public Component, public Singleton<UITooltip> { … };
//     void UITooltip::Awake() { if (!BecomeInstance()) return; …
//
// One that the game can't do without is a Qorn::Singleton: it is reported when it is missing, and by default survives
// the change of scenes.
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
    static T *IfAny() { return HasInstance() ? instance.data() : nullptr; } // never searches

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
