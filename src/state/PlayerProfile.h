// The public profile of any player. User::PlayerProfile returns that of the signed-in player.
#pragma once
#include "platform/Json.h"
#include "state/PlayerNames.h"
#include "state/PlayerSide.h"

struct PlayerProfile {
    void Read(Node json);                                                      // any player's profile from the servers
    QString DisplayName() const { return WithAcronym(AllianceAcronym, Name); } // <ABC> Rook
    QString AllianceDisplayName() const { return WithAcronym(AllianceAcronym, AllianceName); }
    // Of the alliance, lists and chat messages may contain only the id, the name or the acronym.
    bool IsInAlliance() const { return AllianceId != 0 || !AllianceName.isEmpty() || !AllianceAcronym.isEmpty(); }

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
    QString AllianceStatus; // how players can join it; empty if unknown
    int AllianceRank = 0;
    int AllianceKingdomId = 0;
    QString Description;
    std::int64_t TroopsKilled = 0;
    int CastleLevel = 0;
    struct {
        int Level = 0; // negative if unknown
        bool IsActive = false;
    } VipState; // only set for other players
};
