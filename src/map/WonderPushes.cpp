// Pushes about the wonders and their titles.
#include "core/ChangeEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapEvents.h"
#include "map/PlayerMap.h"
#include "messaging/chat/ChatManager.h"
#include "net/PushHandlers.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

QString PlayerName(Node acronym, Node name) {
    return WithAcronym(ConvertJson::ToString(acronym), ConvertJson::ToString(name));
}

bool IsPlayer(Node name) { return ConvertJson::ToString(name) == Game::m_User->Name; }

void Notify(const QString &title, const QString &text, bool isFeat = false, const QString &portrait = {}) {
    UINotification::Show(
        {.title = title, .description = text, .iconName = "reinforce_icon", .isFeat = isFeat, .portrait = portrait});
}

void OnWonderEnteredContestedMode(Node) {
    Notify(ScriptLocalization::NotificationWonderContestedTitle(),
           ScriptLocalization::NotificationWonderContestedText());
}

// The player's own coronation, of which both pushes below tell, with or without the alliance.
void CelebrateKing() {
    const QString name = WithAcronym(Game::m_User->AllianceAcronym, Game::m_User->Name);
    UITriumph::Show({ScriptLocalization::NotificationWonderProtectedText().replace("{PLAYER_NAME}", name),
                     ScriptLocalization::NotificationWonderProtectedTitle(), "superWonderEvent"});
}

void OnWonderEnteredProtectedMode(Node data) {
    if (ConvertJson::ToString(data["kingName"]).isEmpty()) // nobody has won it
        return Notify(ScriptLocalization::WonderName(), ScriptLocalization::WonderNotOccupied().replace(
                                                            "{BUILDING_NAME}", ScriptLocalization::WonderName()));
    const QString king = PlayerName(data["kingAllianceAcronym"], data["kingName"]),
                  alliance = ConvertJson::ToString(data["kingAllianceAcronym"]);
    if (IsPlayer(data["kingName"])) return CelebrateKing();
    const bool isAlly = !alliance.isEmpty() && alliance == Game::m_User->AllianceAcronym;
    Notify(ScriptLocalization::NotificationWonderProtectedTitle(),
           ScriptLocalization::NotificationWonderProtectedText().replace("{PLAYER_NAME}", king), isAlly,
           ChatManager::PortraitOfAlly(ConvertJson::ToString(data["kingName"])));
}

// Closes the window of a wonder's defenders when another alliance has just won the wonder.
void CloseDefence(const QString &kingsAlliance) {
    const auto &screens = ScreenManager::Instance()->Screens();
    const auto defence = screens.find("Wonder Reinforcements");
    if (defence != screens.end() && Game::m_User->AllianceAcronym != kingsAlliance) defence->second->Close();
}

void OnRefreshTitle(Node data) {
    const int id = ConvertJson::ToInt32(data["id"]);
    const bool isOwn = IsPlayer(data["ownerName"]);
    if (id == 1) CloseDefence(ConvertJson::ToString(data["ownerAllianceAcronym"]));
    if (data["kingdomId"] && Game::m_User->ChangeTitle(ConvertJson::ToInt32(data["kingdomId"]), id, isOwn))
        GameManager::OnRefreshUser(); // kings can give titles, but can't raise a Peace Shield
    GameManager::OnTitleGranted();
    if (ConvertJson::ToString(data["ownerName"]).isEmpty()) return; // nobody bears it any more
    const QString owner = PlayerName(data["ownerAllianceAcronym"], data["ownerName"]);
    if (id == 1 && isOwn) return CelebrateKing();

    constexpr int lastHonour = 9; // the titles after it mock their bearers
    const bool isSuperWonder = data["type"]
                                   ? ConvertJson::ToInt32(data["type"]) == 2
                                   : ConvertJson::ToInt32(data["kingdomId"]) == Game::SuperKingdom.RealKingdomID;
    const QString title = Localization::Text(Game::GetWonderTitleTerm(id, isSuperWonder));
    // Replace the player's name last: it may contain a placeholder.
    Notify(ScriptLocalization::NotificationWonderTitleIssuedTitle(),
           ScriptLocalization::NotificationWonderTitleIssuedText()
               .replace("{TITLE_NAME}", title)
               .replace("{KINGDOM_NUMBER}", QString::number(isSuperWonder ? Game::SuperKingdom.DisplayKingdomID
                                                                          : Game::m_User->DisplayKingdomId()))
               .replace("{PLAYER_NAME}", owner),
           isOwn && id <= lastHonour);
}

const PushHandlers pushes{{"onWonderEnteredContestedMode", OnWonderEnteredContestedMode},
                          {"onWonderEnteredProtectedMode", OnWonderEnteredProtectedMode},
                          {"onRefreshTitle", OnRefreshTitle}};

} // namespace

json::value GameManager::KnownCrowns() { return Game::m_User->CountCrowns(); }
void GameManager::CelebrateMissedCoronation(Node known) {
    if (ConvertJson::ToInt32(known) < Game::m_User->CountCrowns()) CelebrateKing();
}
