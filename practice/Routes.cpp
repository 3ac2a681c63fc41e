#include "practice/Routes.h"
#include <map>

namespace practice {

json::object Success(json::value message) { return {{"code", 200}, {"msg", std::move(message)}}; }
json::object Failure(std::string_view reason) { return {{"code", 500}, {"msg", reason}}; }
json::object Refusal(std::string_view errorMessage) {
    return {{"code", 500}, {"msg", {{"errorMessage", errorMessage}}}};
}

// Sorted by name, so that the order in which the tables register doesn't matter.
static std::map<std::string_view, Route> &Table() {
    static std::map<std::string_view, Route> table;
    return table;
}

static void Add(const Route &route) {
    if (!Table().emplace(route.name, route).second) qFatal("Two tables answer %s", std::string(route.name).c_str());
}

Routes::Routes(std::initializer_list<Route> rows) {
    for (const Route &route : rows) Add(route);
}

Routes::Routes(std::initializer_list<std::string_view> names, Handler answer) {
    for (const std::string_view name : names) Add({name, answer});
}

const Route *Routes::Find(std::string_view name) {
    const auto own = Table().find(name);
    const auto known =
        own != Table().end() ? own : Table().find(std::string(name.substr(0, name.rfind('.') + 1)) + "*");
    return known == Table().end() ? nullptr : &known->second;
}

std::vector<std::string_view> Routes::Names() {
    std::vector<std::string_view> names;
    for (const auto &[name, route] : Table())
        if (!name.ends_with('*')) names.push_back(name);
    return names;
}

} // namespace practice
