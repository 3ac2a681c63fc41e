// Pushes about the player: the record, power, gold, resources, bonuses and boosts.
#include "account/AccountEvents.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "events/EventChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "map/PlayerMap.h"
#include "messaging/chat/ChatManager.h"
#include "net/PushHandlers.h"
#include "net/Response.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"

namespace {

void OnRefreshUser(Node data) {
    const Node json = data["user"];
    if (!json || !Game::m_User) return;
    User &user = *Game::m_User;
    const PlayerSide side = user.PlayerSide;
    const int allianceId = user.AllianceId, allianceRank = user.AllianceRank, kingdomId = user.KingdomId;
    const auto describeAlliance = [&user] {
        return std::tuple(user.AllianceName, user.AllianceAcronym, user.AllianceCountryCode,
                          user.AllianceRank == Alliance::leaderRank);
    };
    const auto before = describeAlliance();
    user.RefreshUserData(json);
    if (allianceId != 0 && user.AllianceId != allianceId) { // the alliance's windows have nothing left to show
        GameManager::EndAllianceMembership();
        ScreenManager::Instance()->HideAll();
    }
    if (auto &applications = Game::OwnAlliance.AllianceApplications;
        user.AllianceRank < Alliance::officerRank && !applications.empty()) { // the player may no longer answer them
        applications.clear();
        GameManager::UpdateAllianceApplications();
    }
    if (allianceRank < Alliance::officerRank && user.AllianceRank >= Alliance::officerRank)
        StartRoutine(GameManager::GetAllianceApplications()); // the player may answer them now
    if (const Node resources = json["allianceResources"]) Game::SetAllianceStorageResources(resources);
    Response::UpdateAllPower();
    if (user.AllianceId != allianceId) {
        GameManager::UpdateEventPoints(); // only members win an alliance's prizes
        GameManager::UpdateBonuses();     // and have the bonuses of its research
        if (user.IsInAlliance()) GameManager::BeginAllianceMembership();
        ChatManager::GetChatChannel(ChatChannel::Type::Alliance).Disconnect(true);
        ChatManager::TryJoinPriorityChannel();
    } else if (user.IsInAlliance() && describeAlliance() != before) {
        StartRoutine(GameManager::GetAlliance()); // it has another name, flag or leader
    }
    if (user.AllianceId == allianceId && allianceRank > 0 && user.AllianceRank > allianceRank)
        GameManager::ShowPromotion();
    if (user.KingdomId != kingdomId) {
        Game::EventGlobalBuff.UpdateSuperWonderBoosts();
        Game::SetKingdomLandmarks(user.KingdomId);
    }
    constexpr auto kingdom = ChatChannel::Type::Kingdom;
    if (user.KingdomId != kingdomId && ChatManager::CurrentActiveChatChannel() == kingdom)
        ChatManager::Connect(kingdom, true); // each kingdom has its own chat room
    if (user.PlayerSide != side) {
        GameManager::OnRefreshPlayerSide();
        GameManager::OnSideChosen(user.PlayerSide);
    }
    GameManager::OnRefreshUser();
}

void OnRefreshPower(Node data) {
    if (!data["power"] || !Game::m_User) return;
    Fields{data}("power", Game::m_User->Power);
    if (Game::m_User->Power > 999) GameManager::UnlockAchievement("IncreaseYourPower");
    Response::UpdateAllPower();
}

void OnRefreshKingdomPass(Node data) {
    if (!Game::m_User) return;
    Game::m_User->SetKingdomPass(data);
    Game::UpdateKingdomPassBoost();
    Game::EventGlobalBuff.UpdateSuperWonderBoosts();
    GameManager::OnRefreshUser(); // enemies depend on the home kingdom
}

void OnRefreshGold(Node data) {
    const Node amount = data["gold"]["amount"];
    if (!amount) return;
    Game::Wallet.m_GoldAmount = ConvertJson::ToUInt32(amount);
    GameManager::UpdateGoldAmount(Game::Wallet.m_GoldAmount);
    GameManager::OnUpdateVipShop();
}

void OnRefreshResources(Node data) {
    for (const char *type : {"2", "1", "3", "4", "5"})
        if (const Node resource = data[type]) Game::setResource(Resource(resource));
    GameManager::UpdateResources(data);
    GameManager::OnBuyBlackMarketItem();
    GameManager::OnUpdateVipShop();
    if (GameManager::QueuedUpdates.HasSubscribers()) GameManager::ScheduleTask([] { GameManager::QueuedUpdates(); });
}

void OnRefreshBonuses(Node data) {
    Game::HeroHandler.Stamina.BeforeBonusChange();
    Game::m_Bonuses = Bonuses(data);
    GameManager::UpdateBonuses();
}

void OnRefreshCastleState(Node data) {
    Game::RemoveActiveBooster(Booster::warFrenzyBooster);
    GameManager::IsWarFrenzyOn = false;
    Game::AddActiveBoost(Booster(data, Booster::peaceShield));
    GameManager::OnRefreshActiveBoosts();
}

void OnPeaceShieldExpired(Node) {
    Game::RemoveActiveBooster(Booster::peaceShield);
    GameManager::OnRefreshActiveBoosts();
}

const PushHandlers pushes{{"onRefreshUser", OnRefreshUser},
                          {"onRefreshPower", OnRefreshPower},
                          {"onRefreshKingdomPass", OnRefreshKingdomPass},
                          {"onRefreshGold", OnRefreshGold},
                          {"onRefreshResources", OnRefreshResources},
                          {"onRefreshBonuses", OnRefreshBonuses},
                          {"onRefreshCastleState", OnRefreshCastleState},
                          {"onPeaceShieldExpired", OnPeaceShieldExpired}};

} // namespace
