// The kinds of building, numbered as the servers number them.
#pragma once
#include <QString>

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

inline bool Exists(int type) { return type >= CASTLE && type <= HALL_OF_WAR; }
bool IsUrban(int type);     // stands in the town and not in the fields
int ResourceType(int type); // what it produces; 0 for most

QString stringId(int type); // names its pictures; empty for what is no building

// In the player's language, and empty where a kind has none.
QString names(int type);
QString namesPlural(int type); // of those that a city has several of
QString descriptions(int type), shortDescriptions(int type);
QString HelpTip(int type);

} // namespace BuildingsTypes

// The plots of the city, by the numbers that the servers give them.
namespace CityPlots {
inline constexpr int castle = 0, walls = 1, goldMine = 2;
inline constexpr int firstUrban = 3, firstRural = 27, count = 53;
} // namespace CityPlots
