#include "practice/Land.h"
#include "map/CellSubscriptionManager.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Routes.h"
#include "practice/World.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include <array>
#include <random>

namespace practice {

using namespace ConvertJson;
using CellSubscriptionManager::CellHeight, CellSubscriptionManager::CellWidth;

namespace {

GridPosition InWorld(Node x, Node y, int kingdom) {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom({ToInt32(x), ToInt32(y)}, kingdom);
}

class CellMaker {
  public:
    CellMaker(const World &world, int id) : world_(world), random_(static_cast<unsigned>(id) + 1) {
        const QPoint cell = CellSubscriptionManager::CellOfId(id);
        area_ = QRect(cell.x() * CellWidth, cell.y() * CellHeight, CellWidth, CellHeight);
        kingdom_ = Game::m_Kingdoms.GetRealKingdomId({area_.left(), area_.top()});
        wonders_ = WondersOf(world, kingdom_);
        for (const json::value &definition : Node(world.configuration.at("wonders")).Elements())
            for (const auto &[place, type] : wonders_)
                if (ToInt32(Node(definition).At(0)) == type)
                    forests_.push_back({place, ToInt32(Node(definition).At(1)["forestRadius"]) + 1});
        for (const auto &[number, place] : Node(world.map.at("landmarks"))[std::to_string(kingdom_)].Members())
            forests_.push_back({InWorld(Node(place)["x"], Node(place)["y"], kingdom_), 0});
        const json::array &alliances = world.map.at("alliances").as_array();
        alliance_ = alliances[static_cast<std::size_t>(cell.x() / 3 * 5 + cell.y() / 2 * 3) % alliances.size()];
        isSettled_ = Roll(3) == 0;
        cell_["zoneId"] = id;
    }

    json::object Make() {
        if (IsBattlefieldKingdom(kingdom_)) {
            AddBattlefield();
            return std::move(cell_);
        }
        AddWonders();
        if (kingdom_ == ToInt32(world_.user.at("k"))) AddAllies();
        for (const char *list : {"applications", "invites"})
            for (const json::value &recruit : world_.alliance.at(list).as_array()) {
                if (!Node(recruit)["coordinates"]) continue; // their city isn't on the map
                json::object castle = CityOfRecruit(world_, recruit);
                const GridPosition place = PlaceOf(json::value(castle));
                if (Contains(place)) Add("castles", place, std::move(castle));
            }
        for (const json::value &enemy : world_.map.at("enemies").as_array()) {
            json::object castle = enemy.as_object();
            SetCityLevel(castle, OwnLevel());
            if (Contains(PlaceOf(enemy))) Add("castles", PlaceOf(enemy), std::move(castle));
        }
        for (int y = area_.top(); y <= area_.bottom(); ++y)
            for (int x = area_.left(); x <= area_.right(); ++x)
                if ((x + y) % 2 == 0 && IsFree({x, y})) Fill({x, y});
        return std::move(cell_);
    }

  private:
    bool Contains(GridPosition place) const { return area_.contains(place.x, place.y); }

    int Roll(int sides) { return static_cast<int>(random_() % static_cast<unsigned>(sides)); }

    int OwnLevel() const { return ToInt32(Node(world_.player.at("buildings")).At(0)["level"]); }

    json::value Name() {
        const json::array &names = world_.map.at("names").as_array();
        return names[random_() % names.size()];
    }

    void Add(const char *list, GridPosition place, json::object details) {
        details["x"] = place.x;
        details["y"] = place.y;
        json::value &elements = cell_[list];
        if (!elements.is_array()) elements = json::array();
        elements.as_array().push_back(std::move(details));
        taken_.push_back(place);
    }

    // Landmarks and the forests around wonders stay empty.
    bool IsFree(GridPosition place) const {
        return std::find(taken_.begin(), taken_.end(), place) == taken_.end()
               && std::ranges::none_of(forests_, [place](const Forest &forest) {
                      const QPoint way = place - forest.middle;
                      return QPoint::dotProduct(way, way) <= forest.radius * forest.radius;
                  });
    }

