// The kinds of building, numbered as the servers number them. What sets one apart is its row in BuildingsTypes.cpp.
#pragma once
#include <QString>
#include <vector>

// What the player does in a building: the panel of its window (city/buildings/BuildingContent.h).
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
bool IsUrban(int type);     // stands in the town and not in the fields
bool IsOnly(int type);      // a city has one at most
int ResourceType(int type); // what it produces; 0 for most
BuildingContentType ContentType(int type);
std::vector<int> OnOffer(bool isUrban); // what the player can build there, from the top of the menu

const char *Notification(int type); // the sprite of what the building wants of the player now; empty for nothing

QString stringId(int type); // names its pictures; empty for what is no building
bool IsUrban(const QString &stringId);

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
