#include "city/BuildingsTypes.h"
#include "localization/Localization.h"
#include "state/Resource.h"

namespace BuildingsTypes {

namespace {

struct Kind {
    const char *id;
    const char *term; // its texts' names begin so
    const char *plural = "";
    int resource = 0;
    bool isRural = false;
};

const Kind kinds[] = {
    {"castle", "Castle"},
    {"walls", "Walls"},
    {"prison_camp", "PrisonCamp"},
    {"storehouse", "Storehouse"},
    {"house", "House", "Houses", ResourcesTypes::SILVER},
    {"farm", "Farm", "Farms", ResourcesTypes::FOOD, true},
    {"lumber_camp", "LumberCamp", "LumberCamps", ResourcesTypes::WOOD, true},
    {"iron_mine", "IronMine", "IronMines", ResourcesTypes::IRON, true},
    {"quarry", "Quarry", "Quarries", ResourcesTypes::STONE, true},
    {"barracks", "Barracks", "Barracks"},
    {"university", "University"},
    {"hospital", "Hospital", "Hospitals"},
    {"watchtower", "Watchtower"},
    {"marketplace", "Marketplace"},
    {"gold_mine", "GoldMine", "", 0, true},
    {"embassy", "Embassy"},
    {"hall_of_war", "HallOfWar"},
};

const Kind &Of(int type) {
    static const Kind none{"", ""};
    return Exists(type) ? kinds[type - 1] : none;
}

QString Text(int type, const char *kindOfText) {
    return Localization::Text(QString(Of(type).term) + "Building" + kindOfText);
}

} // namespace

bool IsUrban(int type) { return Exists(type) && !Of(type).isRural; }
int ResourceType(int type) { return Of(type).resource; }
QString stringId(int type) { return Of(type).id; }

QString names(int type) { return Text(type, "Name"); }
QString namesPlural(int type) { return Localization::Text(Of(type).plural); }
QString descriptions(int type) { return Text(type, "LongDescription"); }
QString shortDescriptions(int type) { return Text(type, "ShortDescription"); }
QString HelpTip(int type) { return Text(type, "Tip"); }

} // namespace BuildingsTypes
