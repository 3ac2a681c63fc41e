#include "PushTest.h"
#include "account/AccountEvents.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "platform/GameService.h"
#include "platform/SignInService.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/StoreEvents.h"

namespace {

std::string Boost(const char *name) {
    for (const Booster &boost : Game::ActiveBoosts)
        if (boost.Is(name)) return std::to_string((boost.TimeLeft() + 59) / 60) + "min";
    return "none";
}

TEST_F(PushTest, ThePlayer) {
    LISTEN(OnRefreshUser), LISTEN(OnRefreshPlayerSide), LISTEN(UpdateGoldAmount), LISTEN(UpdateResources);
    LISTEN(OnBuyBlackMarketItem), LISTEN(OnUpdateVipShop), LISTEN(QueuedUpdates), LISTEN(OnRefreshPlayerStamina);
    LISTEN(UpdateHeroSkillPoints), LISTEN(UpdateBonuses), LISTEN(UpdateEventPoints), LISTEN(OnRefreshActiveBoosts);
    const auto user = [] {
        const User &player = *Game::m_User;
        return Text(player.Name.toStdString(), player.AllianceId, static_cast<int>(player.PlayerSide),
                    player.KingdomPass.IsActive);
    };
    const auto gold = [] { return Text(Game::Wallet.m_GoldAmount); };
    const auto resources = [] {
        return Text(Game::ResourceAmount(4), Game::Wallet.m_Resources[5].has_value(), Game::ResourceAmount(5) == 900);
    };
    const auto pass = [] { return Boost(Booster::kingdomPassBooster); };
    const auto shields = [] {
        return Text(Boost(Booster::warFrenzyBooster), GameManager::IsWarFrenzyOn, Boost(Booster::peaceShield));
    };
    const auto hero = [] {
        return Text(Game::HeroHandler.Hero.Level, Game::HeroHandler.Hero.SkillsCurrentLevel.Get(3));
    };
    Game::AddActiveBoost(Booster(900, 10, Booster::warFrenzyBooster, false));
    GameManager::IsWarFrenzyOn = true;
    time.SetUtc(DateTime(std::chrono::sys_days(std::chrono::year(2024) / 3 / 5)));
    Game::m_TimeOffset = {};

    Check({
        {"onRefreshUser", R"({"user":{"id":4711,"name":"Eva","side":1,"allianceId":7}})", user, "Eva 7 1 0",
         "OnRefreshUser"},
        {"onRefreshUser", R"({"user":{"id":4711,"name":"Eva","side":2}})", user, "Eva 0 2 0",
         "OnRefreshActiveBoosts UpdateEventPoints UpdateBonuses OnRefreshPlayerSide OnRefreshUser"},
        {"onRefreshUser", R"({"user":{"id":4711,"name":"Eva","side":2,"allianceId":7,"allianceName":"A"}})", user,
         "Eva 7 2 0", "UpdateEventPoints UpdateBonuses OnRefreshUser"}, // the alliance's prizes and bonuses
        {"onRefreshUser", R"({})", user, "Eva 7 2 0"},
        {"onRefreshPower", R"({"power":5000000000})", [] { return Text(Game::m_User->Power); }, "5000000000"},
        {"onRefreshGold", R"({"gold":{"amount":500}})", gold, "500", "UpdateGoldAmount OnUpdateVipShop"},
        {"onRefreshGold", R"({"gold":{}})", gold, "500"},
        {"onRefreshResources", // of food only, as there is no resource 6
         R"({"4":{"type":4,"amount":900,"updated_at":0,"production":0,"productionBonus":0,"capacity":5000,"capacityBonus":0},
             "6":{"type":5,"amount":900,"updated_at":0,"production":0,"productionBonus":0,"capacity":5000,"capacityBonus":0}})",
         resources, "900 1 0", "UpdateResources OnBuyBlackMarketItem OnUpdateVipShop QueuedUpdates"},
        {"onRefreshBonuses", R"({"12":25})",
         [] { return Text(Game::m_Bonuses.GetBonusValue(Bonuses::SilverProduction, false)); }, "25", "UpdateBonuses"},
        {"onRefreshKingdomPass", R"({"fromKingdomId":12,"expireAt":"2024-03-05T01:00:00.000Z"})", pass, "60min",
         "OnRefreshUser"},
        {"onRefreshKingdomPass", R"({})", pass, "none", "OnRefreshUser"},
        {"onRefreshCastleState", R"({"finishAt":"2024-03-05T02:00:00.000Z","bonus":0})", shields, "none 0 120min",
         "OnRefreshActiveBoosts"},
        {"onPeaceShieldExpired", R"({})", shields, "none 0 none", "OnRefreshActiveBoosts"},
        {"onRefreshStamina", R"({"amount":80,"production":60,"capacity":100,"updatedAt":"2024-03-05T00:00:00.000Z"})",
         [] { return Text(Game::HeroHandler.Stamina.Amount()); }, "80", "OnRefreshPlayerStamina"},
        {"onRefreshHero", R"({"level":3,"skills":{"3":2}})", hero, "3 2", "UpdateBonuses UpdateHeroSkillPoints"},
        {"onRefreshHero", R"({"level":4})", hero, "4 2", "UpdateBonuses UpdateHeroSkillPoints"},
    });
}

