#include "overlay/TextLinks.h"
#include "GameScene.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreDefinitions.h"
#include "store/StoreOffers.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

struct TextLinksTest : GameScene {
    TextLinksTest() { EnterGame(); }
    // Whether the link opens a screen, or a notice that there is none yet.
    bool Opens(const QString &link) {
        ScreenManager::Instance()->HideAll();
        UINotification::StopShowingNotifications();
        time.Advance(4);
        OpenLink(link);
        time.Advance(0.5);
        return ScreenManager::Instance()->Current || UINotification::Instance()->_notification->isVisible();
    }
    std::size_t Metrics(const std::string &name) { return server.Received("city.trackingHandler." + name).size(); }
};

TEST_F(TextLinksTest, LeadToPlacesOfTheGameAndNowhereElse) {
    Game::m_User->AllianceId = 7;
    for (const char *link : {"Events", "Window - Boosters?location=mail", "Window - Store?location=mail",
                             "Alliance Profile?allianceId=5?location=mail"})
        EXPECT_TRUE(Opens(link)) << link;
    for (const char *metric : {"mailOpenBoosters", "mailOpenStore", "mailOpenAllianceProfile"})
        EXPECT_EQ(Metrics(metric), 1u) << metric;
    EXPECT_TRUE(Opens("Window - Store?location=welcomeBackLetter"));
    EXPECT_EQ(GameManager::CurrentStoreTab, StoreTab::WelcomeBackPacks) << "the letter promises them";
    EXPECT_TRUE(Opens("Alliance Profile?allianceId=25?location=mail?openMembers=True"));
    time.Advance(1);
    EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Modal - Alliance Members"));
    for (const char *link : {"", "Modal - Support", "Alliance Profile", "Alliance Profile?allianceId=x"})
        EXPECT_FALSE(Opens(link)) << link;
    for (const char *place : {"x=30", "x=512&y=41", "x=-1&y=41", "x=30&y=1024"}) { // incomplete or in another kingdom
        OpenLink(QString("openMap?kingdom=112&") + place);
        time.Advance(1);
        EXPECT_TRUE(GameManager::IsCityViewActive()) << place;
    }
    OpenLink(QString("openMap?kingdom=%1&x=30&y=41").arg(Game::m_User->DisplayKingdomId()));
    time.Advance(1);
    EXPECT_TRUE(GameManager::isKingdomViewActive());
    // An old letter may ask somebody to join an alliance who has done so since.
    for (const auto &[own, id] : {std::pair(0, 5), {7, 0}}) {
        Game::m_User->AllianceId = own;
        EXPECT_TRUE(Opens(QString("Alliance Profile?allianceId=%1?location=mail").arg(id)));
        EXPECT_TRUE(ScreenManager::Instance()->IsScreenShown("Window - Alliance"));
    }
    EXPECT_EQ(Metrics("mailOpenAllianceSearch"), 2u);
}

TEST_F(TextLinksTest, OnlyAHarmlessPlaceBecomesPartOfARoute) {
    const std::string longest(40, 'x');
    for (const std::string &place :
         {std::string("a.b"), std::string("a b"), std::string("\xC3\xA4"), longest + "x", std::string("a\n")}) {
        EXPECT_TRUE(Opens(QString::fromStdString("Events?location=" + place)));
        EXPECT_EQ(Metrics(place + "OpenEvents"), 0u) << place;
    }
    Opens(QString::fromStdString("Events?location=" + longest));
    EXPECT_EQ(Metrics(longest + "OpenEvents"), 1u);
}

} // namespace
