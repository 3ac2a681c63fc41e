#include "account/AccountRequests.h"

namespace RequestManager {

Routine<Response> LinkFacebookAccount(const QString &facebookUserId, const QString &facebookAccessToken,
                                      bool useAppTransparencyTracking) {
    return Command(
        "city.facebookHandler.connect",
        {{"facebookUserId", ToWire(facebookUserId)},
         {useAppTransparencyTracking ? "facebookAuthToken" : "facebookAccessToken", ToWire(facebookAccessToken)}});
}

Routine<Response> StartGoogleQuest(const QString &questId, const QString &eventId, DateTime startDate, DateTime endDate,
                                   int milestone) {
    return Command("city.googleQuestsHandler.start", {{"startAt", ToWire(startDate)},
                                                      {"finishAt", ToWire(endDate)},
                                                      {"milestone", std::to_string(milestone)},
                                                      {"questId", ToWire(questId)},
                                                      {"eventId", ToWire(eventId)}});
}

} // namespace RequestManager
