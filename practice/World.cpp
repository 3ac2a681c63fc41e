#include "practice/World.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include <QDateTime>
#include <charconv>
#include <stdexcept>

namespace practice {

using namespace ConvertJson;

std::int64_t SecondsSince1970() {
    return std::chrono::floor<std::chrono::seconds>(FrameLoop::UtcNow().time_since_epoch()).count();
}

void ResolveRelativeTimes(json::value &value, std::int64_t secondsFromNow) {
    if (value.is_object())
        for (auto &member : value.get_object()) ResolveRelativeTimes(member.value(), secondsFromNow);
    if (value.is_array())
        for (json::value &element : value.get_array()) ResolveRelativeTimes(element, secondsFromNow);
    if (!value.is_string()) return;
    const std::string_view text = value.get_string();
    for (const std::string_view kind : {"now", "unix"}) {
        std::int64_t seconds = 0;
        if (!text.starts_with(kind) || text.find_first_of("+-") != kind.size()) continue;
        const std::string_view digits = text.substr(kind.size() + 1);
        if (std::from_chars(digits.data(), digits.data() + digits.size(), seconds).ptr != digits.data() + digits.size())
            continue;
        if (text[kind.size()] == '-') seconds = -seconds;
        seconds += secondsFromNow;
        if (kind == "unix")
            value = SecondsSince1970() + seconds;
        else
            value = ServerTime(seconds);
        return;
    }
}

static json::object ReadDocument(const QString &name, bool beginsNow = true) {
    const JsonPtr document = Files::ReadJson(":/practice/" + name + ".json");
    if (!Node(document).IsObject())
        throw std::runtime_error("The practice world's " + name.toStdString() + " is no JSON object.");
    json::value world = *document;
    if (beginsNow) ResolveRelativeTimes(world);
    return world.get_object();
}

std::string ServerTime(std::int64_t secondsFromNow) {
    const QDateTime moment = QDateTime::fromSecsSinceEpoch(SecondsSince1970() + secondsFromNow, Qt::UTC);
    return moment.toString(Qt::ISODateWithMs).toStdString();
}

World::World() : began(FrameLoop::Now()) {
    configuration = ReadDocument("configuration");
    user = ReadDocument("user");
    player = ReadDocument("player");
    map = ReadDocument("map");
    events = ReadDocument("events");
    battlefield = ReadDocument("battlefield");
    events["onRefreshEvents"].as_array().push_back(battlefield);
    alliance = ReadDocument("alliance");
    mail = ReadDocument("mail");
    // Room for later members, since adding them must not invalidate references.
    for (json::object *record : {&configuration, &user, &player, &map, &alliance, &chat, &mail, &events})
        record->reserve(1000);
}

void World::LeaveAlliance() {
    for (json::object *record : {&user, &player})
        for (auto member = record->begin(); member != record->end();)
            member = member->key().starts_with("alliance") ? record->erase(member) : std::next(member);
    user["titles"] = player["titles"] = json::object(); // titles require an alliance
    for (const char *key : {"helpsRequested", "allianceGifts"}) player[key] = json::array();
    player["alliancePoints"] = {{"total", 0}, {"pointsFromHelping", 0}};
}

void World::BecomeNewPlayer() {
    LeaveAlliance();
    user["side"] = 0, user["avatarId"] = 1, user["power"] = 40, user["createdAt"] = ServerTime();
    mail["threads"] = json::array();

    player.erase("upgradeTimer");
    constexpr std::size_t prebuilt = 3; // the castle, the walls and the gold mine
    json::array &buildings = player["buildings"].as_array();
    for (std::size_t tile = 0; tile < buildings.size(); ++tile)
        if (tile < prebuilt)
            buildings[tile].as_object()["level"] = 1;
        else
            buildings[tile] = nullptr;
    json::value fresh = ReadDocument("beginner", false);
    laterEvents = std::exchange(fresh.at("events").at("onRefreshEvents").as_array(), json::array());
    laterEvents.push_back(ReadDocument("battlefield", false));
    ResolveRelativeTimes(fresh);
    for (const auto &[of, known] : {std::pair("player", &player), {"events", &events}})
        for (const auto &member : fresh.at(of).as_object()) (*known)[member.key()] = member.value();
    constexpr int days = 3; // of protection from enemies
    player["boosts"] = {{"peaceShield", {{"finishAt", ServerTime(days * 86400)}}}};
    mail["systemMessages"] = {
        {"1",
         {{"id", 1},
          {"read", false},
          {"claimed", false},
          {"subject", "Three days of peace"},
          {"body", "A Peace Shield covers your city: for three days nobody can attack or scout you. It ends early when "
                   "you send scouts or an army against another player."},
          {"items", json::array()},
          {"timestamp", SecondsSince1970()},
          {"expire_at", SecondsSince1970() + days * 86400}}}};
    UpdateEvents(1);
    json::value &commanders = player["commanders"];
    json::object first = commanders.as_array()[0].as_object();
    for (const char *count : {"xp", "sp", "rankPoints"}) first[count] = 0;
    first["level"] = 1, first["skills"] = json::object(), first["talents"] = {{"1", 1}};
    commanders = json::array{first};
}

// ---- Events

static bool IsOver(Node event) {
    const auto end = Utils::GetDateValue(event["claimBy"]);
    return end && *end <= FrameLoop::UtcNow() && ToUtf8(event["scope"]) != "ava"; // the battle renews itself
}

// All events as they begin, without dates.
static json::array EventDefinitions() {
    return ReadDocument("beginner", false).at("events").at("onRefreshEvents").as_array();
}

// The next event of the same kind, without dates. Null if there is none.
static json::value NextEvent(const json::array &definitions, Node event) {
    constexpr int step = 1000; // between the IDs of events of the same kind
    const int id = ToInt32(event["id"]);
    const auto next =
        std::ranges::find(definitions, id % step, [](Node definition) { return ToInt32(definition["id"]); });
    if (next == definitions.end()) return {};
    json::value copy = *next;
    for (const char *key : {"id", "parentEventId"})
        if (json::value *number = copy.as_object().if_contains(key))
            *number = ToInt32(Node(*number)) + (id / step + 1) * step;
    return copy;
}

json::array World::PlannedEvents() const {
    json::array planned;
    const json::array definitions = EventDefinitions();
    for (const Node event : events.at("onRefreshEvents").as_array()) {
        const auto end = Utils::GetDateValue(event["claimBy"]);
        json::value next = NextEvent(definitions, event);
        if (!end || next.is_null()) continue;
        ResolveRelativeTimes(next, Utils::ToUnixTime(*end) - SecondsSince1970());
        planned.push_back(std::move(next));
    }
    return planned;
}

bool World::UpdateEvents(int castle) {
    json::array &current = events["onRefreshEvents"].as_array();
    const bool hasEnded = std::ranges::any_of(current, IsOver);
    if (hasEnded) {
        const json::array definitions = EventDefinitions();
        for (auto event = current.begin(); event != current.end();) {
            if (!IsOver(*event)) {
                ++event;
                continue;
            }
            if (json::value next = NextEvent(definitions, *event); !next.is_null())
                laterEvents.push_back(std::move(next));
            event = current.erase(event);
        }
    }
    json::array waiting;
    for (json::value &event : laterEvents)
        if (event.at("openAt").as_int64() > castle) {
            waiting.push_back(event);
        } else {
            ResolveRelativeTimes(event);
            current.push_back(event);
        }
    laterEvents.swap(waiting);
    return hasEnded || waiting.size() > laterEvents.size();
}

} // namespace practice
