// A control that is created on first use, where its Component stands in the QML file. This way, controls that the start
// doesn't show hardly slow it down.
//     SCENE_REF_LAZY(Label, _hint)  …  _hint: Component { Label {} }  …  _hint->setText(text);
// One with its own QML file, which isn't even read before that, is created inside the component that declares it:
//     Lazy<UIUserBanned> userBanned{this, "Client/Account/UserBanned.qml"};
#pragma once
#include <QPointer>
#include <QQuickItem>

class QQmlComponent;

#define SCENE_REF_LAZY(Type, name)                                                                                     \
    Q_PROPERTY(QQmlComponent *name MEMBER name)                                                                        \
  public:                                                                                                              \
    Lazy<Type> name;

class LazyItem {
  public:
    LazyItem() = default;
    LazyItem(QQuickItem *place, const char *qmlFile) : place_(place), qmlFile_(qmlFile) {}
    LazyItem &operator=(QQmlComponent *component) {
        component_ = component;
        return *this;
    }
    operator QQmlComponent *() const { return component_; }

    bool IsVisible() const { return made_ && made_->isVisible(); }
    void SetVisible(bool visible) const {
        if (visible || made_) Item()->setVisible(visible);
    }

  protected:
    QQuickItem *Item() const;

    mutable QPointer<QQuickItem> made_;

  private:
    mutable QQmlComponent *component_ = nullptr;
    QQuickItem *place_ = nullptr;
    const char *qmlFile_ = nullptr;
};

template<class T> class Lazy : public LazyItem {
  public:
    using LazyItem::LazyItem, LazyItem::operator=;
    T *Get() const { return static_cast<T *>(Item()); }
    T *IfCreated() const { return static_cast<T *>(made_.data()); }
    T *operator->() const { return Get(); }
    T &operator*() const { return *Get(); }
};
