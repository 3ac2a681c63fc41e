#include "account/services/PushServiceManager.h"
#include "account/AccountManager.h"
#include "platform/Attribution.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include "platform/PushMessages.h"
#include "ui/framework/GameViews.h"

namespace PushServiceManager {

static constexpr char tokenKey[] = "pushServiceToken";
static QString message;

// Newcomers are asked after the tutorial: before, they have nothing to wait for, and would say no. Those who return see
// the news of their city first, which the question would cover.
static Routine<> IAskForPermission() {
    if (Token().isEmpty()) co_await UntilRaised(PushMessages::TokenReceived); // on a new phone, perhaps after the login
    co_await GameManager::UntilIdle();
    PushMessages::PermissionNeeded(false);
}

static const Subscription subscriptions[] = {
    PushMessages::TokenReceived.Subscribe([](const QString &token) {
        Preferences::Secret().Set(tokenKey, token); // anyone who has it could send messages to the player
        Preferences::Secret().Save();
        Attribution::UninstallTokenGiven(token);
    }),
    PushMessages::Opened.Subscribe([](const json::object &data) { message = QString::fromStdString(ToText(data)); }),
    AccountManager::AccountLoggedIn.Subscribe([] {
        static routine::Owner asking;
        asking.StopAll();
        asking.Start(IAskForPermission());
    })};

QString Token() { return Preferences::Secret().GetText(tokenKey); }
const QString &PushMessage() { return message; }
void ResetPushMessageData() { message.clear(); }

} // namespace PushServiceManager
