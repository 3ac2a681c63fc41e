// Reports to members about the researches and gifts of their alliance.
#pragma once
#include "alliances/AllianceDefinitions.h"
#include "messaging/mail/MailThread.h"
#include "state/Coordinates.h"

struct AllianceResearchDonationDetails {
    std::uint64_t Points = 0;
    QString Name;
    std::uint32_t Rank = 0;
    void Read(Node json) { Fields{json}("points", Points)("name", Name)("rank", Rank); }
};

// The members who have donated most to the researches in a day or a week.
class ReportAllianceResearchDonations : public MailThreadReport {
  public:
    explicit ReportAllianceResearchDonations(Node entry);

    std::vector<AllianceResearchDonationDetails> DonationsDetails; // by rank

    // Consecutive ranks that win the same prizes.
    struct Tier {
        std::vector<QString> Prizes;     // item ids
        std::size_t FirstRank, LastRank; // counted from 1
    };
    std::vector<Tier> Tiers() const;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return {}; }

  private:
    bool IsDaily() const { return ClientType == ReportType::DailyAllianceResearch; }
};

// Base of the reports about a research.
class ReportAllianceResearch : public MailThreadReport {
  public:
    using MailThreadReport::MailThreadReport;

    AllianceResearchType ResearchType = AllianceResearchType::None;
    std::uint32_t Level = 0;
};

class ReportUnlockedAllianceResearch : public ReportAllianceResearch {
  public:
    explicit ReportUnlockedAllianceResearch(Node entry);

    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
};

// An expertise that a member has activated, or the reason why the alliance's shield did not cover the player.
class ReportActivatedAllianceExpertise : public ReportAllianceResearch {
  public:
    explicit ReportActivatedAllianceExpertise(Node entry);

    std::uint32_t Duration = 0; // seconds
    QString PlayerName;
    int ResourceId = 0;
    std::optional<::Coordinates> Coordinates; // of the resource centre that it opened

    void ShowNotice() const override;
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetBody() const override;

  private:
    bool HasLeftPlayerOut() const;
    QString reason_;
};

class ReportAllianceGiftLevel : public MailThreadReport {
  public:
    explicit ReportAllianceGiftLevel(Node entry);

    std::uint32_t GiftLevel = 0;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
    QString GetIconSprite() const override { return "alliance_gift"; }
};
