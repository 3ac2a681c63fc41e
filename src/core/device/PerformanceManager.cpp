#include "core/device/PerformanceManager.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "core/RemoteConfigManager.h"
#include "core/device/ANRSupervisor.h"
#include "core/device/DeviceRating.h"
#include "platform/CrashLog.h"
#include "platform/GameService.h"
#include "platform/Http.h"
#include <QGuiApplication>

namespace PerformanceManager {

namespace {

constexpr std::int32_t fullPresentationScore = 3;

const qorn::DeviceRating &Rating() {
    static const qorn::DeviceRating rating(Device::GetHardware());
    return rating;
}

void DescribeDevice() {
    const qorn::DeviceRating &rating = Rating();
    const Device::Memory memory = Device::GetMemory();
    const std::pair<const char *, QString> keys[] = {
        {"GraphicsScore", QString::number(rating.GraphicsScore)},
        {"MemoryScore", QString::number(rating.MemoryScore)},
        {"CPUScore", QString::number(rating.CPUScore)},
        {"TotalScore", QString::number(rating.TotalScore)},
        {"AverageScore", QString::number(rating.AverageScore)},
        {"TotalRam", QString::number(rating.TotalRam)},
        {"TotalReservedMemory", QString::number(memory.reserved)},
        {"TotalAllocatedMemory", QString::number(memory.allocated)},
        {"TotalMemory", QString::number(memory.total)},
        {"AvailableMemory", QString::number(memory.available)},
    };
    for (const auto &[key, value] : keys) CrashLog::SetCustomKey(key, value);
}

Routine<> IWatchGame() {
    co_await Until([] { return RemoteConfigManager::IsRemoteConfigReady; });
    if (!RemoteConfigManager::IsANRSupervisorEnabled) co_return;
    qorn::ANRSupervisor::StartANRSupervisor();
    // In the background, a phone stops the main thread.
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, qGuiApp, [](Qt::ApplicationState state) {
        state == Qt::ApplicationSuspended ? qorn::ANRSupervisor::StopANRSupervisor()
                                          : qorn::ANRSupervisor::StartANRSupervisor();
    });
}

} // namespace

std::int32_t CurrentQualityScore() { return Rating().CurrentQualityScore; }
bool CanUseParticles() { return CurrentQualityScore() >= fullPresentationScore; }
void LimitFrameRate() { Device::SetFrameRate(CanUseParticles() || GameService::isOnComputer ? 60 : 30); }

void Start() {
    DescribeDevice();
    StartRoutine(IWatchGame());
}

Routine<std::optional<QByteArray>> LoadRemoteAsset(QString name) {
    constexpr int maxDownloadAttempts = 5;
    constexpr double retryDelaySeconds = 5, delayBeforeRetrySeconds = 5;
    const GameSwitcherSettings &settings = GameSwitcherSettings::Instance();
    const GameSwitcherData &game = settings.ActiveGameData();
    const QString folder =
        settings.ProductionBuild ? game.ProductionRemoteAssetsLoadPath : game.StagingRemoteAssetsLoadPath;

    for (int attempt = 1; attempt <= maxDownloadAttempts; ++attempt) {
        MetricsManager::StartTrackEvent("LoadRemoteAsset" + name);
        Http::Request request(QUrl(folder + name));
        request.timeOut = retryDelaySeconds;
        const Http::Reply reply = co_await Http::Send(request);
        if (reply.IsOk()) {
            MetricsManager::StopTrackEvent("LoadRemoteAsset" + name);
            co_return reply.body;
        }
        CrashLog::Record("Remote asset " + name + ": " + reply.error);
        // A time-out has already taken as long as the delay.
        if (reply.failure != Http::Failure::TimedOut && attempt < maxDownloadAttempts)
            co_await Seconds(delayBeforeRetrySeconds);
    }
    co_return std::nullopt;
}

} // namespace PerformanceManager
