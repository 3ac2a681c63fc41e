// The report of a scouting march, with exact or estimated data, as far as known. Or a notice that somebody has scouted
// the player.
#pragma once
#include "messaging/mail/MailThread.h"
#include "research/TroopsData.h"
#include "state/PlayerSide.h"
#include "state/Positions.h"
#include "ui/notices/UIComponentNotification.h"

enum class ReportTargetType : std::int32_t { Gathering, Wonder, Player, Fort };

// A commander in a report.
struct ScoutReportCommander {
    std::uint32_t Id = 0;
    int Level = 0, Rank = 0;
    std::int64_t XpEarned = 0;
    OrderedMap<int, int> Talents; // levels by slot, from 1; empty if unknown
    ::PlayerSide Side = ::PlayerSide::None;

    void Read(Node json);
};

struct ScoutReportScoutedBuilding {
    int Type = 0, Level = 0;
    void Read(Node json) { Fields{json}("type", Type)("level", Level); }
    QString GetName() const;
};

// Troops at the scouted place: their number and, as far as known, their kinds.
struct SeenTroops {
    std::int64_t Count = 0;
    bool IsCountEstimated = false, AreTroopsEstimated = false;
    TroopsData Tiers;                    // by tier and type
    OrderedMap<int, std::int64_t> Types; // if tiers are unknown; 0 for an unknown number
    bool HasTroops() const { return Count > 0; }
    std::int64_t Power() const; // to compare with that of an army; 0 if tiers are unknown
};

class ReportScout : public MailThreadReport {
  public:
    explicit ReportScout(Node entry);

    GridPosition ScoutCoordinates;
    bool IsDefinedKingdom = true;
    bool IsAntiscout = false; // the target was hidden from scouts
    ReportTargetType TargetType = ReportTargetType::Gathering;
    int ScouterUserId = 0, ScoutedUserId = 0;
    QString ScouterUserName, ScouterAllianceAcronym, ScoutedUserName, ScoutedAllianceAcronym;
    int ScoutedWonderId = 0;
    QString ScoutTargetName; // the player, or if there is none, the wonder's name or the coordinates
    bool IScouted = false;   // the scouts were the player's own

    OrderedMap<int, std::int64_t> ScoutedResources; // by type
    std::optional<SeenTroops> ScoutedTroops, ScoutedRalliedTroops, ScoutedReinforcedTroops, ScoutedInjuredTroops,
        ScoutedHealingTroops, ScoutedPrisonersTroops, ScoutedLiberatingTroops;
    std::vector<QString> ScoutedReinforcingPlayers;
    int ScoutedReinforcingPlayersCount = 0;
    std::vector<ScoutReportScoutedBuilding> Buildings; // the highest first
    std::optional<ScoutReportCommander> DefenderCommander;

    bool IsWonder() const { return TargetType == ReportTargetType::Wonder; }

    bool IsFromKnownKingdom() const override { return IsDefinedKingdom; }
    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override;
    QString GetIconSprite() const override { return IScouted ? "" : "scout_icon"; }
    QString GetListIcon() const override { return "scout_icon"; }
    void ShowNotice() const override;
    // The text for somebody who was scouted only repeats the subtitle.
    Heading GetHeading() const override {
        return {GetTitle(), IScouted ? GetSubtitle() : QString(), "header_scouting"};
    }

  private:
    void ReadDefender(Node defender);
    UIComponentNotification::Rewards Findings() const; // for the notice
    QString TextForTarget() const;                     // for the player who was scouted
    QString NameOfOther() const;                       // of the scouts' target, or else of their sender
};

namespace Reports {

QString NameOfPlace(GridPosition place); // its coordinates, for a title
bool IsKnown(GridPosition place);        // whether its kingdom is defined
ReportTargetType ReadTarget(Node json);  // Gathering by default

} // namespace Reports
