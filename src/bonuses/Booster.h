// The boosts that run for the player now, shown with their percentage and the time that they have left. What they do to
// the game's formulas is already in the bonuses that the servers send.
#pragma once
#include "platform/Json.h"
#include <vector>

struct TileBonus;

class Booster {
  public:
    // The boosts that the client knows by name. Booster::warFrenzyBooster is the text "warFrenzyBooster".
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

    Booster() = default;
    Booster(Node json, const QString &boosterName); // over at once when the servers name no end
    Booster(double seconds, std::uint32_t bonusValue, const QString &boosterName, bool isGlobalBuff); // from now on
    Booster(const QString &boosterName, std::uint32_t bonusValue, DateTime expireAt);
    Booster(std::uint32_t bonusValue, const QString &boosterName); // for ever

    QString BoosterName;
    std::uint32_t BonusValue = 0; // percent; of an alliance's expertise the research
    bool IsPermanent = false;
    bool IsGlobalBuff = false; // of an event
    bool IsMonumentBooster = false;

    void UpdateBooster(Node json);
    void SetupBooster(double seconds, std::uint32_t bonusValue); // extends it, or starts it again when it is over
    void SetupBoosterPermanent(std::uint32_t bonusValue);

    int TimeLeft() const; // seconds, at most 9,999,999; -1 for ever
    bool Expired() const { return !IsPermanent && TimeLeft() < 1; }
    QString TimeLeftString() const;
    bool Is(const char *name) const { return BoosterName == QLatin1String(name); }

  private:
    DateTime endTime_; // on the servers' clock
};

namespace Game {

extern std::vector<Booster> ActiveBoosts; // each leaves it when it is over

void AddActiveBoost(Booster booster); // in place of one of the same name
void RemoveActiveBooster(const QString &boosterName);
void AddActiveBoostWarFrenzy(Booster booster);           // war ends the peace shield
void AddActiveBoostMonument(const TileBonus &tileBonus); // one monument's at a time
void AddActiveBoostExpertise(Booster booster);
void UpdateKingdomPassBoost(); // there is one while the player's pass lasts

} // namespace Game
