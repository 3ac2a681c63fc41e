#include "messaging/reports/alliance/UIMailReportAlliance.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "messaging/reports/alliance/AllianceReports.h"

using ReportType = MailThreadReport::ReportType;

static const char *const donationsView = "Client/Messaging/UMailReportAllianceDonations.qml";
static const char *const researchView = "Client/Messaging/UIMailReportAllianceResearch.qml";
static const MailReport views[] = {{ReportType::DailyAllianceResearch, donationsView},
                                   {ReportType::WeeklyAllianceResearch, donationsView},
                                   {ReportType::UnlockAllianceResearch, researchView},
                                   {ReportType::ActivatedAllianceExpertise, researchView},
                                   {ReportType::AllianceGiftLevel, "Client/Messaging/UIMailReportNotice.qml"}};

static void ShowPrizes(UIReportComponentDonations &row, const ReportAllianceResearchDonations::Tier &tier) {
    const QString first = QString::number(tier.FirstRank), last = QString::number(tier.LastRank);
    row._rank->Set(ScriptLocalization::AllianceResearchRankingsReportRankPrizes().replace(
        "{RANK_ID}", first == last ? first : first + "–" + last));
    row._prizes->Fill<UIDisplayAmountItem>(tier.Prizes.size(),
                                           [prizes = tier.Prizes](UIDisplayAmountItem &tile, int i) {
                                               tile.SetData(ItemModel{prizes[static_cast<std::size_t>(i)], 1});
                                           });
}

void UMailReportAllianceDonations::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportAllianceResearchDonations>();
    const std::size_t count = report.DonationsDetails.size();
    _allianceDonationsContent->Fill<UIReportComponentDonations>(
        count, [&report, tiers = report.Tiers()](UIReportComponentDonations &row, int i) {
            const std::size_t place = static_cast<std::size_t>(i) + 1;
            const auto &tier = *std::ranges::find_if(tiers, [place](auto &one) { return place <= one.LastRank; });
            const bool isFirst = place == tier.FirstRank && !tier.Prizes.empty();
            row._rank->setVisible(isFirst);
            if (isFirst)
                ShowPrizes(row, tier);
            else
                row._prizes->Fill(0, {});
            const AllianceResearchDonationDetails &member = report.DonationsDetails[place - 1];
            row._contributor->SetForReportAllianceResearchDonation(static_cast<int>(member.Rank), member.Name,
                                                                   static_cast<std::int64_t>(member.Points),
                                                                   place == tier.LastRank);
        });
}

void UIMailReportAllianceResearch::Set() {
    UIMailReportView::Set();
    const auto &report = Current<ReportAllianceResearch>();
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(static_cast<int>(report.ResearchType));
    _treeItem->Set({.title = AllianceResearch::GetResearchTitle(report.ResearchType),
                    .icon = AllianceResearchConfig::GetAllianceResearchIconName(static_cast<int>(report.ResearchType)),
                    .level = static_cast<int>(report.Level),
                    .maxLevel = research ? research->Config.MaxLevel : 0});
}

#include "moc_UIMailReportAlliance.cpp"
