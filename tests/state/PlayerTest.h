// A signed-in player and a small set of definitions, for tests of the game's rules.
#pragma once
#include "TestMain.h"
#include "map/Monsters.h"
#include "platform/Json.h"
#include "session/Configuration.h"
#include "session/PlayerSnapshot.h"
#include "state/Game.h"
#include "state/User.h"

class PlayerTest : public GameTest {
  protected:
    PlayerTest() {
        Game::Monsters = {}; // the definitions below have none
        Game::m_User = std::make_unique<::User>(ParseJson(R"({"id":1001,"k":12,"x":6200,"y":678,"side":1,"name":"Ana",
            "allianceId":77,"createdAt":"2024-03-01T00:00:00.000Z"})")
                                                    .get());
        GameManager::LoadDataFromConfig(ParseJson(definitions));
    }
    void Load(const char *player) { GameManager::LoadDataFromPlayer(ParseJson(player)); }

    static constexpr char definitions[] = R"({
        "kingdoms":{"12":{"displayedId":7,"name":"Oak"}},
        "buildings":{
            "1":{"levels":{"1":{"marchCapacity":500,"activeMarchesCapacity":2},
                           "2":{"marchCapacity":800,"activeMarchesCapacity":3,"buildings":{"6":2},"resources":{"4":100},
                                "requirements":{"items":[{"id":5,"amount":1}]}},
                           "3":{},"4":{},"5":{}}},
            "6":{"canDemolish":true,"levels":{"1":{},"2":{},"3":{},"4":{}}},
            "10":{"canDemolish":true,"levels":{"3":{"capacity":30},"5":{"capacity":50}}},
            "14":{"canDemolish":true,"levels":{"1":{"totalResourceHelpCapacity":900,"kingTax":2.5,"totalTax":30},"2":{}}},
            "15":{"levels":{"1":{"totalCollectionLimit":40}}},
            "16":{"levels":{"1":{"totalReinforceCapacity":1000}}}},
        "researches":{"38":{"1":{"totalBenefits":1}}},
        "vipLevels":{"1":{"benefits":{"marchSlot":1}},"5":{"benefits":{"marchSlot":1}}},
        "heroEquipment":{"all":{"1":{"id":1,"type":"helmet","set":2,"levels":{"1":{"bonuses":{"9":1}}}},
            "2":{"id":2,"type":"boots","set":2,"levels":{"1":{"bonuses":{"27":20}}}},"3":{"id":3,"type":"weapon","set":2,"levels":{"1":{}}},
            "4":{"id":4,"type":"gauntlet","set":2,"levels":{"1":{}}}}},
        "setBonuses":{"2":{"2":{"9":5},"4":{"9":12}}},
        "commanders":{"3":{"maxLevel":1,"skills":{"3":{"levels":{"1":10,"2":20}},"44":{"levels":{"1":3}},
                "7":{"levels":{"1":5}}},"talents":{"1":{"maxLevel":1,"levels":{"1":{"bonuses":{"13":2}}}}}},
            "4":{"maxLevel":1}},
        "allianceResearches":{"3":{"1":{"bonusId":3,"bonus":2,"totalBonus":2},"2":{"bonusId":3,"bonus":3,"totalBonus":5}},
            "45":{"1":{"bonusId":13,"bonus":1,"totalBonus":1,"expertise":{"duration":600}}}},
        "chapters":{"1":{"id":1,"tasks":[{"id":1,"counter":7}]},"2":{"id":2,"tasks":[{"id":1,"counter":8}]}},
        "socialLinks":{"forum":{"link":"https://example.test","gold":50}},
        "troops":[{"type":1,"tier":1},{"type":2,"tier":1},{"type":3,"tier":1},{"type":4,"tier":1}]})";
};
