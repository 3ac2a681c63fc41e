// What a running event gives to everybody who takes part: faster marches, more room in hospital and prison.
#pragma once
#include "events/GameEvent.h"

class GameEventGlobalBuff {
  public:
    GameEventGlobalBuff() = default;
    GameEventGlobalBuff(Node json, const GameEvent &event); // also starts a boost for each buff

    OrderedMap<QString, std::uint32_t> GlobalBuffs; // percent by the boost's name

    bool HasGlobalBuffs() const { return !GlobalBuffs.empty(); }
    bool IsSwEvent() const { return event_ && event_->GameEventScope == GameEvent::EventScope::SuperWonder; }
    void UpdateSuperWonderBoosts() const; // when the player has come to its kingdom or left it
    bool CanUseGlobalBuffs() const;       // those of the super wonder count in its kingdom only
    bool HasTeleportBuff() const { return CanUseGlobalBuffs() && GlobalBuffs.Get("teleportWithoutOngoingMarchesBuff"); }
    bool HasNoForestSlowBuff() const { return CanUseGlobalBuffs() && GlobalBuffs.Get("noForestSlowBuff"); }

  private:
    void ParseGlobalBuffs(Node json);
    std::optional<GameEvent> event_;
};

namespace Game {

extern GameEventGlobalBuff EventGlobalBuff;

void ClearGlobalBuffs(); // with their boosts
// Takes the event's buffs unless those of another run already.
void AddGlobalBuffs(Node json, const GameEvent &event);
float GetGlobalBuff(int bonusType); // percent that count now
bool UserIsLocatedInSuperWonderKingdom();

} // namespace Game

namespace GameManager {
void SetGameEvents(Node events); // the whole list anew, with the buffs; nothing when there is no list
}
