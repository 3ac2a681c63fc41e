/*
 * Wraps two city operations as routines that put together the JSON body themselves.
 */
#include "city/CityRequests.h"

namespace RequestManager {

Routine<Response> SendVideoAdWatchedSuccesseful(const QString &speedUpType) {
    return Command("city.cityHandler.rewardVideoAdd", {{"speedUpType", ToWire(speedUpType)}});
}

Routine<Response> UseCastleSkin(const QString &itemId) {
    json::object body;
    // A null id leaves the key out; an empty but non-null one is still sent.
    if (!itemId.isNull()) body["itemId"] = ToWire(itemId);
    return Command("city.cityHandler.useSkin", std::move(body));
}

} // namespace RequestManager
