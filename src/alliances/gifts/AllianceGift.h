// A box from the alliance: a member's purchase or an event brings it, and the player opens it before it expires.
#pragma once
#include "platform/Json.h"

class Item;

struct AllianceGift {
    static constexpr int gold = 100; // the type that an event brings; what is in it is no secret

    std::uint32_t ID = 0;
    int Type = 0;
    DateTime ExpireDate;
    bool IsExpired = false, IsCollected = false, IsAvailable = false; // at most one of them
    QString PlayerName;                                               // whose purchase brought it
    int PackId = -1;                                                  // what was bought; -1 for no purchase
    // What is in it; 0 for nothing of the kind.
    int RewardItemId = 0;
    std::uint64_t RewardLoyaltyPoints = 0, RewardGold = 0;

    void Read(Node json);
    void SetReward(Node json);
    // A gift that was just opened comes back without them.
    void UpdatePackIdAndPlayerName(const AllianceGift &before);

    QString Reward() const; // in words; empty for one that is still a secret
    std::optional<Item> RewardItem() const;
    QString GetGiftInfo() const; // who brought it, and by what; empty when nobody is known
};
