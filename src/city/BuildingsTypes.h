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

QString names(int type);    // empty for what is no building
QString stringId(int type); // names its pictures; empty for what is no building
bool IsUrban(int type);     // stands in the town and not in the fields

} // namespace BuildingsTypes
