// What stands on a tile of the kingdom map, as the servers told it last. What there is besides is in MapObjects.h.
//
// A record never changes: news of the same city make a new record. So a view that keeps the one it has drawn sees by
// the pointer whether it must draw again, and a window that shows one may hold on to it.
#pragma once
#include "platform/Json.h"
#include <QPoint>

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
    // Who held an outpost of the battlefield before it fell.
    struct ArenaOutpostRuinsDetails {
        QString OwnerName;
        int OwnerAvatarId = 0;
    };

    virtual ~MapCacheResource() = default;
    virtual void Read(Node json); // also news of what the record knows already: absent keys leave their fields

    QPoint GridPosition{-1, -1}; // in the world's grid
    int OwnerID = -1;            // -1 for nobody
    QString OwnerName;
    int Level = 0;
    int MapResourceId = 0; // of what can be gathered here
    ResourceType MapResourceType() const;
    std::optional<ArenaOutpostRuinsDetails> OutpostRuins;

    bool IsNotOccupied() const { return OwnerID == -1; }
    double DistanceToPlayer() const; // tiles, from the player's city
    double DistanceToPosition(QPointF gridPosition) const;

  protected:
    void ReadOutpostRuins(Node player);
};

// None for bare land.
using MapRecord = std::shared_ptr<const MapCacheResource>;
