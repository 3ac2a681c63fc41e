// A node of the scene with a life of its own: the base of managers, screens and everything that runs routines.
//
// Its steps, in order: Awake when it is first active, OnEnable, Start at the next frame, OnDisable when it or a parent
// is hidden, destructor. "Active" is Qt Quick's visible: it and all its parents. What a step throws is recorded and
// goes no further: Qt, which calls them, would end the game.
#pragma once
#include "platform/Event.h"
#include "platform/Routine.h"
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// A control that the QML file of the component hands over:  SCENE_REF(Label, _titleLabel)  …  _titleLabel: title
// One that the component can do without is a SCENE_REF_OPTIONAL; the others must be set, which a test checks.
#define SCENE_REF(Type, name)                                                                                          \
    Q_PROPERTY(Type *name MEMBER name)                                                                                 \
  public:                                                                                                              \
    Type *name = nullptr;
#define SCENE_REF_OPTIONAL(Type, name)                                                                                 \
    Q_PROPERTY(Type *name MEMBER name STORED false)                                                                    \
  public:                                                                                                              \
    Type *name = nullptr;

class Component : public QQuickItem {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    explicit Component(QQuickItem *parent = nullptr);
    ~Component() override;

    bool IsActive() const { return awake_ && isVisible(); }

    // Ends with the component, or when it is hidden.
    void StartRoutine(Routine<> routine) { routines_.Start(std::move(routine)); }
    void StopRoutines() { routines_.StopAll(); }

    void WhileActive(Subscription subscription) { whileActive_.push_back(std::move(subscription)); }
    void WhileAlive(Subscription subscription) { whileAlive_.push_back(std::move(subscription)); }
    // Brings something up to date: at once, and each time while active that one of the events is raised or one of the
    // observables changes.
    template<class... Sources> void KeepFresh(std::function<void()> refresh, Sources &...sources) {
        (WhileActive(sources.Subscribe([refresh](const auto &...) { refresh(); })), ...);
        refresh();
    }

    void DestroyAtEndOfFrame(); // hidden at once
    bool IsDestroyed() const { return destroyed_; }

    // Every component that lives, in the order of creation, destroyed ones left out.
    static const std::vector<Component *> &All();
    // In the scene: what waits behind another screen is active, too.
    template<class T> static T *FindFirst() {
        for (Component *component : All())
            if (T *found = component->IsActive() ? dynamic_cast<T *>(component) : nullptr; found && !found->IsLetGo())
                return found;
        return nullptr;
    }

    // For components made in C++, which no QML file completes.
    template<class T> static T *Create(QQuickItem *parent) {
        T *component = new T;
        component->setParent(parent);
        component->classBegin();
        component->setParentItem(parent);
        component->componentComplete();
        return component;
    }

  protected:
    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void OnDisable() {}

    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    bool IsLetGo() const;
    void UpdateActive();

    bool awake_ = false, enabled_ = false, started_ = false, destroyed_ = false;
    FrameLoop::Pending start_;
    std::vector<Subscription> whileActive_, whileAlive_;
    routine::Owner routines_;
};
