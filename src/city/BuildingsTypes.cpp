#include "city/BuildingsTypes.h"
#include "localization/Localization.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "research/PlayerTroops.h"
#include "research/ResearchJobs.h"
#include "state/Resource.h"

namespace BuildingsTypes {

namespace {

bool CanTrain() { return !GameManager::isTrainingTroopsInProgress(); }
bool CanResearch() { return !GameManager::isResearchInProgress() && !GameManager::ResearchesMaxLevelReached(); }
bool CanHeal() { return Game::Army.m_UserInjuredTroops.totalTroopsCount && !GameManager::isHealingTroopsInProgress(); }
bool CanLiberate() {
    return Game::Army.UserImprisonedTroops.totalTroopsCount && !GameManager::isLiberatingTroopsInProgress();
}
bool IsRallySoon() {
    const auto isSoon = [](const auto &entry) { return entry.second.Minutes <= 120; };
    return std::ranges::any_of(Game::Marches.OffensiveRallies, isSoon)
           || std::ranges::any_of(Game::Marches.DefensiveRallies, isSoon);
}
bool HasGuests() { return !Game::Reinforcements.ReinforcementsReceived.empty(); }

using enum BuildingContentType;

struct Kind {
    const char *id;
    const char *term; // prefix of its text IDs
    const char *plural = "";
    int resource = 0;
    bool isRural = false, isOnly = false;
    int place = 0; // position in the build menu; 0 if the player can't build it
    BuildingContentType content = None;
    const char *notification = ""; // badge, shown while isNotified()
    bool (*isNotified)() = nullptr;
};

const Kind kinds[] = {
    {.id = "castle", .term = "Castle", .content = Castle},
    {.id = "walls", .term = "Walls"},
    {.id = "prison_camp",
     .term = "PrisonCamp",
     .content = PrisonCamp,
     .notification = "prison_notification",
     .isNotified = CanLiberate},
    {.id = "storehouse", .term = "Storehouse", .isOnly = true, .place = 5, .content = Basic},
    {.id = "house",
     .term = "House",
     .plural = "Houses",
     .resource = ResourcesTypes::SILVER,
     .place = 3,
     .content = Basic},
    {.id = "farm",
     .term = "Farm",
     .plural = "Farms",
     .resource = ResourcesTypes::FOOD,
     .isRural = true,
     .place = 1,
     .content = Basic},
    {.id = "lumber_camp",
     .term = "LumberCamp",
     .plural = "LumberCamps",
     .resource = ResourcesTypes::WOOD,
     .isRural = true,
     .place = 2,
     .content = Basic},
    {.id = "iron_mine",
     .term = "IronMine",
     .plural = "IronMines",
     .resource = ResourcesTypes::IRON,
     .isRural = true,
     .place = 4,
     .content = Basic},
    {.id = "quarry",
     .term = "Quarry",
     .plural = "Quarries",
     .resource = ResourcesTypes::STONE,
     .isRural = true,
     .place = 3,
     .content = Basic},
    {.id = "barracks",
     .term = "Barracks",
     .plural = "Barracks",
     .place = 1,
     .content = Barracks,
     .notification = "train_troops_notification",
     .isNotified = CanTrain},
    {.id = "university",
     .term = "University",
     .isOnly = true,
     .place = 4,
     .content = College,
     .notification = "research_available_notification",
     .isNotified = CanResearch},
    {.id = "hospital",
     .term = "Hospital",
     .plural = "Hospitals",
     .place = 2,
     .content = Hospital,
     .notification = "heal_troops_notification",
     .isNotified = CanHeal},
    {.id = "watchtower", .term = "Watchtower", .isOnly = true, .place = 6, .content = Watchtower},
    {.id = "marketplace", .term = "Marketplace", .isOnly = true, .place = 7, .content = Marketplace},
    {.id = "gold_mine", .term = "GoldMine", .isRural = true, .isOnly = true, .content = GoldMine},
    {.id = "embassy",
     .term = "Embassy",
     .isOnly = true,
     .place = 8,
     .content = Garrison,
     .notification = "reinforcements_notification",
     .isNotified = HasGuests},
    {.id = "hall_of_war",
     .term = "HallOfWar",
     .isOnly = true,
     .place = 9,
     .content = RallyPoint,
     .notification = "rally_on_notification",
     .isNotified = IsRallySoon},
};

const Kind &Of(int type) {
    static const Kind none{.id = "", .term = ""};
    return Exists(type) ? kinds[type - 1] : none;
}

QString Text(int type, const char *kindOfText) {
    return Localization::Text(QString(Of(type).term) + "Building" + kindOfText);
}

} // namespace

bool Exists(int type) { return type >= CASTLE && type <= std::ssize(kinds); }
bool IsUrban(int type) { return Exists(type) && !Of(type).isRural; }
bool IsUrban(const QString &stringId) {
    return std::ranges::any_of(kinds, [&](const Kind &kind) { return !kind.isRural && stringId == kind.id; });
}
bool IsOnly(int type) { return Of(type).isOnly; }
int ResourceType(int type) { return Of(type).resource; }
BuildingContentType ContentType(int type) { return Of(type).content; }

std::vector<int> OnOffer(bool isUrban) {
    std::vector<int> types;
    for (int type = CASTLE; Exists(type); ++type)
        if (Of(type).place && IsUrban(type) == isUrban) types.push_back(type);
    std::ranges::sort(types, {}, [](int type) { return Of(type).place; });
    return types;
}

const char *Notification(int type) {
    const Kind &kind = Of(type);
    return kind.isNotified && kind.isNotified() ? kind.notification : "";
}

QString stringId(int type) { return Of(type).id; }

QString names(int type) { return Text(type, "Name"); }
QString namesPlural(int type) { return Localization::Text(Of(type).plural); }
QString descriptions(int type) { return Text(type, "LongDescription"); }
QString shortDescriptions(int type) { return Text(type, "ShortDescription"); }
QString HelpTip(int type) { return Text(type, "Tip"); }

} // namespace BuildingsTypes
