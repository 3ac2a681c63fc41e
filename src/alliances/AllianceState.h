// The player in an alliance: points, gifts, the alliance's researches as far as they have come, and what the player
// gave.
#pragma once
#include "alliances/AllianceDefinitions.h"
#include "alliances/gifts/AllianceGift.h"
#include "state/QueueTimer.h"

class AllianceResearchTimer : public QueueTimer {
  public:
    explicit AllianceResearchTimer(Node json);
    int ResearchType = 0, ResearchLevel = 0;
};

// The research that the alliance carries out now.
struct AllianceResearchInProgress {
    int ResearchType = 0, ResearchLevel = 0;
    DateTime ResearchExpireAt;
};

// The member's donations of the day. Chances to donate grow back, one in half an hour.
struct AllianceResearchDonated {
    struct Chance {
        int ServerChanceAmount = 0; // thousandths of a chance, at that moment:
        DateTime ServerUpdatedAt;

        void Read(Node json);
        int ChanceAmount() const;     // now
        int RemainingSeconds() const; // until the next one
    };
    int DonatedPoints = 0;
    int GoldAmount = 0; // the price of the next donation with gold
    Chance DonateChances;

    void Read(Node json);
    int ChanceAmount() const { return DonateChances.ChanceAmount(); }
    // Of a donation that the servers took: each was worth so many times the usual points. None named was a plain one.
    void UpdateDonatedPoints(const std::vector<int> &critChances);
};

struct RecommendedAllianceResearch {
    AllianceResearchType Type = AllianceResearchType::None;
    bool IsExpertise = false;
    bool operator==(const RecommendedAllianceResearch &) const = default;
};

// Somebody who wants to join the player's alliance, or an invitation that the player received.
struct AllianceRecruitmentUser {
    int Id = 0;
    QString Name;
    std::uint64_t Power = 0;
    std::int64_t TroopsDestroyed = 0;
    int Coordinates = 0; // the city's place, its number in the world's grid
    QString InvitedBy;   // empty for an application
    DateTime ExpireDate; // of an invitation

    void Read(Node json);
    bool IsInvitation() const { return !InvitedBy.isEmpty(); }
};

namespace Game {

extern std::vector<AllianceRecruitmentUser> AllianceApplications, AllianceInvites;
extern int m_AlliancePoints, m_HelpAlliancePoints; // all, and those earned by helping
extern std::uint32_t AllianceGiftLevel, AllianceGiftPointsCurrent, AllianceGiftPointsRequired;

extern OrderedMap<int, int> AllianceBonuses;   // percent by type of bonus
float GetAllianceResearchBonus(int bonusType); // 0 outside of an alliance

// In the alliance's storage: "1" to "5" by resource, and "loyaltyPoints".
extern OrderedMap<QString, std::uint32_t> AllianceResearchCurrentResources;
extern ::AllianceResearchDonated AllianceResearchDonated;
extern std::optional<::AllianceResearchInProgress> AllianceResearchInProgress;
extern std::shared_ptr<::AllianceResearchTimer> AllianceResearchTimer;
extern RecommendedAllianceResearch RecommendedResearch; // by the alliance's officers
inline bool IsEconomyRecommendedResearch(AllianceResearchType type) {
    return type < AllianceResearchType::InfantryAttack; // with none at all
}

extern std::vector<int> ActiveAllianceExpertisesIds;

QString RankNames(int rank); // 1 to 5; empty for others

// What the servers send of them, at the login and later.
void SetAllianceResearchData(Node json);
void SetAllianceResearchInfo(Node json);
void SetAllianceExpertiseInfo(Node json); // also starts the boosts of those that are active
void EndAllianceResearchInProgress();     // its new level comes later
void SetAllianceStorageResources(Node json);
void SetAllianceBonuses(Node json);
void SetAlliancePoints(Node json);
void SetAllianceGiftLevel(Node json);

void ResetAlliance(); // nothing of it stays with a player who has left

} // namespace Game
