// The object on a tile of the kingdom map, as last reported by the servers. MapObjects.h defines the kinds of objects.
//
// Records are immutable: an update of the same city creates a new record. So a view can compare pointers to see whether
// it must redraw, and a window may keep the record that it shows.
#pragma once
#include "state/Positions.h"

class MapCacheResource {
  public:
    enum class ResourceType : std::int32_t {
        Empty = 0,
        Stone = 1,
        Wood = 2,
        Iron = 3,
        Food = 4,
        Silver = 5,
        GoldKvK = 6,
        Arena = 7,
        Monster = 8,
        Fort = 9,
        Monument = 10,
        Wagon = 27
    };
    // The last owner of a fallen outpost on the battlefield.
    struct ArenaOutpostRuinsDetails {
        QString OwnerName;
        int OwnerAvatarId = 0;
    };

    virtual ~MapCacheResource() = default;
    virtual void Read(Node json); // also reads updates: most fields without a key keep their value

    ::GridPosition GridPosition{-1, -1};
    int OwnerID = -1; // -1 for nobody
    QString OwnerName;
    int Level = 0;
    int MapResourceId = 0; // id of what can be gathered here
    ResourceType MapResourceType() const;
    std::optional<ArenaOutpostRuinsDetails> OutpostRuins;

    bool IsNotOccupied() const { return OwnerID == -1; }
    double DistanceToPlayer() const; // tiles, from the player's city
    double DistanceToPosition(QPointF place) const;

  protected:
    void ReadOutpostRuins(Node player);
};

// Null for bare land.
using MapRecord = std::shared_ptr<const MapCacheResource>;
