#include "state/Game.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceState.h"
#include "ava/AvAGameEvent.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "events/GlobalBuffs.h"
#include "items/BlackMarket.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "messaging/ChatManager.h"
#include "messaging/UnreadMail.h"
#include "platform/FrameLoop.h"
#include "quests/PlayerQuests.h"
#include "research/PlayerResearch.h"
#include "state/Booster.h"
#include "state/Configuration.h"
#include "state/User.h"
#include "store/PlayerStore.h"

namespace Game {

TimeSpan m_TimeOffset{0};
std::unique_ptr<User> m_User;
bool GameLoaded = false;
int ChooseSideABTestType = 1;
std::uint32_t m_GoldAmount = 0;

DateTime ServerNow() { return FrameLoop::UtcNow() + m_TimeOffset; }

void ResetGameData() {
    GameLoaded = false;
    ClearGlobalBuffs();
    ActiveBoosts.clear();
    BlackMarketItems.clear();
    ResetCity();
    ResetResearch();
    ResetMarches();
    ResetCommanders();
    ResetMap();
    ResetPlayerStore();
    ResetAlliance();
    ResetQuests();
    ResetMail();
    ChatManager::OnDisconnectedFromGameServer();
    ResetAccount();
    ResetAvA();
    ResetDefinitions();
}

} // namespace Game
