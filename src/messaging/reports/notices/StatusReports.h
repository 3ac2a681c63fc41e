// Short reports about events that concern the player.
#pragma once
#include "messaging/reports/blocks/ReportWithItems.h"
#include "state/Coordinates.h"

class ReportShieldExpiration : public MailThreadReport {
  public:
    explicit ReportShieldExpiration(Node entry);

    QString ReasonType;     // "attack", "scout", "replaced" …
    int ShieldDuration = 0; // seconds that it had lasted; 0 for unknown
    bool HasAttacked = false, HasAttackedWonder = false;
    QString DefenderName; // the player who was attacked
    bool NewShield = false;
    int NewShieldDuration = 0; // seconds

    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    QString GetDescription() const override;
    QString GetIconSprite() const override;
    Heading GetHeading() const override { return {GetTitle(), {}}; }
};

namespace Reports {
json::value ShieldEnd();          // of the city's Peace Shield, in Unix seconds; 0 without one
void TellOfShieldEnd(Node known); // if the shield that ended then has no successor
} // namespace Reports

class ReportKingdomPassExpired : public MailThreadReport {
  public:
    explicit ReportKingdomPassExpired(Node entry);

    Coordinates TilePosition; // where the city was

    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
    QString GetIconSprite() const override { return "kingdomPassBooster"; }
};

// A commander's supply has run out.
class ReportSupplyExpiration : public MailThreadReport {
  public:
    explicit ReportSupplyExpiration(Node entry);

    int SupplyId = 0, Level = 0, SlotId = 0;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    QString GetIconSprite() const override;

  private:
    QString WithSupply(const QString &text) const;
};

class ReportKingTax : public ReportWithItems {
  public:
    explicit ReportKingTax(Node entry);

    OrderedMap<int, std::int64_t> Resources; // by type

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    QString GetItemsTitle() const override;
    Tiles GetItems() const override;
};

// Somebody has joined the game with a friend's code. Both get this report.
class ReportInvite : public ReportWithItems {
  public:
    explicit ReportInvite(Node entry);

    int SenderUserId = 0, ReceiverUserId = 0; // who invited, and who has joined
    QString SenderUserName, ReceiverUserName;
    int GoldAmount = 0, CastleLevel = 0;
    std::optional<std::vector<ItemModel>> RewardItems; // for that level of the friend's castle

    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
    QString GetItemsTitle() const override;
    Tiles GetItems() const override;
};

// The alliance's opponent on the battlefield, or why there is none.
class ReportAvAMatchmaking : public MailThreadReport {
  public:
    explicit ReportAvAMatchmaking(Node entry);

    std::uint32_t AllianceId = 0;
    QString AllianceName, AllianceAcronym;
    QString Reason; // why there will be no battle
    std::vector<QString> Members;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;
};
