#include "Network.h"
#include "core/GameSwitcher.h"
#include "core/device/ANRSupervisor.h"
#include "core/device/PerformanceManager.h"
#include "platform/Device.h"
#include <QDeadlineTimer>
#include <QThread>
#include <atomic>

TEST(Device, KnowsItsHardware) {
    const Device::Hardware &hardware = Device::GetHardware();
    EXPECT_GT(hardware.systemMemory, 256);
    EXPECT_GE(hardware.processorCount, 1);
    EXPECT_GT(hardware.processorFrequency, 100);
    const QByteArray block(4 << 20, 'x'); // run alone, this test needs less than 1 MB, which counts as 0
    const Device::Memory memory = Device::GetMemory();
    EXPECT_GT(memory.reserved, 0);
    EXPECT_GE(memory.reserved, memory.allocated);
    EXPECT_GE(memory.total, memory.available);
}

class RemoteAssetTest : public NetworkTest {
  protected:
    RemoteAssetTest() { Folder() = server.Address().toString(); }
    ~RemoteAssetTest() override { Folder() = before; }

    static QString &Folder() { return GameSwitcherSettings::Instance().ZephData.StagingRemoteAssetsLoadPath; }
    static Routine<> Load(std::optional<QByteArray> *asset) {
        *asset = co_await PerformanceManager::LoadRemoteAsset("snow.png");
    }

    const QString before = Folder();
    WebServer server;
    routine::Owner owner;
    std::optional<QByteArray> asset;
};

TEST_F(RemoteAssetTest, TriesAgainAfterFailuresAndSilence) {
    server.replies = {{"503 Busy", ""}};
    owner.Start(Load(&asset));
    WaitFor([&] { return !ReportedErrors().isEmpty(); });
    time.Advance(4.9);
    EXPECT_EQ(server.requests.size(), 1);
    time.Advance(0.2);
    WaitFor([&] { return server.requests.size() == 2; }); // not answered
    time.Advance(5.1);
    server.replies = {{"200 OK", "picture"}};
    WaitFor([&] { return owner.IsIdle(); });
    EXPECT_EQ(asset, "picture");
    EXPECT_TRUE(server.requests[2].startsWith("GET /snow.png "));
}

TEST_F(RemoteAssetTest, GivesUpAfterFiveFailures) {
    server.replies.fill({"404 Not Found", ""}, 6);
    owner.Start(Load(&asset));
    for (int attempt = 1; attempt <= 5; ++attempt) {
        WaitFor([&] { return ReportedErrors().size() == attempt; });
        time.Advance(5.1);
    }
    EXPECT_TRUE(owner.IsIdle());
    EXPECT_FALSE(asset);
    EXPECT_EQ(server.requests.size(), 5);
}

using ANRSupervisorTest = GameTest;

TEST_F(ANRSupervisorTest, ReportsAGameThatDidNotRespond) {
    // The supervisor's thread writes to the log while this thread is blocked.
    static std::atomic<bool> logged;
    logged = false;
    const QtMessageHandler before =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &) { logged = true; });
    qorn::ANRSupervisor::StartANRSupervisor(0.05);
    for (const QDeadlineTimer limit(10'000); !logged && !limit.hasExpired();) QThread::msleep(1);
    qorn::ANRSupervisor::StopANRSupervisor();
    qInstallMessageHandler(before);
    time.Advance(0);
    ASSERT_EQ(ReportedErrors().size(), 1);
    EXPECT_TRUE(ReportedErrors()[0].startsWith("The game did not respond for "));
}
