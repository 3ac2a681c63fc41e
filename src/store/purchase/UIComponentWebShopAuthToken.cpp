#include "store/purchase/UIComponentWebShopAuthToken.h"
#include "account/Links.h"
#include "core/GameSwitcher.h"
#include "core/RemoteConfigManager.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "net/RequestManager.h"
#include "platform/Preferences.h"
#include "store/StoreDoors.h"
#include "store/StoreRequests.h"
#include "ui/controls/Taps.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"

static constexpr char tokenKey[] = "WebShopToken", endKey[] = "WebShopTokenExpiration";

void StoreDoors::OpenWebShop() {
    Ask(Taps::handled, RequestManager::GetWebShopToken(), [own = OpenScreens()](Node reply) {
        if (!own.AreUnchanged()) return; // the player has turned to something else
        Utils::OpenURL(GameSwitcherSettings::Instance().ActiveGameData().Website
                       + "?redirect=" + Utils::GetTokenQuery(ConvertJson::ToString(reply["qornToken"]["token"])));
    });
}

static void LogMetric(const char *action) { RequestManager::LogMetric("account", {{action, "select"}}); }

void UIComponentWebShopAuthToken::Awake() {
    _refreshButton->SetButtonActions([this] { RefreshToken(); });
    _copyButton->SetButtonActions([this] {
        StringExtensions::CopyToClipboard(_token->text());
        LogMetric("copyWebshopToken");
    });
}

void UIComponentWebShopAuthToken::CheckWebShopTokenStatus() {
    if (!RemoteConfigManager::WebShopEnabled) return;
    const Preferences &secrets = Preferences::Secret();
    const auto end = ParseServerTime(secrets.GetText(endKey).toStdString());
    if (end && Game::ServerNow() < *end) return Show(secrets.GetText(tokenKey), *end);
    GetWebshopToken();
}

void UIComponentWebShopAuthToken::RefreshToken() {
    GetWebshopToken();
    LogMetric("refreshWebshopToken");
}

void UIComponentWebShopAuthToken::GetWebshopToken() {
    Preferences::Secret().Delete(tokenKey);
    Preferences::Secret().Delete(endKey);
    Show({}, {});
    Ask(this, _refreshButton, RequestManager::GetWebShopToken(), [this](Node message) {
        const Node sent = message["qornToken"];
        const QString token = ConvertJson::ToString(sent["token"]), expireAt = ConvertJson::ToString(sent["expireAt"]);
        const auto end = ParseServerTime(expireAt.toStdString());
        if (token.isEmpty() || !end) return;
        Preferences::Secret().Set(tokenKey, token);
        Preferences::Secret().Set(endKey, expireAt);
        Preferences::Secret().Save();
        Show(token, *end);
    });
}

void UIComponentWebShopAuthToken::Show(const QString &token, DateTime end) {
    constexpr double life = 30 * 60;
    _token->setText(token);
    _copyButton->setEnabled(!token.isEmpty());
    _tokenProgressBar->setFillAmount(0);
    if (token.isEmpty()) return _timeLeft->Stop();
    _timeLeft->CountTo(
        end, [this] { RefreshToken(); },
        [this](int seconds) {
            _tokenProgressBar->setFillAmount(seconds / life);
            _tokenProgressBar->setKind(seconds < life / 4 ? ProgressBar::Red : ProgressBar::Green);
            return Utils::FormatTime(seconds);
        });
}

#include "moc_UIComponentWebShopAuthToken.cpp"
