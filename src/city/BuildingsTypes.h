// The building types, by the servers' numbers. Their properties are in the table in BuildingsTypes.cpp.
#pragma once
#include <QString>
#include <vector>

// Selects the panel that a building's window shows (city/buildings/BuildingContent.h).
enum class BuildingContentType {
    None = -1,
    Basic,
    Barracks,
    Hospital,
    Garrison,
    PrisonCamp,
    College,
    RallyPoint,
    Watchtower,
    Marketplace,
    Castle,
    GoldMine
};

namespace BuildingsTypes {

enum BuildingsEnum {
    NONE = 0,
    CASTLE,
    WALLS,
    PRISON_CAMP,
    STOREHOUSE,
    HOUSE,
    FARM,
    LUMBER_CAMP,
    IRON_MINE,
    QUARRY,
    BARRACKS,
    UNIVERSITY,
    HOSPITAL,
    WATCHTOWER,
    MARKETPLACE,
    GOLD_MINE,
    EMBASSY,
    HALL_OF_WAR
};

bool Exists(int type);
bool IsUrban(int type);     // built in the town, not in the fields
bool IsOnly(int type);      // a city can have only one
int ResourceType(int type); // the resource it produces; 0 for most
BuildingContentType ContentType(int type);
std::vector<int> OnOffer(bool isUrban); // what can be built there, in menu order

const char *Notification(int type); // badge for what the player can do there now; empty for nothing

QString stringId(int type); // used in the names of its pictures; empty for an unknown type
bool IsUrban(const QString &stringId);

// Texts in the player's language; empty if the type has none.
QString names(int type);
QString namesPlural(int type); // only for types that a city can have several of
QString descriptions(int type), shortDescriptions(int type);
QString HelpTip(int type);

} // namespace BuildingsTypes

// The plots of the city, by the servers' numbers.
namespace CityPlots {
inline constexpr int castle = 0, walls = 1, goldMine = 2;
inline constexpr int firstUrban = 3, firstRural = 27, count = 53;
} // namespace CityPlots
