// Registry of windows, screens and views by type, so that other code finds them without a search.
#pragma once
#include "platform/Component.h"
#include <QPointer>
#include <stdexcept>
#include <typeindex>
#include <vector>

class ServiceLocator {
  public:
    struct CannotHaveTwoInstancesException : std::runtime_error {
        CannotHaveTwoInstancesException();
    };
    struct ServiceAlreadyRegisteredException : std::runtime_error {
        explicit ServiceAlreadyRegisteredException(const char *type);
    };
    struct ServiceNotFoundException : std::runtime_error {
        explicit ServiceNotFoundException(const char *type);
    };

    ServiceLocator(); // throws if an instance exists
    static ServiceLocator &Instance();

    template<class T> void Register(T *service, bool overwrite) {
        Add(typeid(T), T::staticMetaObject.className(), service, overwrite);
    }
    // Null if the service has been destroyed. Throws if it was never registered.
    template<class T> T *Get() const { return static_cast<T *>(Find(typeid(T), T::staticMetaObject.className())); }
    template<class T> bool Has() const { return IndexOf(typeid(T)) >= 0; }

    void Clear() { services_.clear(); }
    void Debug() const;

  private:
    struct Entry {
        std::type_index type;
        const char *name;
        QPointer<Component> service;
    };
    int IndexOf(std::type_index type) const;
    void Add(std::type_index type, const char *name, Component *service, bool overwrite);
    Component *Find(std::type_index type, const char *name) const;

    std::vector<Entry> services_;
};
