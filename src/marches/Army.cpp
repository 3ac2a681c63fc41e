#include "marches/Army.h"
#include "core/ChangeEvents.h"
#include "map/MapFields.h"

// One end of the way: an object in incoming marches, if known; two plain fields in all others.
static GridPosition ReadPlace(const MapFields &march, std::string_view place, std::string_view x, std::string_view y) {
    GridPosition read;
    march(x, read.x)(y, read.y);
    MapFields{march[place]}("x", read.x)("y", read.y);
    return read;
}

void Army::Read(Node json) {
    const MapFields fields(json);
    fields("troops", Troops)("commanderId", CommanderId)("commanderLevel", CommanderLevel);
    MapFields{fields["commander"]}("id", CommanderId)("_id", CommanderId)("level", CommanderLevel);
}

void MarchingArmy::Read(Node json) {
    const MarchingArmy before = *this;
    const MapFields fields(json);
    Army::Read(json);
    Id = 0;
    Type = March::Type::None;
    fields("id", Id)("type", Type);
    Way = March::Way(ReadPlace(fields, "playerCoordinates", "xStart", "yStart"),
                     ReadPlace(fields, "targetCoordinates", "xFinish", "yFinish"));
    Timer = std::make_shared<MarchTimer>(Id, Type, Way.To(), QueueTimer(json));
    KeepTimer(before);
}

void MarchingArmy::KeepTimer(const MarchingArmy &before) {
    if (before.Id != Id || before.Timer == Timer) return;
    before.Timer->UpdateFrom(*Timer);
    Timer = before.Timer;
    GameManager::UpdateSpeedupWindow();
}

void MarchingArmy::End() const {
    Timer->ExpireTimer();
    GameManager::UpdateSpeedupWindow();
}
