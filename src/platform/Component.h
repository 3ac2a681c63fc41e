// A scene item with a life cycle: the base of managers, screens and everything that runs routines.
//
// Called in this order: Awake when it first becomes active, OnEnable, Start at the next frame, OnDisable when it or a
// parent is hidden, destructor. "Active" means visible as in Qt Quick: the item and all its parents. Exceptions from
// these functions are only recorded, because Qt would terminate the game.
#pragma once
#include "platform/Event.h"
#include "platform/Routine.h"
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// A control that the component's QML file assigns:  SCENE_REF(Label, _titleLabel)  …  _titleLabel: title
// A test checks that all of them are set, except for SCENE_REF_OPTIONAL.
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

    // Stops the routine when the component is hidden or destroyed.
    void StartRoutine(Routine<> routine) { routines_.Start(std::move(routine)); }
    void StopRoutines() { routines_.StopAll(); }

    void WhileActive(Subscription subscription) { whileActive_.push_back(std::move(subscription)); }
    void WhileAlive(Subscription subscription) { whileAlive_.push_back(std::move(subscription)); }
    // Calls react whenever one of the events is raised or one of the observables changes, until the component is
    // hidden.
    template<class Source, class... More>
    void WhileActive(const std::function<void()> &react, Source &source, More &...more) {
        const auto call = [react](const auto &...) { react(); };
        WhileActive(source.Subscribe(call));
        (WhileActive(more.Subscribe(call)), ...);
    }
    // The same, and once now.
    template<class... Sources> void KeepFresh(const std::function<void()> &refresh, Sources &...sources) {
        WhileActive(refresh, sources...);
        refresh();
    }

    void DestroyAtEndOfFrame(); // hides it immediately
    bool IsDestroyed() const { return destroyed_; }

    // All components in order of creation, except those that are about to be destroyed.
    static const std::vector<Component *> &All();
    // The first active one. Those behind another screen are active, too.
    template<class T> static T *FindFirst() {
        for (Component *component : All())
            if (T *found = component->IsActive() ? dynamic_cast<T *>(component) : nullptr;
                found && !found->IsDetached())
                return found;
        return nullptr;
    }

    // For components created in C++: completes them as the QML engine would.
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
    bool IsDetached() const;
    void UpdateActive();

    bool awake_ = false, enabled_ = false, started_ = false, destroyed_ = false;
    FrameLoop::Pending start_;
    std::vector<Subscription> whileActive_, whileAlive_;
    routine::Owner routines_;
};
