#include "ava/Battlefield.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"

QString BuildingSprite(int wonderType, std::optional<bool> isOwn) {
    static constexpr const char *ofBattlefield[] = {"ava_townhall",     "ava_stables",        "ava_saloon",
                                                    "ava_blockhouse",   "ava_bank",           "ava_generalstore",
                                                    "ava_trainstation", "ava_blacksmithwagon"};
    const QString building = wonderType == 1                       ? "wonder_icon"
                             : wonderType == 10                    ? "superwonder_icon"
                             : wonderType >= 27 && wonderType < 35 ? ofBattlefield[wonderType - 27]
                                                                   : "miniwonder_icon";
    return building + (!isOwn ? "_grey" : *isOwn ? "_blue" : "_red");
}

void AvABuildingRequirement::Read(Node json) {
    Fields{json}("occupationPointsPerMinute", PointPerMinute)("troopsRequired", TroopsRequired)("maxPoints", MaxPoints);
    FirstOccupationBonus = ConvertJson::ToBoolean(json["firstOccupationBonus"]) ? 10 * PointPerMinute : 0;
}

void AvABuilding::Read(Node json) {
    const auto capital = [](std::string_view text) {
        return StringExtensions::FirstCharToUpper(QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size())));
    };
    for (const auto &[name, gain] :
         {std::pair("firstOccupation", &FirstOccupation), std::pair("occupation", &Occupation),
          std::pair("perMinute", &SuccessiveOccupation)}) {
        Fields{json["extraTeleports"]}(name, gain->Teleports);
        for (const auto &[key, value] : json["buildingBonuses"][name].Members())
            gain->Bonuses.emplace_back(capital(name) + capital(key), ConvertJson::ToInt32(value));
    }
    Fields{json}("size", Size)("coordinates", Coordinates);
}

bool AvABuilding::IsMargin(DisplayPosition place) const {
    return std::ranges::any_of(Coordinates,
                               [&](DisplayPosition middle) { return (place - middle).manhattanLength() < Size; });
}

template<class Record> void AvABuildings<Record>::Read(Node json) {
    this->clear();
    for (const auto &[name, value] : json.Members()) {
        const QString type = StringExtensions::FirstCharToUpper(ConvertJson::KeyTo<QString>(name));
        if (const auto known = Extensions::ToEnum(type, AvABuildingType::None); known != AvABuildingType::None)
            (*this)[known].Read(value);
    }
}
template class AvABuildings<AvABuildingRequirement>;
template class AvABuildings<AvABuilding>;

void AvAMapData::Read(Node json) {
    Fields{json}("width", Width)("height", Height)("battleEndNotification", BattlefieldEndNotification);
    const Node start = json["startingLocation"];
    const int width = ConvertJson::ToByte(start["width"]), height = ConvertJson::ToByte(start["height"]);
    for (const auto &[name, zone] : {std::pair("top", &TopZone), std::pair("bottom", &BottomZone)})
        if (const Node corner = start[name]) // the zone includes one more row
            *zone = QRect(ConvertJson::ToInt32(corner["x"]), ConvertJson::ToInt32(corner["y"]), width, height + 1);
}

bool AvAMapData::IsInArena(DisplayPosition place) const {
    return std::abs(place.x - 256) < Width && std::abs(place.y - 512) < Height;
}
