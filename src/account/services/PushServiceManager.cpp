#include "account/services/PushServiceManager.h"
#include "account/AccountManager.h"
#include "platform/Attribution.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include "platform/PushMessages.h"
#include "state/GameTutorial.h"

namespace PushServiceManager {

static constexpr char tokenKey[] = "pushServiceToken";
static QString message;

static const Subscription subscriptions[] = {
    PushMessages::TokenReceived.Subscribe([](const QString &token) {
        Preferences::Secret().Set(tokenKey, token); // anyone who has it could send messages to the player
        Preferences::Secret().Save();
        Attribution::UninstallTokenGiven(token);
    }),
    PushMessages::Opened.Subscribe([](const json::object &data) { message = QString::fromStdString(ToText(data)); }),
    AccountManager::AccountLoggedIn.Subscribe([] {
        // Newcomers are asked after the tutorial: before, they have nothing to wait for, and would say no.
        static Subscription ending;
        ending = GameTutorial::IsActive.Subscribe([](bool) {
            if (!Token().isEmpty() && !GameTutorial::IsGameTutorialActive()) PushMessages::PermissionNeeded(false);
        });
    })};

QString Token() { return Preferences::Secret().GetText(tokenKey); }
const QString &PushMessage() { return message; }
void ResetPushMessageData() { message.clear(); }

} // namespace PushServiceManager
