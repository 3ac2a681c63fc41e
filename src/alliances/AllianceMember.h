// A player (in some rankings an alliance) in the lists of alliances, rankings and events.
#pragma once
#include "state/PlayerSide.h"
#include "state/Positions.h"

class AllianceMember {
  public:
    std::int64_t Value = 0; // power; in a ranking the value that it sorts by
    QString Name;
    bool IsHighlighted = false;  // the player, or the player's alliance
    bool IsAllianceData = false; // an alliance, in rankings of alliances
    std::uint32_t Rank = 0;      // 1 to 5 in the alliance; in a ranking the place
    int UserId = 0, AvatarId = 0;
    int RealK = 0, DisplayX = 0, DisplayY = 0;
    GridPosition Coordinates;
    int LastSeen = 0; // days ago
    int AllianceId = 0;
    QString AllianceName, AllianceAcronym, AllianceStatus;
    QString CountryCode = "XX";
    PlayerSide Side = PlayerSide::None;
    std::int64_t Points = 0; // in an event
    bool IsOnline = false;
    bool AvARegistered = false;
    std::vector<std::uint32_t> AvASelectedSlots; // times at which the member can join an alliance battle

    void Read(Node json);
};
