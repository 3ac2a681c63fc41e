// What an alliance has on the kingdom map: a resource centre, where its members gather together for some time, and who
// is there.
#pragma once
#include "state/Coordinates.h"

enum class AllianceBuildingType { ResourceCenter };
enum class AllianceBuildingUserStatus : std::int32_t { Active, Marching, Joined }; // the player's troops there

struct AllianceBuilding {
    std::uint32_t FinishAt = 0; // Unix seconds
    int AmountLeft = 0;
    ::Coordinates Coordinates;
    int ResourceType = 0;
    AllianceBuildingType BuildingType = AllianceBuildingType::ResourceCenter;
    bool IsActive = false; // or one that the alliance could have
    AllianceBuildingUserStatus Status = AllianceBuildingUserStatus::Active;

    void Read(Node json);
};

struct ResourceCenterMember {
    std::uint32_t UserId = 0, TroopCount = 0, Speed = 0, FinalLoad = 0;
    QString UserName, CountryCode;
    std::uint32_t StartedAt = 0, FinishAt = 0; // Unix seconds; the end is the arrival of those on their way
    std::uint32_t MarchId = 0;                 // 0 for those who gather

    void Read(Node json);
};
