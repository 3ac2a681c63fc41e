// A gift box from a member's purchase or an alliance event. The player has to open it before it expires.
#pragma once
#include "platform/Json.h"

class Item;

struct AllianceGift {
    static constexpr int gold = 100; // type of gifts from events, whose content is always visible

    std::uint32_t ID = 0;
    int Type = 0;
    DateTime ExpireDate;
    bool IsExpired = false, IsCollected = false, IsAvailable = false; // at most one is true
    QString PlayerName;                                               // the buyer
    int PackId = -1;                                                  // the pack that was bought; -1 for none
    // The content; 0 for none of that kind.
    int RewardItemId = 0;
    std::uint64_t RewardLoyaltyPoints = 0, RewardGold = 0;

    void Read(Node json);
    void SetReward(Node json);
    // The servers omit both from a gift that was just opened.
    void UpdatePackIdAndPlayerName(const AllianceGift &before);

    QString Reward() const;     // as text; empty while it is hidden
    QString RewardIcon() const; // its sprite
    std::optional<Item> RewardItem() const;
    QString GetGiftInfo() const; // the buyer and the pack, as text; empty if unknown
};
