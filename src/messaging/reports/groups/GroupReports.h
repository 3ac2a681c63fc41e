// The small reports that come in groups: what a march has gathered, and resources that players have sent each other.
#pragma once
#include "items/ItemModel.h"
#include "map/MapDefinitions.h"
#include "messaging/mail/MailThread.h"
#include "state/Coordinates.h"
#include "state/Resource.h"

struct ReportGroupGather {
    explicit ReportGroupGather(Node details);

    int ResourceType = 0;
    std::int64_t ResourceAmount = 0;
    std::int64_t Points = 0; // of the alliances' battle
    int TileType = 0, TileLevel = 0;
    Coordinates TilePosition;
    bool IsDefinedKingdom = false; // if true, the place can be shown on the map
    std::vector<ItemModel> Items;
    std::optional<::TileBonus> TileBonus;

    bool IsMonumentReport() const { return ResourcesTypes::IsMonument(TileType); }
    bool HasFailed() const { return ResourceType == 0 && Points == 0 && TileLevel == 0; } // somebody else was faster
    QString GetTitle() const; // empty if the game doesn't know the kingdom
    QString GetSubtitle() const;
};

struct ReportGroupTrade {
    struct Player {
        int Id = 0;
        QString Name, AllianceAcronym;
        void Read(Node json) { Fields{json}("id", Id)("name", Name)("allianceAcronym", AllianceAcronym); }
    };
    explicit ReportGroupTrade(Node details);

    Player Sender, Receiver;
    OrderedMap<int, std::uint32_t> TradedResources; // by type

    QString GetTitle() const;
    QString GetSubtitle() const;
};

namespace Reports {
// Tells of the newest report, unless players expect it: that their traders have arrived, or that an army has gathered.
void ShowGroupNotice(const MailThreadGroup &group);
} // namespace Reports
