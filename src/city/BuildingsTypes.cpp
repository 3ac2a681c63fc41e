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
