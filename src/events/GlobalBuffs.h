// Buffs that a running event gives to all participants: faster marches, more room in hospital and prison.
#pragma once
#include "events/GameEvent.h"

class GameEventGlobalBuff {
  public:
    GameEventGlobalBuff() = default;
    GameEventGlobalBuff(Node json, const GameEvent &event); // also starts a boost for each buff

    OrderedMap<QString, std::uint32_t> GlobalBuffs; // percent by the boost's name

    bool HasGlobalBuffs() const { return !GlobalBuffs.empty(); }
    bool IsSwEvent() const { return event_ && event_->GameEventScope == GameEvent::EventScope::SuperWonder; }
    void UpdateSuperWonderBoosts() const; // after the player has entered or left its kingdom
    bool CanUseGlobalBuffs() const;       // the super wonder's buffs work only in its kingdom
    bool HasTeleportBuff() const { return CanUseGlobalBuffs() && GlobalBuffs.Get("teleportWithoutOngoingMarchesBuff"); }
    bool HasNoForestSlowBuff() const { return CanUseGlobalBuffs() && GlobalBuffs.Get("noForestSlowBuff"); }

  private:
    void ParseGlobalBuffs(Node json);
    std::optional<GameEvent> event_;
};

namespace Game {

extern GameEventGlobalBuff EventGlobalBuff;

void ClearGlobalBuffs(); // including their boosts
// Activates the event's buffs unless another event's are active.
void AddGlobalBuffs(Node json, const GameEvent &event);
float GetGlobalBuff(int bonusType); // the current percentage
bool UserIsLocatedInSuperWonderKingdom();

} // namespace Game

namespace GameManager {
void SetGameEvents(Node events);          // replaces all events and their buffs; ignores a missing list
void FollowDates(const GameEvent &event); // raises UpdateEventPoints when it starts and ends
} // namespace GameManager
