// The player in an alliance: points, gifts, the alliance's researches as far as they have come, and what the player
// gave.
#pragma once
#include "alliances/AllianceDefinitions.h"
#include "alliances/gifts/AllianceGift.h"
#include "alliances/membership/Alliance.h"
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
        int ChanceAmount() const; // now
        DateTime NextAt() const;  // when it will be one more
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

// What a session knows of the player's alliance. The next one begins with a new record.
struct PlayerAlliance {
    std::optional<Alliance> SelectedAlliance; // as it was last read; none before that or without one
    std::vector<Alliance> m_Alliances;        // the last list of those to join
    std::vector<AllianceRecruitmentUser> AllianceApplications, AllianceInvites;
    int m_AlliancePoints = 0, m_HelpAlliancePoints = 0; // the player's own: all, and those earned by helping

    std::vector<AllianceGift> PlayerAllianceGifts;
    std::uint32_t AllianceGiftLevel = 0, AllianceGiftPointsCurrent = 0, AllianceGiftPointsRequired = 0;

    OrderedMap<int, int> AllianceBonuses; // percent by type of bonus
    // In the alliance's storage: "1" to "5" by resource, and "loyaltyPoints".
    OrderedMap<QString, std::int64_t> AllianceResearchCurrentResources;
    ::AllianceResearchDonated AllianceResearchDonated;
    std::optional<::AllianceResearchInProgress> AllianceResearchInProgress;
    std::shared_ptr<::AllianceResearchTimer> AllianceResearchTimer;
    RecommendedAllianceResearch RecommendedResearch; // by the alliance's officers
    std::vector<int> ActiveAllianceExpertisesIds;
};

namespace Game {

extern PlayerAlliance OwnAlliance;

float GetAllianceResearchBonus(int bonusType); // 0 outside of an alliance
inline bool IsEconomyRecommendedResearch(AllianceResearchType type) {
    return type < AllianceResearchType::InfantryAttack; // with none at all
}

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

// Takes the time that has passed into account, now and whenever the next one expires; UpdateAllianceGifts tells of it.
void ExpireAllianceGifts();

void ResetAlliance();
void LeaveAlliance(); // only the points stay with the player

} // namespace Game
