// A past event and who won it.
#pragma once
#include "platform/Json.h"

struct GameEventHistory {
    explicit GameEventHistory(Node json);

    struct ParticipantKingdom {
        int k = 0; // its real id
        std::int64_t points = 0;
        void Read(Node json) { Fields{json}("k", k)("points", points); }
    };

    int Id = 0;
    QString StartDate, FinishDate;                                  // as players read them
    QString Type, Title;                                            // no title for kinds that have none
    JsonPtr Winners, AdditionalAllianceWinners, AdditionalKingdoms; // as sent; the first are players
    bool isBattleRoyaleEvent = false, isSuperWonderEvent = false;
    QString KingName, KingAlliance, KingAllianceAcronym; // whom the event crowned
    std::vector<ParticipantKingdom> Kingdoms;            // that fought each other

    bool isKvKEvent() const { return AdditionalAllianceWinners != nullptr; }
};
