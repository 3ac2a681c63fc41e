#include "core/RemoteConfigManager.h"
#include "core/DebugVariables.h"
#include "core/MetricsManager.h"
#include "platform/Build.h"
#include "platform/CrashLog.h"
#include "platform/RemoteFlags.h"
#include <QDateTime>
#include <QDebug>

namespace RemoteConfigManager {

bool IsRemoteConfigReady = false;
bool PowerUser = false, WebShopEnabled = false, CalendarEnabled = false, CrashReportingEnabled = false,
     CanSendTrackingEvents = true, RedeemCoupon = false, OldOnPauseBehaviour = false, IsANRSupervisorEnabled = false,
     PlayerProfileEnabled = false;
float AssetsCityLoadTimeout = 30, ParallelMapSubscribeRequests = 10;

namespace {

const json::object defaults = {{"power_user", false},
                               {"staging_new_alliance", true},
                               {"webShop", false},
                               {"eventCalendar", false},
                               {"new_alliance_research", false},
                               {"new_city_view", false},
                               {"newMissions", true},
                               {"newSendResources", true},
                               {"newAlliance", true},
                               {"newModals", true},
                               {"newFbConnect", true},
                               {"newGPlayConnect", true},
                               {"newEventRewards", true},
                               {"newMail", true},
                               {"canUpgradeTroops", false},
                               {"client_metrics_tracking_handler", true},
                               {"crash_reporting", false},
                               {"redeem_coupon", false},
                               {"assets_city_load_timeout", 30},
                               {"oldOnPauseBehaviour", false},
                               {"ANRSupervisorEnabled", false},
                               {"NewPlayerProfile", false},
                               {"ParallelMapSubscribeRequests", 10}};

QString TextOf(DateTime time) {
    const auto seconds = std::chrono::floor<std::chrono::seconds>(time.time_since_epoch());
    return QDateTime::fromSecsSinceEpoch(seconds.count(), Qt::UTC).toString(Qt::ISODate);
}

void Log(const QString &line) { CrashLog::Log("[REMOTE CONFIG] " + line); }

void UpdateRemoteConfigValues() {
    Log("Updating remote config values...");
    const json::value values = RemoteFlags::Service().Values();
    const Fields fields{Node(values)};
    fields("webShop", WebShopEnabled)("eventCalendar", CalendarEnabled)("client_metrics_tracking_handler",
                                                                        CanSendTrackingEvents)(
        "redeem_coupon", RedeemCoupon)("assets_city_load_timeout", AssetsCityLoadTimeout)(
        "oldOnPauseBehaviour", OldOnPauseBehaviour)("ANRSupervisorEnabled", IsANRSupervisorEnabled)(
        "NewPlayerProfile", PlayerProfileEnabled)("ParallelMapSubscribeRequests", ParallelMapSubscribeRequests);
    if (!isDevelopmentBuild || DebugVariables::VerboseLogs)
        for (const auto &flag : values.get_object())
            Log(QString::fromStdString(flag.key()) + " = " + ConvertJson::ToString(flag.value()));

    if (isDevelopmentBuild && DebugVariables::OverwriteRemoteConfig) {
        WebShopEnabled = DebugVariables::WebShopEnabled;
        RedeemCoupon = DebugVariables::RedeemCoupon;
        PlayerProfileEnabled = DebugVariables::NewPlayerProfile;
        ParallelMapSubscribeRequests = DebugVariables::ParallelMapSubscribeRequests;
    } else {
        fields("crash_reporting", CrashReportingEnabled);
    }
}

void ReportFailure(const RemoteFlags::Fetched &fetched) {
    const bool isPending = fetched.status == RemoteFlags::Status::Pending;
    const QString error =
        QString("ApplyRemoteSettings was unsuccessful\nLastFetchStatus: %1").arg(isPending ? "Pending" : "Failure");
    qWarning().noquote() << error;
    CrashLog::Log(error);
    if (isPending) return Log("Latest Fetch call still pending.");
    switch (fetched.reason) {
    case RemoteFlags::FailureReason::Invalid:
        return Log(" Last fetch failure reason Invalid");
    case RemoteFlags::FailureReason::Throttled:
        Log(" Last fetch failure reason Throttled");
        return Log("Fetch throttled until " + TextOf(fetched.throttledUntil));
    case RemoteFlags::FailureReason::Error:
        Log(" Last fetch failure reason Error");
        return Log("Fetch failed for unknown reason");
    }
}

Routine<RemoteFlags::Fetched> FetchAndActivate() {
    RemoteFlags::Fetched fetched;
    try {
        fetched = co_await RemoteFlags::Service().Fetch();
        Log("Fetch completed successfully!");
        if (fetched.status == RemoteFlags::Status::Success) co_await RemoteFlags::Service().Activate();
    } catch (const std::exception &) {
        Log("Fetch encountered an error.");
        fetched.status = RemoteFlags::Status::Failure;
        fetched.reason = RemoteFlags::FailureReason::Error;
    }
    co_return fetched;
}

Routine<> FetchDataAsync() {
    while (true) {
        MetricsManager::StartTrackEvent("FetchRemoteConfigData");
        const RemoteFlags::Fetched fetched = co_await FetchAndActivate();
        if (fetched.status == RemoteFlags::Status::Success) {
            Log(QString("Remote data loaded and ready (last fetch time %1).").arg(TextOf(fetched.time)));
            break;
        }
        ReportFailure(fetched);
        co_await Seconds(1);
    }
    UpdateRemoteConfigValues();
    IsRemoteConfigReady = true;
    MetricsManager::StopTrackEvent("FetchRemoteConfigData");
}

Routine<> ActivateUpdate() {
    co_await RemoteFlags::Service().Activate();
    UpdateRemoteConfigValues();
}

Subscription updates;

} // namespace

void Start() {
    RemoteFlags &service = RemoteFlags::Service();
    service.SetDefaults(defaults);
    StartRoutine(FetchDataAsync());
    updates = service.Updated.Subscribe([](const QString &error) {
        if (error.isEmpty())
            StartRoutine(ActivateUpdate());
        else
            qWarning().noquote() << "Error occurred while listening: " + error;
    });
}

} // namespace RemoteConfigManager
