#include "account/AccountRequests.h"
#include "ui/notices/Ask.h"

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

Routine<Response> GetPublicProfile(int userId) {
    Response response = co_await Request("city.profileHandler.getPublicProfile", {{"userId", userId}});
    // It is the only refusal for which the servers give a reason.
    const bool isUnknown = response.IsRefused() && !ReasonOf(response.Message()).isEmpty();
    if (isUnknown) response.Set(MakeJson(json::object{{"code", Response::NOT_FOUND}}));
    co_return response;
}

} // namespace RequestManager