    // The lord of the next city to the south that belongs to an alliance.
    json::object KingOf(GridPosition wonder) const {
        const int border = (wonder.y / KingdomsHandler::KingdomHeight + 1) * KingdomsHandler::KingdomHeight;
        for (int y = wonder.y + CellHeight; y < border; y += CellHeight) {
            const json::value land = CellMaker(world_, CellAt({wonder.x, y})).Make();
            for (const json::value &castle : Node(land)["castles"].Elements())
                if (Node(castle)["allianceId"]) return castle.as_object();
        }
        throw std::runtime_error(
            "Practice world: no alliance lives between a wonder and its kingdom's southern border");
    }

    void AddWonders() {
        for (const auto &[place, type] : wonders_) {
            if (!Contains(place)) continue;
            constexpr int open = 19; // type that can be fought for and reinforced
            // In the home kingdom, a player with an alliance holds two wonders.
            const bool isOwn = (type == 1 || type == open) && kingdom_ == ToInt32(world_.user.at("k"))
                               && ToInt32(Node(world_.user.if_contains("allianceId"))) != 0;
            const json::object king = isOwn ? world_.user : KingOf(place);
            const DisplayPosition city = Game::m_Kingdoms.GetKingdomDisplayGridPosition(PlaceOf(json::value(king)));
            json::object wonder{{"type", type},
                                {"status", type == open || Roll(3) == 0 ? "contested" : "protected"},
                                {"expireAt", "now+86400"},
                                {"kingId", king.at("id")},
                                {"kingX", city.x},
                                {"kingY", city.y},
                                {"kingK", kingdom_}};
            for (const char *of : {"allianceId", "allianceAcronym", "name", "avatarId"}) wonder[of] = king.at(of);
            wonder["allianceName"] = isOwn ? *Node(world_.alliance.at("alliance"))["name"] : king.at("allianceName");
            Add("wonders", place, std::move(wonder));
        }
    }

    void AddBattlefield() {
        for (const auto &[place, type] : BuildingsOf(world_))
            if (Contains(place)) Add("wonders", place, FreeBuilding(place, type));
        for (const auto &[place, castle] : FightersOf(world_))
            if (Contains(place)) Add("castles", place, castle);
        for (const GridPosition place : WagonsOf(world_))
            if (Contains(place))
                Add("resources", place, {{"type", int(ResourcesTypes::WAGON)}, {"level", 1}, {"quantity", 300}});
    }

    void AddAllies() {
        for (const json::value &member : world_.alliance.at("members").as_array()) {
            const Node json(member);
            const bool isPlayer = *json["id"] == world_.user.at("id");
            const GridPosition place = isPlayer ? PlaceOf(json::value(world_.user))
                                                : InWorld(json["displayedX"], json["displayedY"], kingdom_);
            if (!Contains(place)) continue;
            json::object castle = member.as_object();
            castle["level"] = isPlayer ? OwnLevel() : 6 + Roll(14);
            castle["kills"] = KillsOf(json);
            Add("castles", place, std::move(castle));
        }
    }

