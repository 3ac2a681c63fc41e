// What commanders do in the sample world.
#pragma once
#include "practice/Routes.h"

namespace practice {

// They go before all others: some do more than the general route of the same name, which they use.
extern const std::vector<Route> commanderRoutes;

} // namespace practice