TEST_F(PushTest, RegainedStaminaStaysWhenTheBonusChanges) {
    const auto pass = [this](double seconds, const char *bonuses) {
        time.Advance(seconds);
        const int before = Game::HeroHandler.Stamina.Amount();
        server.Push("onRefreshBonuses", bonuses);
        time.Advance(0.1);
        EXPECT_EQ(Game::HeroHandler.Stamina.Amount(), before);
        return before;
    };
    server.Push("onRefreshStamina",
                {{"amount", 0}, {"production", 7200}, {"capacity", 10000}, {"updatedAt", practice::ServerTime()}});
    EXPECT_EQ(pass(1000.5, R"({"63":50})"), 2000);
    EXPECT_EQ(pass(100.5, "{}"), 2300);
    EXPECT_EQ(pass(100.5, "{}"), 2500);
}

TEST_F(PushTest, TheGameServiceHearsWhatThePlayerAchieves) {
    QStringList heard;
    const Subscription achievements =
        GameService::AchievementUnlocked.Subscribe([&heard](const char *name) { heard.append(name); });
    const Subscription scores = GameService::ScoreReached.Subscribe(
        [&heard](const char *name, std::int64_t score) { heard.append(QString("%1 %2").arg(name).arg(score)); });
    SignIn::GooglePlay.person.reset();
    server.Push("onRefreshPower", R"({"power":1000})");
    time.Advance(0.1);
    EXPECT_TRUE(heard.isEmpty()) << "nobody is signed in there";
    SignIn::GooglePlay.person = SignInService::Person{"5", "t"};
    server.Push("onRefreshPower", R"({"power":999})");
    server.Push("onRefreshHero", R"({"level":2})");
    for (int i = 0; i < 2; ++i) {
        server.Push("onRefreshPower", R"({"power":1000})");
        server.Push("onRefreshHero", R"({"level":3})");
        server.Push("onFinishResearchTimer", "{}");
    }
    server.Push("onRefreshCounters", R"({"troopsKilled":5})");
    time.Advance(0.1);
    EXPECT_EQ(heard, QStringList({"IncreaseYourPower", "ExperiencedHero", "Researches", "TotalTroopsKilled 5",
                                  "TotalMonstersKilled " + QString::number(Game::Army.m_TotalMonstersKilled)}));
    SignIn::GooglePlay.person = SignInService::Person{"6", "t"}; // the next player on the device
    server.Push("onRefreshPower", R"({"power":1000})");
    time.Advance(0.1);
    EXPECT_EQ(heard.back(), "IncreaseYourPower");
    SignIn::GooglePlay.person.reset();
}

} // namespace
