#include "map/PlayerMap.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

QString Landmark::GetName() const {
    switch (Id) {
    case 1:
        return ScriptLocalization::SherwoodForest();
    case 2:
        return ScriptLocalization::Camelot();
    case 3:
        return ScriptLocalization::Excalibur();
    case 4:
        return ScriptLocalization::Stonehenge();
    default:
        return {};
    }
}

void Bookmark::Read(Node json) {
    Fields{json}("slot", Slot)("avatar", Avatar)("coordinate", Coordinates1D)("name", Name);
}

namespace Game {

PlayerPlaces Places;

void SetLandmarks(Node json) {
    const auto read = [](std::uint32_t kingdom, std::string_view id, Node place) {
        DisplayPosition position;
        position.Read(place);
        return Landmark{ConvertJson::KeyTo<std::uint32_t>(id),
                        m_Kingdoms.GetGridPositionFromRealKingdom(position, static_cast<int>(kingdom))};
    };
    ForEach(json, [&read](std::string_view key, Node landmarks) {
        const auto kingdom = ConvertJson::KeyTo<std::uint32_t>(key);
        std::vector<Landmark> &list = Places.m_Landmarks[kingdom];
        list.clear();
        ForEach(landmarks, [&](std::string_view id, Node place) { list.push_back(read(kingdom, id, place)); });
    });
    if (m_User) SetKingdomLandmarks(m_User->KingdomId);
}

void SetKingdomLandmarks(int realKingdom) {
    Places.KingdomLandmarks = {};
    if (const auto *own = Places.m_Landmarks.Find(static_cast<std::uint32_t>(realKingdom)))
        std::copy_n(own->begin(), std::min(own->size(), Places.KingdomLandmarks.size()),
                    Places.KingdomLandmarks.begin());
}

const Bookmark *FindBookmark(GridPosition position) {
    const int place = KingdomsHandler::GetGridPositionAsInt(position);
    const auto found = std::find_if(Places.m_Bookmarks.begin(), Places.m_Bookmarks.end(),
                                    [place](const Bookmark &known) { return known.Coordinates1D == place; });
    return found == Places.m_Bookmarks.end() ? nullptr : &*found;
}

static constexpr const char *monsterPlace[] = {"OnboardingMonsterSpanedX", "OnboardingMonsterSpanedY",
                                               "OnboardingMonsterSpanedK"};

bool HasMonsterSpawned() {
    int place[3];
    for (int i = 0; i < 3; ++i) {
        if (!Preferences::Plain().Has(monsterPlace[i])) return false;
        place[i] = Preferences::Plain().GetInt(monsterPlace[i]);
    }
    Places.ClosestLowLevelMonsterPosition = m_Kingdoms.GetGridPositionFromRealKingdom({place[0], place[1]}, place[2]);
    return true;
}

void SetSpawnedMonster(DisplayPosition position, int realKingdom) {
    const int place[] = {position.x, position.y, realKingdom};
    for (int i = 0; i < 3; ++i) Preferences::Plain().Set(monsterPlace[i], place[i]);
    HasMonsterSpawned();
}

void ForgetSpawnedMonster() {
    for (const char *key : monsterPlace) Preferences::Plain().Delete(key);
}

QString GetWonderName(int wonderTypeId) {
    const QString name = Localization::Text(QString("WonderName%1").arg(wonderTypeId));
    return name.isEmpty() ? ScriptLocalization::WonderName() : name; // newer than this version
}

// Parts of text terms, by title id. 1 is the king.
static constexpr std::array<const char *, 18> WonderTitleKind = {
    "",          "King",    "Queen",     "Hand",         "Gladiator", "Palladin", "Marksman", "Squire", "Philosopher",
    "Architect", "Buffoon", "StableBoy", "DonkeyHerder", "Beggar",    "Convict",  "Madman",   "Fool",   "WhippingBoy"};

QString GetWonderTitleTerm(int id, bool isSuperWonder) {
    const QString kind = id >= 1 && id < std::ssize(WonderTitleKind) ? WonderTitleKind[static_cast<std::size_t>(id)]
                         : id == NoWonderTitle                       ? "NotAssigned"
                                                                     : QString::number(id);
    return (isSuperWonder ? "SuperWonderThe" : "The") + kind;
}

void ResetMap() { Places = {}; }

} // namespace Game
