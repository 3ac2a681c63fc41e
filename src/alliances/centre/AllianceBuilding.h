// An alliance's building on the kingdom map: a resource centre, where members gather together for a limited time. Also
// the members there.
#pragma once
#include "state/Coordinates.h"

enum class AllianceBuildingType { ResourceCenter };
// The player's troops there; Active: none.
enum class AllianceBuildingUserStatus : std::int32_t { Active, Marching, Joined };

struct AllianceBuilding {
    std::uint32_t FinishAt = 0; // Unix seconds
    std::int64_t AmountLeft = 0;
    ::Coordinates Coordinates;
    int ResourceType = 0;
    AllianceBuildingType BuildingType = AllianceBuildingType::ResourceCenter;
    bool IsActive = false; // false for one that the alliance could activate
    AllianceBuildingUserStatus Status = AllianceBuildingUserStatus::Active;

    void Read(Node json);
};

struct ResourceCenterMember {
    std::uint32_t UserId = 0, TroopCount = 0, Speed = 0, FinalLoad = 0;
    QString UserName, CountryCode;
    std::uint32_t StartedAt = 0, FinishAt = 0; // Unix seconds; FinishAt is the arrival for those on their way
    std::uint32_t MarchId = 0;                 // 0 while gathering

    void Read(Node json);
};
