#include "practice/Routes.h"
#include "practice/Commanders.h"

namespace practice {

json::object Success(json::value message) { return {{"code", 200}, {"msg", std::move(message)}}; }
json::object Failure(std::string_view reason) { return {{"code", 500}, {"msg", reason}}; }
json::object Refusal(std::string_view errorMessage) {
    return {{"code", 500}, {"msg", {{"errorMessage", errorMessage}}}};
}

const std::vector<Route> &AllRoutes() {
    static const std::vector<Route> all = [] {
        std::vector<Route> routes;
        for (const auto *table : {&accountRoutes,
                                  &tutorialRoutes,
                                  &loginRoutes,
                                  &allianceRoutes,
                                  &armyRoutes,
                                  &battlefieldRoutes,
                                  &chatRoutes,
                                  &cityRoutes,
                                  &eventRoutes,
                                  &eventPlanRoutes,
                                  &eventShopRoutes,
                                  &giftRoutes,
                                  &itemRoutes,
                                  &mailRoutes,
                                  &mapRoutes,
                                  &membershipRoutes,
                                  &plainRoutes,
                                  &profileRoutes,
                                  &questRoutes,
                                  &rallyRoutes,
                                  &rankingRoutes,
                                  &researchRoutes,
                                  &allianceResearchRoutes,
                                  &resourceCenterRoutes,
                                  &signInRoutes,
                                  &storeRoutes,
                                  &taskRoutes,
                                  &vipRoutes,
                                  &wheelRoutes})
            routes.insert(routes.end(), table->begin(), table->end());
        return routes;
    }();
    return all;
}

const Route *FindRoute(std::string_view name) {
    for (const Route &route : commanderRoutes)
        if (route.name == name) return &route;
    for (const Route &route : AllRoutes())
        if (route.name == name
            || (route.name.ends_with('*') && name.starts_with(route.name.substr(0, route.name.size() - 1))))
            return &route;
    return nullptr;
}

} // namespace practice
