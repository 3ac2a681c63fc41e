#include "store/VideoAds.h"
#include "GameScene.h"
#include "core/ServerClock.h"
#include "platform/Preferences.h"
#include "platform/RewardedVideo.h"
#include "store/StoreDoors.h"
#include "store/StorePack.h"
#include "store/window/UIDailyRewards.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"

namespace {

struct VideoAdsTest : GameScene {
    VideoAdsTest() { EnterGame(); }
    ~VideoAdsTest() override { RewardedVideo::isAvailable.Set(true); }

    std::vector<QString> shown;
    const Subscription service =
        RewardedVideo::ShowRequested.Subscribe([this](const QString &placement) { shown.push_back(placement); });
};

TEST_F(VideoAdsTest, EachVideoGivesItsOwnRewardOnce) {
    int given = 0;
    RewardedAdsHandler::ShowDailyRewardAd([&] { ++given; });
    EXPECT_EQ(given, 0) << "it has only begun";
    RewardedVideo::Rewarded();
    RewardedVideo::Rewarded();
    time.Advance(1);
    EXPECT_EQ(given, 1);

    RewardedAdsHandler::ShowEventVideoAd(42, EventType::PiggyBank);
    RewardedVideo::Rewarded();
    time.Advance(1);
    EXPECT_EQ(Sent("city.eventHandler.videoAdsReward"), R"({"eventId":"42"})");
    RewardedAdsHandler::ShowEventVideoAd(7, EventType::ChainPromo);
    RewardedVideo::Rewarded();
    time.Advance(1);
    EXPECT_EQ(Sent("city.eventHandler.chainPromoVideoAdReward"), "{}");
    EXPECT_FALSE(RewardedAdsHandler::IsRewardOnItsWay(7)) << "the next video can be watched";
    EXPECT_THAT(shown, testing::ElementsAre("DailyReward", "EventPiggyBank", "EventChainPromo"));
}

TEST_F(VideoAdsTest, TheButtonForTheVideoTakesNoTapUntilTheRewardIsThere) {
    const auto isCovered = [] { return ServiceLocator::Instance().Get<InputBlocker>()->isVisible(); };
    server.connector.delay = 1;
    RewardedAdsHandler::ShowEventVideoAd(7, EventType::ChainPromo);
    EXPECT_FALSE(isCovered());
    RewardedVideo::Rewarded();
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(isCovered());
        time.Advance(1);
    }
    time.Advance(1);
    EXPECT_FALSE(isCovered());
}

TEST_F(VideoAdsTest, ARewardSurvivesTheConnection) {
    RewardedAdsHandler::ShowEventVideoAd(42, EventType::PiggyBank);
    server.Drop(); // it got no heartbeats during the video
    RewardedVideo::Rewarded();
    EXPECT_TRUE(PassUntil([this] { return Sent("city.eventHandler.videoAdsReward") != "nothing"; }, 60));
}

TEST_F(VideoAdsTest, WhoIsNoLongerInTheStoreReadsWhatTheVideoBrought) {
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14); // else the store opens with this offer
    StoreDoors::OpenSection(StoreSection::DailyDeals);
    time.Advance(1);
    Tap(Component::FindFirst<UIDailyRewards>()->_watchAdButton);
    server.Drop();
    RewardedVideo::Rewarded();
    EXPECT_TRUE(PassUntil([] { return UINotification::Instance()->_notification->Title() == "Rewards"; }, 60));
}

TEST_F(VideoAdsTest, WithoutAVideoTheDaysRewardIsGivenAllTheSame) {
    RewardedVideo::isAvailable.Set(false);
    int given = 0;
    RewardedAdsHandler::ShowDailyRewardAd([&] { ++given; });
    RewardedAdsHandler::ShowEventVideoAd(42, EventType::PiggyBank);
    time.Advance(1);
    EXPECT_EQ(given, 1);
    EXPECT_EQ(Sent("city.eventHandler.videoAdsReward"), "nothing");
    EXPECT_THAT(shown, testing::IsEmpty());
}

TEST_F(VideoAdsTest, TheNextOneIsOfferedAfterTheInterval) {
    using std::chrono::seconds;
    const DateTime now = Game::ServerNow();
    EXPECT_EQ(VideoAdHandler::TimeLeftToNextVideo(seconds(600), now - seconds(300)), seconds(300));
    EXPECT_EQ(VideoAdHandler::TimeLeftToNextVideo(seconds(600), now - seconds(600)), seconds(0));
    EXPECT_EQ(VideoAdHandler::TimeLeftToNextVideo(seconds(0), now), seconds(0));
    EXPECT_EQ(VideoAdHandler::TimeLeftToNextVideo(seconds(600), {}), seconds(0));
}

} // namespace
