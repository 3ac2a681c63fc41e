// State of the player's alliance and of the player in it: points, gifts, research progress and donations.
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

// The alliance's running research.
struct AllianceResearchInProgress {
    int ResearchType = 0, ResearchLevel = 0;
    DateTime ResearchExpireAt;
};

// The player's donations today. Donating resources uses up chances; one grows back every half hour.
struct AllianceResearchDonated {
    struct Chance {
        int ServerChanceAmount = 0; // thousandths of a chance, at ServerUpdatedAt
        DateTime ServerUpdatedAt;

        void Read(Node json);
        int ChanceAmount() const; // whole chances now
        DateTime NextAt() const;  // when the next one is available
    };
    int DonatedPoints = 0;
    int GoldAmount = 0; // the price of the next donation with gold
    Chance DonateChances;

    void Read(Node json);
    int ChanceAmount() const { return DonateChances.ChanceAmount(); }
    // Adds the points of accepted donations, given the multiplier of each. An empty list means one plain donation.
    void UpdateDonatedPoints(const std::vector<int> &critChances);
};

struct RecommendedAllianceResearch {
    AllianceResearchType Type = AllianceResearchType::None;
    bool IsExpertise = false;
    bool operator==(const RecommendedAllianceResearch &) const = default;
};

// A player who has applied to the player's alliance, or whom one of its members has invited.
struct AllianceRecruitmentUser {
    int Id = 0;
    QString Name;
    std::uint64_t Power = 0;
    std::int64_t TroopsDestroyed = 0;
    int Coordinates = 0; // of the city, as an index into the world grid
    QString InvitedBy;   // empty for an application
    DateTime ExpireDate; // for invitations only

    void Read(Node json);
    bool IsInvitation() const { return !InvitedBy.isEmpty(); }
};

// The player's alliance as known in this session. A new session resets it.
struct PlayerAlliance {
    std::optional<Alliance> SelectedAlliance; // as last received; none before that or without an alliance
    std::vector<Alliance> m_Alliances;        // the latest list of alliances to join
    std::vector<AllianceRecruitmentUser> AllianceApplications, AllianceInvites;
    int m_AlliancePoints = 0, m_HelpAlliancePoints = 0; // the player's own: total, and earned by helping

    std::vector<AllianceGift> PlayerAllianceGifts;
    std::uint32_t AllianceGiftLevel = 0, AllianceGiftPointsCurrent = 0, AllianceGiftPointsRequired = 0;

    OrderedMap<int, int> AllianceBonuses; // percent by type of bonus
    // The alliance's storage: "1" to "5" for the resources, and a word for the loyalty points.
    OrderedMap<QString, std::int64_t> AllianceResearchCurrentResources;
    ::AllianceResearchDonated AllianceResearchDonated;
    std::optional<::AllianceResearchInProgress> AllianceResearchInProgress;
    std::shared_ptr<::AllianceResearchTimer> AllianceResearchTimer;
    RecommendedAllianceResearch RecommendedResearch; // chosen by the officers
    std::vector<int> ActiveAllianceExpertisesIds;
};

namespace Game {

extern PlayerAlliance OwnAlliance;
// After the player has declined an invitation, earlier letters from that alliance can't be answered any more.
void DeclineInvitation(int allianceId);
bool IsInvitationDeclined(int allianceId, DateTime written);

float GetAllianceResearchBonus(int bonusType); // 0 without an alliance
inline bool IsEconomyRecommendedResearch(AllianceResearchType type) {
    return type < AllianceResearchType::InfantryAttack; // also true for None
}

QString RankNames(int rank); // 1 to 5; empty for others
int OpenDonations();         // chances that the player can use now: 0 while nothing takes donations
// Whether the alliance has stored what the next level costs, and whether the player, as an officer, can start it now.
bool HasStoredFor(const AllianceResearch &research);
bool CanBegin(const AllianceResearch &research);

// Apply data that the servers send, at login and by pushes.
void SetAllianceResearchData(Node json);
void SetAllianceResearchInfo(Node json);
void SetAllianceExpertiseInfo(Node json); // also starts the boosts of active expertises
void EndAllianceResearchInProgress();     // its new level arrives separately
void SetAllianceStorageResources(Node json);
void SetAllianceBonuses(Node json);
void SetAlliancePoints(Node json);
void SetAllianceGiftLevel(Node json);

// Marks gifts that have expired, now and whenever the next one does, and raises UpdateAllianceGifts.
void ExpireAllianceGifts();

void ResetAlliance();
void LeaveAlliance(); // the player keeps only the points

} // namespace Game