    void Fill(GridPosition place) {
        const int lot = Roll(100), level = 1 + Roll(6), user = 10000 + Roll(900000);
        if (lot < (isSettled_ ? 7 : 2)) {
            json::object castle = Roll(6) == 0 ? json::object() : alliance_.as_object();
            castle["id"] = user;
            castle["name"] = Name();
            SetCityLevel(castle, 2 + Roll(28));
            if (user % 5 == 0) castle["titles"] = json::object{{std::to_string(kingdom_), 2 + user / 5 % 16}};
            castle["side"] = 1 + user % 2;
            castle["avatarId"] = AvatarOf(world_, castle["name"]);
            constexpr const char *countries[] = {"DE", "US", "FR", "BR", "JP", "PL", "TR", "XX"};
            castle["countryCode"] = countries[user % 8];
            if (const int state = Roll(12); state < 3)
                castle["castleState"] = std::array{"shield", "fire", "smoke"}[static_cast<std::size_t>(state)];
            if (Roll(8) == 0)
                castle["activeSkin"] = std::array{"612", "613", "614", "701", "761", "762"}[std::size_t(Roll(6))];
            Add("castles", place, std::move(castle));
        } else if (lot < 12) {
            Add("resources", place, {{"type", 1 + Roll(5)}, {"level", level}, {"quantity", level * 24000}});
        } else if (lot < 13) {
            Add("gatherings", place,
                {{"resourceType", 1 + Roll(5)},
                 {"resourceLevel", level},
                 {"userId", user},
                 {"userName", Name()},
                 {"watchtowerLevel", level},
                 {"userAllianceId", alliance_.at("allianceId")},
                 {"userAllianceAcronym", alliance_.at("allianceAcronym")},
                 {"amountLeft", level * 24000},
                 {"totalAmount", level * 18000},
                 {"gatheringSpeed", 1.5},
                 {"startedAt", "unix-600"}});
        } else if (lot < 19) {
            Add("monsters", place, {{"level", level + Roll(12)}, {"type", 1}});
        } else if (lot == 19) {
            Add("forts", place, {{"level", 1 + Roll(12)}, {"type", 1}});
        } else if (lot == 20 && Roll(3) == 0) {
            Add("resources", place,
                {{"type", 11 + Roll(16)}, {"level", 1 + Roll(3)}, {"id", user}, {"expireAt", "unix+7200"}});
        }
    }

    const World &world_;
    std::mt19937 random_;
    QRect area_;
    int kingdom_ = 0;
    std::vector<WonderPlace> wonders_;
    struct Forest {
        GridPosition middle;
        int radius;
    };
    std::vector<Forest> forests_;
    json::value alliance_;   // the neighbourhood's
    bool isSettled_ = false; // has more castles than elsewhere
    std::vector<GridPosition> taken_;
    json::object cell_;
};

} // namespace

json::object &CellOf(World &world, int id) {
    const auto [known, isNew] = world.cells.try_emplace(id);
    if (isNew) {
        json::value cell = CellMaker(world, id).Make();
        ResolveRelativeTimes(cell);
        known->second = cell.as_object();
    }
    return known->second;
}

json::array &ListOf(World &world, int cell, std::string_view list) {
    json::value &objects = CellOf(world, cell)[list];
    if (!objects.is_array()) objects = json::array();
    return objects.as_array();
}

int CellAt(GridPosition place) {
    return CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place));
}

void SetCityLevel(json::object &castle, int level) {
    for (const char *key : {"level", "watchtowerLevel"}) castle[key] = level;
    castle["power"] = level * level * 1900;
    castle["kills"] = level * 870;
    for (const char *key : {"troops", "stores"}) castle.erase(key);
}

json::object CityOfRecruit(const World &world, Node recruit) {
    json::object castle = PlaceToJson(KingdomsHandler::GetGridPostionAsVector2(ToInt32(recruit["coordinates"])));
    for (const char *key : {"id", "name", "power"}) castle[key] = *recruit[key];
    castle["kills"] = ToInt64(recruit["troopsDestroyed"]);
    castle["level"] = 5 + ToInt64(recruit["power"]) / 60000;
    castle["side"] = 1 + ToInt32(recruit["id"]) % 2;
    castle["avatarId"] = AvatarOf(world, recruit["name"]);
    castle["countryCode"] = "XX";
    return castle;
}

int AvatarOf(const World &world, Node name) { return std::max(1, ToInt32(Node(world.map.at("faces"))[ToUtf8(name)])); }

std::vector<WonderPlace> WondersOf(const World &world, int realKingdomId) {
    const bool isSuper = realKingdomId == ToInt32(Node(world.configuration.at("superKingdom"))["k"]);
    std::vector<WonderPlace> wonders;
    for (const json::value &tile :
         Node(world.configuration.at("wonderTilesPerKingdomType"))[isSuper ? "10" : "1"].Elements())
        wonders.push_back({InWorld(Node(tile).At(0), Node(tile).At(1), realKingdomId), ToInt32(Node(tile).At(2))});
    return wonders;
}

} // namespace practice
