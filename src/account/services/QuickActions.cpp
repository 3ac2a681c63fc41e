// Shortcuts in the menu of the app's icon.
#include "account/AccountManager.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "net/RequestManager.h"
#include "platform/AppShortcuts.h"
#include "quests/QuestDoors.h"
#include "state/GameTutorial.h"
#include "ui/framework/GameViews.h"

namespace Texts = ScriptLocalization;

namespace {

const struct {
    const char *type;
    QString (*title)();
    const char *image;
    void (*open)();
} places[] = {{"1", Texts::BoostersWindow, "GoToBoosters", ItemDoors::OpenBoosters},
              {"3", Texts::Quests, "GoToQuests", QuestDoors::OpenMissions},
              {"2", Texts::Kingdom, "GoToMap", GameManager::OpenKingdomView},
              {"4", Texts::Chat, "GoToChat", MessagingDoors::OpenChat}};

Routine<> IOpen(QString type) {
    co_await Until(RequestManager::HasSession);
    if (GameTutorial::IsGameTutorialActive()) co_return;
    for (const auto &place : places)
        if (type == place.type) place.open();
}

const Subscription subscriptions[] = {
    AccountManager::AccountLoggedIn.Subscribe([] { // now the player's language is known
        json::array shortcuts;
        for (const auto &place : places)
            shortcuts.push_back({{"type", place.type},
                                 {"icon", -1},
                                 {"image", place.image},
                                 {"title", place.title().toStdString()},
                                 {"subtitle", ""}});
        AppShortcuts::Offered(QString::fromStdString(ToText(json::object{{"shortcuts", std::move(shortcuts)}})));
    }),
    AppShortcuts::Chosen.Subscribe([](const QString &type) { StartRoutine(IOpen(type)); })};

} // namespace
