// The public view of a player: what others see of them, and what the own record mirrors.
#pragma once
#include "platform/Json.h"
#include "state/PlayerSide.h"

struct PlayerProfile {
    void Read(Node json);                                     // of any player, as the servers tell of them
    QString DisplayName() const { return WithAcronym(Name); } // <ABC> Rook
    QString AllianceDisplayName() const { return WithAcronym(AllianceName); }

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
    QString AllianceStatus; // how one joins it; empty where nobody told
    int AllianceRank = 0;
    int AllianceKingdomId = 0;
    QString Description;
    std::int64_t TroopsKilled = 0;
    int CastleLevel = 0;
    struct {
        int Level = 0; // below zero when the servers didn't tell
        bool IsActive = false;
    } VipState; // of other players

  private:
    QString WithAcronym(const QString &name) const {
        return (AllianceAcronym.isEmpty() ? "" : "<" + AllianceAcronym + "> ") + name;
    }
};
