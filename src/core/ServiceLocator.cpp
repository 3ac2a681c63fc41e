#include "core/ServiceLocator.h"
#include <algorithm>

static ServiceLocator *instance = nullptr;

ServiceLocator::CannotHaveTwoInstancesException::CannotHaveTwoInstancesException()
    : runtime_error("There can be only one instance of a the Services class. It is a singleton...") {}

ServiceLocator::ServiceAlreadyRegisteredException::ServiceAlreadyRegisteredException(const char *type)
    : runtime_error("A service of that name (" + std::string(type) + ")  has already been registered!") {}

ServiceLocator::ServiceNotFoundException::ServiceNotFoundException(const char *type)
    : runtime_error("Service (" + std::string(type)
                    + ") not found.\nRegister every service when its component is created, never look one up at that "
                      "moment, and check the order in which components start.") {}

ServiceLocator::ServiceLocator() {
    if (instance) throw CannotHaveTwoInstancesException();
    instance = this;
}

ServiceLocator &ServiceLocator::Instance() {
    if (!instance) new ServiceLocator;
    return *instance;
}

int ServiceLocator::IndexOf(std::type_index type) const {
    const auto found = std::find_if(services_.begin(), services_.end(), [&](const Entry &e) { return e.type == type; });
    return found == services_.end() ? -1 : static_cast<int>(found - services_.begin());
}

void ServiceLocator::Add(std::type_index type, const char *name, Component *service, bool overwrite) {
    const int index = IndexOf(type);
    if (index < 0)
        services_.push_back({type, name, service});
    else if (overwrite)
        services_[index].service = service;
    else
        throw ServiceAlreadyRegisteredException(name);
}

Component *ServiceLocator::Find(std::type_index type, const char *name) const {
    const int index = IndexOf(type);
    if (index < 0) throw ServiceNotFoundException(name);
    Component *service = services_[index].service;
    return service && !service->IsDestroyed() ? service : nullptr;
}

void ServiceLocator::Debug() const {
    QString text = "Debug Services List:\n";
    for (const Entry &entry : services_)
        text += QString("* %1 = %2\n").arg(entry.name, entry.service ? entry.service->objectName() : "none");
    qInfo().noquote() << text + QString("Total: %1 services registered.").arg(services_.size());
}
