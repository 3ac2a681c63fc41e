#include "marches/MarchTimers.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "marches/Rally.h"
#include "platform/Numbers.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

using March::Type;

static QString Describe(Type march, GridPosition destination) {
    const QString place = " " + Game::m_Kingdoms.GetDisplayCoordinatesString(destination);
    switch (march) {
    case Type::Return:
    case Type::ScoutReturn:
    case Type::ReturningAttack:
    case Type::ReturningTrade:
    case Type::ReturningAttackMonster:
    case Type::ReturningReinforce:
        return ScriptLocalization::Returning(); // always home
    case Type::Trade:
        return ScriptLocalization::SendingResourceTo() + place;
    case Type::Reinforce:
        return ScriptLocalization::Reinforcing() + place;
    default:
        return ScriptLocalization::MarchingTo() + place;
    }
}

MarchTimer::MarchTimer(std::uint64_t marchId, Type marchType, GridPosition destination, const QueueTimer &times)
    : QueueTimer(times)
    , MarchID(marchId)
    , MarchType(marchType) {
    Description = Describe(marchType, destination);
}

void MarchTimer::UpdateFrom(const MarchTimer &news) {
    CopyTimes(news);
    Description = news.Description;
    MarchType = news.MarchType;
}

static QString WhatIsGathered(int tileType) {
    const int kind = ResourcesTypes::GetMapGatherResourceType(tileType);
    if (kind == ResourcesTypes::MONUMENT || kind == ResourcesTypes::WAGON)
        return ResourcesTypes::GetLocalizedTileName(tileType);
    return kind >= ResourcesTypes::STONE && kind <= ResourcesTypes::SILVER ? ResourcesTypes::names(kind)
                                                                           : ScriptLocalization::Resources();
}

GatheringTimer::GatheringTimer(int tileType, GridPosition place, const QueueTimer &times) : QueueTimer(times) {
    Description = WhatIsGathered(tileType) + ": " + Game::m_Kingdoms.GetDisplayCoordinatesString(place);
}

void GatheringTimer::UpdateFrom(const GatheringTimer &news) {
    CopyTimes(news);
    Description = news.Description;
}

static int PreparationLeft(const Rally &rally) {
    return Truncate<int>(rally.Minutes * 60.0 - std::trunc(ToSeconds(Game::ServerNow() - rally.InitTime())));
}

StartRallyTimer::StartRallyTimer(const Rally &rally)
    : QueueTimer(PreparationLeft(rally), Truncate<int>(rally.Minutes * 60.0))
    , RallyId(rally.ID) {
    Description = ScriptLocalization::RallyStartsProgressBar();
}
