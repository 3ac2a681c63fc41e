// Switches and numbers that the developers set from afar, in the mobile backend's remote configuration. Without such a
// service, the stand-in answers at once with the defaults and with "RemoteFlags" of assets/settings/services.json.
#pragma once
#include "platform/Json.h"
#include "platform/Routine.h"
#include <boost/json/object.hpp>

class RemoteFlags {
  public:
    enum class Status { Success, Failure, Pending };
    enum class FailureReason { Invalid, Throttled, Error };
    struct Fetched {
        Status status = Status::Success;
        FailureReason reason = FailureReason::Invalid;
        DateTime time;           // of the fetch
        DateTime throttledUntil; // no fetch succeeds before
    };

    virtual ~RemoteFlags() = default;
    virtual void SetDefaults(json::object defaults) = 0;
    virtual Routine<Fetched> Fetch() = 0; // from the backend, never from a cache
    virtual Routine<> Activate() = 0;     // makes what was fetched the present values
    virtual const json::object &Values() const = 0;
    Event<const QString &> Updated; // there is something new to activate, or an error that has this name

    static RemoteFlags &Service();
    static void SetService(std::unique_ptr<RemoteFlags> service); // none brings the stand-in back
};
