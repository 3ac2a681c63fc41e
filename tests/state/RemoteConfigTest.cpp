#include "TestMain.h"
#include "core/RemoteConfigManager.h"
#include "platform/RemoteFlags.h"

namespace {

class Backend : public RemoteFlags {
  public:
    int failures = 0, fetches = 0;
    json::object remote;
    json::object values;

    void SetDefaults(json::object defaults) override { values = std::move(defaults); }
    Routine<Fetched> Fetch() override {
        ++fetches;
        co_await Seconds(0.1);
        if (fetches == 1 && failures > 0) throw std::runtime_error("no connection");
        Fetched fetched;
        if (fetches <= failures) {
            fetched.status = Status::Failure;
            fetched.reason = FailureReason::Throttled;
        }
        co_return fetched;
    }
    Routine<> Activate() override {
        for (const auto &flag : remote) values[flag.key()] = flag.value();
        co_return;
    }
    const json::object &Values() const override { return values; }
};

struct RemoteConfigTest : GameTest {
    Backend *backend = new Backend;
    RemoteConfigTest() {
        RemoteFlags::SetService(std::unique_ptr<RemoteFlags>(backend));
        RemoteConfigManager::IsRemoteConfigReady = false;
    }
    ~RemoteConfigTest() override {
        backend->remote = {};
        RemoteFlags::SetService(nullptr);
        RemoteConfigManager::Start(); // with the defaults again
    }
};

TEST_F(RemoteConfigTest, AsksEverySecondUntilItHasTheValues) {
    backend->failures = 3;
    backend->remote = {{"ParallelMapSubscribeRequests", 4}, {"power_user", true}};
    RemoteConfigManager::Start();
    time.Advance(3.3);
    EXPECT_FALSE(RemoteConfigManager::IsRemoteConfigReady);
    EXPECT_EQ(RemoteConfigManager::ParallelMapSubscribeRequests, 10);
    time.Advance(0.2);
    EXPECT_EQ(backend->fetches, 4);
    EXPECT_TRUE(RemoteConfigManager::IsRemoteConfigReady);
    EXPECT_EQ(RemoteConfigManager::ParallelMapSubscribeRequests, 4);
    EXPECT_TRUE(RemoteConfigManager::CanSendTrackingEvents);
    EXPECT_FALSE(RemoteConfigManager::PowerUser);
}

TEST_F(RemoteConfigTest, FollowsLaterChanges) {
    RemoteConfigManager::Start();
    time.Advance(1);
    EXPECT_FALSE(RemoteConfigManager::WebShopEnabled);
    backend->remote = {{"webShop", true}};
    backend->Updated("StreamError");
    EXPECT_FALSE(RemoteConfigManager::WebShopEnabled);
    backend->Updated("");
    EXPECT_TRUE(RemoteConfigManager::WebShopEnabled);
}

TEST_F(RemoteConfigTest, IsReadyAtOnceWithoutAService) {
    RemoteFlags::SetService(nullptr);
    RemoteConfigManager::Start();
    EXPECT_TRUE(RemoteConfigManager::IsRemoteConfigReady);
    RemoteFlags::SetService(std::unique_ptr<RemoteFlags>(backend = new Backend));
}

} // namespace
