// The player's active boosts, to show their percentages and the remaining times. Their effect on the game is already
// included in the bonuses that the servers send.
#pragma once
#include "platform/Json.h"
#include <vector>

struct TileBonus;

class Booster {
  public:
    // Names of boosts that the client treats specially.
    static constexpr const char *warFrenzyBooster = "warFrenzyBooster";
    static constexpr const char *peaceShield = "peaceShield";
    static constexpr const char *kingdomPassBooster = "kingdomPassBooster";
    static constexpr const char *antiscoutBooster = "antiscoutBooster";
    static constexpr const char *troopAttackBooster = "troopAttackBooster";
    static constexpr const char *troopAttackDebuffBooster = "troopAttackDebuffBooster";
    static constexpr const char *troopDefenseBooster = "troopDefenseBooster";
    static constexpr const char *troopDefenseDebuffBooster = "troopDefenseDebuffBooster";
    static constexpr const char *troopHealthBooster = "troopHealthBooster";
    static constexpr const char *troopHealthDebuffBooster = "troopHealthDebuffBooster";
    static constexpr const char *allianceDonationsCapacity = "allianceDonationsCapacity";
    static constexpr const char *castleSkin = "castleSkin";
    // The alliance's. Each city that it covers has a peace shield then; those whose troops are out aren't covered.
    static constexpr const char *allianceShield = "expertise_alliance_shield";

    Booster() = default;
    Booster(Node json, const QString &boosterName); // expired if the servers send no end
    Booster(double seconds, std::uint32_t bonusValue, const QString &boosterName, bool isGlobalBuff); // starts now
    Booster(const QString &boosterName, std::uint32_t bonusValue, DateTime expireAt);
    Booster(std::uint32_t bonusValue, const QString &boosterName); // permanent

    QString BoosterName;
    std::uint32_t BonusValue = 0; // percent; for an alliance's expertise the id of its research
    bool IsPermanent = false;
    bool IsGlobalBuff = false; // of an event
    bool IsMonumentBooster = false;

    void UpdateBooster(Node json);
    void SetupBooster(double seconds, std::uint32_t bonusValue); // extends it, or starts it again when it is over
    void SetupBoosterPermanent(std::uint32_t bonusValue);

    int TimeLeft() const; // seconds, at most 9,999,999; -1 if permanent
    bool Expired() const { return !IsPermanent && TimeLeft() < 1; }
    QString TimeLeftString() const;
    bool Is(const char *name) const { return BoosterName == QLatin1String(name); }

  private:
    DateTime endTime_; // on the servers' clock
};

namespace Game {

extern std::vector<Booster> ActiveBoosts; // expired ones are removed

void AddActiveBoost(Booster booster); // replaces one of the same name
void RemoveActiveBooster(const QString &boosterName);
void AddActiveBoostWarFrenzy(Booster booster);           // war ends the peace shield
void AddActiveBoostMonument(const TileBonus &tileBonus); // one monument's at a time
void AddActiveBoostExpertise(Booster booster);
void UpdateKingdomPassBoost(); // active while the player's pass is

} // namespace Game
