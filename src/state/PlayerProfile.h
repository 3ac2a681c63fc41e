// The public view of a player: what others see of them, and what the own record mirrors.
#pragma once
#include "state/PlayerSide.h"
#include <QString>
#include <vector>

struct PlayerProfile {
    int Id = 0;
    QString Name;
    int PlayerKingdomId = 0;
    std::int64_t Power = 0;
    QString PlayerCountryCode;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    AvatarType Avatar = AvatarType::None;
    std::vector<std::pair<int, int>> Titles; // real kingdom id and title id
    int AllianceId = 0;
    QString AllianceName, AllianceAcronym, AllianceCountryCode;
    int AllianceRank = 0;
    int AllianceKingdomId = 0;
    QString Description;
    std::uint32_t TroopsKilled = 0;
    int CastleLevel = 0;
};
