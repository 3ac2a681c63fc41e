// Marches of others that head for the player's city, or for a wonder that the player holds or helps to hold, with what
// the watchtower learns of them.
#pragma once
#include "marches/MarchTimers.h"
#include "research/TroopsData.h"

// Also the march of an ally who joins a rally.
class BaseIncomingMarch {
  public:
    int Id = 0;
    int RealTime = 0; // seconds of the whole march
    QPointF TargetCoordinates;
    March::Type MarchType = March::Type::None;
    bool IsWonderMarch = false;
    bool HasTimer = false;
    int TargetOwnType = 0;                    // the wonder's
    std::shared_ptr<::MarchTimer> MarchTimer; // of those that an ally may speed up

    void Read(Node json);                            // also an update of the same march
    void KeepTimer(const BaseIncomingMarch &before); // which a window may show
    void End() const;                                // closes that window
    int TimeLeft() const { return std::max(arrival_.TimeLeft(), 0); }

  private:
    QueueTimer arrival_;
};

class IncomingMarch : public BaseIncomingMarch {
  public:
    void Read(Node json); // what the servers don't repeat of troops, commander and researches stays

    OrderedMap<int, int> MilitaryResearches; // level by type
    // As far as the watchtower can tell: by tier and type, by type alone, or not at all.
    std::optional<TroopsData> IncomingTroops;
    OrderedMap<int, int> IncomingTroopTypes;
    int HeroLevel = 0;
    QString PlayerName, AllianceName, AllianceAcronym;
    QPointF PlayerCoordinates;
    int AttackingTroopsNumber = 0; // an estimate
    int PlayerMarchID = 0;
    std::optional<std::uint32_t> CommanderId;
    std::uint32_t CommanderLevel = 0;
    int CommanderPlayerSide = 0;
    int TargetOwner = 0, TargetDefender = 0;
    int PlayerAvatarId = 0;

    bool IsMarchOnPlayer() const;
};

namespace GameManager {
extern std::vector<IncomingMarch> m_PlayerIncomingMarches, WonderIncomingMarches;
bool IsUnderAttack(); // or spied on: hostile troops are on their way, or a rally prepares
} // namespace GameManager
