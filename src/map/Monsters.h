// The monsters of the kingdom map: type, troops and rewards by level, and the stamina that an attack costs. Ordinary
// kingdoms and the super kingdom have separate tables.
#pragma once
#include "map/MapObjects.h"

class MonsterHandler {
  public:
    struct Monster {
        MonsterCacheResource::MonsterType type{};
        TroopsData troopsData;
        std::vector<int> rewards; // item ids
        void Read(Node json) { Fields{json}("type", type)("troops", troopsData)("rewards", rewards); }
    };

    int StaminaCost = 0;
    OrderedMap<int, Monster> monstersData; // by level
    int MaxMonsterLevel = 0;
    int LastKilledMonsterLevel = 0; // the player's highest

    void Read(Node json);

    // None if the table is older than the monster, or only newer versions know its type.
    MonsterCacheResource::MonsterType GetMonsterType(int level) const;
    std::vector<int> GetRewardsForLevel(int level) const;
    const TroopsData *GetMonsterTroops(int level) const; // null for an undefined level
};

struct Monsters {
    MonsterHandler DefaultMonsters, SuperWonderMonsters;

    MonsterHandler &Of(KingdomsHandler::MonsterKingdomType kingdom) {
        return kingdom == KingdomsHandler::MonsterKingdomType::Super ? SuperWonderMonsters : DefaultMonsters;
    }

    // The picture that shows a monster in windows and reports, dressed for a season's feast.
    QString FigureOf(const MonsterCacheResource &monster);
    QString FigureOf(int level, KingdomsHandler::MonsterKingdomType kingdom, EventTheme theme);

    void InitDefault(Node json) { Init(DefaultMonsters, json); }
    void InitSuperWonder(Node json) { Init(SuperWonderMonsters, json); }

  private:
    static void Init(MonsterHandler &handler, Node json) {
        handler = {};
        handler.Read(json);
    }
};

namespace Game {
extern ::Monsters Monsters;
}
