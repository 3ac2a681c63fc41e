// Flags and numbers that the developers set remotely, in the mobile backend's remote configuration. Without such a
// service, a stand-in provides the defaults, and in development builds "RemoteFlags" of assets/settings/services.json.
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
        DateTime throttledUntil; // fetches fail until then
    };

    virtual ~RemoteFlags() = default;
    virtual void SetDefaults(json::object defaults) = 0;
    virtual Routine<Fetched> Fetch() = 0; // from the backend, never from a cache
    virtual Routine<> Activate() = 0;     // makes the fetched values the current ones
    virtual const json::object &Values() const = 0;
    Event<const QString &> Updated; // the name of an error; empty if there are new values to activate

    static RemoteFlags &Service();
    static void SetService(std::unique_ptr<RemoteFlags> service); // null restores the stand-in
};
