#include "city/BuildingsTypes.h"
#include "localization/ScriptLocalization.h"

QString BuildingsTypes::names(int type) {
    using namespace ScriptLocalization;
    static constexpr QString (*terms[])() = {CastleBuildingName,     WallsBuildingName,       PrisonCampBuildingName,
                                             StorehouseBuildingName, HouseBuildingName,       FarmBuildingName,
                                             LumberCampBuildingName, IronMineBuildingName,    QuarryBuildingName,
                                             BarracksBuildingName,   UniversityBuildingName,  HospitalBuildingName,
                                             WatchtowerBuildingName, MarketplaceBuildingName, GoldMineBuildingName,
                                             EmbassyBuildingName,    HallOfWarBuildingName};
    return type >= CASTLE && type <= HALL_OF_WAR ? terms[type - 1]() : QString();
}

QString BuildingsTypes::stringId(int type) {
    static constexpr const char *ids[] = {"castle",     "walls",       "prison_camp", "storehouse",  "house",
                                          "farm",       "lumber_camp", "iron_mine",   "quarry",      "barracks",
                                          "university", "hospital",    "watchtower",  "marketplace", "gold_mine",
                                          "embassy",    "hall_of_war"};
    return type >= CASTLE && type <= HALL_OF_WAR ? ids[type - 1] : "";
}

bool BuildingsTypes::IsUrban(int type) {
    return type >= CASTLE && type <= HALL_OF_WAR && type != GOLD_MINE && (type < FARM || type > QUARRY);
}
