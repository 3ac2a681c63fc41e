// A set of troops, counted by tier and type, with its totals. The servers send it as an object of tiers, each an object
// of types: {"1": {"1": 1200, "3": 40}, "4": {"2": "15"}}.
#pragma once
#include "platform/Json.h"

class TroopsData {
  public:
    struct TroopData {
        std::uint32_t tier = 0, type = 0;
        int count = 0;
        bool operator==(const TroopData &) const = default;
    };
    struct ToupleHelper {
        std::uint32_t id = 0; // a tier or a type
        int count = 0;
        bool operator==(const ToupleHelper &) const = default;
    };
    std::vector<TroopData> troops; // in order of first appearance, as are the totals
    std::vector<ToupleHelper> troopsPerType, troopsPerTier;
    int totalTroopsCount = 0;

    void UpdateFromJson(Node json); // skips what isn't a number
    void Read(Node json) { UpdateFromJson(json); }
    void AddTroop(std::uint32_t tier, std::uint32_t type, int count);
    int Count(std::uint32_t tier, std::uint32_t type) const; // 0 when there are none
    std::vector<ToupleHelper> GetTroopTiers(std::uint32_t type) const;
    // Scales the parts to another total.
    static std::vector<ToupleHelper> GetNewListWithCount(std::vector<ToupleHelper> parts, int totalCount);
    json::object ToJson() const; // in the servers' format, without counts of 0
    void Reset() { *this = {}; }
    bool operator==(const TroopsData &) const = default;
};
