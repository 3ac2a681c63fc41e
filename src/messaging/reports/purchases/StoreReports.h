// Reports about purchases, about tokens for an event's shop, and about packs that friends give each other.
#pragma once
#include "items/ItemsHandler.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "state/Kingdoms.h"

class ReportStorePack : public ReportWithItems {
  public:
    explicit ReportStorePack(Node entry);

    QString PackName, StoreSection; // PackName finds the pack's texts; packs with a StoreSection have none
    std::vector<ItemModel> PackItems;
    OrderedMap<int, std::uint32_t> PackBonuses; // percent by type
    std::vector<QString> PackPerks;
    std::uint32_t GoldAmount = 0, OneTimeGoldAmount = 0, GoldWorth = 0;
    int GiftId = 0; // the gift to the buyer's alliance
    int Days = 0;   // of a subscription
    int PackGameTokenIdReceived = 0, PackGameTokenIdSpent = 0;
    bool IsBuyForAFriendPack = false;
    std::optional<ItemModel> BuyForAFriendItem;

    bool IsBundlePack() const { return !PackName.isEmpty() && StoreSection.isEmpty(); }
    bool IsStandardPack() const { return IsPlain() && Days == 0; }
    bool IsStandardSubscription() const { return IsPlain() && Days > 0; }
    bool IsPackGameTokenReceived() const { return PackGameTokenIdReceived != 0; }
    bool IsPackGameTokenSpent() const { return PackGameTokenIdSpent != 0; }

    QString ReportTitle() const; // the name of the pack
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    Heading GetHeading() const override;
    Tiles GetItems() const override;

  private:
    bool IsPlain() const { return PackBonuses.empty() && PackPerks.empty(); }
    std::int64_t GoldOfAllDays() const { return std::int64_t{GoldAmount} * std::max(Days, 1); }
    QString PackGameTokenItem() const;

    QString _friendName;
};

// Tokens that the player has earned for an event's shop.
class ReportShopEventReward : public ReportWithItems {
  public:
    explicit ReportShopEventReward(Node entry);

    QString Source; // "defeatMonster", "gather" …
    ::EventTheme EventTheme = ::EventTheme::Generic;
    KingdomsHandler::MonsterKingdomType MonsterKingdomType{};
    std::vector<ItemModel> Tokens;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
    Tiles GetItems() const override;

  private:
    std::optional<Item> Token(TokenRarity rarity) const; // the first one of that rarity
};

// Tokens that were left when the event ended, and what the player got for them.
class ReportShopEventExchange : public MailThreadReport {
  public:
    struct ItemsExchangeInfo {
        int removedId = 0, receivedId = 0, amount = 0;
        void Read(Node json) { Fields{json}("removed", removedId)("received", receivedId)("amount", amount); }
    };
    explicit ReportShopEventExchange(Node entry);

    std::vector<ItemsExchangeInfo> ExchangeItems;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
};

enum class BuyForAFriendReportStatus : std::int32_t { accepted, expired, pending, rejected };

// A friend's gift, which the player accepts or declines before it expires.
class ReportPendingBuyForAFriend : public ReportWithItems {
  public:
    explicit ReportPendingBuyForAFriend(Node entry);

    std::uint32_t SenderId = 0;
    QString SenderName, Message;
    std::optional<ItemModel> GiftItem;
    DateTime ExpireAt;
    BuyForAFriendReportStatus ReportStatus = BuyForAFriendReportStatus::accepted;

    bool HasPendingGift() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    Tiles GetItems() const override;
    QString Outcome() const; // once the gift isn't pending any more
};

// The friend's answer to the player's gift.
class ReportBuyForAFriendResult : public MailThreadReport {
  public:
    explicit ReportBuyForAFriendResult(Node entry);

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;

  private:
    bool IsAccepted() const { return _status == "accepted"; }

    QString _friendName, _status;
    std::optional<ItemModel> _giftItem;
};
