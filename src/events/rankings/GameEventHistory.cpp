#include "events/rankings/GameEventHistory.h"
#include "events/EventTheme.h"
#include "events/EventType.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"

namespace Texts = ScriptLocalization;

static QString GetEventTitle(const EventTypeInfo &info) {
    if (info.type == EventType::Monsters)
        return Texts::EventNameKillMonstersDynamic().replace("{MONSTER}",
                                                             MonsterCacheResource::EventMonsterName(false));
    if (info.type == EventType::Forts)
        return Texts::EventNameRallyMonsterDynamic().replace(
            "{MONSTER_FORT}",
            MonsterFortCacheResource::GetFortName(FortDetails::Type::Normal, 1, GameManager::EventTheme, -1));
    return Localization::Text(QString("EventName") + info.name); // empty for some types
}

GameEventHistory::GameEventHistory(Node json) {
    const Fields fields{json};
    fields("id", Id)("type", Type);
    Title = GetEventTitle(TypeInfoOf(Type));
    StartDate = Utils::FormatTimeToLocalFromString(ConvertJson::ToString(json["startAt"]));
    FinishDate = Utils::FormatTimeToLocalFromString(ConvertJson::ToString(json["finishAt"]));
    if (json["winners"]) {
        Winners = Copy(json["winners"]);
    } else {
        Winners = Copy(json["players"]);
        AdditionalAllianceWinners = Copy(json["alliances"]);
        AdditionalKingdoms = Copy(json["superWonderKingdoms"]);
    }
    fields("kingdoms", Kingdoms);
    Fields{json["king"]}("name", KingName)("alliance", KingAlliance)("allianceAcronym", KingAllianceAcronym);
    const std::string scope = ConvertJson::ToUtf8(json["scope"]);
    isBattleRoyaleEvent = scope == "royale";
    isSuperWonderEvent = scope == "superwonder";
}
