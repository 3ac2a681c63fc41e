#include "messaging/reports/alliance/AllianceReports.h"
#include "alliances/AllianceDoors.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "ui/controls/Label.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;
using Type = AllianceResearchType;
using ReportType = MailThreadReport::ReportType;

static const ReportPayload<ReportAllianceResearchDonations> donationsPayload(ReportType::DailyAllianceResearch,
                                                                             ReportType::WeeklyAllianceResearch);
static const ReportPayload<ReportUnlockedAllianceResearch> researchPayload(ReportType::UnlockAllianceResearch);
static const ReportPayload<ReportActivatedAllianceExpertise> expertisePayload(ReportType::ActivatedAllianceExpertise);
static const ReportPayload<ReportAllianceGiftLevel> giftLevelPayload(ReportType::AllianceGiftLevel);

// Donations

ReportAllianceResearchDonations::ReportAllianceResearchDonations(Node entry) : MailThreadReport(entry) {
    Fields{entry}("details", DonationsDetails);
}

std::vector<ReportAllianceResearchDonations::Tier> ReportAllianceResearchDonations::Tiers() const {
    const auto &prizes = IsDaily() ? Game::DonationPrizesConfig.DailyPrizes : Game::DonationPrizesConfig.WeeklyPrizes;
    std::vector<Tier> tiers;
    for (std::size_t rank = 1; rank <= DonationsDetails.size(); ++rank) {
        std::vector<QString> won = prizes.Get(static_cast<std::uint32_t>(rank)); // empty beyond the table
        if (tiers.empty() || tiers.back().Prizes != won) tiers.push_back({std::move(won), rank, rank});
        tiers.back().LastRank = rank;
    }
    return tiers;
}

QString ReportAllianceResearchDonations::GetTitle() const {
    return IsDaily() ? Texts::AllianceResearchDailyRankingsReportTitle()
                     : Texts::AllianceResearchWeeklyRankingsReportTitle();
}
QString ReportAllianceResearchDonations::GetSubtitle() const {
    return IsDaily() ? Texts::AllianceResearchDailyRankingsReportSubTitle()
                     : Texts::AllianceResearchWeeklyRankingsReportSubTitle();
}

// A research

ReportUnlockedAllianceResearch::ReportUnlockedAllianceResearch(Node entry) : ReportAllianceResearch(entry) {
    for (const auto &[type, level] : entry["details"].Members()) {
        ResearchType = ConvertJson::KeyTo<Type>(type);
        Level = ConvertJson::ToUInt32(level);
    }
}

void ReportUnlockedAllianceResearch::ShowNotice() const {
    UINotification::ShowFeat(
        {.title = GetTitle(),
         .description =
             Localization::WithLevel(AllianceResearch::GetResearchTitle(ResearchType), static_cast<int>(Level)),
         .iconName = AllianceResearchConfig::GetAllianceResearchIconName(static_cast<int>(ResearchType)),
         .open = AllianceDoors::OpenResearch});
}

QString ReportUnlockedAllianceResearch::GetTitle() const { return Texts::AllianceResearchCompletedReportTitle(); }
QString ReportUnlockedAllianceResearch::GetSubtitle() const {
    return Label::Marked(
        Texts::AllianceResearchCompletedReportDescription(),
        {{"{Research}", AllianceResearch::GetResearchTitle(ResearchType), "b"}, {"{Level}", QString::number(Level)}});
}

// An expertise

ReportActivatedAllianceExpertise::ReportActivatedAllianceExpertise(Node entry) : ReportAllianceResearch(entry) {
    const Node details = entry["details"];
    Fields{details}("type", ResearchType)("level", Level)("duration", Duration)("playerName", PlayerName)(
        "resourceId", ResourceId)("reason", reason_);
    if (details["coordinates"]) Coordinates.emplace().Read(details["coordinates"]);
}

// The alliance's shield doesn't replace a longer one of the player's own.
bool ReportActivatedAllianceExpertise::HasLeftPlayerOut() const {
    return ResearchType == Type::AllianceShieldExpertise && (reason_ == "longerShield" || reason_ == "cannotShield");
}

void ReportActivatedAllianceExpertise::ShowNotice() const {
    ShowNews(GetTitle(), GetSubtitle(),
             AllianceResearchConfig::GetAllianceResearchIconName(static_cast<int>(ResearchType)));
}

QString ReportActivatedAllianceExpertise::GetTitle() const {
    if (HasLeftPlayerOut()) return Texts::ExpertiseNotActivatedShieldReportTitle();
    return Label::Marked(Texts::ExpertiseActivatedReportTitle(),
                         {{"{EXPERTISE_NAME}", AllianceResearch::GetResearchTitle(ResearchType)}});
}

QString ReportActivatedAllianceExpertise::GetSubtitle() const {
    if (HasLeftPlayerOut()) return {};
    return Label::Marked(Texts::ExpertiseActivatedReportSubtitle(), {{"{DURATION}", Utils::FormatTime(Duration)}});
}

QString ReportActivatedAllianceExpertise::GetBody() const {
    if (ResearchType == Type::AllianceShieldExpertise) {
        if (reason_ == "shorterShield") return Texts::ExpertiseActivatedShieldReportShorterShieldText();
        if (reason_ == "longerShield") return Texts::ExpertiseActivatedShieldReportLongerShieldText();
        if (reason_ == "cannotShield") return Texts::ExpertiseActivatedShieldReportCannotShieldText();
    }
    const QString text =
        ResearchType == Type::ResourcePointExpertise    ? Texts::ExpertiseActivatedResourcePointReportText1()
        : ResearchType == Type::GatheringSpeedExpertise ? Texts::ExpertiseActivatedGatheringSpeedReportText()
                                                        : Texts::ExpertiseActivatedReportText();
    const QString resource = ResourcesTypes::names(ResourceId);
    std::vector<Label::Words> words{{"{EXPERTISE_NAME}", AllianceResearch::GetResearchTitle(ResearchType), "b"},
                                    {"{RESOURCE_BUILDING_NAME}", resource},
                                    {"{RESOURCE_NAME}", resource},
                                    {"{LEVEL}", Utils::FormatNumber(Level)},
                                    {"{DURATION}", Utils::FormatTime(Duration)},
                                    {"{PLAYER_NAME}", PlayerName, "b"},
                                    {"{COORDINATES}", {}}};
    if (Coordinates) {
        words.back().text = Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(*Coordinates);
        words.back().mark = QString("link=openMap?kingdom=%1&x=%2&y=%3")
                                .arg(Game::m_Kingdoms.GetDisplayKingdomId(Coordinates->K))
                                .arg(Coordinates->X)
                                .arg(Coordinates->Y);
    }
    return Label::Marked(text, words);
}

// The gifts

ReportAllianceGiftLevel::ReportAllianceGiftLevel(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("level", GiftLevel);
}
QString ReportAllianceGiftLevel::GetTitle() const { return Texts::AllianceGiftLevelIncreasedHeader(); }
QString ReportAllianceGiftLevel::GetSubtitle() const { return Texts::AllianceGiftLevelIncreasedContent(); }
