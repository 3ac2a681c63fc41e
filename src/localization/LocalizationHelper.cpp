#include "localization/LocalizationHelper.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "localization/Localization.h"
#include "platform/Build.h"
#include "platform/CrashLog.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Preferences.h"

namespace {

const QString tagKey = "i18nETag";
QString StoredFile() { return Files::InDataFolder("i18n.csv"); }

} // namespace

void LocalizationHelper::UpdateLocalizations() {
    if constexpr (isDevelopmentBuild) {
        if (const QString sheet = qEnvironmentVariable("CLIENT_TEXTS"); !sheet.isEmpty())
            StartRoutine(RefreshFromSpreadsheet(sheet));
    } else {
        StartRoutine(UpdateFromServers());
    }
}

Routine<> LocalizationHelper::RefreshFromSpreadsheet(QString address) {
    Http::Reply reply = co_await Http::Get(address);
    reply.body.replace("\r\n", "\n"); // else the returns would belong to the texts of the last language
    if (reply.IsOk() && Localization::Import(reply.body))
        Localization::RefreshTexts();
    else
        qWarning().noquote() << "[i18n] No texts at" << address << reply.error;
}

Routine<> LocalizationHelper::UpdateFromServers() {
    const auto &game = GameSwitcherSettings::Instance().ActiveGameData();
    _i18NFile = game.LocalizationFileURL + game.Version + ".gz.csv";
    updateAgain_ = true;
    if (std::exchange(updating_, true)) co_return;
    while (std::exchange(updateAgain_, false)) {
        try {
            const bool hasChanged = co_await CheckLocalizationVersion();
            if (hasChanged) co_await DownloadAndUpdateLocalizations();
        } catch (...) {
            CrashLog::Record(std::current_exception());
        }
    }
    updating_ = false;
}

Routine<bool> LocalizationHelper::CheckLocalizationVersion() {
    MetricsManager::StartTrackEvent("CheckLocalizationVersion");
    const Http::Reply reply = co_await Http::Head(_i18NFile);
    if (!reply.IsOk()) {
        CrashLog::Log("Error getting localization file headers: " + reply.error);
        MetricsManager::LogOnDevice("error_getting_localization_file_headers", {{"error", reply.error}});
        co_return false;
    }
    _remoteETag = reply.headers["etag"];
    const auto &preferences = Preferences::Plain();
    // Without a tag from the file server, only a download shows whether the texts are new.
    const bool isCurrent = !_remoteETag.isEmpty() && preferences.GetText(tagKey) == _remoteETag;
    const auto stored = isCurrent ? Files::Read(StoredFile()) : std::nullopt;
    bool isKnown = stored && importedETag_ == _remoteETag;
    if (stored && !isKnown) CrashLog::Guarded([&] { isKnown = Localize(*stored, false); });
    MetricsManager::StopTrackEvent("CheckLocalizationVersion");
    co_return !isKnown;
}

Routine<> LocalizationHelper::DownloadAndUpdateLocalizations() {
    MetricsManager::StartTrackEvent("DownloadAndUpdateLocalizations");
    MetricsManager::LogOnDevice("downloading_localization_file");
    const Http::Reply reply = co_await Http::Get(_i18NFile);
    if (!reply.IsOk()) {
        CrashLog::Log("Error getting localization file: " + reply.error);
        MetricsManager::LogOnDevice("error_getting_localization_file", {{"error", reply.error}});
        co_return;
    }
    MetricsManager::LogOnDevice("downloaded_localization_file");
    // Only a file that could be read replaces the stored copy; otherwise the next update downloads it again.
    if (Localize(reply.body, true) && Files::Write(StoredFile(), reply.body)) {
        Preferences::Plain().Set(tagKey, _remoteETag);
        Preferences::Plain().Save();
    }
    MetricsManager::StopTrackEvent("DownloadAndUpdateLocalizations");
}

bool LocalizationHelper::Localize(const QByteArray &content, bool callLocalize) {
    const QString step = callLocalize ? "Localize-True" : "Localize-False";
    MetricsManager::StartTrackEvent(step);
    const bool accepted = Localization::Import(content);
    if (accepted) importedETag_ = _remoteETag;
    if (callLocalize) {
        Localization::RefreshTexts();
        MetricsManager::LogOnDevice("localize_all");
    }
    MetricsManager::StopTrackEvent(step);
    return accepted;
}

#include "moc_LocalizationHelper.cpp"
