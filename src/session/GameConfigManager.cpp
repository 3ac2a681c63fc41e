#include "session/GameConfigManager.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "net/ConfigCache.h"
#include "platform/CrashLog.h"
#include "platform/DocumentFile.h"
#include "platform/Http.h"
#include "platform/Preferences.h"
#include "session/AWS4Signer.h"
#include "session/StartSceneManager.h"
#include <QDateTime>
#include <QLocale>
#include <QRegularExpression>

namespace GameConfigManager {

namespace {

constexpr char tagKey[] = "configS3ETag", dateForm[] = "ddd, dd MMM yyyy hh:mm:ss 'GMT'";
const DocumentFile cachedFile("configS3.json");
// How many seconds players wait for the storage if the device has definitions: for its answer, and for each part.
constexpr double answerLimit = 10, patience = 30;

// The document that a login waits for. It may be complete while the download goes on for the next start.
using Answer = Completion<UnreadJson>;
double lastPart = 0; // of the download, by FrameLoop::Now()

struct Stopwatch {
    QString name;
    explicit Stopwatch(QString n) : name(std::move(n)) { MetricsManager::StartTrackEvent(name); }
    ~Stopwatch() { MetricsManager::StopTrackEvent(name); }
    Stopwatch(const Stopwatch &) = delete;
};

void ShowProgress(const Answer &answer, const QString &text) {
    StartSceneManager *scene = StartSceneManager::IfAny();
    if (!scene || answer.IsDone()) return;
    scene->HideMaintenanceScreen(); // it would cover the text
    scene->SetProgressBarText(text);
}

// Checks the name, because it comes from the gate and becomes a part of the address.
QString AddressOf(const QString &fileName) {
    static const QRegularExpression safe(QRegularExpression::anchoredPattern("[A-Za-z0-9._-]+"));
    if (!safe.match(fileName).hasMatch() || fileName.contains(".."))
        throw std::invalid_argument("The gate named no configuration file.");
    const GameSwitcherSettings &settings = GameSwitcherSettings::Instance();
    const auto &storage = settings.ConfigStorage;
    if (storage.Address.isEmpty() || storage.KeyId.isEmpty() || storage.Key.isEmpty())
        throw std::runtime_error("No storage is set up for the configuration file.");
    return storage.Address + settings.ActiveGameData().ShortName
           + (settings.ProductionBuild ? "/production/" : "/staging/") + fileName + ".gz.json";
}

Http::Headers AuthorizationHeaders(const QString &address, const QByteArray &method) {
    const DateTime now = Game::ServerNow(); // the storage rejects requests whose time is off by over 15 minutes
    const auto serverTime = std::chrono::duration_cast<std::chrono::seconds>(now.time_since_epoch());
    const QString date = QLocale::c().toString(QDateTime::fromSecsSinceEpoch(serverTime.count(), Qt::UTC), dateForm);
    Http::Headers headers = {{"X-Amz-Content-SHA256", AWS4SignerForAuthorizationHeader::EmptyBodyHash},
                             {"content-type", "application/json"},
                             {"Date", date.toLatin1()}};
    const auto &storage = GameSwitcherSettings::Instance().ConfigStorage;
    const AWS4SignerForAuthorizationHeader signer{address, method, "s3", storage.Region.toUtf8()};
    const QByteArray authorization =
        signer.ComputeSignature(headers, storage.KeyId.toUtf8(), storage.Key.toUtf8(), now);
    std::erase_if(headers, [](const auto &header) { return header.first == "Host"; });
    headers.emplace_back("Authorization", authorization);
    return headers;
}

// If no time server can be reached, the clock is set by the storage's reply, which has a date even if it is a refusal.
bool TakeOverTime(const Http::Reply &refusal) {
    QDateTime date = QLocale::c().toDateTime(refusal.headers["date"], dateForm);
    date.setTimeSpec(Qt::UTC);
    const TimeSpan difference = Utils::FromUnixTime(date.toSecsSinceEpoch()) - Game::ServerNow();
    if (!date.isValid() || std::chrono::abs(difference) < std::chrono::minutes(1)) return false;
    Game::m_TimeOffset += difference;
    Game::ClockSet();
    return true;
}

[[noreturn]] void Fail(const Http::Reply &reply, const char *reason) {
    if (reply.failure == Http::Failure::Protocol) throw std::runtime_error(reason);
    throw ConnectionLost(reason);
}

Routine<UnreadJson> DownloadAndUpdateConfig(QString address, QString tag, Answer answer) {
    const Stopwatch stopwatch("DownloadAndUpdateConfig");
    MetricsManager::LogOnDevice("start_download_config");
    ShowProgress(answer, ScriptLocalization::Downloading());
    const auto onProgress = [answer](double progress) {
        lastPart = FrameLoop::Now();
        const int percent = static_cast<int>(std::nearbyint(static_cast<float>(progress) * 100));
        ShowProgress(answer, QString("%1 %2%").arg(ScriptLocalization::Downloading()).arg(percent));
    };
    const Http::Reply reply = co_await Http::Get(address, AuthorizationHeaders(address, "GET"), onProgress);
    if (!reply.IsOk()) {
        ShowProgress(answer, ScriptLocalization::TryAgain());
        CrashLog::Log("Error getting config file: " + reply.error);
        MetricsManager::LogOnDevice("error_download_config", {{"error", reply.error}});
        Fail(reply, "The configuration file could not be downloaded.");
    }
    ShowProgress(answer, ScriptLocalization::LoadingGame());
    MetricsManager::LogOnDevice("end_download_config");

    // A file that was damaged during the download must not replace a good one.
    const JsonPtr json = ParseJson(std::string_view(reply.body.constData(), reply.body.size()));
    const UnreadJson document(json);
    if (!document.IsObject()) throw std::runtime_error("The configuration file is damaged.");
    if (cachedFile.Write(document))
        Preferences::Plain().Set(tagKey, tag);
    else
        Preferences::Plain().Delete(tagKey);
    Preferences::Plain().Save();
    co_return document;
}

// Returns the storage's current file: the cached one unless that has changed or is missing.
Routine<UnreadJson> Load(QString fileName, UnreadJson cached, double timeOut, Answer answer) {
    const QString address = AddressOf(fileName);
    QString tag;
    {
        const Stopwatch stopwatch("CheckConfigVersion");
        Http::Reply reply = co_await Http::Head(address, AuthorizationHeaders(address, "HEAD"), timeOut);
        if (!reply.IsOk() && TakeOverTime(reply))
            reply = co_await Http::Head(address, AuthorizationHeaders(address, "HEAD"), timeOut);
        if (!reply.IsOk()) {
            qWarning().noquote() << "[configS3] Error getting config file headers: " + reply.error;
            CrashLog::Log("Error getting config file headers: " + reply.error);
            MetricsManager::LogOnDevice("error_config_file_headers", {{"error", reply.error}});
            Fail(reply, "The configuration file could not be found.");
        }
        tag = reply.headers["etag"];
        if (cached && !tag.isEmpty() && Preferences::Plain().GetText(tagKey) == tag) co_return cached;
    }
    co_return co_await DownloadAndUpdateConfig(address, tag, answer);
}

void UseLast(const UnreadJson &last, Answer answer) {
    ShowProgress(answer, ScriptLocalization::LoadingGame());
    answer.Complete(last);
}

std::optional<Answer> running; // what the running update is to answer

Routine<> Update(QString fileName, UnreadJson cached, UnreadJson last, Answer answer) {
    try {
        answer.Complete(co_await Load(fileName, cached, answerLimit, answer));
        ConfigCache::Delete();
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
        UseLast(last, answer);
    }
    running.reset();
}

} // namespace

Routine<UnreadJson> CheckGameConfigVersion(QString fileName) {
    const UnreadJson cached = cachedFile.Read(), fromGate = ConfigCache::GetLocalConfigData();
    const UnreadJson last = fromGate ? fromGate : cached; // the arrival of a file deletes those from the gate
    if (!last) co_return co_await Load(fileName, {}, 0, {});

    const bool isRunning = running.has_value(); // since an earlier login
    if (!isRunning) running.emplace();
    const Answer answer = *running;
    if (!isRunning) StartRoutine(Update(fileName, cached, last, answer));
    const FrameLoop::Ticker limit(1, [last, answer, start = FrameLoop::Now()] {
        if (FrameLoop::Now() >= std::max(start, lastPart) + patience) UseLast(last, answer);
    });
    co_return co_await answer;
}

} // namespace GameConfigManager
