// An alliance as sent by the servers: the player's own, one to join, or one in a ranking. Also a member's
// reinforcements, about which the player is warned before kicking that member.
#pragma once
#include "platform/Json.h"
#include "state/PlayerNames.h"

class Alliance {
  public:
    enum class AllianceStatus { open, join, closed }; // anybody can join, players can apply, nobody can join

    static constexpr int leaderRank = 5, officerRank = 4; // member ranks, from 1

    Alliance() = default;
    explicit Alliance(Node json) { Read(json); }

    int ID = 0;
    QString Acronym, Name;
    QString Leader;
    int LeaderId = 0; // 0 when it was not sent
    int Members = 0;
    std::uint64_t Power = 0;
    std::int64_t Value = 0; // what a ranking sorts by
    std::uint64_t Rank = 0; // by power; 0 for none
    std::uint32_t GiftLevel = 0;
    QString Status; // the name of an AllianceStatus
    QString Description;
    QString CountryCode = "XX";

    void Read(Node json);
    bool IsMyAlliance() const;
    bool Is(AllianceStatus status) const { return Status == NameOf(status); }
    void SetStatus(AllianceStatus status) { Status = NameOf(status); }
    QString FullName() const { return WithAcronym(Acronym, Name); }

    static QString NameOf(AllianceStatus status);
};

struct AllianceMemberInfo {
    std::uint32_t ReinforcementsReceived = 0, ReinforcementsSent = 0, WonderReinforcementsSent = 0;
    int OutgoingMarches = 0, IncomingMarches = 0; // of reinforcements

    explicit AllianceMemberInfo(Node json);
    bool IsReinforced() const { return ReinforcementsReceived != 0 || IncomingMarches > 0; }
    bool ReinforcesOthers() const {
        return ReinforcementsSent != 0 || OutgoingMarches > 0 || WonderReinforcementsSent != 0;
    }
};

namespace Game {

int AllianceCapacity(); // maximum number of members, with what research adds

} // namespace Game
