// A past event and its winners.
#pragma once
#include "platform/Json.h"

struct GameEventHistory {
    explicit GameEventHistory(Node json);

    struct ParticipantKingdom {
        int k = 0; // real ID
        std::int64_t points = 0;
        void Read(Node json) { Fields{json}("k", k)("points", points); }
    };

    int Id = 0;
    QString StartDate, FinishDate;                                  // formatted for display
    QString Type, Title;                                            // Title is empty for some types
    JsonPtr Winners, AdditionalAllianceWinners, AdditionalKingdoms; // as received; Winners are players
    bool isBattleRoyaleEvent = false, isSuperWonderEvent = false;
    QString KingName, KingAlliance, KingAllianceAcronym; // the player who became king
    std::vector<ParticipantKingdom> Kingdoms;            // all that fought each other

    bool isKvKEvent() const { return AdditionalAllianceWinners != nullptr; }
};
