#include "marches/MarchTimers.h"
#include "localization/ScriptLocalization.h"
#include "marches/Rally.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

using March::Type;

MarchTimer::MarchTimer(Node json) : QueueTimer(json) {
    Fields{json}("id", MarchID)("type", MarchType);
    DestinationCoord = QPointF(ConvertJson::ToInt32(json["xFinish"]), ConvertJson::ToInt32(json["yFinish"]));
    SetDescription();
}

MarchTimer::MarchTimer(std::uint64_t marchId, QPointF coordinates, Type marchType, int timeLeft, int realTime)
    : QueueTimer(timeLeft, realTime)
    , MarchID(marchId)
    , DestinationCoord(coordinates)
    , MarchType(marchType) {
    SetDescription();
}

void MarchTimer::SetDescription() {
    if (MarchType == Type::Rally) {
        Description = ScriptLocalization::RallyStartedAgainstEnemyMessageTitle();
        return;
    }
    const auto whereTo = [this] {
        switch (MarchType) {
        case Type::Return:
        case Type::ScoutReturn:
        case Type::ReturningAttack:
        case Type::ReturningTrade:
        case Type::ReturningAttackMonster:
        case Type::ReturningReinforce:
            return ScriptLocalization::ReturningTo();
        case Type::Trade:
            return ScriptLocalization::SendingResourceTo();
        case Type::Reinforce:
            return ScriptLocalization::Reinforcing();
        default:
            return ScriptLocalization::MarchingTo();
        }
    };
    Description = whereTo() + " " + Game::m_Kingdoms.GetDisplayCoordinatesString(DestinationCoord);
}

GatheringTimer::GatheringTimer(Node json) : QueueTimer(json) {
    Fields{json}("gatheringId", GatheringId)("id", GatheringId);
    int type = 0, x = 0, y = 0;
    Fields{json}("resource_type", type)("x", x)("y", y);
    const auto what = [type] {
        const int kind = ResourcesTypes::GetMapGatherResourceType(type);
        if (kind == ResourcesTypes::MONUMENT || kind == ResourcesTypes::WAGON)
            return ResourcesTypes::GetLocalizedTileName(type);
        return kind >= ResourcesTypes::STONE && kind <= ResourcesTypes::SILVER ? ResourcesTypes::names(kind)
                                                                               : ScriptLocalization::Resources();
    };
    Description = what() + ": " + Game::m_Kingdoms.GetDisplayCoordinatesString(QPointF(x, y));
}

static int PreparationLeft(const Rally &rally) {
    return Truncate<int>(rally.Minutes * 60.0 - std::trunc(ToSeconds(Game::ServerNow() - rally.InitTime())));
}

StartRallyTimer::StartRallyTimer(const Rally &rally)
    : QueueTimer(PreparationLeft(rally), Truncate<int>(rally.Minutes * 60.0))
    , RallyId(rally.ID) {
    Description = ScriptLocalization::RallyStartsProgressBar();
}
